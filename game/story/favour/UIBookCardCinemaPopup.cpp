/*
 * Runs a favour scene from the values left in UIValue: the scenario group, the picture's file and
 * its name there. InitComponent() opens either the picture alone or the story; SetStoryTalkMode()
 * starts the story with Next(). Execute() acts on the command in m_currentType and m_row and
 * returns how it ends: at once, in time or by itself. Characters live in m_dicBookCardUnits, keyed
 * by the name the rows use, and OnDisabled() removes them and gives the music back.
 */
#include "game/story/favour/UIBookCardCinemaPopup.h"

#include "engine/audio/SoundClip.h"
#include "engine/base/Text.h"
#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/app/Utility.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/story/favour/UIBookCardCinemaUnit.h"
#include "game/story/player/UIStoryBGUnit.h"

REGISTER_CLASS(UIBookCardCinemaPopup)

using EParamType = UIValue::EParamType;

static bool InLobby() {
  return AppMgr::Instance().SceneType == AppMgr::eSceneType::Lobby;
}

// ---- Opening

void UIBookCardCinemaPopup::OnCreated() {
  Base::OnCreated();
  if (!AppMgr::Instance().WideScreen) return;
  // The shift is relative to the present place, so it belongs in a step that runs once per object:
  // from x = 40 the back button goes to 150, and a second pass would take it to 260.
  constexpr float kAwayFromNotch = 110;
  auto move = [](const Part<PushButton>& button, float x) {
    const Vec3 at = button->object().local().position;
    button->object().SetLocalPosition({at.x + x, at.y, at.z});
  };
  move(kBackBtn, kAwayFromNotch);
  move(kViewCinemaBtn, -kAwayFromNotch);
}

void UIBookCardCinemaPopup::OnEnabled() {
  Base::OnEnabled();
  World::ShowCursor(true);
}

void UIBookCardCinemaPopup::InitComponent() {
  UIValue& values = UIValue::Instance();
  SetAudioSources();
  // The run is set up before a mode is chosen, because SetStoryTalkMode() goes straight on to
  // Next().
  StartRun(values.GetValueOr(EParamType::ScenarioGroupID, 0, true));
  _bgName = values.GetValueOr<std::string>(EParamType::ScenarioFavorBGStr, "", true);
  _spriteName = values.GetValueOr<std::string>(EParamType::ScenarioFavorBGSprite, "", true);
  kStoryBGUnit->Init();
  if (!_spriteName.empty()) kStoryBGUnit->SetSprite("favor", "Favor/" + _spriteName, _bgName, false);

  // Outside the lobby the story starts directly; in the lobby SkipCinemaPictureMode has the same
  // effect.
  const bool pictureFirst = InLobby() && !values.GetValueOr(EParamType::SkipCinemaPictureMode, false, true);
  if (pictureFirst) {
    SetPictureMode();
    Services::Current().analytics->Event("Favor_Img", {{"Favor_ID", _spriteName}});
    return;
  }
  if (!InLobby() && _manager) _manager->ShowUI("GameOffPopup", false);
  SetStoryTalkMode();
}

void UIBookCardCinemaPopup::SetPictureMode() {
  _bStoryStart = false;
  _waitAuto = false;
  kViewCinemaBtn.Show(true);
  kBackBtn.Show(true);
  kTalkAniPlay.Show(false);
  LogList().object().SwitchOn(false);
  ActiveNextBtn();
}

void UIBookCardCinemaPopup::SetStoryTalkMode() {
  // The music is taken over before Next(), so that a first command that plays music finds this
  // done.
  TakeOverMusic();
  _bStoryStart = true;
  // Off and then on, so that it is switched on afresh even if it was showing already.
  kTalkAniPlay.Show(false);
  kTalkAniPlay.Show(true);
  kAutoToggle->SetToggle(0, SelectEvent::Enable);
  kViewCinemaBtn.Show(false);
  kBackBtn.Show(false);
  Next();
  Services::Current().analytics->Event("Favor_Story", {{"Favor_ID", _spriteName}});
}

bool UIBookCardCinemaPopup::IsBackButton() const {
  return InLobby() && !_bStoryStart;
}

// Over the picture, a tap shows and hides the buttons.
void UIBookCardCinemaPopup::OnClick_NextBtn() {
  if (_bStoryStart) return Base::OnClick_NextBtn();
  const bool shown = kViewCinemaBtn->object().ownSwitch();
  kViewCinemaBtn.Show(!shown);
  kBackBtn.Show(!shown);
}

