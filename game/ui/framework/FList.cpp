/*
 * Shows a long list with a small pool of cells, about as many as fit the view. UpdateList measures
 * the template and makes the cells, and PlaceAndFill lays them out. As the view moves, Recycle
 * carries cells from one end to the other, and Show fills them through EventUpdate. mListItem
 * stays in index order from front to back. The bar, the fade and Refresh reckon from mBound, where
 * the contents start, and ContentsSize, so both must agree with how the cells are placed.
 */
#include "game/ui/framework/FList.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/ui/EdgeFade.h"
#include "engine/ui/Glide.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScreenScaler.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/ScrollBar.h"
#include "engine/ui/TemplateMaker.h"
#include "engine/ui/UprightPlace.h"

REGISTER_CLASS(FList)

constexpr float kSpring = 8;

// Measures

bool FList::Vertical() const {
  return !ScrollView || ScrollView->axis == ScrollArea::Axis::Vertical;
}

// The step from one cell to the next: the scaled item and the gap after it.
Vec2 FList::TotalItemSize() const {
  return {ItemSize.x * mTargetItemScale.x + Padding.x, ItemSize.y * mTargetItemScale.y + Padding.y};
}

float FList::ViewSize() const {
  if (!mPanel) return 0;
  const Vec2 view = mPanel->ViewSize();
  return Vertical() ? view.y : view.x;
}

// Lines are rounded up: 10 items in 3 columns make 4. With a step of 108 and a gap of 8 they are
// 424 high, without the gap after the last. Sideways that gap is counted, because mBound there
// lies one gap before the first cell.
float FList::ContentsSize() const {
  const int inLine = std::max(Vertical() ? _columnCount : _rowCount, 1);
  const auto lines = static_cast<float>((TotalItemCount() + inLine - 1) / inLine);
  return Vertical() ? lines * TotalItemSize().y - Padding.y : lines * TotalItemSize().x;
}

// Building

void FList::Initialize() {
  // Lets scrolling move the cells and the bar at once; OnFrame alone would leave the bar behind.
  if (mPanel) mPanel->onClipMoved.Add(Bound(this, &FList::OnMove));
}

// Never below 1, as later code divides by these counts.
static int Fitting(float room, float each) {
  return each > 0 ? std::max(static_cast<int>(room / each), 1) : 1;
}

// Builds the pool anew for the present view and needs mPanel. Without flag the cells are made but
// neither placed nor filled.
void FList::UpdateList(bool flag) {
  mPanel->RefreshAnchors();
  // Comes before the measuring, since it reads the template's scale, which TotalItemSize needs.
  ResetView();
  for (const CListViewItem& item : std::exchange(mListItem, {})) RemoveNow(item.mGameObject.get());
  if (!TargetItem) return;
  TargetItem->SwitchOn(false);

  for (UprightPlace* place : TargetItem->BelowAll<UprightPlace>(true)) place->Refresh();
  // Such a template can change its size when the window turns, so it is measured at each build.
  // Others keep an ItemSize that is already set.
  const bool hasTwoSizes = TargetItem->Own<UprightPlace>();
  const Widget* plate = TargetItem->Own<Widget>();
  const TapArea* area = TargetItem->Own<TapArea>();
  if (hasTwoSizes && plate) {
    ItemSize = {static_cast<float>(plate->width), static_cast<float>(plate->height)};
  } else if (hasTwoSizes && area) {
    ItemSize = area->size;
  } else if (ItemSize == Vec2()) {
    const Vec3 size = BoundsOf(*TargetItem, true).Size();
    ItemSize = {size.x, size.y};
  }
  // Remembered so that OnFrame can tell when the view has changed since.
  const Vec2 view = mFilledView = mPanel->baseClip.size, pitch = TotalItemSize();
  _columnCount = Fitting(view.x, pitch.x);
  _rowCount = Fitting(view.y, pitch.y);
  if (Vertical()) {
    // Further lines beyond the view, so that one can move while the others still cover it.
    _rowCount += AddRowOrColumn;
    // The first cell's centre. A view of 660 by 360 and steps of 208 by 108 give 3 columns and the
    // place -208, 126. With a gap of 8, mBound is 176, the upper edge of that cell.
    mInitPosition = {-0.5f * pitch.x * static_cast<float>(_columnCount - 1), 0.5f * (view.y - pitch.y), 0};
    mBound = 0.5f * (view.y - Padding.y);
  } else {
    _columnCount += AddRowOrColumn;
    mInitPosition = {0.5f * (pitch.x - view.x), 0.5f * pitch.y * static_cast<float>(_rowCount - 1), 0};
    // One gap to the left of the first cell's edge, unlike the upright case.
    mBound = -0.5f * (view.x + Padding.x);
  }
  // Half the size of the whole block of cells; a cell that changes ends travels twice this.
  mExtent = {0.5f * pitch.x * static_cast<float>(_columnCount), 0.5f * pitch.y * static_cast<float>(_rowCount)};

  for (int i = 0; i < _rowCount * _columnCount; ++i) {
    SceneObject* cell = CopyAsTemplate(*TargetItem);
    cell->name = std::to_string(i);
    cell->HangUnder(&mPanel->object(), false);
    cell->SwitchOn(true);
    mListItem.push_back({i, cell});
  }
  if (flag) PlaceAndFill();
}

