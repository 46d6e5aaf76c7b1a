#pragma once
#include "game/data/BattleConfig.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "tests/support/AccountFixture.h"

// An account whose lists and tables a test fills by hand.
class RulesFixture : public AccountFixture {
 protected:
  RulesFixture() { Tables::SetBattle(battle); }
  ~RulesFixture() override {
    static const BattleConfig defaults;
    Tables::SetBattle(defaults);
  }

  // Appends a record made of its uid and its table id.
  template <class T>
  static T& Give(RecordList<T>& list, std::int64_t uid, int tableid) {
    list.push_back(std::make_shared<T>(uid, tableid));
    return *list.back();
  }
  CharData& GiveCharacter(std::int64_t uid, int tableid) {
    auto character = std::make_shared<CharData>();
    character->CUID = uid;
    character->TableID = tableid;
    character->TableData = tables.FindCharacter(tableid);
    character->Grade = character->Level = 1;
    info.CharList().push_back(character);
    return *character;
  }

  GameClientTable& client = clientTables;
  BattleConfig battle;
};
