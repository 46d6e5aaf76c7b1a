/*
 * Runs the album: it lists the files in the album's folder, shows them by pages, and lets the
 * player select, enlarge, join, share or delete them. GetImagePaths rebuilds the list from the
 * folder, which also drops the selection, so the steps that add or delete files call it and then
 * LoadCurrentPage. A GIF lies beside a still of the same name that serves as its cover. One set of
 * decoded frames is shared by the large view and the share popup, and LoadGIF must fill it before
 * either plays it.
 */
#include "game/room/figure/screens/UIFigureAlbumPopup.h"

#include <algorithm>

#include "engine/assets/DataFiles.h"
#include "engine/assets/PictureFiles.h"
#include "engine/base/Log.h"
#include "engine/render/Screen.h"
#include "engine/scene/Clock.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/room/figure/GameScreenShot.h"
#include "game/room/figure/screens/ScreenShotPopup.h"
#include "game/room/figure/screens/UIScreenShotListSlot.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"

REGISTER_CLASS(UIFigureAlbumPopup)

// ---- The files

static std::string TwinOf(const std::string& path, std::string_view ending) {
  return path.substr(0, path.rfind('.')) + std::string(ending);
}

// Empty when it can't be read.
static Picture ReadPicture(const std::string& path) {
  std::string file, error;
  Picture picture;
  // A file that can't be read gives an empty picture without a word; only a failed decoding is
  // logged.
  if (DataFiles::Read(path, file) && !DecodePicture(file, picture, error)) LogError(path + ": " + error);
  return picture;
}

// IsGIF tests the member, since the argument has been moved from; Path must therefore be declared
// ahead of IsGIF.
UIFigureAlbumPopup::sImgInfo::sImgInfo(std::string path) : Path(std::move(path)), IsGIF(Path.ends_with(".gif")) {}

void UIFigureAlbumPopup::sImgInfo::LoadImage() {
  MainTex = std::make_shared<Texture>(ReadPicture(IsGIF ? TwinOf(Path, ".png") : Path));
}

void UIFigureAlbumPopup::GetImagePaths() {
  const std::string folder = GameScreenShot::SavePath();
  mListImgInfo.clear();
  if (!DataFiles::Exists(folder)) return;
  std::vector<std::string> names = DataFiles::List(folder, ".gif");
  // A still with a GIF of its name is that GIF's cover and isn't listed: a.gif, a.png and b.png
  // give a.gif and b.png.
  for (const std::string& name : DataFiles::List(folder, ".png"))
    if (!DataFiles::Exists(folder + "/" + TwinOf(name, ".gif"))) names.push_back(name);
  std::ranges::sort(names);
  for (const std::string& name : names) mListImgInfo.push_back(std::make_shared<sImgInfo>(folder + "/" + name));
}

// Pictures beyond the last page stay: the player alone deletes them.
bool UIFigureAlbumPopup::IsFull() {
  // While the screen is shut the list may be out of date, so it is read anew; while it is open,
  // that would lose the selection.
  if (!object().Live()) GetImagePaths();
  const GameConfig& config = Tables::Config();
  return static_cast<int>(mListImgInfo.size()) >= config.ScreenShotCountPerPage * config.ScreenShotPageCount;
}

// ---- Pages

void UIFigureAlbumPopup::InitComponent() {
  GetImagePaths();
  mCurrentPage = 0;
  LoadCurrentPage();
  ScreenShotObj->SwitchOn(false);
  LoadingObj->SwitchOn(false);
  mbLockBtn = false;
}

int UIFigureAlbumPopup::PageCount() const {
  const int onPage = std::max(Tables::Config().ScreenShotCountPerPage, 1);
  // Rounded up: 17 pictures at 8 a page make 3 pages, and none make 0.
  return (static_cast<int>(mListImgInfo.size()) + onPage - 1) / onPage;
}

void UIFigureAlbumPopup::LoadCurrentPage() {
  for (const Part<UIScreenShotListSlot>& slot : ScreenShotList) slot->Release();
  const int onPage = std::min(Tables::Config().ScreenShotCountPerPage, static_cast<int>(ScreenShotList.size()));
  const int first = mCurrentPage * Tables::Config().ScreenShotCountPerPage;
  for (int i = 0; i < onPage && first + i < static_cast<int>(mListImgInfo.size()); ++i) {
    const ImgInfo& info = mListImgInfo[first + i];
    info->LoadImage();
    ScreenShotList[i]->ParentGO = &object();
    ScreenShotList[i]->UpdateSlot(first + i, info);
  }
  SetCurrentPageLabel();
}

void UIFigureAlbumPopup::SetCurrentPageLabel() {
  const bool isEmpty = mListImgInfo.empty();
  kNoneLabel.Show(isEmpty);
  FLocalizeString::SetLabel(lbCount,
                            isEmpty ? "" : std::to_string(mCurrentPage + 1) + "/" + std::to_string(PageCount()));
}

