/*
 * Answers presses on the main screen's buttons by opening panels and popups, at once or after a
 * server's reply. Handlers for several main areas share Go, which adds a spoken line; others open
 * their screen directly. Facilities and rooms take a longer way: the handler checks that the panel
 * exists and prepares what the next step reads, and a callback may make the move. The factions
 * button answers a refusal with a message.
 */
#include <algorithm>

#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/VoiceMgr.h"
#include "game/data/CharData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/InfluenceData.h"
#include "game/data/RoomThemeSlotData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyDoorPopup.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/UIMainPanel.h"
#include "game/ui/title/UITutorialPopup.h"

using ePANELTYPE = LobbyUIManager::ePANELTYPE;
using Key = UIValue::EParamType;

// The main character says where it goes.
static void Go(eVOICECHAR voice, ePANELTYPE panel) {
  // The panel is checked before the voice, so nothing is said about a place that can't be opened.
  // Without a main character the panel still changes, silently.
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || !lobby->HasPanel(panel)) return;
  if (const auto main = GameInfo::Instance().GetMainChar()) VoiceMgr::Instance().PlayChar(voice, main->TableID);
  lobby->SetPanelType(panel);
}

void UIMainPanel::OnClick_CharBtn() {
  Go(eVOICECHAR::UIChar, ePANELTYPE::CHARMAIN);
}
void UIMainPanel::OnClick_ItemBtn() {
  Go(eVOICECHAR::UIInven, ePANELTYPE::ITEM);
}
void UIMainPanel::OnClick_GachaBtn() {
  Go(eVOICECHAR::UIGacha, ePANELTYPE::GACHA);
}
void UIMainPanel::OnClick_StoreBtn() {
  Go(eVOICECHAR::UIStore, ePANELTYPE::STORE);
}
void UIMainPanel::OnClick_StoryBtn() {
  Go(eVOICECHAR::UIMission, ePANELTYPE::STORYMAIN);
}
void UIMainPanel::OnClick_PVPArenaBtn() {
  OpenPanel(ePANELTYPE::ARENA);
}

void UIMainPanel::OnClick_CampaignBtn() {
  OpenScreen("GuerrillaCampaignPopup");
}
void UIMainPanel::OnClick_PassBtn() {
  OpenScreen("PassMissionPopup");
}
void UIMainPanel::OnClick_SpecialBuyBtn() {
  OpenScreen("SpecialBuyPopup");
}
void UIMainPanel::OnClick_WeeklyMission() {
  OpenScreen("WeeklyMissionPopup");
}
void UIMainPanel::OnClick_AchievementBtn() {
  // Set before opening, so that the value is already there when the popup starts.
  UIValue::Instance().SetValue(Key::UserInfoPopup, 1);
  OpenScreen("UserInfoPopup");
}
void UIMainPanel::OnClick_Friend() {
  GameSupport::ShowFriendPopupWithSerachFriendList("", false);
}

void UIMainPanel::OnClick_PackageBtn() {
  GameSupport::PaymentAgreement_Package(0, "PackagePopup");
}
void UIMainPanel::OnClick_MonthlyPackBtn() {
  constexpr int kMonthlyPass = 2, kItsPackage = 2023;
  // The same test by which SetMonthlyPack shows kMonthlyPackBuyObj; while it fails, a press does
  // nothing.
  if (GameSupport::PremiumMonthlyDateFlag(kMonthlyPass))
    GameSupport::PaymentAgreement_Package(kItsPackage, "PackagePopup");
}

void UIMainPanel::OnClick_CardDispatch() {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby || !lobby->HasPanel(ePANELTYPE::CARD_DISPATCH)) return;
  // The slot with Index 1 sets the level for the whole panel: with a NeedRank of 10, an account at
  // 9 stays out and one at 10 gets in. An app flag can waive the level, but not the slot's record.
  const GameTable::CardDispatchSlot::Param* first = Tables::Game().FindCardDispatchSlot(
      [](const GameTable::CardDispatchSlot::Param& slot) { return slot.Index == 1; });
  const bool open = AppMgr::Instance().Review || (first && GameInfo::Instance().UserData().Level >= first->NeedRank);
  if (!first || !open) return;
  HideFacilityMenu();
  OpenPanel(ePANELTYPE::CARD_DISPATCH);
}

