/*
 * Tests the album of room pictures, the device cameras behind the scene and the taking of
 * photographs, each in a temporary data folder of its own. The album tests write dated files with
 * Keep() first, then open the popup, pick cells by tapping and look at both the labels and the
 * files left on disk. The photograph test takes the way from the camera to the saved file and on
 * to the user's picture folder. The last tests compare nothing and only keep pictures for people.
 */
#include "engine/assets/DataFiles.h"
#include "engine/assets/PictureFiles.h"
#include "engine/services/Device.h"
#include "engine/services/Share.h"
#include "game/room/figure/DeviceCameraScreenShot.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/GameScreenShot.h"
#include "game/room/figure/screens/UIFigureAlbumPopup.h"
#include "game/room/figure/screens/UIScreenShotListSlot.h"
#include "game/ui/lobby/Lobby.h"
#include "tests/support/LobbyGallery.h"
#include "tests/support/ScreenStage.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// A base and not a member of the tests, because bases are built in the order they are listed.
// ScreenStage gets the folder's path in its constructor, so the folder must exist before it; a
// member of the test class would be built too late.
struct AlbumFolder {
  TemporaryFolder folder;
};

class AlbumTest : AlbumFolder, public ScreenStage {
 protected:
  AlbumTest() : ScreenStage(EngineSettings{.dataFolder = folder.path}) {}

  // The file of the day with that number.
  static std::string FileOf(int day, const char* ending = ".png") {
    // Day 0 is 1 May 2026, so day 6 gives the name of 7 May. Names made from the time let the test
    // know each file beforehand.
    return GameScreenShot::SavePath() + "/" + GameScreenShot::NameOfTime(DateTime::Of(2026, 5, 1).AddDays(day)) +
           ending;
  }
  static void Keep(int count) {
    Picture picture(32, 18);
    for (int day = 0; day < count; ++day) {
      // Gives each day its own brightness: day 0 is 40, day 4 is 200 and day 5 is 240. Day 6
      // starts again at 40, which keeps the value within a byte.
      std::ranges::fill(picture.pixels, static_cast<std::uint8_t>(40 * (day % 6 + 1)));
      DataFiles::Write(FileOf(day), ToPng(picture));
    }
  }
  void Press(std::size_t cell) {
    ASSERT_EQ(Hand::Tap(album->ScreenShotList[cell]->Own<PushButton>()), "");
    Seconds(0.2f);
  }
  void OpenAlbum() { album = Open<UIFigureAlbumPopup>("FigureAlbumPopup"); }
  // An empty text stands for a cell that is not picked, so joined numbers show at once which cells
  // count.
  std::string Number(std::size_t cell) const {
    const Part<TextLabel>& label = album->ScreenShotList[cell]->LbSelNumber;
    return label->Live() ? label->text : "";
  }

  UIFigureAlbumPopup* album = nullptr;
};

TEST_F(AlbumTest, PicturesAreJoinedInTheOrderOfTimeThenSharedAndDeleted) {
  Keep(7);
  OpenAlbum();
  // Seven pictures fill two pages. With the 51 pictures on 11 pages in the next test, this fits
  // five cells to a page.
  EXPECT_EQ(album->lbCount->text, "1/2");
  // Picks get their numbers in the order of tapping: cell 3 is 1, cell 0 is 2, cell 4 is 3 and
  // cell 2 is 4. Tapping cell 0 again takes it out, which leaves 3, 4 and 2 as 1, 2 and 3.
  for (std::size_t cell : {3, 0, 4, 2}) Press(cell);
  EXPECT_EQ(Number(4), "3");
  Press(0);  // those behind it move up
  EXPECT_EQ(Number(0) + Number(3) + Number(4) + Number(2), "123");

  Tap(album, "OnBtnMake");
  Seconds(2);
  FComponent* popup = manager->GetActiveUI("ScreenShotPopup");
  ASSERT_TRUE(popup);
  // The album has turned to its last page, where the new file is. That is why cell 2 further down
  // means the eighth picture.
  EXPECT_EQ(album->lbCount->text, "2/2");
  Tap(popup, "OnClick_Twitter");
  ASSERT_EQ(KeptShare::Current().shared.size(), 1u);
  const std::string made = KeptShare::Current().shared[0].path;
  std::string file;
  ASSERT_TRUE(DataFiles::Read(made, file));
  const std::vector<GifFrame> frames = DecodeGif(file);
  // The three picked cells are the days 2, 3 and 4, with brightness 120, 160 and 200. They were
  // tapped as 3, 4, 2, so rising brightness proves that the frames follow the time and not the
  // tapping.
  ASSERT_EQ(frames.size(), 3u);
  EXPECT_EQ(frames[0].picture.width, 640);
  EXPECT_LT(*frames[0].picture.At(9, 9), *frames[1].picture.At(9, 9));  // the later the day, the brighter
  EXPECT_LT(*frames[1].picture.At(9, 9), *frames[2].picture.At(9, 9));
  Tap(popup, "OnClickClose");
  Seconds(1);

  Press(2);  // the new one, behind the seven
  Tap(album, "OnBtnDelete");
  Seconds(0.5f);
  Tap(manager->GetActiveUI("MessagePopup"), "OnClickYes");
  Seconds(1);
  EXPECT_FALSE(DataFiles::Exists(made));
  EXPECT_EQ(DataFiles::List(GameScreenShot::SavePath()).size(), 7u);
}

