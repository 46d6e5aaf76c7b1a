#pragma once
#include <memory>

#include "game/ui/framework/Screen.h"

class UIScreenShotListSlot;

// The pictures taken in the figure room, still and moving. They lie as files in the album's folder, named by the time
// at which they were taken; a moving one has its first picture beside it.
class UIFigureAlbumPopup : public FComponent {
  CLASS(UIFigureAlbumPopup, FComponent)
 public:
  struct sImgInfo {
    int SelectedNumber = -1;  // in the order of selection
    std::string Path;
    std::shared_ptr<Texture> MainTex;  // none until it is loaded
    bool IsGIF;

    explicit sImgInfo(std::string path);
    void LoadImage();  // of a moving one, its first picture
    void Release() { MainTex = nullptr; }
  };
  using ImgInfo = std::shared_ptr<sImgInfo>;

  Part<TextLabel> lbCount, kNoneLabel;
  Part<SceneObject> ScreenShotObj;  // one picture, large
  Part<TextureView> TexScreenShot;
  std::vector<Part<UIScreenShotListSlot>> ScreenShotList;  // one page
  Part<SceneObject> LoadingObj;                            // while pictures are joined
  Part<AtlasSprite> PBLoading;

  bool IsFull();
  int SelectTexture(int index);  // its number in the selection; -1 when no more can be selected
  bool UnselectTexture(int index);
  int GetSelectedTexCount() const;
  void ShowScreenShot(int index);
  bool LoadGIF(const std::string& path);
  void UpdateGIFFrame(const Part<TextureView>& target);  // each fixed step while a moving one is shown
  void ReleaseGIF() { mListTexFrame.clear(); }

  void OnBtnPrev() { Turn(-1); }
  void OnBtnNext() { Turn(1); }
  void OnBtnMake();
  void OnBtnCancelSelect();
  void OnBtnDelete();
  void OnBtnShare();
  void OnBtnScreenShotClosee();
  void OnBtnBack();

  bool IsBackButton() const override { return !LoadingObj->ownSwitch(); }
  void OnClickClose() override;  // the large picture first
  void InitComponent() override;
  void OnFixedStep() override;

 private:
  struct Frame {
    std::shared_ptr<Texture> picture;
    float delay;  // seconds
  };

  void GetImagePaths();
  int PageCount() const;
  void LoadCurrentPage();
  void SetCurrentPageLabel();
  void Turn(int pages);
  Routine CheckLoadImage();
  Routine MakeGIF();
  void ShowMade(const std::string& path);
  void DeleteSelectedScreenShot();

  std::vector<ImgInfo> mListImgInfo;  // the oldest first
  int mCurrentPage = 0;
  bool mbLockBtn = false;  // a page was turned just now
  std::vector<Frame> mListTexFrame;
  std::size_t mCurGIFFrameIndex = 0;
  float mCheckTime = 0;  // on the present frame
};
DESCRIBE(UIFigureAlbumPopup, lbCount, kNoneLabel, ScreenShotObj, TexScreenShot, ScreenShotList, LoadingObj, PBLoading)
OPERATIONS(UIFigureAlbumPopup, OnBtnPrev, OnBtnNext, OnBtnMake, OnBtnCancelSelect, OnBtnDelete, OnBtnShare,
           OnBtnScreenShotClosee, OnBtnBack)
