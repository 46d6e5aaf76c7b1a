#pragma once
#include "game/data/GameClientTable.h"
#include "game/rules/RuleEnums.h"
#include "game/ui/framework/Markers.h"
#include "game/ui/framework/Screen.h"

struct PktMsgType;

// Leads the player through the lobby: a row of the Tutorial sheet at a time says what there is, perhaps with a light on
// what it means, and a tap does there what the row teaches. TutorialState and TutorialStep name the first row.
class UITutorialPopup : public FComponent {
  CLASS(UITutorialPopup, FComponent)
 public:
  NESTED_ENUM(eNEXTTYPE, std::int32_t, BG_CLICK, MASK_CLICK, CODE)  // what leads on

  Part<FMask> kMask;                         // the shapes of the light
  std::vector<Part<SceneObject>> kInfoList;  // all that a row shows
  Part<SceneObject> kDesc;                   // the box of the text
  Part<SceneObject> kCharSpr;                // who speaks
  Part<TextLabel> kText;
  Part<PushButton> kMaskBtn, kBGBtn;  // over what is lit, and over the whole screen
  Part<SceneObject> kRound;           // around what is lit
  Part<PositionTween> kHand;          // points at it
  Part<SceneObject> kTouchSpr;        // tells that a tap anywhere leads on
  Part<PushButton> BtnTutorialSkip;
  Part<SceneObject> kBlindTexture, kTextBGSpr;  // only for the look
  std::vector<Part<AtlasSprite>> kShadeList;    // the dark to the left, to the right, above and below what is lit

  const GameClientTable::Tutorial::Param* TutorialData() const { return _data; }  // none before the first row

  void Next();  // the next row, or the end of the lesson
  void HideTutorialSkipButton() { BtnTutorialSkip.Show(false); }
  void OnClickMaskBtn();
  void OnClickBG();
  void OnBtnTutorialSkip();

  // The panel of the heroine whom the player has chosen for the lobby; false when it isn't there.
  static bool OpenMainCharacter(eCHARINFOTAB tab);
  static void OpenLesson(int state);  // the screen where it begins, without any popup

  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;
  bool IsBackButton() const override { return false; }

 private:
  void SetTutorial();
  void LightTarget();
  void ShowLight(bool shown);
  void FindTarget();
  void PlaceHand();
  void SetMaskPosition();
  void PlaceTextBeside(float lit);  // the height of what is lit
  void Darken(Vec2 hole, Vec2 size);
  void ShowInfo(bool shown);
  void NextTutorial();
  bool ActionTutorial();  // false when it can't be done
  void EndLesson();
  void StartTutorialSkip();
  void OnSkipTutorial(int result, const PktMsgType* reply);
  void OnNetSetTutorialFlag(int result, const PktMsgType* reply);

  int tutorialid = -1;
  const GameClientTable::Tutorial::Param* _data = nullptr;
  float _timescale = 1;  // before the row
  bool mLock = false;    // it was tapped, and the next row isn't there yet
  Ref<SceneObject> _target;
  int _maskindex = -1;
};
DESCRIBE(UITutorialPopup, kMask, kInfoList, kDesc, kCharSpr, kText, kMaskBtn, kBGBtn, kRound, kHand, kTouchSpr,
         BtnTutorialSkip, kBlindTexture, kTextBGSpr, kShadeList)
OPERATIONS(UITutorialPopup, OnClickMaskBtn, OnClickBG, OnBtnTutorialSkip)
