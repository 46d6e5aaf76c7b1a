#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameTable.h"

struct GameTable::Facility::Param {
  int ID{};  // facility table id (the TableID of a facility record)
  int Name{};
  int Desc{};
  int EffectDesc{};            // text id of the effect description
  std::string Icon;            // icon name
  std::string Model;           // lobby object the camera moves to for the facility
  std::string EffectType;      // what the facility does: "FAC_CHAR_EXP", "FAC_CHAR_SP"
  int EffectValue{};           // effect at level 1
  float IncEffectValue{};      // added to EffectValue per level above 1, cut to a whole number
  int Time{};                  // operating time of one run
  int RewardCardFavor{};       // card favour reward
  int ParentsID{};             // facility this one belongs to; equal to ID for a main facility
  int LevelUpItemReq{};        // cost group in ItemReqLists for levelling
  int MaxLevel{};              // highest level (no level-up at or above it)
  int FacilityOpenUserRank{};  // account level from which it can be opened
  int SlotOpenFacilityLv{};    // facility level from which its extra slot opens
};
DESCRIBE(GameTable::Facility::Param, ID, Name, Desc, EffectDesc, Icon, Model, EffectType, EffectValue, IncEffectValue,
         Time, RewardCardFavor, ParentsID, LevelUpItemReq, MaxLevel, FacilityOpenUserRank, SlotOpenFacilityLv)

struct GameTable::FacilityItemCombine::Param {
  int ID{};  // recipe id
  int Name{};
  int Desc{};
  int ReqFacilityLv{};    // facility level the recipe needs
  int Time{};             // time per item made (the run takes items x Time)
  int RewardCardFavor{};  // card favour per run count
  int ItemID{};           // item made
  int ItemCnt{};          // items made per run count (the result is ItemCnt x the run count)
  int ItemReqGroup{};     // cost group of the materials in ItemReqLists
};
DESCRIBE(GameTable::FacilityItemCombine::Param, ID, Name, Desc, ReqFacilityLv, Time, RewardCardFavor, ItemID, ItemCnt,
         ItemReqGroup)

struct GameTable::CardDispatchSlot::Param {
  int Index{};        // slot number
  int NeedRank{};     // account level from which the slot is open
  int InitGrade{};    // initial grade
  int OpenGoods{};    // goods kind paid to open the slot, eGOODSTYPE
  int OpenValue{};    // amount paid to open
  int ChangeGoods{};  // goods kind paid to change the slot's mission
  int ChangeValue{};  // amount paid to change
  int GradeRate1{};   // rate of grade 1
  int GradeRate2{};   // rate of grade 2
  int GradeRate3{};   // rate of grade 3
  int GradeRate4{};   // rate of grade 4
  int GradeRate5{};   // rate of grade 5
};
DESCRIBE(GameTable::CardDispatchSlot::Param, Index, NeedRank, InitGrade, OpenGoods, OpenValue, ChangeGoods, ChangeValue,
         GradeRate1, GradeRate2, GradeRate3, GradeRate4, GradeRate5)

struct GameTable::CardDispatchMission::Param {
  int ID{};  // mission id
  int Name{};
  int Grade{};        // grade of the mission
  int Time{};         // duration
  int NeedURCnt{};    // number of UR cards required; 0 or less for none
  int SocketType1{};  // type of socket 1
  int SocketType2{};  // type of socket 2
  int SocketType3{};  // type of socket 3
  int SocketType4{};  // type of socket 4
  int SocketType5{};  // type of socket 5
  int RewardType{};   // kind of the reward, eREWARDTYPE
  int RewardIndex{};  // table id of the reward
  int RewardValue{};  // amount of the reward
};
DESCRIBE(GameTable::CardDispatchMission::Param, ID, Name, Grade, Time, NeedURCnt, SocketType1, SocketType2, SocketType3,
         SocketType4, SocketType5, RewardType, RewardIndex, RewardValue)

struct GameTable::RoomTheme::Param {
  int ID{};  // theme id
  int Name{};
  std::string Icon;   // icon name
  std::string Scene;  // scene loaded for the figure room with this theme
  int Bgm{};          // sound table id of the music
  int MaxChar{};      // most figures in the room (another may be placed while the count is below it)
  int InitFunc{};     // room function given with the theme
  int StoreRoomID{};  // room store row that sells it
};
DESCRIBE(GameTable::RoomTheme::Param, ID, Name, Icon, Scene, Bgm, MaxChar, InitFunc, StoreRoomID)

struct GameTable::RoomFunc::Param {
  int ID{};         // function id
  int RoomTheme{};  // theme it belongs to
  int Name{};
  std::string Function;  // name of the function in the room scene
  int GroupID{};         // above 0: switching it on first switches the theme's others off
  int StoreRoomID{};     // room store row that sells it
};
DESCRIBE(GameTable::RoomFunc::Param, ID, RoomTheme, Name, Function, GroupID, StoreRoomID)

struct GameTable::RoomFigure::Param {
  int ID{};  // figure id
  int Name{};
  std::string Icon;     // icon, formatted into the list's icon path and loaded from the "icon" package
  std::string Model;    // model path, folder and name as in Characters.Model
  int Platform{};       // platform variant flag
  int ContentsType{};   // where the figure comes from, numbered as eContentsPosKind
  int ContentsIndex{};  // table id of that source
  int CharacterID{};    // character the figure shows
  int StoreRoomID{};    // room store row that sells it; 0 or less: not sold
};
DESCRIBE(GameTable::RoomFigure::Param, ID, Name, Icon, Model, Platform, ContentsType, ContentsIndex, CharacterID,
         StoreRoomID)

struct GameTable::RoomAction::Param {
  int ID{};  // action id
  int Name{};
  int CharacterID{};    // character the action is for
  int Type{};           // eRoomActionType: _ACTION_TYPE_NONE_ 0, FACE 1, BODY 2, _ACTION_TYPE_MAX_ 3
  std::string Action;   // animation played on layer 0
  float Weight{};       // weight of that animation
  std::string Action2;  // animation played on layer 1
  float Weight2{};      // its weight
  int StoreRoomID{};    // room store row that sells it
};
DESCRIBE(GameTable::RoomAction::Param, ID, Name, CharacterID, Type, Action, Weight, Action2, Weight2, StoreRoomID)

struct GameTable::LobbyTheme::Param {
  int ID{};  // theme id
  int Name{};
  std::string Prefab;  // background object template, created from the "room" package as name + ".prefab"
  int Bgm{};           // sound table id of the music
  int FreeSelect{};    // free selection flag
};
DESCRIBE(GameTable::LobbyTheme::Param, ID, Name, Prefab, Bgm, FreeSelect)