void UIFigureAlbumPopup::Turn(int pages) {
  const int count = PageCount();
  if (mbLockBtn || count < 2) return;
  // Adding count keeps a step back from going below zero: from page 0 of 5, -1 gives (0 - 1 + 5) %
  // 5 = 4.
  mCurrentPage = (mCurrentPage + pages + count) % count;
  mbLockBtn = true;
  LoadCurrentPage();
  Run(CheckLoadImage(), "CheckLoadImage");
}

Routine UIFigureAlbumPopup::CheckLoadImage() {
  co_yield Seconds(0.3f);
  mbLockBtn = false;
}

// ---- The selection

int UIFigureAlbumPopup::GetSelectedTexCount() const {
  return static_cast<int>(std::ranges::count_if(mListImgInfo, [](auto& info) { return info->SelectedNumber >= 0; }));
}

int UIFigureAlbumPopup::SelectTexture(int index) {
  const int selected = GetSelectedTexCount();
  if (index < 0 || index >= static_cast<int>(mListImgInfo.size())) return -1;
  if (selected >= Tables::Config().ScreenShotMaxSelectCount) return -1;
  // For a picture not yet selected, the count so far is the next free number, as the numbers start
  // from 0.
  return mListImgInfo[index]->SelectedNumber = selected;
}

bool UIFigureAlbumPopup::UnselectTexture(int index) {
  if (index < 0 || index >= static_cast<int>(mListImgInfo.size())) return false;
  const int number = std::exchange(mListImgInfo[index]->SelectedNumber, -1);
  // Closes the gap: of 0, 1 and 2, taking out 1 turns 2 into 1. A picture that wasn't selected has
  // -1, and without the test for it every selected number would drop.
  for (const ImgInfo& info : mListImgInfo)
    if (number >= 0 && info->SelectedNumber > number) --info->SelectedNumber;
  for (const Part<UIScreenShotListSlot>& slot : ScreenShotList) slot->ShowSelectNumber();
  return true;
}

void UIFigureAlbumPopup::OnBtnCancelSelect() {
  for (const ImgInfo& info : mListImgInfo) info->SelectedNumber = -1;
  for (const Part<UIScreenShotListSlot>& slot : ScreenShotList) slot->ShowSelectNumber();
}

// ---- One picture, large

void UIFigureAlbumPopup::ShowScreenShot(int index) {
  if (index < 0 || index >= static_cast<int>(mListImgInfo.size())) return;
  const ImgInfo& info = mListImgInfo[index];
  // A GIF that gives no frames opens nothing; front() below relies on that.
  if (info->IsGIF && !LoadGIF(info->Path)) return;
  if (!info->MainTex) info->LoadImage();
  ScreenShotObj->SwitchOn(true);
  ShowWhole(TexScreenShot, info->IsGIF ? mListTexFrame.front().picture.get() : info->MainTex.get());
}

void UIFigureAlbumPopup::OnBtnScreenShotClosee() {
  // First the view, then the frames, as it may point at one of them.
  TexScreenShot->texture = nullptr;
  ReleaseGIF();
  ScreenShotObj->SwitchOn(false);
}

bool UIFigureAlbumPopup::LoadGIF(const std::string& path) {
  ReleaseGIF();
  mCurGIFFrameIndex = 0;
  mCheckTime = 0;
  std::string file;
  if (!DataFiles::Read(path, file)) return false;
  for (GifFrame& frame : DecodeGif(file))
    mListTexFrame.push_back({std::make_shared<Texture>(std::move(frame.picture)), frame.delay});
  return !mListTexFrame.empty();
}

void UIFigureAlbumPopup::UpdateGIFFrame(const Part<TextureView>& target) {
  if (mListTexFrame.empty()) return;
  mCheckTime += Clock::kStepTime;
  if (mCheckTime < mListTexFrame.front().delay) return;
  mCheckTime = 0;
  mCurGIFFrameIndex = (mCurGIFFrameIndex + 1) % mListTexFrame.size();
  target->texture = mListTexFrame[mCurGIFFrameIndex].picture.get();
}

void UIFigureAlbumPopup::OnFixedStep() {
  // Only with the large view open: otherwise the popup may be stepping the same frames, and they
  // would run too fast.
  if (ScreenShotObj->Live()) UpdateGIFFrame(TexScreenShot);
}

// ---- Joining pictures

void UIFigureAlbumPopup::OnBtnMake() {
  constexpr int kAlbumIsFull = 3154;
  if (bClose() || GetSelectedTexCount() == 0) return;
  if (IsFull()) return MessagePopup::OK(eTEXTID::OK, kAlbumIsFull);
  Run(MakeGIF(), "MakeGIF");
}

// Named by the server's clock, whatever the pictures' names are: a still of that name stays what it is.
static std::string FreeName() {
  // Looking for a still is enough, since a GIF is stored with one of the same name.
  DateTime time = GameSupport::GetCurrentServerTime();
  const auto nameOf = [&] { return GameScreenShot::SavePath() + "/" + GameScreenShot::NameOfTime(time); };
  while (DataFiles::Exists(nameOf() + ".png")) time = time.AddSeconds(1);
  return nameOf();
}

