#pragma once
#include <memory>

#include "game/data/SharedEnums.h"
#include "game/ui/framework/Screen.h"

struct BadgeData;

// One badge, or an empty place for one, in teams and in lists.
class UIBatchListSlotSlot : public FSlot {
  CLASS(UIBatchListSlotSlot, FSlot)
 public:
  // Info: of a team that is only looked at; Equip: of the player's own team; Slot: of a list to choose from.
  NESTED_ENUM(eBadgeSlotType, std::int32_t, Info, Equip, EquipSlot, Slot)

  Part<AtlasSprite> kPlusSpr;
  Part<TextureView> kBadgeTex;
  Part<TextLabel> kLevelLabel;
  Part<AtlasSprite> kSlotNumberSpr;
  Part<TextLabel> kSlotNumberLabel;
  Part<AtlasSprite> kRefreshSpr;
  Part<AtlasSprite> kSelectGlowSpr;  // it belongs to the team's set; its tweens let it breathe
  Part<AtlasSprite> kFrameSpr, kSelectFrameSpr;

  // index: the place in a team from 1, or the row of a list. mainOptID: the main option of the team's first badge, or
  // 0.
  void UpdateSlot(int index, int mainOptID, const std::shared_ptr<BadgeData>& inBadgeData, eBadgeSlotType type,
                  eContentsPosKind posKind, bool selected);
  void OnClick_Slot();
  void OnPressStart();
  void OnPressed();
  void OnPressing_Slot();

  const std::shared_ptr<BadgeData>& badgedata() const { return _badgeData; }

 private:
  void ShowBadge(int mainOptID);
  void ChooseBadge() const;

  std::shared_ptr<BadgeData> _badgeData;  // none for an empty place
  eBadgeSlotType _slotType = eBadgeSlotType::Info;
  int _index = 0;
  eContentsPosKind _contentsPosKind = eContentsPosKind::_NONE_;
};
DESCRIBE(UIBatchListSlotSlot, kPlusSpr, kBadgeTex, kLevelLabel, kSlotNumberSpr, kSlotNumberLabel, kRefreshSpr,
         kSelectGlowSpr, kFrameSpr, kSelectFrameSpr)
OPERATIONS(UIBatchListSlotSlot, OnClick_Slot, OnPressStart, OnPressed, OnPressing_Slot)
