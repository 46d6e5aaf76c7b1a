#pragma once
#include <memory>

#include "game/ui/framework/Screen.h"

// The pictures taken in the figure room, still and moving.
class UIFigureAlbumPopup : public FComponent {
  CLASS(UIFigureAlbumPopup, FComponent)
 public:
  struct sImgInfo {
    int SelectedNumber = -1;  // in the order of selection
    std::string Path;
    std::shared_ptr<Texture> MainTex;  // none until it is loaded
    bool IsGIF = false;

    explicit sImgInfo(std::string path) : Path(std::move(path)) {}
    void LoadImage();  // of a moving one, its first picture
    void Release() { MainTex = nullptr; }
  };

  bool IsFull();
  int SelectTexture(int index);  // its number in the selection; -1 when no more can be selected
  bool UnselectTexture(int index);
  int GetSelectedTexCount() const;
  void ShowScreenShot(int index);
  bool LoadGIF(const std::string& path);
  void UpdateGIFFrame(const Ref<TextureView>& target);  // each fixed step while a moving one is shown
  void ReleaseGIF();
};