// ---- Rooms

void UIMainPanel::OnClick_FacilityBtn(int index) {
  const auto& facilities = GameInfo::Instance().FacilityList();
  LobbyUIManager* screens = LobbyUIManager::Instance();
  // The index comes from the button, so it is checked against the account's list before use.
  if (index < 0 || index >= static_cast<int>(facilities.size()) || !screens) return;
  const int id = facilities[index]->TableID;
  if (!screens->HasPanel(PanelOfFacility(id))) return;
  // Stored before the door popup, because MoveToFacilitys gets no argument and the id has to be in
  // place by then.
  UIValue::Instance().SetValue(Key::FacilityID, id);
  HideFacilityMenu();
  LobbyDoorPopup::Show(Bound(this, &UIMainPanel::MoveToFacilitys), true);
}

void UIMainPanel::MoveToFacilitys() {
  EnterFacility();
}

void UIMainPanel::OnClick_FacilityMoveRoomBtn() {
  LobbyUIManager* screens = LobbyUIManager::Instance();
  if (!screens || !screens->HasPanel(ePANELTYPE::FIGUREROOM)) return;
  GameInfo& info = GameInfo::Instance();
  // Without a network, details already in memory will do. Otherwise they are requested, and
  // JoinRoomTheme follows only on success.
  if (!AppMgr::Configuration().m_Network && info.RoomThemeFigureDetailInfo()) return JoinRoomTheme();
  info.Send_RoomThemeSlotDetailInfo(info.UserData().RoomThemeSlot,
                                    Bound(this, &UIMainPanel::OnNetRoomThemeSlotDetailInfo));
}

void UIMainPanel::OnNetRoomThemeSlotDetailInfo(int result, const PktMsgType*) {
  if (result == 0) JoinRoomTheme();
}

void UIMainPanel::JoinRoomTheme() {
  GameInfo& info = GameInfo::Instance();
  // Has to run before UseRoomThemeData is read, since the move below goes by what it finds there.
  // Without TableData the player stays in the lobby.
  info.UseRoomDataCopySelRoomSlot();
  if (info.UseRoomThemeData().TableData) Lobby::Instance().MoveToRoom(info.UseRoomThemeData().TableID);
}

// ---- Mail and factions

void UIMainPanel::OnClick_MailBox() {
  GameInfo& info = GameInfo::Instance();
  info.Send_ReqMailList(0, static_cast<std::uint32_t>(info.GameConfig().MaxMailCnt),
                        Bound(this, &UIMainPanel::OnShowMailPopup));
}

// The result isn't looked at, so the mailbox opens after a failed request too. In the tutorial,
// the next step starts only once the mailbox has been opened.
void UIMainPanel::OnShowMailPopup(int, const PktMsgType*) {
  OpenScreen("MailBoxPopup");
  if (!GameSupport::IsTutorial()) return;
  if (auto* lesson = ShownScreen<UITutorialPopup>("TutorialPopup")) lesson->HideTutorialSkipButton();
  GameSupport::TutorialNext();
}

void UIMainPanel::OnClick_InfluencePopup() {
  GameInfo& info = GameInfo::Instance();
  // An InfluID other than 0 fetches the faction's data first, and the main popup opens on the
  // answer, whatever its result. With 0 the selection opens if there is a current mission set.
  if (info.InfluenceMissionData().InfluID != 0)
    info.Send_ReqGetInfluenceInfo(Bound(this, [](int, const PktMsgType*) { OpenScreen("InfluenceMainPopup"); }));
  else if (GameSupport::GetCurrentInfluenceMissionSet(false))
    OpenScreen("InfluenceSelectionPopup");
  else
    MessagePopup::OK(eTEXTID::TITLE_NOTICE, Refusal::kNotNow);
}
