/*
 * Carries out the story rows that pose and move characters, change the background and steer the
 * camera of a battle stage. The methods take their orders from m_row, whose Value fields and Pos
 * mean something different for each kind of row, and some of them overwrite m_row.Next.
 * DirectCharacter and ShowStage also return whether the row ends in time or at once. Some
 * background effects get a callback that resets the characters, so ResetCharacters may run later
 * than the row that asked for it.
 */
#include "engine/base/Text.h"
#include "game/app/AppMgr.h"
#include "game/app/Utility.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/story/player/UIStoryBGUnit.h"
#include "game/story/player/UIStoryCharUnit.h"
#include "game/story/player/UIStroyPopup.h"

constexpr float kShortestEffect = 2;  // seconds, where the row names less than one

// ---- Characters

StoryPlayer::Ends UIStroyPopup::DirectCharacter() {
  using enum eScenarioType;
  // These types take up the row's time. CHAR_SHAKE starts a routine with a time of its own, yet it
  // is reported as ended at once.
  const bool timed = m_currentType == CHAR_SET || m_currentType == CHAR_FADE || m_currentType == CHAR_ROT ||
                     m_currentType == MOVE_TO || m_currentType == MOVE_NONE_Z;
  UIStoryCharUnit* character = FindCharacter(m_row.Value1);
  if (!character) {
    Report("there is no character \"" + m_row.Value1 + "\"");
    if (m_currentType == CHAR_SET) m_row.Next = +eNEXTTYPE::NEXT;
    return timed ? Ends::InTime : Ends::AtOnce;
  }
  switch (m_currentType) {
    case CHAR_SET:
      PoseCharacter(*character);
      break;
    case CHAR_FADE:
      // FADE_IN places the character before it appears, while FADE_OUT hands Pos to the fade
      // itself. Another Value4 changes nothing, but the row still ends in time.
      if (m_row.Value4 == "FADE_IN") {
        character->SetPos(m_row.Pos);
        character->SetCharAlpha(false, m_row.Time);
      } else if (m_row.Value4 == "FADE_OUT") {
        character->SetCharAlpha(true, m_row.Pos, m_row.Time);
      }
      break;
    case CHAR_ROT:
      character->SetCharRotation(m_row.Pos, m_row.Time);
      break;
    case CHAR_SCALE:
      character->SetCharLocalScale(m_row.Pos);
      break;
    case CHAR_WEAPON:
      if (m_row.Value3 == "SHOW") character->ShowWeapon(m_row.Value2);
      if (m_row.Value3 == "HIDE") character->HideWeapon();
      break;
    case CHAR_SHAKE:
      Run(ShakeObject(&character->object(), m_row.Time, m_manner.shake));
      break;
    case CHAR_SHAKE_ON:
      character->PlayShakeChar(m_row.Pos);
      break;
    case CHAR_SHAKE_OFF:
      character->StopShakeChar();
      break;
    default:
      // MOVE_TO and MOVE_NONE_Z both end up here; the flag is what tells them apart.
      character->MovePos(m_row.Pos, m_row.Time, m_currentType == MOVE_NONE_Z);
  }
  return timed ? Ends::InTime : Ends::AtOnce;
}

void UIStroyPopup::PoseCharacter(UIStoryCharUnit& character) {
  constexpr float kOutside = 5;  // the slot beside the screen
  // Value4 serves twice: it goes to the animation, and SHY_ON or SHY_OFF in it also switches the
  // shy face.
  character.SetAnimation(m_row.Value2, m_row.Value3, m_row.Value4);
  if (m_row.Value4 == "SHY_ON" || m_row.Value4 == "SHY_OFF") character.SetShyFace(m_row.Value4 == "SHY_ON");
  // Value5 decides what Pos means: a target, a place, a depth or an angle. An entrance needs
  // SetPos first, or the move would begin where the character last stood: LEFT with Pos 1 and Time
  // 2 goes from -5 to 1 in two seconds. With no known word the character stays where it is.
  if (m_row.Value5 == "LEFT" || m_row.Value5 == "RIGHT") {
    character.SetPos(m_row.Value5 == "LEFT" ? -kOutside : kOutside);
    character.MovePos(m_row.Pos, m_row.Time, false);
  } else if (m_row.Value5 == "BLANK") {
    character.SetPos(m_row.Pos);
  } else if (m_row.Value5 == "ZAXIS") {
    character.SetZAxis(m_row.Pos);
  } else if (m_row.Value5 == "ROTATION") {
    character.SetCharRotation(m_row.Pos, m_row.Time);
  }
}

void UIStroyPopup::SetStates() {
  // This pass only reports wrong names; the states are set below, from RoleOf. Spaces are dropped
  // first, so "A, B" gives "A" and "B".
  for (const std::string* list : {&m_row.Value1, &m_row.Value2, &m_row.Value3})
    for (const std::string& name : Split(Replaced(*list, " ", ""), ','))
      if (!name.empty() && name != "ALL" && !FindCharacter(name)) Report("there is no character \"" + name + "\"");
  EachCharacter([this](UIStoryCharUnit& character) {
    const Role role = RoleOf(character.object().name);
    if (role == Role::Talks) character.Talk(m_row.Time);
    if (role == Role::Listens) character.Listen(m_row.Time);
    if (role == Role::Stands) character.Stand(m_row.Time);
  });
  // Has to follow the states, since RePosition sorts by them. FIXED keeps the present depths.
  if (m_row.Value5 != "FIXED") RePosition();
}

