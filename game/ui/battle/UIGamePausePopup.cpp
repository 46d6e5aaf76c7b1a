/*
 * Holds the battle while the pause menu is open and leads back to it or out to the lobby. Opening
 * pauses the world and shows the cursor. OnClick_Close lets the world run again before closing,
 * whereas OnClickClose just closes and is used where the clock already runs or the battle is being
 * left. The pause key is ignored while a message or another help screen lies in front.
 */
#include "game/ui/battle/UIGamePausePopup.h"

#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/world/World.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Stages.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/SceneChange.h"
#include "game/ui/framework/Texts.h"

REGISTER_CLASS(UIGamePausePopup)

using EParamType = UIValue::EParamType;

// Texts
constexpr int kGiveUp = 3123, kLeaveWhatIsFree = 7916;

void UIGamePausePopup::OnEnabled() {
  // Comes first, because OnFrame takes a running clock as a sign to close the popup.
  if (World* world = World::Current()) world->Pause(true);
  Base::OnEnabled();
  World::ShowCursor(true);
  _justOpened = true;
  _pressed = false;
}

void UIGamePausePopup::OnDisabled() {
  Base::OnDisabled();
  const World* world = World::Current();
  // After the end of the game the cursor stays, as the screens that follow need it.
  if (!world || !world->IsEndGame) World::ShowCursor(false);
}

void UIGamePausePopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  SetText();
}

void UIGamePausePopup::SetText() {
  const World* world = World::Current();
  const GameTable::Stage::Param* stage = world ? world->StageData : nullptr;
  FLocalizeString::SetLabel(lbChapter, stage ? Text(stage->Desc) : "");
  // Without a stage the chapter is empty and a fixed title stands in.
  FLocalizeString::SetLabel(lbTitle, stage ? Text(stage->Name) : "Test Scene");
}

// What begins in the very frame of the pause goes on: the fight's end, or a cut scene, which can be paused by itself.
void UIGamePausePopup::OnFrame() {
  // The world isn't told to go on here, since something else has set the clock running already.
  if (Clock::Scale() > 0) return OnClickClose();
  // Input of the first frame is passed over, as it may still belong to the press that opened the
  // popup.
  if (std::exchange(_justOpened, false)) return;
  if (IsCovered()) return;  // what lies in front has the key to itself
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (!input) return;
  if (input->GetButtonDown(eKeyKind::Pause)) _pressed = true;
  // A press and its release must both be seen here. Holding the key since before the opening and
  // then letting go doesn't close the popup.
  if ((input->GetButtonUp(eKeyKind::Pause) && std::exchange(_pressed, false)) || input->PadWentBack()) OnClick_Close();
}

bool UIGamePausePopup::IsCovered() const {
  if (MessagePopup::IsActive) return true;
  for (const char* screen : {"GamePlayHelpPopup", "EnemyInfoPopup", "GameBuffDebuffinfoPopup"})
    if (_manager && _manager->IsActiveUI(screen)) return true;
  return false;
}

void UIGamePausePopup::OnClick_Close() {
  if (bClose()) return;
  if (World* world = World::Current()) world->Pause(false);
  OnClickClose();
}

void UIGamePausePopup::OnClick_ToLobby() {
  if (bClose()) return;
  if (GameSupport::IsInGameTutorial())
    return MessagePopup::OK(eTEXTID::TITLE_NOTICE, Refusal::kNoGivingUp, Bound(this, &UIGamePausePopup::OnClick_Close));
  const World* world = World::Current();
  // A stage that costs a ticket gets a different question from one that is free. No stage at all
  // counts as free.
  const bool hasCost = world && world->StageData && world->StageData->Ticket > 0;  // the training room has no stage
  MessagePopup::OKCANCEL(eTEXTID::TITLE_NOTICE, hasCost ? kGiveUp : kLeaveWhatIsFree,
                         Bound(this, &UIGamePausePopup::GoToLobby));
}

void UIGamePausePopup::GoToLobby() {
  // The stored stage goes first, so that a battle given up isn't kept as one to return to.
  FSaveData::Instance().RemoveStageData(false);
  // The world stays paused on the way out, which is why this doesn't pass through OnClick_Close.
  if (World* world = World::Current()) world->Pause(true, false);
  if (!_manager) return;
  for (const char* screen : {"GameFailPanel", "GamePlayPanel"})
    if (_manager->IsActiveUI(screen)) _manager->HideUI(screen);
  OnClickClose();
  EnterLobby();
}

// Closing the help leaves the battle paused, since this popup is still there.
void UIGamePausePopup::ShowHelp(bool animated) {
  // Set before the help is shown, so that the help can find it when it opens.
  UIValue::Instance().SetValue(EParamType::ShowHelpPopupInPausePopup, true);
  if (_manager) _manager->ShowUI("GamePlayHelpPopup", animated);
}