void FList::ResetView() {
  if (!mPanel || !ScrollView) return;
  // The panel's place and its clip shift belong together, so both go back to the start.
  mPanel->object().SetLocalPosition({});
  mPanel->SetClipShift({});
  ScrollView->speed = {};
  ScrollView->noDragWhenFits = true;
  if (TargetItem) mTargetItemScale = {TargetItem->local().scale.x, TargetItem->local().scale.y};
  // A glide still under way would carry the list off again.
  if (Glide* glide = mPanel->Own<Glide>()) glide->SwitchOn(false);
}

void FList::PlaceAndFill() {
  const int count = TotalItemCount();
  const Vec2 pitch = TotalItemSize();
  int n = 0;
  for (CListViewItem& item : mListItem) {
    // Upright lists fill row by row: in 3 columns, n = 4 is row 1, column 1. Sideways they fill
    // column by column: in 2 rows, n = 5 is row 1, column 2. Either way a line holds neighbouring
    // indices, which MoveLine relies on.
    const int row = Vertical() ? n / _columnCount : n % _rowCount;
    const int column = Vertical() ? n % _columnCount : n / _rowCount;
    item.mGameObject->SetLocalPosition({mInitPosition.x + pitch.x * static_cast<float>(column),
                                        mInitPosition.y - pitch.y * static_cast<float>(row), 0});
    Show(item, n++, count);
  }
  if (ScrollView) {
    // The cells have moved, so bounds measured earlier no longer hold for the alignment.
    ScrollView->ForgetBounds();
    ScrollView->AlignContents();
  }
  UpdateDownArrow(-1, count);
  UpdateScrollBar();
}

// Gives a cell the item that it shows from now on.
void FList::Show(CListViewItem& item, int index, int count) {
  SceneObject* cell = item.mGameObject.get();
  if (!cell) return;
  item.mIndex = index;
  cell->name = std::to_string(index);
  // Filled before it is switched on, so it doesn't appear with its former item. A cell past the
  // end goes off but keeps its index and place, and shows up again once the list has grown.
  if (index < count && EventUpdate) EventUpdate(index, cell);
  cell->SwitchOn(index < count);
}

// Scrolling

void FList::OnMove() {
  Recycle();
  UpdateScrollBar();
}

// Where the list goes on, its last line fades out, however neatly it ends there. Pages that fill the view don't.
void FList::OnFrame() {
  if (mPanel && !mListItem.empty() && mPanel->baseClip.size != mFilledView) {  // the window was turned upright
    // Read before the rebuild, which starts the cells from 0 again.
    const int first = mListItem.front().mIndex;
    UpdateList(true);
    if (first > 0) SetFocus(first, true);
  }
  Recycle();
  const Vec2 pitch = TotalItemSize();
  // Less than one and a half steps of view means that one item fills it.
  if (!mPanel || ViewSize() < 1.5f * (Vertical() ? pitch.y : pitch.x)) return;
  auto* fade = mPanel->Own<EdgeFade>();
  if (!fade) fade = mPanel->object().Attach<EdgeFade>();
  const ClipBox clip = mPanel->ShownClip();
  const Vec2 half = clip.size * 0.5f;
  if (Vertical()) {
    // How far the contents reach past each edge of the view. At the start of the example with 424
    // of contents and a view of 360, 68 lie below, and the upper value is -4, so nothing lies
    // above.
    fade->beyondHigh.y = mBound - (clip.centre.y + half.y);
    fade->beyondLow.y = clip.centre.y - half.y - (mBound - ContentsSize());
  } else {
    fade->beyondLow.x = clip.centre.x - half.x - (mBound + Padding.x);
    fade->beyondHigh.x = mBound + ContentsSize() - (clip.centre.x + half.x);
  }
}