// Who talks stands in front.
void UIStroyPopup::RePosition() {
  // One counter runs through both passes, so depths stay distinct. If A listens while B and C
  // talk, and they are visited in that order, B gets 2, C 3 and A 4.
  float slot = 2;
  for (const bool talking : {true, false})
    EachCharacter([&](UIStoryCharUnit& character) {
      if ((character.UnitState() == UIStoryCharUnit::eStoryCharUnitState::Talk) == talking) character.SetZAxis(slot++);
    });
}

void UIStroyPopup::ResetCharacters() {
  EachCharacter([](UIStoryCharUnit& character) { character.ReSetPosistion(); });
}
void UIStroyPopup::CharListRemove() {
  // Voices are stopped while the units still exist, and the list is emptied last because its units
  // are gone by then.
  EachCharacter([](UIStoryCharUnit& character) {
    character.StopVoice();
    RemoveNow(&character.object());
  });
  m_dicStoryUnits.Clear();
}
void UIStroyPopup::CharListHide() {
  // The objects are switched off, not removed, but the list forgets them all the same.
  EachCharacter([](UIStoryCharUnit& character) { character.object().SwitchOn(false); });
  m_dicStoryUnits.Clear();
}

// ---- Background

void UIStroyPopup::ChangeBackground() {
  // Set before the file is looked at, so a row without one goes on by time too.
  m_row.Next = +eNEXTTYPE::TIMENEXT;
  HideTalk();
  RetimeCover(m_row.Time);
  const std::string &file = m_row.Value2, &way = m_row.Value1, &detail = m_row.Value4;
  // Without a picture there is nothing to change to; only a fade out of the present one makes
  // sense.
  if (file.empty()) {
    if (detail == "FADE_OUT") kCharBG->FadeOut(m_row.Time);
    return;
  }
  const std::string package = LowerCase(Utility::GetFolderFromPath(file));
  // A Time of 0.5 becomes 2 seconds, while 1 stays 1. Cross fades and plain fades use the row's
  // Time as it is.
  const float duration = m_row.Time >= 1 ? m_row.Time : kShortestEffect;
  // Handed to ROTATE and MOVE only; the other ways leave the characters as they stand.
  const auto placed = Bound(this, &UIStroyPopup::ResetCharacters);
  if (way == "CHANGE" && detail == "CROSS") {
    kCharBG->ChangeBG(package, file, m_row.Time, false);
  } else if (way == "CHANGE") {
    kCharBG->SetTexture(package, file, false);
  } else if (way == "FADE_OUT") {
    kCharBG->FadeOut(m_row.Time);
  } else if (way == "FADE_IN") {
    kCharBG->FadeIn(package, file, m_row.Time, false);
  } else if (way == "ROTATE" && (detail == "FORWARD" || detail == "REVERSE")) {
    kCharBG->RotateChangeBG(package, file, "", m_row.Value5, detail == "FORWARD", duration, placed);
  } else if (way == "MOVE") {
    kCharBG->MoveChangeBG(detail, m_row.Value5, package, file, "", duration, placed);
  } else if (way == "COLOR") {
    const std::vector<std::string> parts = Split(detail, ',');
    if (parts.size() >= 4)
      kCharBG->ColorOutChangeBG(
          package, file, "",
          {Utility::SafeParse(parts[0]), Utility::SafeParse(parts[1]), Utility::SafeParse(parts[2]), 1}, duration);
  }
}

// The stage itself is the background.
StoryPlayer::Ends UIStroyPopup::ShowStage() {
  if (AppMgr::Instance().SceneType != AppMgr::eSceneType::Stage) return Ends::AtOnce;
  m_row.Next = +eNEXTTYPE::TIMENEXT;
  HideTalk();
  RetimeCover(m_row.Time);
  if (m_row.Value1 == "MOVE") {
    // The view is copied into the callback, so a later change of m_row can't reach it. The picture
    // is taken away in the same step as the camera is set, which lets the stage show in its place.
    const auto placed = Bound(this, [this, view = m_row.Value2] {
      kCharBG->DisableTexture();
      SetInGameCameraPos(view);
      ResetCharacters();
    });
    kCharBG->MoveChangeBG(m_row.Value4, "0,0,0", "", "", "", m_row.Time >= 1 ? m_row.Time : kShortestEffect, placed);
  } else if (m_row.Value1.empty() && !m_row.Value2.empty()) {
    SetInGameCameraPos(m_row.Value2);
  } else if (m_row.Value1.empty() && m_row.Value4 == "FADE_OUT") {
    kCharBG->FadeOut(m_row.Time);
  }
  return Ends::InTime;
}

void UIStroyPopup::SetInGameCameraPos(const std::string& posValue) {
  const std::vector<std::string> parts = Split(posValue, ',');
  World* world = World::Current();
  // Seven numbers are needed: two triples and a last single one, so "0,1,-5, 10,0,0, 60" gives
  // {0,1,-5}, {10,0,0} and 60. With fewer the camera stays as it is; further ones are ignored.
  if (parts.size() < 7 || !world) return;
  float n[7];
  for (std::size_t i = 0; i < 7; ++i) n[i] = Utility::SafeParse(Trimmed(parts[i]));
  world->InGameCamera->SetFixedMode({n[0], n[1], n[2]}, {n[3], n[4], n[5]}, n[6], true);
}

void UIStroyPopup::BlurStage(bool on) {
  World* world = World::Current();
  if (AppMgr::Instance().SceneType != AppMgr::eSceneType::Stage || !world) return;
  if (on)
    world->InGameCamera->EnableMotionBlur(0, m_row.Pos);
  else
    world->InGameCamera->DisableMotionBlur();
}
