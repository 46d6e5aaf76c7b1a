/*
 * Carries out the story commands that change characters and background, reading their arguments
 * from m_row. LoadCharacter() makes a unit the first time a name turns up and gives it pictures;
 * DirectCharacter() and SetStates() then work on units that exist. ChangeBackground() picks a
 * transition of UIStoryBGUnit by Value1. The same columns mean different things by command: Pos is
 * a slot for a move, a factor for CHAR_SCALE and a strength for CHAR_SHAKE_ON.
 */
#include "engine/base/Text.h"
#include "game/app/Utility.h"
#include "game/story/favour/UIBookCardCinemaPopup.h"
#include "game/story/favour/UIBookCardCinemaUnit.h"
#include "game/story/player/UIStoryBGUnit.h"

// ---- Characters. A picture that is cut out of a file is named under "Voice".

void UIBookCardCinemaPopup::LoadCharacter() {
  const eBookUnitTex layer = m_currentType == eScenarioType::CHAR_FACE_LOAD ? eBookUnitTex::FACE : eBookUnitTex::BODY;
  const std::string &file = m_row.Value2, &sprite = m_row.Voice, way = LowerCase(m_row.Value4);
  // Looking up a new name leaves an empty entry, which is filled just below. Whether the unit
  // holds textures or sprites is settled at that moment; later rows of the other kind find no
  // layers in it and change no picture.
  Ref<UIBookCardCinemaUnit>& character = m_dicBookCardUnits[m_row.Value1];
  if (!character)
    character = sprite.empty() ? BookCardUnit::CreateBookCardUnit(file, file, &object())
                               : BookCardUnit::CreateBookCardUnitWithSprite(file, file, sprite, &object());
  character->SetUnitPos(m_row.Pos);
  if (!m_row.Value3.empty()) character->SetPosistion(sprite, GetPosition(m_row.Value3), layer);

  if (way != "in" && way != "out" && way != "cross") return;
  // This bool selects the overload with the unit's own fade time, so the row's Time counts for
  // "in" and "out" but not for "cross".
  const bool crosses = way == "cross";
  if (sprite.empty())
    character->SetBookUnitTexture(file, crosses, layer);
  else
    character->SetBookUnitSprite(file, sprite, crosses, layer);
  // The picture is set first and then faded. The fade covers body and face together, even if the
  // row loaded just one of them.
  if (way == "in") character->FadeIn(sprite, m_row.Time);
  if (way == "out") character->FadeOut(sprite, m_row.Time);
}

StoryPlayer::Ends UIBookCardCinemaPopup::DirectCharacter() {
  constexpr auto kOutside = static_cast<float>(eBookUnitPos::RightOut);
  using enum eScenarioType;
  const bool timed = m_currentType == CHAR_SET || m_currentType == CHAR_FADE || m_currentType == CHAR_SHAKE_ON ||
                     m_currentType == CHAR_SHAKE_OFF;
  // A fade makes the story go on by time, whatever the row says.
  if (m_currentType == CHAR_FADE) m_row.Next = +eNEXTTYPE::TIMENEXT;
  UIBookCardCinemaUnit* character = FindCharacter(m_row.Value1);
  if (!character) {
    // A missing character is reported but ends the command as usual, so the story doesn't get
    // stuck.
    Report("there is no character \"" + m_row.Value1 + "\"");
    return timed ? Ends::InTime : Ends::AtOnce;
  }
  switch (m_currentType) {
    case CHAR_SET:
      if (m_row.Value5 == "LEFT" || m_row.Value5 == "RIGHT") {
        // The unit is put outside first because MoveTo() starts from its present place. The left
        // edge is the negated slot of the right one.
        character->SetUnitPos(m_row.Value5 == "LEFT" ? -kOutside : kOutside);
        character->MoveTo(m_row.Pos, m_row.Time);
      } else if (m_row.Value5 == "BLANK") {
        character->SetUnitPos(m_row.Pos);
      }
      break;
    case CHAR_FADE:
      if (m_row.Value4 == "FADE_IN") {
        character->SetUnitPos(m_row.Pos);
        character->FadeIn(m_row.Time);
      } else if (m_row.Value4 == "FADE_OUT") {
        character->FadeOut(m_row.Time);
      }
      break;
    case CHAR_SCALE:
      character->SetCharLocalScale(m_row.Pos);
      break;
    case MOVE_TO:
      character->MoveTo(m_row.Pos, m_row.Time);
      break;
    case CHAR_SHAKE:
      // This shake lasts for the row's Time, while the story goes on at once; CHAR_SHAKE_ON lasts
      // until CHAR_SHAKE_OFF.
      Run(ShakeObject(&character->object(), m_row.Time, m_manner.shake));
      break;
    case CHAR_SHAKE_ON:
      character->PlayShakeCard(m_row.Pos);
      break;
    default:
      character->StopShakeCard();
  }
  return timed ? Ends::InTime : Ends::AtOnce;
}