UIStoryBGUnit& UIBookCardCinemaPopup::Background() {
  return *kStoryBGUnit;
}
UIBookCardCinemaUnit* UIBookCardCinemaPopup::FindCharacter(const std::string& name) const {
  // Null stands both for a name that was never loaded and for an entry whose unit is gone.
  const Ref<UIBookCardCinemaUnit>* character = m_dicBookCardUnits.Find(name);
  return character ? character->get() : nullptr;
}

// ---- What each command does

StoryPlayer::Ends UIBookCardCinemaPopup::Execute() {
  using enum eScenarioType;
  switch (m_currentType) {
    case CLOSE:
      kStoryBGUnit->BlurOff();
      if (!InLobby()) {
        HideTalk();
        if (_manager) _manager->ShowUI("GameOffPopup", false);
      }
      SetUIActive(false, true);
      return Ends::ByItself;
    case CHAR_TALK:
      Speak();
      return Ends::AtOnce;
    case TALK_IN:
      kTalkAniPlay->Play(0);
      return Ends::InTime;
    case TALK_OUT:
      kTalkAniPlay->Play(1);
      // In the lobby the last line's leaving also closes the popup, EndCloseTime seconds later;
      // elsewhere this command closes nothing.
      if (InLobby()) Later("OnClickClose", EndCloseTime, [this] { OnClickClose(); });
      return Ends::InTime;

    case CHAR_LOAD:
    case CHAR_FACE_LOAD:
      LoadCharacter();
      return Ends::AtOnce;
    case CHAR_SET:
    case CHAR_FADE:
    case CHAR_SCALE:
    case MOVE_TO:
    case CHAR_SHAKE:
    case CHAR_SHAKE_ON:
    case CHAR_SHAKE_OFF:
      return DirectCharacter();
    case CHAR_STATE:
      SetStates();
      return Ends::AtOnce;
    case BG_LOAD:
      ChangeBackground();
      return Ends::InTime;
    case BGM_PLAY:
      // Earlier fades are stopped first, so they can't go on changing the volume under the new
      // command. A Value1 other than the three below does just this.
      StopMusicFades();
      if (m_row.Value1 == "PLAY" || m_row.Value1 == "FADE_IN")
        PlayBGM(LoadSound(m_row.Value2), m_row.Pos, m_row.Value1 == "FADE_IN");
      else if (m_row.Value1 == "FADE_OUT")
        StopBGM(m_row.Pos, true);
      return Ends::AtOnce;
    default:
      return Base::Execute();
  }
}

void UIBookCardCinemaPopup::Speak() {
  ShowSpeaker();
  if (m_row.Voice.empty()) {
    m_delay = ReadingTime();
    // The typing sound gets the bare reading time; the extra pause of auto mode is added
    // afterwards, so the sound doesn't run on into it.
    PlayKeyboardSound(m_delay);
    if (_bAuto) m_delay += GetAutoNarration();
    return;
  }
  const std::vector<std::string> voices = Split(m_row.Voice, ',');
  float total = 0;
  // Starts all the voices of the row without waiting between them. A voice without a clip adds no
  // length.
  for (const std::string& voice : voices)
    if (const auto sound = VoiceMgr::Instance().PlayStory(m_row.BundlePath, voice); sound && sound->clip)
      total += sound->clip->length();
  if (_bAuto) m_delay = total / static_cast<float>(voices.size()) + GetAutoCharVoice();
}

// ---- The end

void UIBookCardCinemaPopup::OnClickClose() {
  // The delayed call from TALK_OUT and a button can both arrive here; the second one is ignored.
  if (bClose()) return;
  SoundManager::Instance().StopVoice();
  Base::OnClickClose();
}

void UIBookCardCinemaPopup::OnDisabled() {
  if (!AppMgr::HasInstance()) return Base::OnDisabled();  // the game ends
  DropCalls();
  // Routines are halted before ReleaseStage(), since a CHAR_SHAKE routine runs on this popup and
  // holds a pointer to a character's object.
  HaltAll();
  _bStoryStart = false;
  _logScenarioList.clear();
  UIValue::Instance().SetValue(EParamType::CardTableID, 0);
  ReleaseStage();
  kStoryBGUnit->Init();
  GiveBackMusic();
  if (World* world = World::Current()) world->InGameCamera->RestoreCullingMask();
  Base::OnDisabled();
}

void UIBookCardCinemaPopup::ReleaseStage() {
  // The objects are removed during the walk but the map is emptied after it, so the walk isn't
  // disturbed. Clearing alone would leave the pictures in the scene.
  EachCharacter([](const std::string&, UIBookCardCinemaUnit& character) { RemoveNow(&character.object()); });
  m_dicBookCardUnits.Clear();
  EffListRemove();
}