// Keeps the cells around the view's centre. Far moves go by whole blocks first, then single lines
// do the rest. A line that changes ends lands a full block further, still within the other limit,
// so the two loops don't undo each other.
void FList::Recycle() {
  if (!EventUpdate || !EventGetItemCount || !mPanel || mListItem.empty()) return;
  const int count = TotalItemCount();
  const Vec2 centre = mPanel->ShownClip().centre;
  // How far a cell lies ahead of the view's centre, against the way of the list.
  auto ahead = [&](const CListViewItem& item) {
    const Vec3 place = item.mGameObject->local().position;
    return Vertical() ? place.y - centre.y : centre.x - place.x;
  };
  const float half = Vertical() ? mExtent.y : mExtent.x;
  // A block without size would divide by zero below and never come within the limit.
  if (half <= 0) return;
  LeapBlocks(ahead(mListItem.front()) / (2 * half), count);
  while (ahead(mListItem.front()) > half)
    if (!MoveLine(true, count)) break;
  while (ahead(mListItem.back()) < -half)
    if (!MoveLine(false, count)) break;
  if (count < _rowCount * _columnCount) UpdateDownArrow(-1, count);  // no cell ever moves
}

// After a long way all cells move together, by as many of their blocks as lie between.
void FList::LeapBlocks(float passed, int count) {
  const int block = _rowCount * _columnCount, first = mListItem.front().mIndex;
  int leaps = static_cast<int>(passed);
  // Keeps the first cell on a real item. With a block of 15, a first index of 30 and 50 items,
  // between -2 and 1 leaps are possible. Asked for -3, cells 30 to 44 become 0 to 14.
  leaps = std::clamp(leaps, -first / block, std::max(count - 1 - first, 0) / block);
  if (leaps == 0) return;
  const float way = 2 * static_cast<float>(leaps);
  for (CListViewItem& item : mListItem) {
    SceneObject& cell = *item.mGameObject;
    const Vec3 from = cell.local().position;
    cell.SetLocalPosition(from + (Vertical() ? Vec3{0, -way * mExtent.y, 0} : Vec3{way * mExtent.x, 0, 0}));
    // Whole blocks leave the order of mListItem and the column of each cell as they were.
    Show(item, item.mIndex + leaps * block, count);
  }
  if (ScrollView) ScrollView->ForgetBounds();
}

// Moves one line of cells to the other end. False when there are no more items that way.
bool FList::MoveLine(bool forward, int count) {
  const int block = _rowCount * _columnCount, inLine = Vertical() ? _columnCount : _rowCount;
  const Vec3 way = Vertical() ? Vec3{0, -2 * mExtent.y, 0} : Vec3{2 * mExtent.x, 0, 0};
  for (int i = 0; i < inLine; ++i) {
    CListViewItem item = forward ? mListItem.front() : mListItem.back();
    const int index = item.mIndex + (forward ? block : -block);
    // Going forward, the first cell of a line decides, so a last line that isn't full still moves
    // as a whole. With 20 items, a block of 15 and 3 columns, cells 3, 4 and 5 become 18, 19 and
    // 20, and 20 is switched off.
    if (forward ? i == 0 && index >= count : index < 0) return UpdateDownArrow(index, count), false;
    SceneObject& cell = *item.mGameObject;
    cell.SetLocalPosition(cell.local().position + (forward ? way : way * -1.0f));
    Show(item, index, count);
    // Keeps mListItem in index order, so the next cell of the line is again at this end.
    if (forward) {
      mListItem.pop_front();
      mListItem.push_back(item);
    } else {
      mListItem.pop_back();
      mListItem.push_front(item);
    }
    if (ScrollView) ScrollView->ForgetBounds();
    UpdateDownArrow(index, count);
  }
  return true;
}

// The index is that of the cell moved last, or -1 when none was. With enough items the arrow goes
// once the last one has a cell. With fewer than the cells, it goes when the list has been scrolled
// by an item's height.
void FList::UpdateDownArrow(int index, int count) {
  if (!mDownArrowSp) return;
  bool shown = false;
  if (IsScroll())
    shown = count >= _rowCount * _columnCount ? index < count - 1
                                              : index < 0 && std::abs(mPanel->clipShift().y) < ItemSize.y;
  mDownArrowSp.Show(shown);
}