TEST_F(AlbumTest, AFullAlbumTakesNoMoreAndDeletesNothing) {
  Keep(51);
  OpenAlbum();
  EXPECT_TRUE(album->IsFull());
  EXPECT_EQ(album->lbCount->text, "1/11");
  album->ShowScreenShot(0);
  album->OnClickClose();  // the back key
  EXPECT_FALSE(album->ScreenShotObj->Live() || album->bClose()) << "it leads out of the large picture";
  // With a picture picked, an empty choice cannot be the reason for the message that follows.
  Press(0);
  Tap(album, "OnBtnMake");
  Seconds(0.5f);
  EXPECT_TRUE(manager->IsActiveUI("MessagePopup"));
  EXPECT_EQ(DataFiles::List(GameScreenShot::SavePath()).size(), 51u);
}

// Stands in for a camera of the device. It gives out its own texture, so a test can tell by the
// address which camera the backdrop shows, and it only notes whether it was told to play.
struct FakeCamera : DeviceCamera {
  explicit FakeCamera(bool front) : front(front) {}
  bool facesUser() const override { return front; }
  Ref<Texture> Open(int width, int height) override {
    picture.Set(Picture(width, height));
    return &picture;
  }
  void Play() override { plays = true; }
  void Stop() override { plays = false; }
  bool front, plays = false;
  Texture picture;
};

TEST_F(AlbumTest, TheDevicesCamerasTakeTurnsBehindTheScene) {
  auto* backdrop = NewObject("Backdrop", root)->Attach<DeviceCameraScreenShot>();
  backdrop->background = NewObject("Picture", root)->Attach<TextureView>();
  Seconds(0.1f);
  backdrop->CamStart();
  EXPECT_FALSE(backdrop->IsCamAvailable());  // a PC has none

  // The front camera is listed first, yet the back one is expected to start, so the order in the
  // list does not decide.
  const auto front = std::make_shared<FakeCamera>(true), back = std::make_shared<FakeCamera>(false);
  Device::Current().cameras = {front, back};
  backdrop->CamStart();
  EXPECT_TRUE(back->plays && backdrop->background->texture == &back->picture);
  backdrop->OnClick_SwitchCamra();
  EXPECT_TRUE(front->plays && !back->plays && backdrop->background->texture == &front->picture);
  backdrop->CamEnd();
  // Ending must both stop the camera and take its texture off the backdrop, as the texture belongs
  // to the camera.
  EXPECT_FALSE(front->plays || backdrop->background->texture);
}

class PhotographTest : AlbumFolder, public ScreenStage {
 protected:
  static EngineSettings Settings(const std::string& dataFolder) {
    EngineSettings settings = OffscreenWindow();
    settings.dataFolder = dataFolder;
    settings.title = "Game";
    return settings;
  }
  // The data folder is a subfolder here, which leaves room beside it for the user's settings and
  // picture folder that the test makes.
  PhotographTest() : ScreenStage(Settings(folder.path + "/data")) {}
  const std::string& Folder() const { return folder.path; }
};

