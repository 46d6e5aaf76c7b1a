/*
 * Lists the campaigns and missions that run now and lets the player claim a mission's reward or go
 * to where a campaign applies. The popup builds one vector of items from the server's data, and
 * the list widget asks it for the count and has it fill each slot. A slot keeps its item and the
 * player's progress, which its clicks then use. A successful claim rebuilds the whole vector, so
 * the group's next step appears by the same path as at first opening.
 */
#include <algorithm>

#include "game/data/GameConfig.h"
#include "game/data/MissionData.h"
#include "game/data/RewardData.h"
#include "game/data/ServerData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UICampaignMarkUnit.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/framework/UIRewardListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NotificationManager.h"

using Kind = eGuerrillaCampaignType;

// A bonus that runs for a time, or a mission. One of both is set.
struct GuerrillaSlotItem {
  // UpdateSlot reads the campaign whenever the mission is null, so an item with neither must not
  // get into the list.
  std::shared_ptr<GuerrillaCampData> campaign;
  std::shared_ptr<GuerrillaMissionData> mission;
};

class UIGuerrillaCampaignListSlot : public FSlot {
  CLASS(UIGuerrillaCampaignListSlot, FSlot)
 public:
  Part<SceneObject> kCampaignObj;
  Part<TextLabel> kCampaignNameLabel, kCampaignDescLabel, kCampaignTimeLabel;
  Part<PushButton> kNotWarpBtn;  // leads to where the bonus applies
  Part<UICampaignMarkUnit> kCampaignMark;
  Part<SceneObject> kMissionObj;
  Part<UIRewardListSlot> kRewardListSlot;
  Part<TextLabel> kMissionNameLabel, kMissionDescLabel, kMissionTimeLabel;
  Part<UIGaugeUnit> kGauge;
  Part<PushButton> kReceiveBtn;

  void UpdateSlot(const GuerrillaSlotItem& item);
  void OnClick_Slot();
  void OnClick_NotWarpBtn();

 private:
  void ShowMission(const GuerrillaMissionData& mission);
  static void ClickWarp(Kind kind);

  GuerrillaSlotItem _guerrillacampdata;
  // Looked up when the slot is filled, and used again by OnClick_Slot without another search.
  std::shared_ptr<GllaMissionData> _userGuerrillacampdata;  // how far she is, or none
};
DESCRIBE(UIGuerrillaCampaignListSlot, kCampaignObj, kCampaignNameLabel, kCampaignDescLabel, kCampaignTimeLabel,
         kNotWarpBtn, kCampaignMark, kMissionObj, kRewardListSlot, kMissionNameLabel, kMissionDescLabel,
         kMissionTimeLabel, kGauge, kReceiveBtn)
OPERATIONS(UIGuerrillaCampaignListSlot, OnClick_Slot, OnClick_NotWarpBtn)
REGISTER_CLASS(UIGuerrillaCampaignListSlot)

// The campaigns and missions that the server has announced, and that run now.
class UIGuerrillaCampaignPopup : public FComponent {
  CLASS(UIGuerrillaCampaignPopup, FComponent)
 public:
  Part<FList> _CampaignListInstance;

  // Goes through the override, so the button also brings the notification and the main panel up to
  // date.
  void OnClick_CloseBtn() { OnClickClose(); }
  void OnClickClose() override;
  void OnCreated() override;
  void InitComponent() override;

 private:
  int Count() { return static_cast<int>(_guerrillacamplist.size()); }
  // The index has to be below Count; it isn't checked here.
  void Fill(int index, UIGuerrillaCampaignListSlot& slot) {
    slot.UpdateSlot(_guerrillacamplist[static_cast<std::size_t>(index)]);
  }

  std::vector<GuerrillaSlotItem> _guerrillacamplist;
};
DESCRIBE(UIGuerrillaCampaignPopup, _CampaignListInstance)
OPERATIONS(UIGuerrillaCampaignPopup, OnClick_CloseBtn)
REGISTER_CLASS(UIGuerrillaCampaignPopup)

