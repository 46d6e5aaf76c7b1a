/*
 * Runs a facility that has a single place to work, where a heroine is sent to do it. InitComponent
 * takes the facility named in UIValue, and Renewal draws either its lock or, through ShowBuilt,
 * its effect and its work. While work runs, OnFrame updates the time and tells the lobby once it
 * is complete. Clicks go mostly through FacilityWork, while beginning goes through the choice of a
 * heroine and SendFacilityUse; the OnNet handlers then bring the screen and the room up to date.
 */
#include "game/room/facility/UIFacilityPanel.h"

#include <algorithm>

#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/UserData.h"
#include "game/room/facility/FacilityWork.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UIFacilityPanel)

using Key = UIValue::EParamType;

static FacilityWork::Widgets WorkOf(const UIFacilityPanel& panel) {
  // Filled by position, in the order of the fields in Widgets. It holds references into the panel,
  // so making it anew for each frame copies no widget.
  return {panel.kInfoTimeTitleLabel, panel.kInfoTimeDescLabel, panel.kTimeGaugeUnit, panel.kIconTex,  panel.kIconBgSpr,
          panel.kCommonBtn,          panel.kCommonBtnLabel,    panel.kChangeBtn,     panel.kSpeedBtn, panel.kStopBtn};
}

void UIFacilityPanel::InitComponent() {
  UIValue& values = UIValue::Instance();
  if (!values.ContainsKey(Key::FacilityID)) return;
  const int id = values.GetValueOr<int>(Key::FacilityID, 0);
  // Levels of two facilities must not be compared: going from one of level 2 to one of level 4
  // would switch on the effect for a rise.
  if (facilitydata && facilitydata->TableID != id) prevLv = -1;
  facilitydata = GameInfo::Instance().GetFacilityData(id);
  if (!facilitydata) return;
  const bool rose = prevLv >= 0 && prevLv != facilitydata->Level;
  prevLv = facilitydata->Level;
  kLevelUpEff->SwitchOn(rose);
}

// ---- Shown

void UIFacilityPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!facilitydata || !facilitydata->TableData) return;
  const GameTable::Facility::Param& row = *facilitydata->TableData;
  const bool built = facilitydata->Level >= 1;
  FLocalizeString::SetLabel(kEffectDescLabel, row.Desc);
  FLocalizeString::SetLabel(kNameLabel, row.Name);
  // With a MaxLevel of 5 the button shows from level 1 to 4. It is hidden at 5, and at 0, where
  // kActiveBtn serves instead.
  kUpgradeBtn.Show(built && facilitydata->Level < row.MaxLevel);  // building asks for the account's level
  kInfo->SwitchOn(built);
  kLock->SwitchOn(!built);
  // Done before the two cases part, so that a locked facility is marked as well.
  FacilityWork::MarkShown(kFacilityBtns, *facilitydata);
  if (built) return ShowBuilt();
  // Clears what ShowBuilt may have written for a facility shown before.
  FLocalizeString::SetLabel(kLevelLabel, "");
  FacilityWork::ShowLocked(*facilitydata, kActiveBtn, kLockSpr, kLockLevelLabel);
}

void UIFacilityPanel::ShowBuilt() {
  FLocalizeString::SetLabel(kLevelLabel, +eTEXTID::LEVEL_TXT_NOW_LV, {facilitydata->Level});
  // Comes after the name and level are set, because the end of the name decides where the level
  // goes.
  FacilityWork::PutBehind(*kNameLabel, *kLevelLabel);
  FLocalizeString::SetLabel(kInfoEffectTitleLabel, facilitydata->TableData->EffectDesc);
  FLocalizeString::SetLabel(kInfoEffectDescLabel, +eTEXTID::GOODSTEXT,
                            {GameSupport::GetFacilityEffectValue(*facilitydata, true)});
  FacilityWork::PutBehind(*kInfoEffectTitleLabel, *kInfoEffectDescLabel);
  FacilityWork::Show(*facilitydata, WorkOf(*this));
}

void UIFacilityPanel::OnFrame() {
  Base::OnFrame();
  if (!facilitydata || facilitydata->Level == 0 || !facilitydata->IsWorking()) return;
  FacilityWork::ShowTime(*facilitydata, WorkOf(*this));
  // Holds on every frame for as long as the finished work still counts as working, so
  // CompleteFacility is called repeatedly until that changes.
  if (GameSupport::IsFacilityComplete(*facilitydata)) Lobby::Instance().CompleteFacility(facilitydata->TableID);
}

// ---- The work

