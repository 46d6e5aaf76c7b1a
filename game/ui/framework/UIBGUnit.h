#pragma once
#include "game/ui/framework/Screen.h"

// The picture behind a panel. Its clips: 0 opens, 1 closes, 2 goes on while it is shown.
class UIBGUnit : public FUnit {
  CLASS(UIBGUnit, FUnit)
 public:
  Part<TextureView> texBg;

  void OnCreated() override;
  void SetUIActive(bool bActive, int depth);
  void SetBgTexture(Texture* tex, int difficulty);
  void SetBgColor(int difficulty);  // 1 plain, 2 and 3 tinted
  float PlayAnimtion(int i);        // gives its length in seconds
  virtual void OnClose() { object().SwitchOn(false); }

 private:
  void OnLoop() { PlayAnimtion(2); }
};
DESCRIBE(UIBGUnit, texBg)

// Makes it as large as the screen or larger, in its own shape.
void FillScreen(TextureView& picture);

// Does so to the picture beside it, also when the window changes. One with a place of its own in an upright window
// (UprightPlace) keeps that.
class FillsScreen : public Component {
  CLASS(FillsScreen, Component)
 public:
  void OnCreated() override;
  void OnEnabled() override { Fill(); }

 private:
  void Fill();
};

// The colour of a picture for a stage's difficulty, 1 to 3; others change nothing.
void TintForDifficulty(TextureView& picture, int difficulty);
