#include <algorithm>

#include "engine/base/Text.h"
#include "game/data/CommunityData.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGoodsUnit.h"
#include "game/ui/lobby/NotificationManager.h"
#include "game/ui/missions/friends/UIFriendDetailListSlot.h"
#include "game/ui/missions/friends/UIFriendListSlot.h"

using eFriendFlag = FriendUserData::eFriendFlag;
using Users = RecordList<FriendUserData>;

static constexpr int kSendPoints = 1525;

static CommunityData& Community() {
  return GameInfo::Instance().CommunityData();
}

// The player's friends, new ones to ask, and who asks to be one.
class UIFriendPopup : public FComponent {
  CLASS(UIFriendPopup, FComponent)
 public:
  NESTED_ENUM(eFriendTabType, std::int32_t, FriendListTab, FriendAddTab, FriendApplyTab, _MAX_)

  Part<FTab> kFriendTab;
  Part<FList> _FriendListInstance;
  Part<PushButton> kSearchBtn;
  Part<UIFriendListSlot> kFriendListSlot;
  Part<FList> _FriendPushListInstance;
  Part<TextLabel> kcountLabel;
  Part<FList> _FriendWaitingListInstance;
  Part<FList> _FriendApplyListInstance;
  Part<TextLabel> kFriendLabel;
  Part<PushButton> kResetBtn;

  Part<SceneObject> kFriendListObj;
  Part<TextLabel> kNoneFriendListLb;
  Part<SceneObject> kFirendListBottomObjs;
  Part<TextLabel> kFriendCountLb;
  Part<UIGoodsUnit> kFriendPointUnit;
  Part<TextLabel> kFriendSendLb, kFriendGiveTimeLb;
  Part<PushButton> kFriendAllGivePointBtn;
  Part<AtlasSprite> kFriendAllGivePointIconSpr;
  Part<PushButton> kFriendAllGetPointBtn;
  Part<AtlasSprite> kFriendAllGetPointIconSpr;

  Part<SceneObject> kFriendAddObj;
  Part<TextLabel> kNoneSearchFriendLb, kNoneRecommendFriendLb;
  Part<SceneObject> kFriendAddBottomObjs;
  Part<TextLabel> kWaitingCountLb;
  Part<TextEntry> kSerachUUIDLb;
  Part<TextLabel> kMyUUIDLb;

  Part<SceneObject> kFriendApplyObj;
  Part<TextLabel> kNoneApplyFriendLb;
  Part<SceneObject> kFriendApplyBottomObjs;
  Part<TextLabel> kApplyCountLb;

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnFrame() override;

  void OnClick_SearchBtn();
  void OnClick_ResetBtn();
  void OnClick_closeBtn() { OnClickClose(); }
  void OnClick_AllGiveBtn();
  void OnClick_AllConfirmBtn();

 private:
  bool OnFriendTabSelect(int nSelect, SelectEvent type);
  void Fill(FList& list);
  void ShowFriends();
  void ShowTakeAll();
  void OnFriendGiveOK();
  void OnAckFriendPointGive(int result, const PktMsgType* reply);
  void OnAckFriendPointTake(int result, const PktMsgType* reply);

  int FriendCount() { return static_cast<int>(Community().FriendList.size()); }
  int SuggestionCount() { return static_cast<int>(Community().FriendSuggestList.size()); }
  int AskedCount() { return static_cast<int>(Community().FriendToAskList.size()); }
  int AskingCount() { return static_cast<int>(Community().FriendAskFromUserList.size()); }
  void FillFriend(int i, UIFriendDetailListSlot& slot) { slot.UpdateSlot(Community().FriendList[i], true); }
  void FillSuggestion(int i, UIFriendListSlot& slot) { slot.UpdateSlot(Community().FriendSuggestList[i], true, false); }
  void FillAsked(int i, UIFriendListSlot& slot) { slot.UpdateSlot(Community().FriendToAskList[i], false, false); }
  void FillAsking(int i, UIFriendDetailListSlot& slot) { slot.UpdateSlot(Community().FriendAskFromUserList[i], false); }

  eFriendTabType _selectTabType = eFriendTabType::FriendListTab;
  bool _fromTheTop = true;           // what the lists show is new; else the player stays where she is
  bool _friendGiveTimeFlag = false;  // points were sent not long ago
  std::vector<std::int64_t> _friendPointTakeUUIDList;
};
DESCRIBE(UIFriendPopup, kFriendTab, _FriendListInstance, kSearchBtn, kFriendListSlot, _FriendPushListInstance,
         kcountLabel, _FriendWaitingListInstance, _FriendApplyListInstance, kFriendLabel, kResetBtn, kFriendListObj,
         kNoneFriendListLb, kFirendListBottomObjs, kFriendCountLb, kFriendPointUnit, kFriendSendLb, kFriendGiveTimeLb,
         kFriendAllGivePointBtn, kFriendAllGivePointIconSpr, kFriendAllGetPointBtn, kFriendAllGetPointIconSpr,
         kFriendAddObj, kNoneSearchFriendLb, kNoneRecommendFriendLb, kFriendAddBottomObjs, kWaitingCountLb,
         kSerachUUIDLb, kMyUUIDLb, kFriendApplyObj, kNoneApplyFriendLb, kFriendApplyBottomObjs, kApplyCountLb)
