/*
 * Takes pictures of the figure room for the album and for saved arrangements. An album picture
 * passes through ScreenShot and StartScreenShot to mScreenShot, with mMakingScreenShot blocking a
 * second one until OnPostScreenShot clears it. Pictures of arrangements are taken at once and kept
 * in a folder that FolderOf builds from the user's id and the given path, so saving, loading and
 * deleting must be given the same path and p_Local.
 */
#include "engine/assets/DataFiles.h"
#include "engine/assets/PictureFiles.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/data/UserData.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/GameScreenShot.h"
#include "game/room/figure/screens/UIFigureAlbumPopup.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/lobby/LobbyScreens.h"

// ---- The album

void FigureRoomScene::ScreenShot() {
  constexpr int kAlbumIsFull = 3154;
  if (mMakingScreenShot) return;
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  auto* album = lobby ? dynamic_cast<UIFigureAlbumPopup*>(lobby->GetUI("FigureAlbumPopup")) : nullptr;
  if (album && album->IsFull()) {
    OnPostScreenShot();  // what was hidden for the picture shows again
    return MessagePopup::OK(eTEXTID::OK, kAlbumIsFull, Bound(this, &FigureRoomScene::OpenAlbumPopup));
  }
  mMakingScreenShot = true;
  Run(StartScreenShot());
}

Routine FigureRoomScene::StartScreenShot() {
  co_yield EndOfFrame();
  // Without mScreenShot no picture is started, so the flag is cleared here; left set, it would
  // block every later ScreenShot call.
  if (mScreenShot)
    mScreenShot->OnClick_ScreenShot();
  else
    OnPostScreenShot();
}

void FigureRoomScene::OnPostScreenShot() {
  mMakingScreenShot = false;
  if (auto* panel = ShownScreen("FigureRoomEditModePanel")) panel->Call("OnPostScreenShot");
}

void FigureRoomScene::OpenAlbumPopup() {
  OpenScreen("FigureAlbumPopup");
}

std::string FigureRoomScene::ScreenShotPath() const {
  return GameScreenShot::SavePath();
}

// ---- Pictures of arrangements

Picture FigureRoomScene::TakeScreenShot() {
  return mScreenShot ? mScreenShot->TakeScreenShot() : Picture();
}

void FigureRoomScene::SaveScreenShotToFile(const std::string& path, const Picture& tex) {
  // An empty picture writes nothing, so a file already at that path stays.
  if (!tex.empty()) DataFiles::Write(path, ToPng(tex));
}

static std::string FolderOf(const std::string& path, bool isLocal) {
  const char* pattern = isLocal ? FigureRoomScene::LOCAL_SCREENSHOT_PATH : FigureRoomScene::TEMP_SCREENSHOT_PATH;
  const std::string user = std::to_string(GameInfo::Instance().UserData().UUID);
  return DataFiles::Folder() + Filled(pattern, {user, path});
}

void FigureRoomScene::SaveScreenShot(const std::string& p_Path, const std::string& p_FileName, bool p_Local) {
  SaveScreenShotToFile(FolderOf(p_Path, p_Local) + p_FileName + ".png", TakeScreenShot());
}

// The file name must be complete here and in DeleteScreenShotFile, while SaveScreenShot adds the
// ending itself: what was saved as "a" is loaded as "a.png". p_DateTime changes only if the file
// could be read, even when it then fails to decode.
Picture FigureRoomScene::LoadScreenShotTexture(const std::string& p_Path, const std::string& p_FileName,
                                               DateTime& p_DateTime, bool p_Local) {
  const std::string name = FolderOf(p_Path, p_Local) + p_FileName;
  std::string file, error;
  Picture picture;
  if (!DataFiles::Exists(name) || !DataFiles::Read(name, file)) return {};
  if (!DecodePicture(file, picture, error)) LogError(name + ": " + error);
  p_DateTime = DataFiles::CreationTime(name);
  return picture;
}

void FigureRoomScene::DeleteScreenShotFile(const std::string& p_Path, const std::string& p_FileName, bool p_Local) {
  const std::string name = FolderOf(p_Path, p_Local) + p_FileName;
  if (DataFiles::Exists(name)) DataFiles::Delete(name);
}
