/*
 * Announces the start of play each time it is enabled: it sets the text, then plays clip 0. The
 * mini-game text is for STAGE_SPECIAL alone; other stages, or no world, get the battle text.
 */
#include "game/battle/world/World.h"
#include "game/ui/framework/Screen.h"

// The battle begins, or a mini-game. Its clip closes it.
class UIGameStartPanel : public FComponent {
  CLASS(UIGameStartPanel, FComponent)
 public:
  Part<TextLabel> kTextLabel;

  void Plan(ScreenPlan& plan) const override { plan.FullScreen(); }
  void OnEnabled() override {
    constexpr int kBattle = 2107, kMiniGame = 7709;
    const World* world = World::Current();
    const bool plays = world && world->StageType == eSTAGETYPE::STAGE_SPECIAL;
    FLocalizeString::SetLabel(kTextLabel, plays ? kMiniGame : kBattle);
    Base::OnEnabled();
    PlayAnimtion(0);
  }
};
DESCRIBE(UIGameStartPanel, kTextLabel)
REGISTER_CLASS(UIGameStartPanel)
