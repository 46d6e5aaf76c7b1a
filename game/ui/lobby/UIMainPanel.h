/*
 * Holds the widgets, button handlers and state of one screen whose code is split by task: opening
 * and refreshing, the sliding panels, and the buttons. The flags near the end of the class say
 * what is out or hidden, and they change when a slide is started or queued, not when its clip
 * ends. The private methods that take a result and a packet are callbacks for requests.
 */
#pragma once
#include <vector>

#include "engine/base/DateTime.h"
#include "game/ui/framework/Screen.h"

class LayoutGrid;
class UIBackgroundChangeListSlot;
class UIMainNoticeBuffListSlot;
class UIMainNoticeFacilityListSlot;
class UIMainNoticeListSlot;
struct MonthlyData;
struct PktMsgType;

// The lobby's main screen: buttons to all that it has, a menu of facilities and a notice board, which slide in from the
// same edge. Whenever it opens it looks after what a log-in brings.
class UIMainPanel : public FComponent {
  CLASS(UIMainPanel, FComponent)
 public:
  Part<AtlasSprite> kMenuSpr_open, kMenuSpr_close;  // on the button of the facility menu
  Part<PushButton> kCampaignBtn;
  Part<SceneObject> kFacility;  // the facility menu
  std::vector<Part<PushButton>> kFacilityListBtn;
  Part<LayoutGrid> GridIcon;  // of events
  Part<SceneObject> kNoticeRoot;
  Part<FTab> kNoticeTab;
  // One list for each tab of kNoticeTab; OnTabkNoticeSelect keeps just the chosen one active.
  Part<FList> _NoticeBaseListInstance, _NoticeFacilityListInstance, _NoticeBuffListInstance;
  Part<PushButton> kPassBtn;
  Part<SceneObject> kSpecialBuyBtn;  // an offer for a limited time
  Part<TextureView> kSpecialTex;
  Part<TextLabel> kSpecialRemainTimeLb;
  // The first shows while the pass is held. Of the other two one is then on: Buy when
  // PremiumMonthlyDateFlag holds, Normal otherwise.
  Part<SceneObject> kMonthlyPackObj, kMonthlyPackNormalObj, kMonthlyPackBuyObj;
  Part<TextLabel> kMonthlyPackEndTimeLabel;
  // On shows while a background is being chosen, Off while it isn't and there is a server.
  // Offline, with no choice open, both are hidden.
  Part<SceneObject> kBackgruondChangeOff, kBackgruondChangeOn;
  Part<FList> _BackgroundList;
  Part<PushButton> kUserWelcomeBtn, kUserComebackBtn, kInfluenceBtn;
  Part<TextLabel> kStoryAheadLb;
  Part<TextLabel> kNoneLabel;  // the notice board is empty

  void InitComponent() override;
  void OnUIOpen() override;
  void Renewal(bool bChildren) override;
  // True lets the screen be left. False means that the press closed or showed something here, or
  // that a clip is still playing. Although const, it can change the screen.
  bool IsBackButton() const override;
  void OnCreated() override;
  void OnDisabled() override;
  void OnFrame() override;
  void Plan(ScreenPlan& plan) const override;

  bool UIHide() const { return _buihide; }  // the player looks at the lobby without the interface
  // Does nothing while a clip plays or TopPanel isn't shown, so UIHide may still be true
  // afterwards.
  void SetUIShow();
  bool ReceiptChackFlag();  // sends the receipt of a purchase that wasn't completed; false when there is none
  void EndCharInfoShowDailyLoginPopup();
  void StopCoroutineAni();
  bool OnTabkNoticeSelect(int nSelect, SelectEvent type);

  // ---- Buttons: UIMainPanel_Buttons.cpp
  void OnClick_CharBtn();
  void OnClick_ItemBtn();
  void OnClick_GachaBtn();
  void OnClick_StoreBtn();
  void OnClick_StoryBtn();
  void OnClick_PVPArenaBtn();
  void OnClick_FacilityBtn(int index);  // the place in the account's list of facilities
  void OnClick_FacilityMoveRoomBtn();
  void OnClick_CardDispatch();
  void OnClick_MailBox();
  void OnClick_Friend();
  void OnClick_WeeklyMission();
  void OnClick_AchievementBtn();
  void OnClick_PackageBtn();
  void OnClick_CampaignBtn();
  void OnClick_PassBtn();
  void OnClick_SpecialBuyBtn();
  void OnClick_MonthlyPackBtn();
  void OnClick_InfluencePopup();
  void OnClick_UserWelcome() {}
  void OnClick_UserComeback() {}

  // ---- The menu, the notice board and the background: UIMainPanel_Board.cpp
  void OnClick_MenuBtn();
  void OnClick_NoticeBtn();
  void OnClick_BackgroundChange();
  void OnClick_UiHideBtn();

