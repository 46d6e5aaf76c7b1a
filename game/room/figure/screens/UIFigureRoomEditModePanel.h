/*
 * Declares the panel that joins three ways of editing the posed figure: lists and buttons,
 * sliders, and touches in the room. The room holds what is selected, while the panel holds the
 * slider positions, a saved view and a copy of the costume's state. OnFrame turns touches into
 * selections and drags, and sliders, step buttons and keys end in Turn. Renewal must run after
 * another figure is taken up, or the costume members would still describe the former one.
 */
#pragma once
#include <optional>
#include <vector>

#include "engine/ui/LayoutGrid.h"
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

class BaseCustomInput;
class FigureRoomScene;
class UIFigureRoomAniListSlot;
// The fixed underlying type lets the enum be used in ListActions without including its values.
enum class eRoomActionType : std::int32_t;

// The player poses a figure: pulls its joints, turns what was touched last, and chooses its face and its costume. The
// room's lights and the other figures answer touches, too.
class UIFigureRoomEditModePanel : public FComponent {
  CLASS(UIFigureRoomEditModePanel, FComponent)
 public:
  // One press moves a slider by a hundredth of its way; as a whole way is 360 degrees, that is 3.6
  // degrees.
  static constexpr float SLIDER_VALUE_INTERVAL_BY_BTN = 0.01f;

  Part<FTab> tabAni;  // expressions and motions, of heroines
  Part<FList> listAni;
  Part<SceneObject> RotateSliderObject;
  Part<PositionTween> TweenPositionSlider;
  Part<ValueBar> SliderXRotate, SliderYRotate, SliderZRotate;
  Part<PushButton> BtnLoadCamera;
  Part<LayoutGrid> GridCostume;  // what the costume has of these
  Part<PushButton> BtnHair, BtnAccessory, BtnOtherParts, BtnColor;
  Part<AtlasSprite> SprHairOn, SprAccessoryOn, SprOtherPartsOn;
  Part<TextLabel> LbColorCount;

  void OnSelectFigureActionSlot(const GameTable::RoomAction::Param& action);
  void OnUnselectFigureActionSlot();
  void OnPostScreenShot();

  void OnBtnBack();
  void OnBtnScreenShot();
  void OnBtnReset();
  void OnBtnSaveCamera();
  void OnBtnLoadCamera();
  void OnBtnSave();
  void OnBtnLoad();
  void OnBtnHair();
  void OnBtnAccessory();
  void OnBtnOtherParts();
  void OnBtnColor();

  void OnBtnOpenSlider();  // or the handles in the room instead
  void OnSliderXRotate() { Turn(0); }
  void OnSliderYRotate() { Turn(1); }
  void OnSliderZRotate() { Turn(2); }
  void OnBtnXRotateLeft() { Step(0, -1); }
  void OnBtnXRotateRight() { Step(0, 1); }
  void OnBtnYRotateLeft() { Step(1, -1); }
  void OnBtnYRotateRight() { Step(1, 1); }
  void OnBtnZRotateLeft() { Step(2, -1); }
  void OnBtnZRotateRight() { Step(2, 1); }

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnFrame() override;

 private:
  bool OnTabAni(int nSelect);
  void ListActions(eRoomActionType type);
  int AniCount();
  void FillAni(int index, UIFigureRoomAniListSlot& slot);
  // Null puts the idle face and mouth back.
  void PlayFace(const GameTable::RoomAction::Param* action);
  void HideAnimations();
  void SetCostume();

  // What is touched in the room: UIFigureRoomEditModePanel_Touch.cpp
  void Pick(FigureRoomScene& room);
  void PickHandle(FigureRoomScene& room, SceneObject& touched);
  void PickFigure(FigureRoomScene& room, const SceneObject& touched);
  void PickLight(FigureRoomScene& room, SceneObject& touched);
  void TurnByKeys(BaseCustomInput& input);
  void ShowRotateSlideBar(bool reset);
  void SlideIn(bool in);
  // It needs nothing of the panel, since the selection lives in the room; that is why it can be
  // static.
  static void ShowHandle(bool show);  // of what is turned
  void Turn(int slider);
  // Steps are counted in SLIDER_VALUE_INTERVAL_BY_BTN, and the sign gives the direction.
  void Step(int slider, float steps);

  // Rows of the table, not owned here. ListActions replaces the whole list, and the index given to
  // FillAni counts along it.
  std::vector<const GameTable::RoomAction::Param*> mListFigureAction;
  // Where each slider stood at the last Turn, in the order X, Y, Z. Only the difference from it is
  // turned, so it has to be set along with any reset of the sliders.
  float mBeforeSliderValue[3] = {0.5f, 0.5f, 0.5f};
  // While this is true the sliders are in and the handle in the room is hidden.
  bool mbOpenSlider = false;
  // Empty until OnBtnSaveCamera has run; OnBtnLoadCamera does nothing before that.
  std::optional<Place> mSavedCamera;
  // Copies of the costume's state bits. Renewal loads them from the figure's data and SetCostume
  // writes them back. A true mChangeHair or mAttachAccessory hides its mark, a true
  // mAttachOtherParts shows it.
  bool mChangeHair = false, mAttachAccessory = false, mAttachOtherParts = false;
  // The index counts from 0, and OnBtnColor wraps it at the count that Renewal obtained from the
  // figure.
  int mCostumeColorCount = 1, mCostumeColorIndex = 0;
};
DESCRIBE(UIFigureRoomEditModePanel, tabAni, listAni, RotateSliderObject, TweenPositionSlider, SliderXRotate,
         SliderYRotate, SliderZRotate, BtnLoadCamera, GridCostume, BtnHair, BtnAccessory, BtnOtherParts, BtnColor,
         SprHairOn, SprAccessoryOn, SprOtherPartsOn, LbColorCount)
OPERATIONS(UIFigureRoomEditModePanel, OnPostScreenShot, OnBtnBack, OnBtnScreenShot, OnBtnReset, OnBtnSaveCamera,
           OnBtnLoadCamera, OnBtnSave, OnBtnLoad, OnBtnHair, OnBtnAccessory, OnBtnOtherParts, OnBtnColor,
           OnBtnOpenSlider, OnSliderXRotate, OnSliderYRotate, OnSliderZRotate, OnBtnXRotateLeft, OnBtnXRotateRight,
           OnBtnYRotateLeft, OnBtnYRotateRight, OnBtnZRotateLeft, OnBtnZRotateRight)
