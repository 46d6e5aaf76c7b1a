#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameClientTable.h"

struct GameClientTable::Tutorial::Param {
  int ID{};                 // step id
  int StateID{};            // tutorial state the step belongs to, eTutorialState
  int Step{};               // step number within the state
  int Desc{};               // text id of the instruction text
  int SendPacket{};         // request flag of the step
  int NextID{};             // next step; -1 for none
  int NextType{};           // how a tap on the mask advances the step
  float NextTime{};         // 0: the next step follows at once; otherwise after this many seconds
  float TimeScale{};        // time scale set while the step shows
  bool Mask{};              // show the tap mask
  std::string Popup;        // name of the screen the step points into
  std::string PopupObject;  // name of the object inside that screen whose position the mask takes
  int MaskWidth{};
  int MaskHeight{};
  int MaskIndex{};           // index of the mask shape
  bool CharShow{};           // show the guide character
  int CharPosX{};            // x position of the guide character
  int DescPosX{};            // x position of the text box
  int DescPosY{};            // y position of the text box
  int DescPivot{};           // pivot of the text box (the toolkit's pivot numbering)
  int HandStyle{};           // tween style of the pointing hand
  int HandX{};               // x position of the pointing hand; with HandY 0 as well no hand is shown
  int HandY{};               // y position of the pointing hand
  int HandMX{};              // x position the hand moves to; with HandMY 0 as well the hand does not move
  int HandMY{};              // y position the hand moves to
  float HandSpeed{};         // duration of the hand's move
  float HandAngleZ{};        // rotation of the hand about the z axis in degrees
  std::string HUDSprite;     // sprite of the in-battle tutorial display
  int HUDUseSupporterTex{};  // 1: the in-battle display uses the supporter texture
};
DESCRIBE(GameClientTable::Tutorial::Param, ID, StateID, Step, Desc, SendPacket, NextID, NextType, NextTime, TimeScale,
         Mask, Popup, PopupObject, MaskWidth, MaskHeight, MaskIndex, CharShow, CharPosX, DescPosX, DescPosY, DescPivot,
         HandStyle, HandX, HandY, HandMX, HandMY, HandSpeed, HandAngleZ, HUDSprite, HUDUseSupporterTex)

struct GameClientTable::Menu::Param {
  int ID{};          // menu entry id (the menu acts on it)
  int Name{};        // text id of the label
  std::string Icon;  // sprite name of the icon
  int PreVisible{};  // listed 1: always, 2: outside Japan or on no-check devices, 3: on Steam, else never
};
DESCRIBE(GameClientTable::Menu::Param, ID, Name, Icon, PreVisible)

struct GameClientTable::HowToBeStrong::Param {
  int Group{};       // topic
  int Index{};       // tab within the topic
  int Name{};        // text id of the page name
  std::string Icon;  // sprite of the page's picture
  int Detail{};      // text id of the detail text
  int Desc{};
  int BtnText{};  // text id of the tab label
  int ItemID1{};  // first item shown with the page
  int ItemID2{};  // second item
  int ItemID3{};  // third item
  int ItemID4{};  // fourth item
  int ItemID5{};  // fifth item
};
DESCRIBE(GameClientTable::HowToBeStrong::Param, Group, Index, Name, Icon, Detail, Desc, BtnText, ItemID1, ItemID2,
         ItemID3, ItemID4, ItemID5)

struct GameClientTable::LoadingTip::Param {
  int GroupID{};  // tip group
  int Name{};     // text id of the tip's title
  int Desc{};     // text id of the tip's text
};
DESCRIBE(GameClientTable::LoadingTip::Param, GroupID, Name, Desc)