TEST_F(PhotographTest, PicturesShowTheRoomAloneAndTheGalleryGetsTheWholeScreen) {
  // The clock is held at one moment because the file is named after it; the test reads the picture
  // by that name.
  SetClock(DateTime::Of(2026, 12, 18, 14, 5, 9), {});
  auto* taker = NewObject("Taker")->Attach<GameScreenShot>();
  int told = 0;
  taker->onScreenShot = {[&] { ++told; }};
  taker->OnClick_ScreenShot();
  EXPECT_EQ(told, 1);  // it has no camera

  auto* room = NewObject("Room")->Attach<SceneCamera>();
  room->clear = SceneCamera::Clear::Colour;
  // The room is nothing but red, so a first channel above 250 in the middle shows that this camera
  // was drawn.
  room->background = {1, 0, 0, 1};
  taker->camList = {room};
  taker->OnClick_ScreenShot();
  taker->OnClick_ScreenShot();  // one at a time
  Seconds(1);
  std::string file, error;
  Picture picture;
  ASSERT_TRUE(DataFiles::Read("ScreenShot/2026-12-18_14-05-09.png", file));
  ASSERT_TRUE(DecodePicture(file, picture, error)) << error;
  EXPECT_EQ(picture.width, 640);
  EXPECT_EQ(picture.height, 360);
  EXPECT_GT(*picture.At(320, 180), 250);
  EXPECT_EQ(DataFiles::List("ScreenShot").size(), 1u);
  // Both taps report back, which takes the count from 1 to 3, though one file was written.
  EXPECT_EQ(told, 3);
  EXPECT_TRUE(manager->IsActiveUI("ScreenShotPopup"));

  // The picture folder is looked up in the desktop's user-dirs.dirs, found through
  // XDG_CONFIG_HOME. The window title "Game" becomes the folder below it.
  WriteFileAt(Folder() + "/user-dirs.dirs", "XDG_PICTURES_DIR=\"" + Folder() + "/Mine\"\n");
  setenv("XDG_CONFIG_HOME", Folder().c_str(), 1);
  taker->ScreenShotSaveToAlbum([&] { ++told; });
  Seconds(0.5f);
  // Taken back before the checks, so that a failing ASSERT below cannot leave the variable set for
  // later tests.
  unsetenv("XDG_CONFIG_HOME");
  ReleaseClock();
  EXPECT_EQ(told, 4);
  ASSERT_TRUE(ReadFileAt(Folder() + "/Mine/Game/2026-12-18_14-05-09.png", file));
  ASSERT_TRUE(DecodePicture(file, picture, error)) << error;
  // The gallery's picture is 1280 wide where the album's was 640: it is the whole screen and not
  // the room's smaller view.
  EXPECT_EQ(picture.width, 1280);
}

// For people to look at.
class SeenAlbum : AlbumFolder, public ScreenStage {
 protected:
  // The stage is built before SetUp() can skip the test, so there must be settings for a run
  // without GALLERY too.
  static EngineSettings Settings(const std::string& dataFolder) {
    EngineSettings settings = std::getenv("GALLERY") ? GalleryWindow() : EngineSettings();
    settings.dataFolder = dataFolder;
    return settings;
  }
  SeenAlbum() : ScreenStage(Settings(folder.path)) {}
  void SetUp() override {
    if (!std::getenv("GALLERY")) GTEST_SKIP() << "pictures are taken with GALLERY=1";
  }
  void Shot(const std::string& name) {
    // Draws one more frame first, so that the picture shows the latest state. The language is
    // added to the name, which keeps runs in several languages apart.
    engine.Frame(0.02f);
    KeepPicture(Screen::Read(), name + "-" + std::string(NameOf(FLocalizeString::Language)));
  }
};

TEST_F(SeenAlbum, TheAlbumInPictures) {
  auto* album = Open<UIFigureAlbumPopup>("FigureAlbumPopup");
  Shot("album-empty");
  album->OnClickClose();
  Seconds(1);
  const auto pictures = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
  int day = 0;
  for (const auto& each : std::filesystem::directory_iterator(pictures)) {
    std::string file;
    // Takes at most eight pictures whose names begin with "figure". The order of a directory is
    // not set, so which picture gets which day may differ between machines.
    if (day == 8 || !each.path().filename().string().starts_with("figure")) continue;
    ReadFileAt(each.path(), file);
    DataFiles::Write("ScreenShot/" + GameScreenShot::NameOfTime(DateTime::Of(2026, 5, ++day)) + ".png", file);
  }
  album = Open<UIFigureAlbumPopup>("FigureAlbumPopup");
  for (int each : {3, 1, 0}) album->ScreenShotList[each]->OnBtnSelect();
  Seconds(0.2f);
  Shot("album");
  album->ShowScreenShot(2);
  Seconds(0.2f);
  Shot("album-large");
  album->OnBtnScreenShotClosee();
  album->OnBtnMake();
  // Three short frames, 0.2 seconds together, catch the album while it is still making the
  // picture; the two seconds after that bring it to the end.
  engine.Frame(0.05f);
  engine.Frame(0.05f);
  engine.Frame(0.1f);
  Shot("album-making");
  Seconds(2);
  Shot("album-share");
}

TEST_F(LobbyGallery, APhotographOfTheFigureRoom) {
  ::Lobby::Instance().ForceToRoom(1);
  // Sixty frames of 0.1 seconds give the room six seconds to come up before figures are placed in
  // it.
  for (int frame = 0; frame < 60; ++frame) engine->Frame(0.1f);
  for (const int figure : {2101, 1}) FigureRoomScene::Current()->PlacementFigure(figure, true);
  Frames(3);
  KeepPicture(FigureRoomScene::Current()->TakeScreenShot(), "photograph");
  Shot("photographed-room");
}

}  // namespace