void UIFacilityPanel::OnClick_Confirm() {
  if (bClose() || !facilitydata || facilitydata->Level == 0) return;
  // An idle facility needs a heroine first. Nothing is sent until SendFacilityUse gets her uid.
  if (!facilitydata->IsWorking()) return ChooseHeroine();
  FacilityWork::FetchOrStop(*facilitydata, Bound(this, &UIFacilityPanel::OnNetFacilityComplete),
                            Bound(this, &UIFacilityPanel::OnNetFacilityCancel));
}

void UIFacilityPanel::ChooseHeroine() {
  constexpr int kAllAtWork = 3037, kForFacility = 0;
  GameInfo& info = GameInfo::Instance();
  const auto& heroines = info.CharList();
  // One heroine who is in no facility is enough to go on. An empty list counts as all at work,
  // since all_of is true for it.
  const bool allAtWork = std::all_of(heroines.begin(), heroines.end(), [&info](const auto& heroine) {
    return info.GetEquipCharFacilityData(heroine->CUID) != nullptr;
  });
  if (allAtWork) return Toast(kAllAtWork);
  UIValue::Instance().SetValue(Key::CharSeletePopupType, kForFacility);
  OpenScreen("CharSeletePopup");
}

void UIFacilityPanel::SendFacilityUse(std::int64_t uid) {
  // A uid that the account does not have is dropped without a message.
  if (!facilitydata || !GameInfo::Instance().GetCharData(uid)) return;
  GameInfo::Instance().Send_ReqFacilityOperation(facilitydata->TableID, uid, 1,
                                                 Bound(this, &UIFacilityPanel::OnNetFacilityUse));
}

void UIFacilityPanel::OnNetFacilityUse(int result, const PktMsgType*) {
  if (result != 0) return;
  RenewLobby({"FacilityPanel", "TopPanel", "GoodsPopup"});
  // The choice of heroine stays open until the work has really begun, so after a failure another
  // can be picked.
  if (_manager) _manager->HideUI("CharSeletePopup", true);
  Lobby::Instance().ActivationRoomEffect(facilitydata->TableID, 0);
  FacilityWork::SupporterSpeaks(*facilitydata);
}

void UIFacilityPanel::OnNetFacilityCancel(int result, const PktMsgType*) {
  constexpr int kStopped = 3027;
  if (result != 0) return;
  // Takes back what ActivationRoomEffect switched on in the room when the work began.
  Lobby::Instance().DisabledRoomEffect(facilitydata->TableID, 0);
  Toast(kStopped);
  Renewal(false);
}

void UIFacilityPanel::OnNetFacilityComplete(int result, const PktMsgType* reply) {
  if (result != 0) return;
  // Work that was stopped after all takes the other path: a message, and no result popup.
  if (FacilityWork::WasStopped(reply)) return OnNetFacilityCancel(result, reply);
  Renewal(false);
  Lobby::Instance().DisabledRoomEffect(facilitydata->TableID, 0);
  OpenScreen("FacilityResultPopup");
}

void UIFacilityPanel::OnClick_SpeedUpBtn() {
  if (!bClose() && facilitydata)
    FacilityWork::SpeedUp(*facilitydata, Bound(this, &UIFacilityPanel::OnNetFacilityComplete));
}

void UIFacilityPanel::OnClick_SuppoterChanegeBtn() {
  if (!bClose() && facilitydata) FacilityWork::ChooseSupporter(*facilitydata);
}

// ---- The building

void UIFacilityPanel::OnClick_Upgrade() {
  constexpr int kAtWork = 3024;
  if (bClose() || !facilitydata) return;
  // The button is hidden at the highest level, but the level is asked again at the click, before
  // the test for running work.
  if (facilitydata->Level >= facilitydata->TableData->MaxLevel) return Toast(Refusal::kTopGrade);
  if (facilitydata->IsWorking()) return Toast(kAtWork);
  FacilityWork::OpenUpgrade(*facilitydata);
}

void UIFacilityPanel::OnClick_Active() {
  if (bClose() || !facilitydata) return;
  // The same number is tested and put into the message, so the player reads which level of the
  // account is needed.
  const int needed = facilitydata->TableData->FacilityOpenUserRank;
  if (GameInfo::Instance().UserData().Level < needed) return Toast(Refusal::kOpensAtLevel, {needed});
  FacilityWork::OpenUpgrade(*facilitydata);
}

void UIFacilityPanel::OnClick_MoveFacility(int idx) {
  if (!bClose() && facilitydata) FacilityWork::MoveTo(idx, *facilitydata);
}
