#pragma once
#include <memory>

#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

struct CharData;

// A screen on which one heroine of a list is chosen.
class CharListOwner {
 public:
  virtual ~CharListOwner() = default;
  virtual int SeleteIndex() const = 0;
  virtual void SetSeleteIndex(int index) = 0;
};

// One heroine in lists of them, whether the player has her or not.
class UICharListSlot : public FSlot {
  CLASS(UICharListSlot, FSlot)
 public:
  NESTED_ENUM(ePos, std::int32_t, Main, SeletePopup, BookCharList, SeleteArenaPopup, SeleteArenaTowerPopup)

  Part<AtlasSprite> kBGFriend, kBGSpr, kBGDisSpr;  // of a friend's, an owned and another heroine
  Part<AtlasSprite> kSelSpr;
  Part<TextureView> kIconSpr;
  Part<AtlasSprite> kGradeSpr;
  Part<TextLabel> kLevelLabel;
  Part<AtlasSprite> kMainCharSpr;
  Part<SceneObject> kGet;  // invites to get her
  Part<TextLabel> kGetLabel;
  Part<AtlasSprite> kNoticeSpr;
  Part<AtlasSprite> kSlotbgSpr;  // her place in the arena's team
  Part<TextLabel> kSlotLabel;
  Part<AtlasSprite> kNameSpr;

  void UpdateSlot(ePos pos, int index, const GameTable::Character::Param& row);
  void OnClick_Slot();

 private:
  void ShowOwned();
  void ShowMissing();
  void ShowPicture(int costume);
  void ShowChoice();
  bool HasNews() const;

  ePos _pos = ePos::Main;
  int _index = 0;
  std::shared_ptr<CharData> _chardata;  // none: the player doesn't have her
  const GameTable::Character::Param* _tabledata = nullptr;
};
DESCRIBE(UICharListSlot, kBGFriend, kBGSpr, kBGDisSpr, kSelSpr, kIconSpr, kGradeSpr, kLevelLabel, kMainCharSpr, kGet,
         kGetLabel, kNoticeSpr, kSlotbgSpr, kSlotLabel, kNameSpr)
OPERATIONS(UICharListSlot, OnClick_Slot)
