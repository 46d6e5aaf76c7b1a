#pragma once
#include "game/data/GameTable.h"
#include "game/ui/framework/Screen.h"

// Covers a change of scenes, with a picture of where it leads, a tip and the progress. It closes by itself.
class UILoadingPopup : public FComponent {
  CLASS(UILoadingPopup, FComponent)
 public:
  // What callers put under LoadingType; a stage's table id goes under LoadingStage.
  enum class eLoading { Stage = 1, Lobby, Title, Arena, Training };

  Part<TextLabel> kNameLabel, kDescLabel;
  Part<AtlasSprite> kGaugeSpr;
  Part<TextureView> kBGTex;
  Part<SceneObject> kLoadingToolTipObj;

  void OnEnabled() override;
  void OnFrame() override;
  bool IsBackButton() const override { return false; }

 private:
  void ShowStage(const GameTable::Stage::Param& stage);
  void SetBG(const std::string& path, int difficulty);
  void ShowTip();

  int _loadingtipgroup = 1;
};
DESCRIBE(UILoadingPopup, kNameLabel, kDescLabel, kGaugeSpr, kBGTex, kLoadingToolTipObj)
