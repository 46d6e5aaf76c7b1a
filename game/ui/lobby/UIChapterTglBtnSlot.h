#pragma once
#include "game/ui/framework/Screen.h"

// A panel that shows the stages of one chapter at a time.
class ChapterOwner {
 public:
  virtual ~ChapterOwner() = default;
  virtual void OnChapterSelect(int selectChapter) = 0;
};

// One chapter in a list to choose from.
class UIChapterTglBtnSlot : public FSlot {
  CLASS(UIChapterTglBtnSlot, FSlot)
 public:
  NESTED_ENUM(ePos, std::int32_t, Story, TimeAttack)
  Part<AtlasSprite> kOffSpr;
  Part<TextLabel> kOffNumberLabel;
  Part<AtlasSprite> kOnSelSpr;
  Part<TextLabel> kOnNumberLabel;
  Part<SceneObject> kLock;

  void UpdateSlot(ePos pos, int idx, int chapterNumber, bool bSelect, bool open);
  void OnClick_Slot();

 private:
  ePos _pos = ePos::Story;
  int _chapterNumber = 0;
};
DESCRIBE(UIChapterTglBtnSlot, kOffSpr, kOffNumberLabel, kOnSelSpr, kOnNumberLabel, kLock)
OPERATIONS(UIChapterTglBtnSlot, OnClick_Slot)
