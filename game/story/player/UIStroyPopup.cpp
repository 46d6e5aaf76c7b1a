#include "game/story/player/UIStroyPopup.h"

#include "engine/services/Services.h"
#include "engine/ui/LayerCamera.h"
#include "game/app/AppMgr.h"
#include "game/app/Layers.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/story/player/UIStoryBGUnit.h"
#include "game/story/player/UIStoryCharUnit.h"

REGISTER_CLASS(UIStroyPopup)

static bool Staged() {
  return AppMgr::Instance().SceneType == AppMgr::eSceneType::Stage;
}

// ---- Set-up

void UIStroyPopup::OnEnabled() {
  Base::OnEnabled();
  World::ShowCursor(true);
}

void UIStroyPopup::InitComponent() {
  SetAudioSources();
  const int group = UIValue::Instance().GetValueOr(UIValue::EParamType::StroyID, 0);
  if (group == 0) return;
  StartRun(group);
  kCharBG->Init();
  PreloadCharacters();
  if (Staged()) CoverStage();
  TakeOverMusic();

  kPostProcessVolume->weight = 0;
  for (const auto kind : {Look::Kind::Grading, Look::Kind::Vignette})
    if (Look::Setting* setting = FindSetting(kind)) setting->active = false;
  // The screens' camera lets the looks of screens change its picture.
  if (LayerCamera* camera = LayerCamera::Main(); camera && !camera->Own<LookPass>())
    camera->object().Attach<LookPass>()->layers = 1u << LayerCamera::kInterface;
  Later("Next", 0.5f, &UIStroyPopup::Next);
}

// All at once, so that no row has to load one.
void UIStroyPopup::PreloadCharacters() {
  constexpr float kDepthSlot = 600;
  CharListRemove();
  int number = 0;
  for (const ScenarioParam& row : ScenarioMgr::Instance().Scenarios()) {
    if (row.Type != "CHAR_LOAD") continue;
    const auto slot = static_cast<float>(number++);
    if (FindCharacter(row.Value1)) continue;
    UIStoryCharUnit* character =
        StoryCharUnit::CreateStoryUnit(this, kCharRoot.get(), row.Value2, row.Value3, row.Value5);
    m_dicStoryUnits[row.Value1] = character;
    character->object().name = row.Value1;
    character->SetZAxis(slot);
  }
  kCharBG->object().SetLocalPosition({0, 0, static_cast<float>(number + 2) * kDepthSlot});
  kCharBG->ResetPanelPos();
}

void UIStroyPopup::CoverStage() {
  if (World* world = World::Current())
    for (const eLayer layer : {eLayer::TransparentFX, eLayer::Player, eLayer::PlayerClone})
      world->InGameCamera->ExcludCullingMask(+layer);
  if (_manager) _manager->ShowUI("GameOffPopup", false);
}

UIStoryBGUnit& UIStroyPopup::Background() {
  return *kCharBG;
}
UIStoryCharUnit* UIStroyPopup::FindCharacter(const std::string& name) const {
  const Ref<UIStoryCharUnit>* character = m_dicStoryUnits.Find(name);
  return character ? character->get() : nullptr;
}

// ---- What each command does

StoryPlayer::Ends UIStroyPopup::Execute() {
  using enum eScenarioType;
  switch (m_currentType) {
    case CLOSE:
      EndStory();
      return Ends::ByItself;
    case CHAR_TALK:
      Speak();
      return Ends::AtOnce;
    case TALK_IN:
      return Ends::InTime;
    case TALK_OUT:
      kTalkAniPlay->Play(1);
      Later("InitPos", m_row.Time, &UIStroyPopup::InitPos);
      return Ends::InTime;

    case CHAR_LOAD:
      GameOffPopupHide();
      return Ends::AtOnce;
    case CHAR_SET:
    case CHAR_FADE:
    case CHAR_ROT:
    case CHAR_SCALE:
    case CHAR_WEAPON:
    case CHAR_SHAKE:
    case CHAR_SHAKE_ON:
    case CHAR_SHAKE_OFF:
    case MOVE_TO:
    case MOVE_NONE_Z:
      return DirectCharacter();
    case CHAR_STATE:
      SetStates();
      return Ends::AtOnce;
    case CHAR_YAXIS:
      EachCharacter([this](UIStoryCharUnit& character) { character.SetRootPosY(m_row.Pos); });
      return Ends::AtOnce;

    case BG_LOAD:
      ChangeBackground();
      return Ends::InTime;
    case BG_INGAME_CAMERA:
      return ShowStage();
    case BG_FADE_IN:
      HideTalk();
      kCharBG->FadeIn(m_row.Value1, m_row.Time, false);
      return Ends::InTime;
    case BG_FADE_OUT:
      HideTalk();
      kCharBG->FadeOut(m_row.Time);
      return Ends::InTime;

    case BGM_PLAY:
      PlayMusic();
      return Ends::AtOnce;
    case POST_COLOR:
      PulseColour();
      return Ends::AtOnce;
    case BLR_ON:
    case BLR_OFF:
      BlurStage(m_currentType == BLR_ON);
      return Ends::AtOnce;
    default:
      return Base::Execute();
  }
}

void UIStroyPopup::LeaveLine() {
  Base::LeaveLine();
  EachCharacter([](UIStoryCharUnit& character) {
    character.StopVoice();
    character.StopTextOnly();
  });
}

// ---- The end

void UIStroyPopup::OnClick_SkipBtn() {
  if (bClose() || kStorySelectListObj->Live()) return;
  const World* world = World::Current();
  if (world && world->StageInfoType == World::eStageInfoType::New)
    Services::Current().analytics->Event("SkipStory", {{"StageId", -1}, {"StoryId", _scenarioGroupID}});
  SoundManager::Instance().StopVoice();
  EndStory();
}

void UIStroyPopup::EndStory() {
  DropCalls();
  HideTalk();
  kTalkAniPlay.Show(false);
  CharListRemove();
  EffListRemove();
  kCharBG->BlurOff();
  if (!Staged()) return SetUIActive(false, true);
  if (World* world = World::Current()) world->InGameCamera->DisableMotionBlur();
  if (_manager) _manager->ShowUI("GameOffPopup", false);
  SetUIActive(false, false);
}

void UIStroyPopup::OnDisabled() {
  if (!AppMgr::HasInstance()) return Base::OnDisabled();  // the game ends
  DropCalls();                                            // what a skipped story still had before it
  activevn = nullptr;
  _logScenarioList.clear();
  if (World* world = World::Current()) world->InGameCamera->RestoreCullingMask();
  GiveBackMusic();
  Base::OnDisabled();
  if (Staged()) World::ShowCursor(false);  // elsewhere players need it
  InitPos();
}

void UIStroyPopup::InitPos() {
  object().SetLocalPosition({});
}
