/*
 * Takes pictures of the facilities, their popups and the mission screen in the lobby of
 * LobbyGallery. Nearly everything is judged by people, not by checks. The tests write levels, work
 * and end times straight into GameInfo, then move the lobby and open the panel, so the data must
 * be ready before a screen is shown. BeginWork() and Enter() are shared by the tests that go
 * through the rooms, and the picture names carry the room's number and its state.
 */
#include "game/data/CardData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/room/dispatch/Dispatch.h"
#include "game/room/dispatch/UICardDispatchListSlot.h"
#include "game/ui/equipment/UICardTypeChangePopup.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyDoorPopup.h"
#include "game/ui/lobby/LobbyFacility.h"
#include "tests/support/LobbyGallery.h"

namespace {

TEST_F(LobbyGallery, TheDoorInMotion) {
  LobbyDoorPopup::Show({}, true);
  for (int part = 0; part < 12; ++part) {
    // Three frames of 0.06 seconds lie between pictures, so twelve pictures cover a little over
    // two seconds of the door.
    for (int frame = 0; frame < 3; ++frame) engine->Frame(0.06f);
    Shot("door-" + std::to_string(part));
  }
}

// Puts everyone and everything to work.
void BeginWork(float minutes) {
  GameInfo& info = GameInfo::Instance();
  for (const auto& each : info.FacilityList()) {
    each->Stats = +eFACILITYSTATS::USE;
    // What is worked on depends on the facility: 1 and 2 take the first character, 3 to 5 the
    // first weapon, and from 6 on it is the number less 5, so facility 6 gets 1. Both lists must
    // have an entry.
    each->Selete = each->TableID <= 2   ? info.CharList().front()->CUID
                   : each->TableID <= 5 ? info.WeaponList().front()->WeaponUID
                                        : each->TableID - 5;
    // Despite its name this holds the moment at which the work ends, not a span. Minutes below
    // zero would mean work that is already over.
    each->RemainTime = GameSupport::GetCurrentServerTime().AddMinutes(minutes);
  }
}

void Enter(int room) {
  using PanelType = LobbyUIManager::ePANELTYPE;
  // The room is noted before the panel is opened, so that the panel can find out which facility it
  // is for. Rooms 1 and 2 use one panel, the later ones the other.
  UIValue::Instance().SetValue(UIValue::EParamType::FacilityID, room);
  ::Lobby::Instance().MoveToFacility(room);
  LobbyUIManager::Instance()->SetPanelType(room < 3 ? PanelType::FACILITY : PanelType::FACILITYITEM);
}

TEST_F(LobbyGallery, TheScreensOfFacilities) {
  const auto& facilities = GameInfo::Instance().FacilityList();
  for (int room : {1, 2, 3, 6}) {
    const std::string name = "facility-screen-" + std::to_string(room);
    // Goes back to the main panel before each visit, so that the facility's panel is opened anew
    // with the changed data and doesn't keep its old look.
    LobbyGallery::Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::MAIN, true);
    // Wipes the work that the round before left behind; level 0 is the locked state.
    for (const auto& each : facilities) each->Level = 0, each->Stats = 0, each->Selete = 0;
    Enter(room);
    Frames(8);
    Shot(name + "-locked");
    for (const auto& each : facilities) each->Level = 3;
    LobbyGallery::Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::MAIN, true);
    Enter(room);
    Frames(8);
    Shot(name + "-idle");
    BeginWork(42);
    LobbyGallery::Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::MAIN, true);
    Enter(room);
    Frames(8);
    Shot(name + "-work");
  }
}

TEST_F(LobbyGallery, ThePopupsOfFacilities) {
  GameInfo& info = GameInfo::Instance();
  NetLocalSvr& server = NetLocalSvr::Instance();
  for (int item : {1001, 1011, 1051, 1052}) server.AddItem(item, 7);
  // These numbers are places in the table, not IDs; the ID is read from the row found there.
  for (int row : {1, 2, 3, 4, 5, 6}) server.AddCard(Tables::Game().Cards[row].ID);
  for (int row : {1, 2, 3, 4, 5}) server.AddWeapon(Tables::Game().Weapons[row].ID);
  for (const auto& each : info.FacilityList()) each->Level = 2;
  // Gives the first facility a helper, so its popups have one to show.
  info.GetFacilityData(1)->EquipCardUID = info.CardList().front()->CardUID;
  // Comes from the main panel each time, opens one popup over its facility, takes the picture and
  // hides the popup again so that it isn't in the next one.
  const auto show = [&](int facility, const char* screen) {
    LobbyGallery::Lobby()->SetPanelType(LobbyUIManager::ePANELTYPE::MAIN, true);
    Enter(facility);
    UIValue::Instance().SetValue(UIValue::EParamType::FacilityID, facility);
    LobbyGallery::Lobby()->ShowUI(screen, true);
    Pass(8);
    Shot("facility-" + std::string(screen) + "-" + std::to_string(facility));
    LobbyGallery::Lobby()->HideUI(screen, false);
  };
  show(1, "FacilityUpGradePopup");
  show(3, "FacilityUpGradePopup");
  show(1, "FacilityCardSeletePopup");
  show(3, "FacilityWeaponSeletePopup");
  show(6, "FacilityItemCombinePopup");

  // Makes work that ended a minute ago, claims it and shows the result. The target must be of the
  // facility's kind: a character for 1 and 2, a weapon for 3, and 1 for facility 6, just as in
  // BeginWork().
  const auto bring = [&](int facility, std::int64_t target) {
    const auto place = info.GetFacilityData(facility);
    place->Stats = +eFACILITYSTATS::USE;
    place->Selete = target;
    place->RemainTime = GameSupport::GetCurrentServerTime().AddMinutes(-1);
    info.Send_ReqFacilityComplete(facility, 0, {});
    show(facility, "FacilityResultPopup");
  };
  bring(1, info.CharList().front()->CUID);
  bring(2, info.CharList().front()->CUID);
  bring(3, info.WeaponList().back()->WeaponUID);
  bring(6, 1);
}