// ---- What runs

static std::shared_ptr<GllaMissionData> ProgressOf(int group) {
  return FirstRecord(GameInfo::Instance().GllaMissionList(),
                     [group](const GllaMissionData& progress) { return progress.GroupID == group; });
}

// Of a group with a visible mission: the step on which the player stands, or at first the lowest visible one.
static std::shared_ptr<GuerrillaMissionData> StepOf(const std::shared_ptr<GuerrillaMissionData>& visible) {
  const auto progress = ProgressOf(visible->GroupID);
  if (!progress) return visible;
  // Null when the group has no mission at the player's step, and InitComponent then leaves that
  // mission out.
  return FirstRecord(GameInfo::Instance().ServerData().GuerrillaMissionList, [&](const GuerrillaMissionData& mission) {
    return mission.GroupID == visible->GroupID && mission.GroupOrder == progress->Step;
  });
}

void UIGuerrillaCampaignPopup::OnCreated() {
  Base::OnCreated();
  _CampaignListInstance->Shows(this, &UIGuerrillaCampaignPopup::Count, &UIGuerrillaCampaignPopup::Fill);
}

void UIGuerrillaCampaignPopup::InitComponent() {
  const ServerData& server = GameInfo::Instance().ServerData();
  // InitComponent also runs after a claim, so the former items have to go first.
  _guerrillacamplist.clear();
  for (const auto& campaign : server.GuerrillaCampList)
    if (GameSupport::IsGuerrillaCampaign(*campaign)) _guerrillacamplist.push_back({campaign, nullptr});

  const auto& missions = server.GuerrillaMissionList;
  // Read from the back, so that groups later in the server's list come first, below the campaigns.
  for (auto each = missions.rbegin(); each != missions.rend(); ++each) {
    const auto step = GameSupport::IsGuerrillaMission(**each, false) ? StepOf(*each) : nullptr;
    if (!step) continue;
    const auto row = std::ranges::find_if(_guerrillacamplist, [&step](const GuerrillaSlotItem& item) {
      // Campaign rows have no mission and must be ruled out before the group is compared.
      return item.mission && item.mission->GroupID == step->GroupID;
    });
    if (row == _guerrillacamplist.end())
      _guerrillacamplist.push_back({nullptr, step});
    else if (step->GroupOrder < row->mission->GroupOrder)
      row->mission = step;
  }
  // Comes once the vector is complete, since the list draws on Count and Fill.
  _CampaignListInstance->UpdateList(true);
}

void UIGuerrillaCampaignPopup::OnClickClose() {
  NotificationManager::Instance().CheckNotification(NotificationManager::eTYPE::CAMPAIGN);
  RenewLobby({"MainPanel"});  // whose button is for what still runs
  Base::OnClickClose();
}

// ---- One of them

static std::string TimeLeft(DateTime end) {
  constexpr int kLeft = 1261;
  // Worked out when a slot is filled, against the server's time; the text doesn't run down until
  // the next UpdateSlot.
  return Text(kLeft, {GameSupport::GetRemainTimeString(end, GameSupport::GetCurrentServerTime())});
}

void UIGuerrillaCampaignListSlot::UpdateSlot(const GuerrillaSlotItem& item) {
  _guerrillacampdata = item;
  _userGuerrillacampdata = item.mission ? ProgressOf(item.mission->GroupID) : nullptr;
  // Both halves are set for each item, so a slot that changes from a campaign to a mission doesn't
  // keep the other half visible.
  kCampaignObj.Show(item.campaign != nullptr);
  kMissionObj.Show(item.mission != nullptr);
  if (item.mission) return ShowMission(*item.mission);
  FLocalizeString::SetLabel(kCampaignNameLabel, item.campaign->Name);
  FLocalizeString::SetLabel(kCampaignDescLabel, item.campaign->Desc);
  FLocalizeString::SetLabel(kCampaignTimeLabel, TimeLeft(item.campaign->EndDate));
  kCampaignMark->kCampaignTextSpr->sprite = GameSupport::GetGuerrillaCampaignSprName(item.campaign->Type);
  // The size comes from the sprite, so it is taken after the sprite has been set.
  kCampaignMark->kCampaignTextSpr->TakeNativeSize();
}