 private:
  // Positions in the clip list of Plan, so the order is fixed. PlayAnimQue takes 0 for "nothing
  // before", so kShow can't be a clip that it waits for.
  enum Clip { kShow, kHide, kMenuIn, kMenuOut, kBoardIn, kBoardOut };

  void SendReqCommunityInfoGet();
  void OnRestoreIAP(int result, const PktMsgType* pktmsg);
  void OnNetReflashLoginBonus(int result, const PktMsgType* pktmsg);
  void OnNetAckCommunityInfoGet(int result, const PktMsgType* pktmsg);
  void OnNetAckUpdateGllaMission(int result, const PktMsgType* pktmsg);
  void ShowWelcomeButtons();
  void RefreshNotices();
  void SpecialBuyBtnCheck();
  void SetSpecialRemainTime();
  void SetMonthlyPack();
  void TellWhetherProgressIsKept();

  void MoveToFacilitys();
  void JoinRoomTheme();
  void OnShowMailPopup(int result, const PktMsgType* pktmsg);
  void OnNetRoomThemeSlotDetailInfo(int result, const PktMsgType* pktmsg);
  void OnNetUserLobbyThemeList(int result, const PktMsgType* pktmsg);

  void ShowNotice();
  void HideNotice();
  void ShowFacilityMenu();
  void HideFacilityMenu();
  void ActiveFacilityHide();
  // Plays the "before" clip, waits for it and then plays the other. An empty activeObj means that
  // nothing has to be switched on.
  Routine PlayAnimQue(Ref<SceneObject> activeObj, int NowPlayAniNum, int BeforePlayAniNum);
  void SetStateBackgroundChangBtn();
  void SetUIHide();
  void MoveBars(bool hide);
  int _GetNoticeBaseElementCount();
  int _GetNoticeFacilityElementCount();
  int _GetNoticeBuffElementCount();
  int _UpdateBackgroundCount();
  void _UpdateNoticeBaseListSlot(int index, UIMainNoticeListSlot& slot);
  void _UpdateNoticeFacilityListSlot(int index, UIMainNoticeFacilityListSlot& slot);
  void _UpdateNoticeBuffListSlot(int index, UIMainNoticeBuffListSlot& slot);
  void _UpdateBackgroundListSlot(int index, UIBackgroundChangeListSlot& slot);

  // The offer's end as a moment. The span below is what was left of it at the last look; under one
  // tick, OnFrame checks for an offer again.
  DateTime _specialRemainTime;
  TimeSpan _specialRemainTimeSpan;
  // Empty while no pass is held or its record wasn't found.
  std::shared_ptr<MonthlyData> _monthlyData;
  // _buihide changes only in MoveBars, when the clips really start. _IsBackgroundEnable is true
  // while backgrounds are offered for choice.
  bool _bnoticeopen = false, _bmenufacility = true, _buihide = false, _IsBackgroundEnable = false;
  bool _isKept = true;
  // Kept so that StopCoroutineAni can halt a slide still waiting for another to end.
  RoutineHandle playAnimQue;
  float _UpdateInterval = 0;
};
// Names every Part declared in the class and none of the private state.
DESCRIBE(UIMainPanel, kMenuSpr_open, kMenuSpr_close, kCampaignBtn, kFacility, kFacilityListBtn, GridIcon, kNoticeRoot,
         kNoticeTab, _NoticeBaseListInstance, _NoticeFacilityListInstance, _NoticeBuffListInstance, kPassBtn,
         kSpecialBuyBtn, kSpecialTex, kSpecialRemainTimeLb, kMonthlyPackObj, kMonthlyPackNormalObj, kMonthlyPackBuyObj,
         kMonthlyPackEndTimeLabel, kBackgruondChangeOff, kBackgruondChangeOn, _BackgroundList, kUserWelcomeBtn,
         kUserComebackBtn, kInfluenceBtn, kStoryAheadLb, kNoneLabel)
OPERATIONS(UIMainPanel, OnClick_CharBtn, OnClick_ItemBtn, OnClick_GachaBtn, OnClick_StoreBtn, OnClick_StoryBtn,
           OnClick_PVPArenaBtn, OnClick_FacilityBtn, OnClick_FacilityMoveRoomBtn, OnClick_CardDispatch, OnClick_MailBox,
           OnClick_Friend, OnClick_WeeklyMission, OnClick_AchievementBtn, OnClick_PackageBtn, OnClick_CampaignBtn,
           OnClick_PassBtn, OnClick_SpecialBuyBtn, OnClick_MonthlyPackBtn, OnClick_InfluencePopup, OnClick_UserWelcome,
           OnClick_UserComeback, OnClick_MenuBtn, OnClick_NoticeBtn, OnClick_BackgroundChange, OnClick_UiHideBtn)
