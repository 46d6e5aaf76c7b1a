/*
 * Opens the screen for one picture, either just taken or picked in the album, and hands its file
 * over for sharing. Both ways in set the flash and the link to the album, then meet in Show, which
 * keeps the texture and opens the screen. The frames of a GIF belong to the album and this screen
 * only steps them on, so the album must have loaded them beforehand.
 */
#include "game/room/figure/screens/ScreenShotPopup.h"

#include "engine/scene/Engine.h"
#include "engine/services/Services.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/Widgets.h"

class UIScreenShotPopup : public FComponent {
  CLASS(UIScreenShotPopup, FComponent)
 public:
  Part<TextureView> kSrcTexture;
  Part<SceneObject> kMainUI;
  Part<AtlasSprite> kFlashSprite;  // over the whole screen, when a picture was taken
  std::function<void()> onPopupClose;

  void InitScreenShotPopup(const Picture& texture, const std::string& filePath);
  void InitScreenShotPopup(UIFigureAlbumPopup& album, const UIFigureAlbumPopup::ImgInfo& info);
  void OnClick_Twitter();

  void OnFixedStep() override;
  void OnDisabled() override;
  void OnClickClose() override;

 private:
  void Show(std::shared_ptr<Texture> picture, const std::string& filePath);

  // Keeps the texture alive, as kSrcTexture is given only a bare pointer.
  std::shared_ptr<Texture> _picture;
  std::string _filePath;
  Ref<UIFigureAlbumPopup> mFigureAlbumPopup;  // it has a moving picture's frames
};
DESCRIBE(UIScreenShotPopup, kSrcTexture, kMainUI, kFlashSprite)
OPERATIONS(UIScreenShotPopup, OnClick_Twitter)
REGISTER_CLASS(UIScreenShotPopup)

UIScreenShotPopup* ScreenShotPopup::GetScreenShotPopup() {
  FManager* manager = FManager::Current();
  return manager ? dynamic_cast<UIScreenShotPopup*>(manager->GetUI("ScreenShotPopup")) : nullptr;
}
void ScreenShotPopup::ShowScreenShotPopup(const Picture& texture, const std::string& filePath) {
  if (UIScreenShotPopup* popup = GetScreenShotPopup()) popup->InitScreenShotPopup(texture, filePath);
}
void ScreenShotPopup::ShowScreenShotPopup(UIFigureAlbumPopup& album, const UIFigureAlbumPopup::ImgInfo& info) {
  if (UIScreenShotPopup* popup = GetScreenShotPopup()) popup->InitScreenShotPopup(album, info);
}

void UIScreenShotPopup::Show(std::shared_ptr<Texture> picture, const std::string& filePath) {
  _picture = std::move(picture);
  _filePath = filePath;
  ShowWhole(kSrcTexture, _picture.get());
  if (_manager) _manager->ShowUI("ScreenShotPopup", true);
}

void UIScreenShotPopup::InitScreenShotPopup(const Picture& texture, const std::string& filePath) {
  // Cleared so that an earlier GIF doesn't go on playing over the new still.
  mFigureAlbumPopup = nullptr;
  kFlashSprite.Show(true);
  Show(std::make_shared<Texture>(texture), filePath);
  if (kFlashSprite) PlayEffect(kFlashSprite->object());
}

// With a picture of its own: the album turns its pages.
void UIScreenShotPopup::InitScreenShotPopup(UIFigureAlbumPopup& album, const UIFigureAlbumPopup::ImgInfo& info) {
  UIFigureAlbumPopup::sImgInfo own(info->Path);
  // For a GIF this loads the still beside it, which is shown until the first change of frame.
  own.LoadImage();
  mFigureAlbumPopup = info->IsGIF ? &album : nullptr;
  kFlashSprite.Show(false);
  Show(own.MainTex, info->Path);
}

void UIScreenShotPopup::OnFixedStep() {
  if (mFigureAlbumPopup) mFigureAlbumPopup->UpdateGIFFrame(kSrcTexture);
}

void UIScreenShotPopup::OnClick_Twitter() {
  const std::string& game = Engine::Current().settings().title;
  Services::Current().share->File(_filePath, game, "#" + game);
  constexpr int kLiesIn = 8509;
  // The toast names the folder: "a/b/c.png" gives "a/b".
  Toast(kLiesIn, {_filePath.substr(0, _filePath.rfind('/'))});
}

void UIScreenShotPopup::OnClickClose() {
  if (onPopupClose) onPopupClose();
  Base::OnClickClose();
}

void UIScreenShotPopup::OnDisabled() {
  Base::OnDisabled();
  // The view lets go before the textures do: it may point at _picture or at a frame that
  // ReleaseGIF drops.
  kSrcTexture->texture = nullptr;
  _picture = nullptr;
  if (mFigureAlbumPopup) mFigureAlbumPopup->ReleaseGIF();
  mFigureAlbumPopup = nullptr;
}