TEST_F(LobbyGallery, FacilitiesIdleAndAtWork) {
  // Without the screens the pictures show the rooms alone.
  LobbyGallery::Lobby()->HideAll();
  for (int room : {1, 2, 3, 6}) {
    const std::string name = "facility-" + std::to_string(room);
    for (const auto& each : GameInfo::Instance().FacilityList()) each->Level = 5;
    ::Lobby::Instance().MoveToFacility(room);
    Frames(2);
    Shot(name + "-idle");
    BeginWork(60);
    ::Lobby::Instance().MoveToFacility(room);
    for (int part = 0; part < 4; ++part) {
      // The waits add up to 3, 8, 13 and 18, so the four pictures show the work at different
      // points.
      Pass(part == 0 ? 3 : 5);
      Shot(name + "-work-" + std::to_string(part));
    }
  }
}

TEST_F(LobbyGallery, FacilitiesThatRise) {
  LobbyGallery::Lobby()->HideAll();
  for (int room : {2, 3}) {
    const auto facility = GameInfo::Instance().GetFacilityData(room);
    // The room is entered at level 4 and only then raised to 5, so that the change begins from the
    // old look.
    for (const auto& each : GameInfo::Instance().FacilityList()) each->Level = 4;
    ::Lobby::Instance().MoveToFacility(room);
    for (const auto& each : GameInfo::Instance().FacilityList()) each->Level = 5;
    Frames(2);
    ::Lobby::Instance().GetLobbyFacility(room)->SetFacilityUpGrade(facility);
    for (int part = 0; part < 4; ++part) {
      // The pictures come after 7, 14, 23 and 30 frames of the change.
      Frames(part == 2 ? 9 : 7);
      Shot("rising-" + std::to_string(room) + "-" + std::to_string(part));
    }
  }
}

TEST_F(LobbyGallery, TheScreenOfMissions) {
  GameInfo& info = GameInfo::Instance();
  info.UserData().Level = 12;
  for (int id : {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 59}) {
    auto card = std::make_shared<CardData>(1'000 + id, id);
    // The card is made by hand here, so its type must be copied from its table row.
    card->Type = card->TableData->Type;
    info.CardList().push_back(card);
  }
  const DateTime now = GameSupport::GetCurrentServerTime();
  // One mission for each state: 0 minutes leaves the end time empty, for one not yet started, 77
  // is under way, and -3 was over three minutes ago.
  for (const auto& [slot, mission, minutes] : {std::tuple{1, 51, 0}, {2, 30, 77}, {3, 20, -3}})
    info.Dispatches().push_back(
        std::make_shared<Dispatch>(mission, slot, minutes ? now.AddMinutes(minutes) : DateTime()));
  const auto send = [&](int card, int slot, int place) {
    info.GetCardData(1'000 + card)->SetPos(slot, +eContentsPosKind::DISPATCH, place);
  };
  // Each call names a card, its slot and its place there. Slot 1 gets two cards, slot 2 three and
  // slot 3 two.
  send(10, 1, 0), send(5, 1, 1), send(1, 2, 0), send(6, 2, 1), send(7, 2, 2), send(2, 3, 0), send(8, 3, 1);
  Lobby()->HideUI("MainPanel");
  FComponent* panel = Lobby()->ShowUI("CardDispatchPanel", true);
  Frames(8);
  Shot("dispatch");
  // Uses the first socket found below the panel to open the choice of cards.
  panel->object().Below<UICardDispatchUnit>()->OnClick_ChangeSupporter();
  Frames(8);
  Shot("dispatch-choice");
  Lobby()->HideUI("DispatchCardSelectPopup");
  Frames(8);

  auto* change = dynamic_cast<UICardTypeChangePopup*>(Lobby()->GetUI("CardTypeChangePopup"));
  ASSERT_TRUE(change);
  // The card is handed over before the popup becomes active, so it has something to show from its
  // first frame.
  change->SetCardData(info.GetCardData(1'009));
  change->SetUIActive(true, true);
  Frames(8);
  Shot("card-type");
  change->SetUIActive(false, false);
  auto* result = Lobby()->GetUI("ResultCardTypeChangePopup");
  result->SetUIActive(true, true);
  Frames(8);
  Shot("card-type-result");
  // GameInfo is shared by the whole program, so the missions are taken out again.
  info.Dispatches().clear();
}

}  // namespace
