#pragma once
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/TicketDisplay.h"
#include "game/ui/framework/UIGoodsUnit.h"

class UIGaugeUnit;
struct PktMsgType;

// The bar across the top of the lobby's panels: the account, and the goods that the panel below it needs. It slides to
// another layout for each; a clip calls the layout step in its middle.
class UITopPanel : public FComponent {
  CLASS(UITopPanel, FComponent)
 public:
  NESTED_ENUM(eTOPSTATE, std::int32_t, MAIN, NORMAL, CHAR, SUPPORTER, STORE, ITEM, STAGE, GACHA, ROOM, OUT, FACILITY_IN,
              FACILITY_OUT, AWAKEN_SKILL, ARENA_TOWER)
  NESTED_ENUM(eTOPANIM, std::int32_t, IN_TOPPANEL, OUT_TOPPANEL, USERINFO, BACK, GACHA, FACILITY_IN, FACILITY_OUT)

  Part<SceneObject> kGoodsRoot;
  Part<UIGoodsUnit> kSkillPointGoodsUnit, kRoomPointGoodsUnit, kPointGoodsUnit, kCashGoodsUnit, kGoldGoodsUnit,
      kDesireGoodsUnit;
  Part<UIGoodsUnit> kTicketAPGoodsUnit, kTicketBPGoodsUnit;
  Part<TextLabel> kTicketAPRemainLabel, kTicketBPRemainLabel;  // time until the next one
  Part<PushButton> kOptionBtn;
  Part<TextureView> kIconTex;
  Part<TextLabel> kLevelLabel, kNameLabel;
  Part<UIGaugeUnit> kGaugeUnit;
  Part<PushButton> kBackBtn;
  std::vector<Part<SceneObject>> kSvrOnList, kSvrOffList;  // whether it is connected, for developers
  std::vector<int> kXPosList;                              // where the goods stand, by eTOPSTATE
  Part<UIGoodsUnit> kFriendPointGoodsUnit, kEventStorePointGoodsUnit, WPGoodsUnit, DirectiveGoodsUnit;
  Part<SceneObject> kServerRelocateObj, kServerRelocateBefore, kServerRelocateAfter;

  void SetTopStatePlay(eTOPSTATE e);  // slides to its layout for a panel
  eTOPSTATE TopState() const { return _topstate; }
  void OnAnimationEvent();  // the layout step
  void DoorToLobby();       // from a facility, while the door is closed
  static void SetGoodsColor(UIGoodsUnit* goods, bool isActive);
  void ShowServerAgreePopup(int result, const PktMsgType* pktmsg);

  void OnClick_CashPlusBtn();
  void OnClick_MailBtn();
  void OnClick_OptionBtn();
  void OnClick_TicketAPPlusBtn();
  void OnClick_TicketBPPlusBtn();
  void OnClick_BackBtn();
  void OnClick_UserInfoBtn();
  void OnClick_ServerRelocate();

  void Plan(ScreenPlan& plan) const override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override;
  void Renewal(bool bChildren) override;

 private:
  void ShowAccount();
  void ShowGoods();
  void ShowStoreGoods();
  void ShowConnection();
  void InitServerRelocate();
  TicketDisplay AP();
  TicketDisplay BP();
  void OnTimeTicketAPTime();
  void OnTimeTicketBPTime();

  eTOPSTATE _topstate = eTOPSTATE::MAIN, _prevState = eTOPSTATE::MAIN;
  int _tickettimeAPid = 0, _tickettimeBPid = 0;  // of the timers that run
};
DESCRIBE(UITopPanel, kGoodsRoot, kSkillPointGoodsUnit, kRoomPointGoodsUnit, kPointGoodsUnit, kCashGoodsUnit,
         kGoldGoodsUnit, kDesireGoodsUnit, kTicketAPGoodsUnit, kTicketBPGoodsUnit, kTicketAPRemainLabel,
         kTicketBPRemainLabel, kOptionBtn, kIconTex, kLevelLabel, kNameLabel, kGaugeUnit, kBackBtn, kSvrOnList,
         kSvrOffList, kXPosList, kFriendPointGoodsUnit, kEventStorePointGoodsUnit, WPGoodsUnit, DirectiveGoodsUnit,
         kServerRelocateObj, kServerRelocateBefore, kServerRelocateAfter)
OPERATIONS(UITopPanel, OnAnimationEvent, OnClick_CashPlusBtn, OnClick_MailBtn, OnClick_OptionBtn,
           OnClick_TicketAPPlusBtn, OnClick_TicketBPPlusBtn, OnClick_BackBtn, OnClick_UserInfoBtn,
           OnClick_ServerRelocate)
