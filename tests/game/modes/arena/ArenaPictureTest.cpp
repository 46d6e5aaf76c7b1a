/*
 * Fills the arena's screens with sample data and keeps pictures of them for somebody to look at;
 * no picture is compared with another here. The lobby's screens build on a gallery fixture that
 * prepares a grade, an opponent and badges, while those around a bout run a real battle and are
 * skipped unless GALLERY is set. Data has to be in place before a screen opens or is set up again,
 * and some time must pass before the picture, or it would catch the entrance.
 */
#include "game/data/BadgeData.h"
#include "game/data/GemData.h"
#include "game/data/ServerData.h"
#include "game/data/SharedEnums.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/data/UserBattleData.h"
#include "game/data/WeaponData.h"
#include "game/modes/arena/UIArenaPlayPanel.h"
#include "game/net/records/ArenaRecords.h"
#include "game/ui/equipment/BadgeToolTipPopup.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/inventory/UIUserCharListSlot.h"
#include "tests/support/ArenaBattle.h"
#include "tests/support/LobbyGallery.h"

namespace {

class ArenaGallery : public LobbyGallery {
 protected:
  using Param = UIValue::EParamType;

  // Adds the arena's own data to that of the gallery. Without an engine there is nothing to draw,
  // so it stops early.
  void SetUp() override {
    LobbyGallery::SetUp();
    if (!engine) return;
    GameInfo::Instance().UserBattleData().Now_GradeId = 5;
    // The answer to a search is handed in directly, so an opponent is known without a search
    // having been made.
    PktInfoArenaSearchEnemyAck found;
    found.enemyInfo_.userInfo_.uuid_ = 7;
    GameInfo::Instance().RecvAckArenaEnemySearch(found);
    for (int i = 0; i < 9; ++i) {
      auto badge = std::make_shared<BadgeData>();
      badge->BadgeUID = 100 + i;
      // The options vary with the index so that the badges look different. For i = 4 they are 3, 6
      // and 2, with 6 as the first value, level 4 and 5 steps remaining.
      badge->OptID = {1 + i / 2, 1 + (i + 1) % 6, 1 + (i + 3) % 6};
      badge->OptVal = {10 - i, 5, 2};
      badge->Level = i;
      badge->RemainLvCnt = 9 - i;
      // Only the first three are placed, in slots 0 to 2; the other six lie unused in the list.
      if (i < 3) {
        badge->PosKind = +eContentsPosKind::ARENA;
        badge->PosSlotNum = i;
      }
      GameInfo::Instance().BadgeList().push_back(badge);
    }
  }
  // Hides the popup again after its picture, so that it doesn't stand in the next one.
  void Popup(const char* name, const std::string& picture) {
    Lobby()->ShowUI(name, true);
    Pass(8);
    Shot(picture);
    Lobby()->HideUI(name, false);
  }
};

TEST_F(ArenaGallery, TheOpponentsHeroineAndBadges) {
  UIValue& values = UIValue::Instance();
  const auto& member = GameInfo::Instance().MatchTeam().charlist.back();
  member->MainGemList.clear();
  for (int gem : {111, 222, 133, 122}) {
    member->MainGemList.push_back(std::make_shared<GemData>(gem, gem));
    member->MainGemList.back()->Level = 4;
  }
  // One gem differs from the rest: it is awakened and has two options, and the remaining three
  // places are filled with -1.
  member->MainGemList[1]->Wake = 2;
  member->MainGemList[1]->RandOptID = {21, 22, -1, -1, -1};
  member->MainGemList[1]->RandOptValue = {4, 10, 0, 0, 0};
  member->MainWeaponData = std::make_shared<WeaponData>(1, 1004);
  member->SubWeaponData = std::make_shared<WeaponData>(2, 1003);
  // Copies the pointers, not the gems: both weapons show the same four objects, and a change to
  // one would be seen in both.
  member->SubGemList = member->MainGemList;
  // The popup takes whom it shows from these values, so they have to be set before it opens.
  values.SetValue(Param::IsFriendPVP, true);
  values.SetValue(Param::RankUserType, eRankUserType::ARENA_ENEMY);
  values.SetValue(Param::ArenaTeamCharSlot, 2);
  Lobby()->ShowUI("UserCharDetailPopup", true);
  Pass(8);
  Shot("UserCharDetailPopup");
  Lobby()->GetUI("UserCharDetailPopup")->Call("OnClick_GemChangeBtn", {1, 0, {}});
  Pass(2);
  Shot("UserCharDetailPopup-gem");
  Lobby()->HideUI("UserCharDetailPopup", false);
  values.RemoveValue(Param::IsFriendPVP);  // the next pictures are of other battles

  values.SetValue(Param::BadgeSlotIndex, 2);
  // This is the second badge made in SetUp, one of the three that are already placed.
  values.SetValue(Param::BadgeUID, std::int64_t{101});
  values.SetValue(Param::BadgeType, eContentsPosKind::ARENA);
  Popup("BadgeSelectPopup", "BadgeSelectPopup");
  BadgeToolTipPopup::Show(GameInfo::Instance().BadgeList(), &Lobby()->object(), BadgeToolTipPopup::eToolTipDir::LEFT,
                          eContentsPosKind::ARENA);
  Pass(8);
  Shot("BadgeTooltipPopup");
}

TEST_F(ArenaGallery, Lists) {
  GameInfo& info = GameInfo::Instance();
  info.UserBattleData().Now_Score = 4'100;
  // Two empty places and one heroine, so the lists are drawn with a team that isn't complete.
  info.TeamcharList() = {0, 0, info.CharList().front()->CUID};
  info.Send_ReqArenaRankingList(0, {});
  for (const char* name : {"ArenaRankingListPopup", "ArenaRewardListPopup", "CharTypeChartPopup"}) Popup(name, name);
}

TEST_F(ArenaGallery, TheWayToABattle) {
  GameInfo& info = GameInfo::Instance();
  const auto panel = [this](LobbyUIManager::ePANELTYPE type, const char* picture) {
    Lobby()->SetPanelType(type);
    Pass(12);
    Shot(picture);
  };
  using enum LobbyUIManager::ePANELTYPE;
  info.UserData().ArenaPrologueValue = 60;
  panel(ARENA, "ArenaPanel");
  info.UserBattleData().SR_BestScore = 4'100;
  panel(ARENA_TITLE, "ArenaTitlePanel");
  // The title panel is pictured three times. Going back to the hub in between makes it open again
  // with the data changed since.
  Lobby()->SetPanelType(ARENA);
  // A date long past makes a reward due, whatever day the pictures are taken on.
  info.UserBattleData().Now_RewardDate = DateTime::Of(2020, 5, 3, 22);
  panel(ARENA_TITLE, "ArenaTitlePanel-reward");
  Lobby()->SetPanelType(ARENA);
  info.ServerData().ArenaState = 1;
  panel(ARENA_TITLE, "ArenaTitlePanel-counting");
  // Has to be put back before the season is joined and the main panel is drawn.
  info.ServerData().ArenaState = 0;
  info.Send_ReqArenaSeasonPlay({});
  for (int heroine : {2, 3}) info.Send_ReqAddCharacter(heroine, {});
  // The first place stays empty, so the panel shows a gap next to two heroines.
  info.TeamcharList() = {0, info.CharList()[1]->CUID, info.CharList()[0]->CUID};
  panel(ARENA_MAIN, "ArenaMainPanel");
  // Set only after the main panel's picture, which is therefore the one without a series.
  info.UserBattleData().Now_PromotionRemainCnt = 2;
  info.UserBattleData().Now_PromotionWinCnt = 1;
  for (const char* name : {"ArenaBattleConfirmPopup", "ArenaLosePopup"}) Popup(name, name);
}

// The screens around the bouts, each as it stands behind its entrance.
TEST(ArenaBattlePictures, BeforeAndAfterIt) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  ArenaBattle battle({1, 2, 3}, {4, 5, 6}, 1, true);
  // Goes to full size just for the picture. The 0.06 seconds give the screen some frames to settle
  // in the new size, and between pictures the battle runs at 64 by 36, where drawing costs little.
  const auto keep = [&battle](const std::string& name, int width = 1280, int height = 720) {
    Screen::SetResolution(width, height, false);
    battle.run.Seconds(0.06f);
    KeepPicture(Screen::Read(), name);
    Screen::SetResolution(64, 36, false);
  };
  Screen::SetResolution(64, 36, false);
  ASSERT_TRUE(battle.run.WaitFor([&] { return battle.run.ScreenIsOpen("ArenaVsPanel"); }));
  battle.run.Seconds(0.6f);
  keep("ArenaVsPanel");
  // The same moment once more, higher than wide, to see how the layout copes.
  keep("ArenaVsPanel-upright", 900, 1100);
  ASSERT_TRUE(battle.StartBout());
  battle.run.Seconds(4);
  keep("ArenaPlayPanel");
  // Filled by hand, so the cheer can be shown without fighting for it.
  battle.world->UIPVP->SprCheerGauge->fill = 1;
  battle.world->UIPVP->OnBtnCheer();
  battle.world->UIPVP->ShowSkillName(battle.Other(), "Whirlwind", UIArenaPlayPanel::eSkillNameType::Weapon);
  battle.run.Seconds(0.6f);
  keep("ArenaPlayPanel-cheer");
  battle.world->Surrender();
  battle.run.Seconds(0.6f);
  keep("ArenaPlayPanel-lost");
  const auto result = [&] { return battle.run.ScreenIsOpen("ArenaResultPopup"); };
  ASSERT_TRUE(battle.run.WaitFor(result));
  battle.run.Seconds(0.8f);
  keep("ArenaResultPopup-lost");