OPERATIONS(UIFriendPopup, OnClick_SearchBtn, OnClick_ResetBtn, OnClick_closeBtn, OnClick_AllGiveBtn,
           OnClick_AllConfirmBtn)
REGISTER_CLASS(UIFriendPopup)

void UIFriendPopup::OnCreated() {
  Base::OnCreated();
  kFriendTab->EventCallBack = Bound(this, &UIFriendPopup::OnFriendTabSelect);
  _FriendListInstance->Shows(this, &UIFriendPopup::FriendCount, &UIFriendPopup::FillFriend);
  _FriendPushListInstance->Shows(this, &UIFriendPopup::SuggestionCount, &UIFriendPopup::FillSuggestion);
  _FriendWaitingListInstance->Shows(this, &UIFriendPopup::AskedCount, &UIFriendPopup::FillAsked);
  _FriendApplyListInstance->Shows(this, &UIFriendPopup::AskingCount, &UIFriendPopup::FillAsking);
  for (const auto& list :
       {_FriendListInstance, _FriendPushListInstance, _FriendWaitingListInstance, _FriendApplyListInstance})
    list->InitBottomFixing();
  NotificationManager::Instance().TakeMarks(object());
}

void UIFriendPopup::InitComponent() {
  constexpr int kWhom = 1531;
  kFriendTab->SetTab(+eFriendTabType::FriendListTab, SelectEvent::Code);
  kSerachUUIDLb->placeholder = Text(kWhom);
  kSerachUUIDLb->Clear();
}

bool UIFriendPopup::OnFriendTabSelect(int nSelect, SelectEvent type) {
  if (type == SelectEvent::Enable) return false;
  _selectTabType = static_cast<eFriendTabType>(nSelect);
  _fromTheTop = true;
  if (_selectTabType == eFriendTabType::FriendAddTab) kSerachUUIDLb->Clear();
  Renewal(true);
  return true;
}

// ---- What it shows

static void ShowCount(const Part<TextLabel>& label, std::size_t count, int most) {
  constexpr int kWhite = 226;
  FLocalizeString::SetLabel(label, Phrase::kOfSoMany, {Text(kWhite, {static_cast<int>(count)}), most});
}

static void Enable(const Part<PushButton>& button, bool enabled, const char* look) {
  button->SwitchOn(enabled);
  if (auto* sprite = button->Own<AtlasSprite>()) sprite->sprite = enabled ? look : "btn_Base_dis";
}

void UIFriendPopup::Renewal(bool bChildren) {
  constexpr int kYourId = 1540;
  Base::Renewal(bChildren);
  const auto show = [this](const Part<SceneObject>& page, const Part<SceneObject>& foot, eFriendTabType tab) {
    page.Show(_selectTabType == tab);
    foot.Show(_selectTabType == tab);
    return _selectTabType == tab;
  };
  const CommunityData& community = Community();
  const GameConfig& config = Tables::Config();
  _friendGiveTimeFlag = false;
  if (show(kFriendListObj, kFirendListBottomObjs, eFriendTabType::FriendListTab)) ShowFriends();
  if (show(kFriendAddObj, kFriendAddBottomObjs, eFriendTabType::FriendAddTab)) {
    Fill(*_FriendPushListInstance);
    Fill(*_FriendWaitingListInstance);
    ShowCount(kWaitingCountLb, community.FriendToAskList.size(), config.FriendAskMaxNumber);
    kNoneSearchFriendLb.Show(community.FriendSuggestList.empty());
    kNoneRecommendFriendLb.Show(community.FriendToAskList.empty());
    FLocalizeString::SetLabel(kMyUUIDLb, kYourId, {GameInfo::Instance().UserData().UUID});
  }
  if (show(kFriendApplyObj, kFriendApplyBottomObjs, eFriendTabType::FriendApplyTab)) {
    Fill(*_FriendApplyListInstance);
    ShowCount(kApplyCountLb, community.FriendAskFromUserList.size(), config.FriendReadyMaxNumber);
    kNoneApplyFriendLb.Show(community.FriendAskFromUserList.empty());
  }
  _fromTheTop = false;
}

