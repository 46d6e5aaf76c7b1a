#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameClientTable.h"

struct GameClientTable::Book::Param {
  int Group{};   // book page, eBookGroup: None 0, Weapon 1, Supporter 2, Monster 3
  int Num{};     // entry number shown in the book
  int ItemID{};  // table id of the entry: a weapon, a card or a BookMonsters id, by page
};
DESCRIBE(GameClientTable::Book::Param, Group, Num, ItemID)

struct GameClientTable::BookMonster::Param {
  int ID{};  // book monster id
  int Name{};
  int MonType{};  // type class (as Characters.MonType)
  int Grade{};
  std::string Icon;    // icon, loaded from the "icon" package as "Icon/Monster/" + name
  int RoomFigureID{};  // figure shown in the 3D viewer
  float Scale{};       // scale of the figure in the viewer
  float Height{};      // height used to place the figure in the viewer
};
DESCRIBE(GameClientTable::BookMonster::Param, ID, Name, MonType, Grade, Icon, RoomFigureID, Scale, Height)

struct GameClientTable::Acquisition::Param {
  int GroupID{};       // route group
  int Num{};           // number of the route within the group
  int Desc{};          // text id of the route's label
  std::string Type;    // member name of eUIMOVEFUNCTIONTYPE (NONE 0, UIPANEL 1, UIPOPUP 2, WEBVIEW 3)
  std::string Value1;  // first argument of the jump: the panel or popup name
  std::string Value2;  // second argument: a tab or list number from 1, or the page address
  std::string Value3;  // third argument
};
DESCRIBE(GameClientTable::Acquisition::Param, GroupID, Num, Desc, Type, Value1, Value2, Value3)

struct GameClientTable::HelpCharInfo::Param {
  int CharID{};          // character table id
  std::string StrongID;  // comma-separated character table ids this character is strong against
  std::string WeakID;    // comma-separated character table ids this character is weak against
};
DESCRIBE(GameClientTable::HelpCharInfo::Param, CharID, StrongID, WeakID)

struct GameClientTable::WpnDepotSet::Param {
  int GroupID{};     // depot set group
  int GroupOrder{};  // order within the group
  int Name{};
  int ReqCnt{};      // number of weapons required
  float BonusATK{};  // attack bonus granted
};
DESCRIBE(GameClientTable::WpnDepotSet::Param, GroupID, GroupOrder, Name, ReqCnt, BonusATK)