void FList::UpdateScrollBar() {
  EmptyNote->SwitchOn(TotalItemCount() == 0);
  if (!Scrollbar || !mPanel) return;
  const ClipBox clip = mPanel->ShownClip();
  const bool vertical = Vertical(), soft = mPanel->clipping == Clipping::SoftClip;
  int size = static_cast<int>(std::lround(vertical ? clip.size.y : clip.size.x));
  // Made even, so that half of it is whole.
  size -= size % 2;
  const float softness = soft ? (vertical ? mPanel->softness.y : mPanel->softness.x) : 0;
  const float half = static_cast<float>(size) / 2 - softness, contents = ContentsSize();
  // What is hidden on either side. In an upright list "before" is the part below and "behind" the
  // part above, which is why the value is turned round further down.
  const float before = vertical ? clip.centre.y - half - (mBound - contents) : clip.centre.x - half - mBound;
  const float behind = vertical ? mBound - (clip.centre.y + half) : contents + mBound - (clip.centre.x + half);

  auto share = [&](float part) { return contents > 0 ? std::clamp(part / contents, 0.0f, 1.0f) : 0; };
  const bool scrolls = contents > 2 * half;
  const float a = share(scrolls ? before : -before), b = share(scrolls ? behind : -behind);
  float hidden = a + b;
  // Nothing hidden would divide by zero. With 68 of 424 hidden below and none above, the value is
  // 0 after the turn and the thumb takes 0.84 of the bar.
  float value = hidden > 0.001f ? a / hidden : 1;
  if (vertical) value = 1 - value;
  if (!scrolls) hidden = share(a) + share(b);
  Scrollbar->SetValue(value);
  Scrollbar->SetSize(1 - hidden);
  Scrollbar.Show(scrolls);
}

// Refreshing and focus

void FList::RefreshNotMove() {
  const int count = TotalItemCount();
  for (CListViewItem& item : mListItem) Show(item, item.mIndex, count);
  UpdateScrollBar();
}

// Fills the cells again, and glides back when the list has become too short for where the view
// stands.
void FList::Refresh() {
  RefreshNotMove();
  if (!mPanel) return;
  const ClipBox clip = mPanel->ShownClip();
  const float contents = ContentsSize();
  Vec3 way;
  if (Vertical()) {
    const float half = clip.size.y / 2, low = half + (mBound - contents);
    // The view stops with its lower edge at the end of the contents: if that puts low at -68 and
    // the centre is at -200, it goes up by 132. Contents shorter than the view rest at their start
    // instead, through the min.
    if (clip.centre.y < low) way.y = std::min(low, mBound - half) - clip.centre.y;
  } else {
    const float half = clip.size.x / 2, high = mBound + contents - half;
    if (clip.centre.x > high) way.x = std::max(high, mBound + half) - clip.centre.x;
  }
  // The panel goes the opposite way to the view.
  if (way != Vec3()) Glide::To(*mPanel, mPanel->object().local().position - way, kSpring);
}

void FList::SetFocus(int index, bool isImmediate, float clipValue) {
  // An index outside the items leaves the view alone, as does a list that has no cells yet.
  if (!mPanel || index < 0 || index >= TotalItemCount() || mListItem.empty()) return;
  const ClipBox clip = mPanel->ShownClip();
  const Vec2 pitch = TotalItemSize();
  Vec2 way;
  if (Vertical()) {
    // In 3 columns, index 7 lies in row 2.
    const int row = index / _columnCount;
    const float base = row ? mBound : 0;
    const float y = mBound - pitch.y * static_cast<float>(row) - base, top = mBound - 0.5f * clip.size.y - base;
    const float bottom = clip.size.y * clipValue + (mBound - ContentsSize()) - base;
    way.y = std::max(std::min(y, top), bottom) - clip.centre.y;
  } else {
    const int column = index / _rowCount;
    const float base = column ? mBound : 0;
    const float x = mBound + pitch.x * static_cast<float>(column) - base, left = 0.5f * clip.size.x + mBound - base;
    const float right = mBound + ContentsSize() - clip.size.x * clipValue - base;
    way.x = std::min(std::max(x, left), right) - clip.centre.x;
  }
  // The way is that of the view's centre, so the panel gets it with the sign turned. The cells
  // follow through Recycle, by whole blocks if it is far.
  if (isImmediate)
    mPanel->ScrollBy({-way.x, -way.y});
  else
    Glide::To(*mPanel, mPanel->object().local().position - Vec3{way.x, way.y, 0}, kSpring);
}

void FList::SaveCurrentFocus() {
  mSavedLocalPosition = mPanel->object().local().position;
  mSavedClipOffset = mPanel->clipShift();
}

// UpdateList sets both values back, so this belongs after it. The cells follow with the next
// Recycle.
void FList::LoadSavedFocus() {
  mPanel->object().SetLocalPosition(mSavedLocalPosition);
  mPanel->SetClipShift(mSavedClipOffset);
}