void UIFriendPopup::Fill(FList& list) {
  if (_fromTheTop)
    list.UpdateList(true);
  else
    list.Refresh();
}

void UIFriendPopup::ShowFriends() {
  UserData& user = GameInfo::Instance().UserData();
  Users& friends = Community().FriendList;
  std::ranges::stable_sort(friends, std::greater(), [](const auto& each) { return each->LastConnectTime; });
  Fill(*_FriendListInstance);
  kFriendPointUnit->InitGoodsUnit(eGOODSTYPE::FRIENDPOINT, user.Goods[+eGOODSTYPE::FRIENDPOINT],
                                  std::int64_t{Tables::Config().LimitMaxFriendPoint});
  ShowCount(kFriendCountLb, friends.size(), Tables::Config().FriendAddMaxNumber);
  kNoneFriendListLb.Show(friends.empty());

  _friendGiveTimeFlag = user.NextFrientPointGiveTime >= GameSupport::GetCurrentServerTime();
  Enable(kFriendAllGivePointBtn, !_friendGiveTimeFlag, "btn_Base_Red_50px");
  kFriendAllGivePointIconSpr->sprite = _friendGiveTimeFlag ? "ico_FPGive_dis" : "ico_FPGive";
  FLocalizeString::SetLabel(kFriendGiveTimeLb, kSendPoints);
  ShowTakeAll();
}

void UIFriendPopup::ShowTakeAll() {
  const bool any = GameSupport::GetFriendPointTakeCheck();
  Enable(kFriendAllGetPointBtn, any, "btn_Base_Yellow_50px");
  kFriendAllGetPointIconSpr->sprite = any ? "ico_FPRecive" : "ico_FPRecive_dis";
}

void UIFriendPopup::OnFrame() {
  Base::OnFrame();
  if (!_friendGiveTimeFlag || _selectTabType != eFriendTabType::FriendListTab) return;
  const DateTime now = GameSupport::GetCurrentServerTime(),
                 next = GameInfo::Instance().UserData().NextFrientPointGiveTime;
  if (next < now) return ShowFriends();  // they can be sent again
  FLocalizeString::SetLabel(kFriendGiveTimeLb, "{0}\n{1}",
                            {Text(kSendPoints), GameSupport::GetRemainTimeString(next, now)});
}

// ---- New friends

void UIFriendPopup::OnClick_SearchBtn() {
  constexpr int kEnterId = 3179;
  const std::string& whom = kSerachUUIDLb->value;
  long long uuid = 0;
  if (!ToNumber(whom, uuid) || uuid < 0) return Toast(kEnterId);
  _fromTheTop = true;
  GameSupport::ShowFriendPopupWithSerachFriendList(whom, false);
}

void UIFriendPopup::OnClick_ResetBtn() {
  _fromTheTop = true;
  GameSupport::ShowFriendPopupWithSerachFriendList("", true);
}

// ---- Points

void UIFriendPopup::OnClick_AllGiveBtn() {
  constexpr int kNoFriends = 1536, kSendToAll = 3191;
  const int friends = FriendCount();
  if (friends == 0) return Toast(kNoFriends);
  MessagePopup::OKCANCEL(eTEXTID::TITLE_NOTICE, Text(kSendToAll, {friends, Tables::Config().FriendSendFPCoolHour}),
                         Bound(this, &UIFriendPopup::OnFriendGiveOK));
}

void UIFriendPopup::OnFriendGiveOK() {
  GameInfo::Instance().Send_ReqFriendPointGive(Bound(this, &UIFriendPopup::OnAckFriendPointGive));
}

void UIFriendPopup::OnAckFriendPointGive(int result, const PktMsgType*) {
  constexpr int kSent = 3188;
  if (result != 0) return;
  Toast(kSent, {FriendCount()});
  Renewal(true);
}

void UIFriendPopup::OnClick_AllConfirmBtn() {
  _friendPointTakeUUIDList.clear();
  for (const auto& user : Community().FriendList)
    if (user->FriendPointTakeFlag) _friendPointTakeUUIDList.push_back(user->UUID);
  if (_friendPointTakeUUIDList.empty()) return ShowTakeAll();
  GameInfo::Instance().Send_ReqFriendPointTake(_friendPointTakeUUIDList,
                                               Bound(this, &UIFriendPopup::OnAckFriendPointTake));
}

void UIFriendPopup::OnAckFriendPointTake(int result, const PktMsgType*) {
  if (result != 0) return;
  for (const auto& user : Community().FriendList)
    if (std::ranges::find(_friendPointTakeUUIDList, user->UUID) != _friendPointTakeUUIDList.end())
      user->UpdateBitFlag(+eFriendFlag::TAKE_FP, false);
  RenewFriends();
}
