#pragma once
#include <string>

#include "engine/base/Describe.h"
#include "game/data/GameClientTable.h"

struct GameClientTable::GachaTab::Param {
  int ID{};          // tab id
  std::string Type;  // tab kind (the gacha screen copies it into its own tab list)
  int Category{};    // category of the tab
  std::string TabIcon;
  std::string BGTaxture;  // background texture
  int StoreID1{};         // first gacha offered (its display row in StoreDisplayGoodss)
  int StoreID2{};         // second gacha offered
};
DESCRIBE(GameClientTable::GachaTab::Param, ID, Type, Category, TabIcon, BGTaxture, StoreID1, StoreID2)

struct GameClientTable::StoreDisplayGoods::Param {
  int ID{};                 // display id
  std::string Etc;          // designer's note
  int StoreID{};            // store row presented (Stores.ID)
  int ShowHaveStoreID{};    // when not 0: shown only when the player has a purchase record of this store row
  int HideHaveStoreID{};    // when not 0 and the player has a purchase record of this store row
  std::string HideConType;  // hiding condition
  int HideConValue{};       // value of the hiding condition
  int PanelType{};          // panel the goods appear on (0 the gacha panel, 3 banners and the like)
  std::string Type;         // kind of goods on the panel (for example "TICKET", "DESIRE")
  int Category{};           // tab or category of the panel
  int SubCategory{};        // sub-tab
  int DrtType{};            // cut-scene kind played after the purchase
  int Name{};
  int Description{};
  int Count{};          // text id of the count label
  std::string Icon;     // icon or sprite name
  bool IconLocalize{};  // the icon texture has per-language versions
};
DESCRIBE(GameClientTable::StoreDisplayGoods::Param, ID, Etc, StoreID, ShowHaveStoreID, HideHaveStoreID, HideConType,
         HideConValue, PanelType, Type, Category, SubCategory, DrtType, Name, Description, Count, Icon, IconLocalize)
