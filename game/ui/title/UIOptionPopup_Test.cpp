/*
 * Lets a developer push the offline account ahead from the option popup: levels, cleared stages,
 * goods, items, achievements. The handlers write straight into the data that GameInfo holds, or
 * hand items to NetLocalSvr. SaveAndShow comes last in a handler that uses it, so that the saved
 * data and the redrawn lobby parts already have the change.
 */
#include "game/ui/title/UIOptionPopup.h"

#include "engine/services/Preferences.h"
#include "game/data/AccountEnums.h"
#include "game/data/AchieveData.h"
#include "game/data/BookData.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/lobby/LobbyScreens.h"

// The developers' buttons change the offline account at once.

static void SaveAndShow() {
  NetLocalSvr::Instance().SaveLocalData();
  RenewLobby({"TopPanel", "GoodsPopup"});
}

// The experience at which the next level begins.
static int ExpFor(int group, int level) {
  // A row holds the experience that ends its own level, so the start of level 5 is looked up in
  // the row of level 4. Without such a row the result is 0.
  const GameTable::LevelUp::Param* row = Tables::Game().FindLevelUp(
      [=](const GameTable::LevelUp::Param& each) { return each.Group == group && each.Level == level - 1; });
  return row ? row->Exp : 0;
}

void UIOptionPopup::OnClick_UserLevelUp() {
  UserData& user = GameInfo::Instance().UserData();
  // At the highest level nothing is raised, though the account is still saved. The ++ takes effect
  // before ExpFor is entered, so from level 4 it is asked about level 5.
  if (!GameSupport::IsMaxAccountLevel(user.Level))
    user.Exp = ExpFor(Tables::Config().AccountLevelUpGroup, ++user.Level);
  SaveAndShow();
}

void UIOptionPopup::OnClick_CharLevelUp() {
  const auto main = GameInfo::Instance().GetMainChar();
  // The limit depends on the grade as well as the level. Without a main character nothing is
  // raised.
  if (main && !GameSupport::IsMaxCharLevel(main->Level, main->Grade))
    main->Exp = ExpFor(Tables::Config().CharLevelUpGroup, ++main->Level);
  SaveAndShow();
}

static void ClearStage(int id) {
  // A cleared stage gets no second entry. New ones go to the end, where OnClick_MissionClear looks
  // for the latest.
  if (!IsStageCleared(id)) GameInfo::Instance().StageClearList().push_back(std::make_shared<StageClearData>(id));
}

void UIOptionPopup::OnClick_StoryClear() {
  const int chapters = static_cast<int>(Tables::Client().Chapters.size());
  // Only main story stages are held to the number of chapters in the client table. With 10
  // chapters a story stage of chapter 11 stays as it is, while an event stage is cleared whatever
  // its Chapter says.
  for (eSTAGETYPE type :
       {eSTAGETYPE::STAGE_MAIN_STORY, eSTAGETYPE::STAGE_DAILY, eSTAGETYPE::STAGE_PVP_PROLOGUE, eSTAGETYPE::STAGE_EVENT})
    for (const GameTable::Stage::Param& stage : Tables::Game().Stages)
      if (stage.StageType == +type && (type != eSTAGETYPE::STAGE_MAIN_STORY || stage.Chapter <= chapters))
        ClearStage(stage.ID);
  SaveAndShow();
}

void UIOptionPopup::OnClick_MissionClear() {
  const auto& cleared = GameInfo::Instance().StageClearList();
  // Looked up before stage 1 may be added below, so a press on an empty list clears stage 1 and no
  // more. Later presses follow NextStage from the newest entry until it is -1.
  const GameTable::Stage::Param* last = cleared.empty() ? nullptr : Tables::Game().FindStage(cleared.back()->TableID);
  if (cleared.empty()) ClearStage(1);
  if (last && last->NextStage != -1) ClearStage(last->NextStage);
  SaveAndShow();
}

void UIOptionPopup::OnClick_AddGoods() {
  constexpr int kMuch = 10'000;
  GameInfo& info = GameInfo::Instance();
  info.UserData().AddGoods(eGOODSTYPE::GOLD, 1'000 * kMuch);
  info.UserData().AddGoods(eGOODSTYPE::CASH, kMuch);
  info.UserData().AddGoods(eGOODSTYPE::ROOMPOINT, kMuch);
  for (const auto& character : info.CharList()) character->PassviePoint += kMuch;
  SaveAndShow();
}

void UIOptionPopup::OnClick_TimeInit() {
  GameInfo& info = GameInfo::Instance();
  for (const auto& book : info.CardBookList()) book->DoOnFlag(eBookStateFlag::MAX_FAVOR_LV);
  // An achievement takes over the goal from its table row, so one without a row is passed by, and
  // so is the story type named here.
  for (const auto& achieve : info.AchieveList())
    if (achieve->TableData && achieve->TableData->AchieveType != "AM_Adv_StoryClear")
      achieve->Value = achieve->TableData->AchieveValue;
}

void UIOptionPopup::OnClick_AddItem() {
  for (int item : Tables::Config().InitItemList) NetLocalSvr::Instance().AddItem(item, 1'000);
  SaveAndShow();
}

void UIOptionPopup::OnClick_Init() {
  constexpr int kForgetAll = 1214;
  // The erasing sits in the callback, so opening the question changes nothing yet.
  MessagePopup::CYN(eTEXTID::TITLE_NOTICE, kForgetAll, eTEXTID::OK, eTEXTID::CANCEL, [] {
    Preferences::EraseAll();
    GameInfo::Instance().MoveLobbyToTitle();
  });
}
