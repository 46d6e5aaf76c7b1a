#include "game/story/cutscene/ActiveVisualNovel.h"

#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/story/cutscene/Director.h"
#include "game/story/scenario/ScenarioMgr.h"
#include "game/ui/framework/FComponent.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/framework/UIValue.h"

REGISTER_CLASS(ActiveVisualNovel)

static FComponent* PlayerOf(int popuptype) {
  FManager* screens = FManager::Current();
  return screens ? screens->GetActiveUI(popuptype == 0 ? "StroyPopup" : "StoryCommunicationPopup") : nullptr;
}

// Its track switches it on when its time has come.
void ActiveVisualNovel::OnCreated() {
  m_director = Above<Director>(true);
  object().SwitchOn(false);
}

void ActiveVisualNovel::OnEnabled() {
  if (!m_director || pauseDirector == eDirectorPauseType::None || ScenarioGroupID == -1) return;
  ScenarioMgr& scenarios = ScenarioMgr::Instance();
  scenarios.InitScenarioScene(ScenarioGroupID);
  const ScenarioParam* first = scenarios.GetScenarioParam(0);
  if (!first) return;  // nothing to wait for
  popuptype = static_cast<int>(first->Pos);

  // All this stands before the story opens: one that can't be shown ends at once.
  if (pauseDirector == eDirectorPauseType::Pause) {
    m_director->Pause();
  } else {
    m_director->LockInput(true);
    m_director->SetLoop(loopStartTime, loopEndTime);
  }
  m_director->ActiveCanvas(false);
  if (enableBlur) EnableBlur();
  UIValue::Instance().SetValue(UIValue::EParamType::StroyID, ScenarioGroupID);
  scenarios.Open(ScenarioGroupID, Bound(this, &ActiveVisualNovel::EndVisualNovel));
}

void ActiveVisualNovel::OnFrame() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (!m_director || pauseDirector == eDirectorPauseType::None || !input) return;
  const bool clicks = Input::WentDown(Key::kMouse) && input->IsOverUI();  // the story has seen that itself
  if (clicks || !input->GetButtonDown(eKeyKind::Select)) return;
  if (FComponent* player = PlayerOf(popuptype)) player->Call("OnClick_NextBtn");
}

void ActiveVisualNovel::EndVisualNovel() {
  if (!m_director) return;
  // A story leaves a black screen and a dark camera behind, and the HUD before both: here the scene goes on.
  if (World* world = World::Current()) world->EnableMainCamera();
  if (FManager* screens = FManager::Current())
    for (const char* screen : {"GameOffPopup", "GamePlayPanel"}) screens->HideUI(screen, false);
  if (enableCavansOnEnd) m_director->ActiveCanvas(true);
  if (pauseDirector == eDirectorPauseType::Pause) {
    m_director->Resume();
  } else {
    m_director->LockInput(false);
    m_director->EndLoop();
  }
  DisableBlur();
}

void ActiveVisualNovel::EnableBlur() {
  if (World* world = World::Current()) world->InGameCamera->EnableMotionBlur(0, blurStartTime);
}
void ActiveVisualNovel::DisableBlur() {
  if (World* world = World::Current()) world->InGameCamera->DisableMotionBlur();
}