void FList::ScrollPositionSet() {
  // Waits a frame, so that the alignment sees what this frame still changes.
  if (object().Live()) Run(AlignNextFrame());
}

Routine FList::AlignNextFrame() {
  co_yield NextFrame();
  if (ScrollView) ScrollView->AlignContents();
}

// The cells keep their indices, so RefreshNotMove or Refresh brings them back.
void FList::SetListInactive() {
  for (const CListViewItem& item : mListItem)
    if (item.mGameObject) item.mGameObject->SwitchOn(false);
}

void FList::InitBottomFixing() {
  const ScreenScaler* scaler = ScreenScaler::Above(object());
  if (!BottomFixing || !mPanel || !scaler) return;
  const ClipBox clip = mPanel->baseClip;
  const Vec3 place = object().local().position;
  const float top = 0.5f * clip.size.y + place.y;
  // The upper edge stays and the height reaches down to the blank. With an active height of 720, a
  // blank of 20 and the upper edge at -60, the height is 640 and the new y -380, which leaves that
  // edge at -60.
  const float height = static_cast<float>(scaler->ActiveHeight()) - std::abs(top) - static_cast<float>(BottomBlank);
  // If the cells were made before, OnFrame notices the new size and builds them again.
  mPanel->baseClip = {{0, 0}, {clip.size.x, height}};
  object().SetLocalPosition({place.x, top - 0.5f * height, place.z});
  const SceneObject* back = object().FindBelow("DragBack");
  // The area for dragging must cover the same height as the view.
  if (TapArea* area = back ? back->Own<TapArea>() : nullptr) area->size.y = height;
}

// Makes the view, one cell as template and the signs, and gives the size taken. Without a class
// for its cells the list stays without template and signs.
Vec2 FList::MakeParts(TemplateMaker& maker) {
  constexpr float kMargin = 8, kGap = 8;
  auto planned = maker.plan().sizes.find(maker.field());
  Vec2 size = planned == maker.plan().sizes.end() ? Vec2{660, 360} : planned->second;
  Panel& panel = maker.ClipPanel(object(), "View", {0, 0, size.x, size.y});
  mPanel = &panel;
  ScrollView = panel.Own<ScrollArea>();
  Vec2 cell;
  ScreenPart* made = maker.Unit(panel.object(), "Cell", maker.CellClass(), &cell);
  if (!made) {
    LogErrorOnce("the list " + maker.field() + " has no class for its cells");
    return size;
  }
  TargetItem = &made->object();
  TargetItem->SwitchOn(false);
  // Set here, so UpdateList need not measure the template.
  ItemSize = cell;
  Padding = {kGap, kGap};
  // Sideways when two rows don't fit but more than two columns do. For cells of 200 by 100, a list
  // of 660 by 200 has 184 of height where 208 are needed, so it runs sideways; at 360 it runs
  // upright.
  const bool sideways = size.y - 2 * kMargin < 2 * cell.y + kGap && size.x > 2 * cell.x;
  if (sideways) ScrollView->axis = ScrollArea::Axis::Horizontal;
  MakeSigns(maker, size, sideways);
  return size;
}

// A bar and an arrow show that there is more, and a line that there is nothing.
void FList::MakeSigns(TemplateMaker& maker, Vec2 size, bool sideways) {
  constexpr float kThick = 4, kEdge = 5;
  constexpr const char* kNothingHere = "#1593";
  // Along the lower edge for a sideways list, otherwise along the right one.
  const Rect way =
      sideways ? Rect{0, kEdge - size.y / 2, size.x - 20, kThick} : Rect{size.x / 2 - kEdge, 0, kThick, size.y - 20};
  SceneObject& front = maker.Front(object(), "Signs");
  Scrollbar = TemplateMaker::Object(front, "Bar").Attach<ScrollBar>();
  Scrollbar->vertical = !sideways;
  Scrollbar->background = &maker.Sprite(Scrollbar->object(), "Way", way, "bar", 1);
  // Starts as long as its way; UpdateScrollBar sets its size and place later.
  Scrollbar->thumb = &maker.Sprite(Scrollbar->object(), "Thumb", way, "fill", 2);
  // Sideways lists get no arrow, and UpdateDownArrow then returns at once.
  if (!sideways) mDownArrowSp = &maker.Sprite(front, "More", {0, 16 - size.y / 2, 24, 24}, "down", 3);
  EmptyNote = &maker.Label(front, "Nothing", {0, 0, size.x - 40, 60}, kNothingHere, 20).object();
  // Off until UpdateScrollBar finds that there are no items.
  EmptyNote->SwitchOn(false);
}