  using Promotion = WorldPVP::ePromoteState;
  // The battle was given up, so its outcome is overwritten here with a won one. The popup shows it
  // only once InitComponent has run again in the loop.
  battle.world->AddGrade = 1234;
  battle.world->AddCoin = 56;
  battle.world->IsNewRecord = true;
  battle.world->StreakCount = 7;
  battle.world->Result = 1;
  battle.world->ParamBeforeGrade = Tables::Game().FindArenaGrade(6);
  battle.world->ParamCurrentGrade = Tables::Game().FindArenaGrade(7);
  // Read as bits, one for each fight: 101 is a series with a win, a loss and a win.
  GameInfo::Instance().UserBattleData().Now_PromotionWinCnt = 0b101;
  // The plain victory comes first, because the promotion set in the second round leads on to the
  // new grade's popup, which is pictured after the loop.
  for (const auto& [state, name] : {std::pair(Promotion::None, "won"), {Promotion::Promotion, "series"}}) {
    battle.world->PromoteState = state;
    FManager::Current()->GetActiveUI("ArenaResultPopup")->InitComponent();
    battle.run.Seconds(0.9f);
    keep(std::string("ArenaResultPopup-") + name);
  }
  battle.run.Seconds(0.6f);
  keep("ArenaGradeUpPopup");
}

// Raised weapons and the feet, seen whole.
TEST(ArenaBattlePictures, AVictory) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  // The other team has just one heroine, so a single blow ends the whole battle.
  ArenaBattle battle({1, 4, 8}, {5, 0, 0}, 1, true);
  Screen::SetResolution(64, 36, false);
  ASSERT_TRUE(battle.StartBout());
  // Far more damage than she has health, so the bout is decided at once.
  battle.Other()->SubHp(1e6f, false);
  ASSERT_TRUE(battle.run.WaitFor([&] { return battle.run.ScreenIsOpen("ArenaResultPopup"); }));
  battle.run.Seconds(2);
  Screen::SetResolution(1280, 720, false);
  battle.run.Seconds(0.06f);
  KeepPicture(Screen::Read(), "ArenaResultPopup-victory");
}

}  // namespace