void UIGuerrillaCampaignListSlot::ShowMission(const GuerrillaMissionData& mission) {
  const RewardData reward(mission.RewardType, mission.RewardIndex, mission.RewardValue);
  const int count = _userGuerrillacampdata ? _userGuerrillacampdata->Count : 0;
  kRewardListSlot->UpdateSlot(&reward, true, false);
  FLocalizeString::SetLabel(kMissionNameLabel, mission.Name, {mission.Count});
  FLocalizeString::SetLabel(kMissionDescLabel, mission.Desc, {mission.Count});
  FLocalizeString::SetLabel(kMissionTimeLabel, TimeLeft(mission.EndDate));
  // 3 of 5 gives 0.6 and the text "3/5". A mission that asks for 0 gets an empty gauge instead of
  // a division by zero.
  kGauge->InitGaugeUnit(mission.Count > 0 ? static_cast<float>(count) / static_cast<float>(mission.Count) : 0);
  kGauge->SetText(std::to_string(count) + "/" + std::to_string(mission.Count));
  // Needs a progress record as well: without one the count is 0, which would already satisfy a
  // mission that asks for 0.
  kReceiveBtn.Show(_userGuerrillacampdata && count >= mission.Count);
}

void UIGuerrillaCampaignListSlot::OnClick_Slot() {
  constexpr int kReceived = 3122;
  const auto& mission = _guerrillacampdata.mission;
  // The same condition as for the receive button, repeated because the click handler belongs to
  // the slot and doesn't look at whether the button shows.
  if (!mission || !_userGuerrillacampdata || _userGuerrillacampdata->Count < mission->Count) return;
  GameInfo::Instance().Send_ReqRewardGllaMission(mission->GroupID, [](int result, const PktMsgType*) {
    if (result != 0) return;
    Toast(kReceived);
    // The reply comes later, when the popup may be gone. So the callback captures nothing of the
    // slot and looks the popup up by name.
    if (FComponent* popup = ShownScreen("GuerrillaCampaignPopup")) popup->InitComponent();
  });
}

void UIGuerrillaCampaignListSlot::OnClick_NotWarpBtn() {
  if (_guerrillacampdata.campaign) ClickWarp(GameSupport::GetGuerrillaCampaignType(_guerrillacampdata.campaign->Type));
}

void UIGuerrillaCampaignListSlot::ClickWarp(Kind kind) {
  const int arenaRank = Tables::Config().ArenaOpenRank;
  const char* panel = nullptr;
  // These ranges rely on the order of the enum: a kind inserted between two ends leads to the same
  // panel. A kind outside both ranges and other than the arena's leaves panel null, and the click
  // does nothing.
  if (kind >= Kind::GC_StageClear_ExpRateUP && kind <= Kind::GC_StageClear_FavorRateUP) panel = "STORYMAIN";
  if (kind >= Kind::GC_Upgrade_ExpRateUP && kind <= Kind::GC_ItemSell_PriceRateUp) panel = "ITEM";
  if (kind == Kind::GC_Arena_CoinRateUP) {
    // The account's level is compared, and reaching the rank is enough: with a rank of 10, level 9
    // gets the message and level 10 goes in.
    if (GameInfo::Instance().UserData().Level < arenaRank) return Toast(+eTEXTID::LOCKMSG, {arenaRank});
    panel = "ARENA";
  }
  if (panel) GameSupport::MoveUI("UIPANEL", panel, "", "");
}