Routine UIFigureAlbumPopup::MakeGIF() {
  std::vector<std::string> stills;
  // Paths are copied because the routine pauses and the list may be rebuilt meanwhile. They follow
  // the order of the list, thus of the names; the numbers only tell what is selected.
  for (const ImgInfo& info : mListImgInfo)
    if (info->SelectedNumber >= 0 && !info->IsGIF) stills.push_back(info->Path);
  if (stills.empty()) co_return;
  LoadingObj->SwitchOn(true);
  PBLoading->fill = 0;
  // Lets the loading screen appear before the first still is read.
  co_yield Seconds(0.1f);

  const float share = Tables::Config().ScreenShotGIFRatio;
  // With a share of 0.5, a screen of 1920 by 1080 gives frames of 960 by 540.
  const int width = static_cast<int>(share * static_cast<float>(Screen::Width()));
  const int height = static_cast<int>(share * static_cast<float>(Screen::Height()));
  GifWriter writer;
  Picture first;
  for (std::size_t i = 0; i < stills.size(); ++i) {
    const Picture picture = ReadPicture(stills[i]);
    if (first.empty()) first = picture;
    if (!picture.empty()) writer.Add(Flipped(Resized(picture, width, height)));
    PBLoading->fill = static_cast<float>(i + 1) / static_cast<float>(stills.size());
    co_yield NextFrame();
  }

  const std::string name = FreeName(), gif = writer.Finish();
  // The cover is written first and deleted again if the GIF can't be written; left alone, it would
  // be listed as a still.
  const bool isKept = !gif.empty() && DataFiles::Write(name + ".png", ToPng(first));
  if (isKept && !DataFiles::Write(name + ".gif", gif)) DataFiles::Delete(name + ".png");
  LoadingObj->SwitchOn(false);
  ShowMade(name + ".gif");
}

void UIFigureAlbumPopup::ShowMade(const std::string& path) {
  GetImagePaths();
  const auto made = std::ranges::find(mListImgInfo, path, [](const ImgInfo& info) { return info->Path; });
  const bool isThere = made != mListImgInfo.end();
  const int place = static_cast<int>(made - mListImgInfo.begin());
  // Place 17 at 8 a page lies on page 2, counted from 0. If the file wasn't written, the album
  // goes to its first page and no popup follows.
  mCurrentPage = isThere ? place / std::max(Tables::Config().ScreenShotCountPerPage, 1) : 0;
  LoadCurrentPage();
  if (isThere && LoadGIF(path)) ScreenShotPopup::ShowScreenShotPopup(*this, *made);
}

// ---- Deleting, sharing, leaving

void UIFigureAlbumPopup::OnBtnDelete() {
  constexpr int kDeleteThem = 1417;
  const int count = GetSelectedTexCount();
  if (count == 0 || bClose()) return;
  MessagePopup::OKCANCEL(eTEXTID::APPLY, Text(kDeleteThem, {count}),
                         Bound(this, &UIFigureAlbumPopup::DeleteSelectedScreenShot));
}

void UIFigureAlbumPopup::DeleteSelectedScreenShot() {
  for (const ImgInfo& info : mListImgInfo) {
    if (info->SelectedNumber < 0) continue;
    if (DataFiles::Exists(info->Path)) DataFiles::Delete(info->Path);
    // The cover must go too, or GetImagePaths would list it as a still.
    if (info->IsGIF) DataFiles::Delete(TwinOf(info->Path, ".png"));
  }
  GetImagePaths();
  // Deleting may empty the last page: page 2, when only 2 pages are left, becomes 1.
  mCurrentPage = std::clamp(mCurrentPage, 0, std::max(PageCount() - 1, 0));
  LoadCurrentPage();
}

void UIFigureAlbumPopup::OnBtnShare() {
  constexpr int kOnlyOne = 1419;
  if (bClose()) return;
  if (GetSelectedTexCount() > 1) return MessagePopup::OK(eTEXTID::OK, kOnlyOne);
  // A single selected picture has the number 0, as UnselectTexture closes the gaps.
  const auto chosen = std::ranges::find(mListImgInfo, 0, [](const ImgInfo& info) { return info->SelectedNumber; });
  if (chosen == mListImgInfo.end()) return;
  // The popup steps the album's frames, so they are loaded before it opens.
  if ((*chosen)->IsGIF) LoadGIF((*chosen)->Path);
  ScreenShotPopup::ShowScreenShotPopup(*this, *chosen);
}

void UIFigureAlbumPopup::OnClickClose() {
  // With a picture enlarged, the first close shuts just that.
  ScreenShotObj->Live() ? OnBtnScreenShotClosee() : Base::OnClickClose();
}

void UIFigureAlbumPopup::OnBtnBack() {
  // No way back while MakeGIF has its loading screen up, as it still has files to write.
  if (!LoadingObj->ownSwitch()) OnClickClose();
}