void UIBookCardCinemaPopup::SetStates() {
  EachCharacter([this](const std::string& name, UIBookCardCinemaUnit& character) {
    const Role role = RoleOf(name);
    // Voice holds a sprite name here, not a sound. It must be empty for texture units and filled
    // for sprite units; those of the other kind keep their colour.
    if (role == Role::Talks) character.Talk(m_row.Voice, m_row.Time);
    if (role == Role::Listens) character.Listen(m_row.Voice, m_row.Time);
    if (role == Role::Stands) character.Stand(m_row.Voice, m_row.Time);
  });
}

// ---- Background

void UIBookCardCinemaPopup::ChangeBackground() {
  constexpr float kShortestEffect = 2, kCoverStays = 1.2f;
  if (m_row.Next == +eNEXTTYPE::TIMENEXT) HideTalk();
  // The cover outlasts the change by a fifth: a Time of 2 gives 2.4 seconds.
  RetimeCover(kCoverStays * m_row.Time);
  UIStoryBGUnit& place = *kStoryBGUnit;
  const std::string &file = m_row.Value2, &sprite = m_row.Voice, &way = m_row.Value1, &detail = m_row.Value4;
  // Rotating, moving and colouring take at least a second: a Time of 0.5 becomes 2, while 1.5
  // stays. The other ways use the row's Time as it is.
  const float time = m_row.Time, duration = time >= 1 ? time : kShortestEffect;
  if (file.empty()) {
    if (way == "FADE_OUT") place.FadeOut(time);
    return;
  }
  // The folder in the path serves as the package's name, so a path without a slash can't be
  // loaded.
  if (file.find('/') == std::string::npos) return Report("the picture's path names no package");
  const std::string package = LowerCase(Utility::GetFolderFromPath(file));
  const bool whole = sprite.empty();

  if (way == "ADD") {
    Vec3 at = GetPosition(m_row.Value3);
    at.z = 0;
    const std::string fade = LowerCase(detail);
    // Both kinds are faded out, as the row needn't tell which of them was added.
    if (fade == "out") {
      place.FadeOutWithAddTex(time);
      place.FadeOutWithAddTexSprite(time);
    } else if (fade == "in") {
      whole ? place.FadeInWithAddTex(package, file, time, at)
            : place.FadeInWithAddSprite(package, file, sprite, time, at);
    } else {
      whole ? place.SetTextureWithAddTex(package, file, at) : place.SetSpriteWithAddSprite(package, file, sprite, at);
    }
  } else if (way == "CHANGE" && detail == "CROSS") {
    whole ? place.ChangeBG(package, file, time, false) : place.ChangeBGSprite(package, file, sprite, time, false);
  } else if (way == "FADE_IN") {
    whole ? place.FadeIn(package, file, time, false) : place.FadeInSprite(package, file, sprite, time, false);
  } else if (way == "FADE_OUT") {
    place.FadeOut(time);
    place.FadeOutSprite(time);
  } else if (way == "ROTATE") {
    if (detail == "FORWARD" || detail == "REVERSE")
      place.RotateChangeBG(package, file, sprite, Colour(), detail == "FORWARD", duration);
  } else if (way == "MOVE") {
    place.MoveChangeBG(detail, m_row.Value5, package, file, sprite, duration, {});
  } else if (way == "COLOR") {
    const std::vector<std::string> parts = Split(detail, ',');
    // Four parts are required, yet the fourth isn't read: "1,0,0,0.5" gives an opaque red.
    if (parts.size() >= 4)
      place.ColorOutChangeBG(
          package, file, sprite,
          {Utility::SafeParse(parts[0]), Utility::SafeParse(parts[1]), Utility::SafeParse(parts[2]), 1}, duration);
  } else {
    // Any other way sets the picture at once. A "CHANGE" without "CROSS" also lands here, and it
    // alone does so without pixel-perfect size.
    const bool pixelPerfect = way != "CHANGE";
    whole ? place.SetTexture(package, file, pixelPerfect) : place.SetSprite(package, file, sprite, pixelPerfect);
  }
}
