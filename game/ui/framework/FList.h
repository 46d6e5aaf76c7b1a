#pragma once
#include <deque>
#include <functional>

#include "engine/ui/ScreenPlan.h"

class AtlasSprite;
class Panel;
class ScrollArea;
class ScrollBar;

// Shows a list or grid of any length with as many cells as fit the view and a few spare ones: cells that leave it come
// back at the other end and are filled anew. The owning screen sets the two callbacks and calls UpdateList(true) when
// it opens, and RefreshNotMove when its data changed. Its plan names the class of the cells: Cell("kList",
// "UIItemSlot"); a view that is only one cell high scrolls sideways.
class FList : public ScreenPart {
  CLASS(FList, ScreenPart)
 public:
  struct CListViewItem {
    int mIndex = 0;  // of the data it shows
    Ref<SceneObject> mGameObject;
  };

  std::function<void(int index, SceneObject* cell)> EventUpdate;  // fills a cell
  std::function<int()> EventGetItemCount;

  Vec2 ItemSize;                 // (0, 0): that of the template cell
  Vec2 Padding;                  // between cells
  Part<SceneObject> TargetItem;  // the template cell
  Part<Panel> mPanel;            // its clip is the view
  Part<ScrollArea> ScrollView;
  Part<ScrollBar> Scrollbar;
  int AddRowOrColumn = 3;          // spare lines
  bool BottomFixing = false;       // the view reaches down to the end of the screen
  int BottomBlank = 0;             // but for so much
  Part<AtlasSprite> mDownArrowSp;  // more follows below
  Part<SceneObject> EmptyNote;     // seen while there is nothing to show

  // The screen's two operations: how many things there are, and to fill a cell, of its own class, with one of them.
  template <class Screen, class Cell>
  void Shows(Screen* screen, int (Screen::*count)(), void (Screen::*fill)(int index, Cell& cell)) {
    EventGetItemCount = Bound(screen, count);
    EventUpdate = Bound(screen, [screen, count, fill](int index, SceneObject* object) {
      Cell* cell = object->Own<Cell>();
      if (!cell || index < 0 || index >= (screen->*count)()) return;
      cell->ParentGO = &screen->object();
      (screen->*fill)(index, *cell);
    });
  }

  void UpdateList(bool flag);  // new cells; with flag also filled, from the beginning
  void RefreshNotMove();       // the same cells, filled anew
  void Refresh();              // and back into the view when the list became shorter
  void SetFocus(int index, bool isImmediate, float clipValue = 0.5f);
  void SaveCurrentFocus();
  void LoadSavedFocus();
  void ScrollPositionSet();  // to the beginning, with the next frame
  void SetListInactive();
  void InitBottomFixing();

  const std::deque<CListViewItem>& ListItem() const { return mListItem; }  // in display order
  Vec2 ItemScale() const { return mTargetItemScale; }
  int RowCount() const { return _rowCount; }
  int ColumnCount() const { return _columnCount; }
  int TotalItemCount() const { return EventGetItemCount ? EventGetItemCount() : 0; }
  bool IsScroll() const { return ViewSize() < ContentsSize(); }

  void OnCreated() override { Initialize(); }
  void OnEnabled() override { UpdateDisplay(); }
  void OnFrame() override;
  virtual void Initialize();
  virtual void UpdateDisplay() {}

  Vec2 MakeParts(TemplateMaker& maker) override;

 protected:
  void OnMove();

 private:
  void MakeSigns(TemplateMaker& maker, Vec2 size, bool sideways);
  bool Vertical() const;
  Vec2 TotalItemSize() const;
  float ViewSize() const;
  float ContentsSize() const;
  void ResetView();
  void PlaceAndFill();
  void Show(CListViewItem& item, int index, int count);
  void Recycle();
  void LeapBlocks(float passed, int count);
  bool MoveLine(bool forward, int count);
  void UpdateDownArrow(int index, int count);
  void UpdateScrollBar();
  Routine AlignNextFrame();

  std::deque<CListViewItem> mListItem;
  Vec3 mInitPosition{1, 1, 1};
  float mBound = 0;  // leading edge of the contents, in the panel's space
  Vec2 mExtent;      // half of the block of cells
  Vec3 mSavedLocalPosition;
  Vec2 mSavedClipOffset;
  Vec2 mTargetItemScale{1, 1};
  int _rowCount = 0, _columnCount = 0;
  Vec2 mFilledView;  // the size of the view that these cells fill
};
DESCRIBE(FList, ItemSize, Padding, TargetItem, mPanel, ScrollView, Scrollbar, AddRowOrColumn, BottomFixing, BottomBlank,
         mDownArrowSp, EmptyNote)
