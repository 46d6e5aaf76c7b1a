/*
 * Fills the game's state with made-up results and takes pictures of the battle screens that read
 * it. The fixture prepares GameInfo and a WorldStage for stage 2. Take opens a screen, lets it
 * play for a given time, takes the picture and hides it again. The reward test also needs a
 * character, cards and a result record that agree with each other, and the language test repeats
 * its screens for every member of eLANGUAGE.
 */
#include <cctype>
#include <cstdlib>

#include "engine/scene/Clock.h"
#include "game/battle/world/WorldStage.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"
#include "game/state/GameResultData.h"
#include "game/ui/battle/UIBattleResultPopup.h"
#include "game/ui/framework/FLocalizeText.h"
#include "tests/support/ScreenStage.h"

namespace {

// The screens at the end of a battle and in its pauses, for people to look at.
class BattleScreenPictures : public SeenScreenStage {
 protected:
  BattleScreenPictures() {
    info.LoadTable();
    info.DoInitGame(false);
    world = NewObject("World")->Attach<WorldStage>();
    world->StageData = Tables::Game().FindStage(2);
    world->StageType = eSTAGETYPE::STAGE_MAIN_STORY;
    world->ProgressTime = 94;
    // The two missions get different states, so that one picture can show both.
    world->Mission01 = World::EMissionClearStatus::CLEARED;
    world->Mission02 = World::EMissionClearStatus::CLEAR;
  }
  void Take(const std::string& name, float wait) {
    const std::string wanted = std::getenv("GALLERY");
    // A leading digit asks for all screens; other text is searched for within the name.
    // GALLERY=Pause thus takes GamePausePopup and passes over GameFailPanel.
    if (!std::isdigit(wanted[0]) && name.find(wanted) == std::string::npos) return;
    ASSERT_TRUE(manager->ShowUI(name, true)) << name;
    Seconds(wait);
    Shot("battle-" + name);
    manager->HideUI(name, false);
  }
  GameInfo& info = GameInfo::Instance();
  WorldStage* world;
};

// As a fight shows them: one with GALLERY=GamePausePopup, all with GALLERY=1.
using GalleryOfFights = BattleScreenPictures;
// The alias gives these tests a suite name of their own to filter by, while the fixture stays the
// same.
TEST_F(GalleryOfFights, EachIsLegible) {
  UIValue::Instance().SetValue(UIValue::EParamType::StageID, 2);
  Take("GameStartPanel", 0.6f);
  Take("GameFailPanel", 1.5f);
  Take("GameResultPanel", 3.5f);
  Take("GameRewardPopup", 0.5f);
  Take("GamePausePopup", 0.5f);
  Take("GamePlayHelpPopup", 0.5f);
  Take("EnemyInfoPopup", 0.5f);
  Take("GameBuffDebuffinfoPopup", 0.5f);
}

TEST_F(BattleScreenPictures, TheGainsFindTheirPlaces) {
  const GameTable& tables = Tables::Game();
  auto character = std::make_shared<CharData>();
  character->Init(1, 1);
  character->Level = 12;
  character->Grade = 1;
  info.CharList().push_back(character);
  GameResultData& record = info.GameResultData();
  // Values go in by position, so they depend on the order of the members in GameResultData. The
  // assignment replaces the whole record, which is why cards and goods are entered after it.
  record = {2, 4, 5, 900, 1400, 1, 1, 11, 12, 5000, 6200};
  for (std::size_t i = 0; i < 2; ++i) {
    auto card = std::make_shared<CardData>();
    // The cards get the ids 10 and 11 and come from table rows 3 and 4. The record below must
    // carry the same ids, as they are what ties its entries to the cards in CardList.
    card->CardUID = static_cast<std::int64_t>(i + 10);
    card->TableID = tables.Cards[i + 3].ID;
    card->TableData = &tables.Cards[i + 3];
    info.CardList().push_back(card);
    record.CardUID[i] = card->CardUID;
    record.CardFavorAfterExp[i] = 40;
    record.CardFavorBeforeLevel[i] = record.CardFavorAfterLevel[i] = 1;
  }
  record.Goods[+eGOODSTYPE::GOLD] = 2'350;
  // Gold comes twice with the same amount, so the picture shows how a repeated reward is laid out.
  info.RewardList() = {{+eREWARDTYPE::GOODS, +eGOODSTYPE::CASH, 5},
                       {+eREWARDTYPE::GOODS, +eGOODSTYPE::GOLD, 900},
                       {+eREWARDTYPE::GOODS, +eGOODSTYPE::ROOMPOINT, 30},
                       {+eREWARDTYPE::GOODS, +eGOODSTYPE::GOLD, 900}};
  auto* popup = Open<UIBattleResultPopup>("BattleResultPopup");
  // Takes the rank-up popup first and hides it, since it would cover the screen that is wanted.
  auto shot = [this](const std::string& name) {
    Shot("battle-UserRankUpPopup");  // it lies in front
    manager->HideUI("UserRankUpPopup", false);
    Shot(name);
  };
  Seconds(1.5f);
  shot("battle-BattleResultPopup-1");
  // Moves the popup on from its first stage; the second after it lets the change play before the
  // next picture.
  popup->EndResult(false);
  Seconds(1);
  shot("battle-BattleResultPopup-2");
}

TEST_F(BattleScreenPictures, TextsOfAllLanguagesFit) {
  UIValue::Instance().SetValue(UIValue::EParamType::StageID, 2);
  for (const EnumMember& member : Members<eLANGUAGE>()) {
    const std::string language(member.name);
    FLocalizeString::Instance().InitLocalize(static_cast<eLANGUAGE>(member.value));
    for (const char* name : {"GamePausePopup", "GameStoryPausePopup", "GameResultPanel", "GameFailPanel",
                             "EnemyInfoPopup", "GameBuffDebuffinfoPopup", "GamePlayHelpPopup"}) {
      auto* screen = manager->ShowUI(name, true);
      ASSERT_TRUE(screen) << name;
      // Has the labels fetch their texts again in the language just loaded, before the picture is
      // taken.
      screen->object().VisitBranch([](SceneObject& part) {
        for (auto* label : part.OwnAll<FLocalizeLabel>()) label->OnLocalize();
        return true;
      });
      // One side has to be a std::string: comparing two char pointers would compare addresses, not
      // letters.
      Seconds(name == std::string("GameResultPanel") ? 3.5f : 1);
      Shot("language-" + language + "-" + name);
      manager->HideUI(name, false);
      Clock::SetScale(1);  // the pause had stopped it
    }
  }
  // The localizer is a singleton that outlives this test, so English is put back for those that
  // follow.
  FLocalizeString::Instance().InitLocalize(eLANGUAGE::ENG);
}

}  // namespace
