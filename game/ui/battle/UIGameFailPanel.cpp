/*
 * Plays the panel's animation when a battle is lost and decides whether to name the mission that
 * failed.
 */
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/World.h"
#include "game/data/GameTable_Stages.h"
#include "game/ui/framework/Screen.h"

// The battle is lost; it stays until the lobby comes.
class UIGameFailPanel : public FComponent {
  CLASS(UIGameFailPanel, FComponent)
 public:
  Part<TextLabel> kMissionLabel;  // what was lost, unless it was she

  void Plan(ScreenPlan& plan) const override { plan.FullScreen(); }
  void OnEnabled() override {
    Base::OnEnabled();
    PlayAnimtion(0);
    const World* world = World::Current();
    // Stays null without a world, an enemy manager or something to defend; then no mission is
    // named.
    const OtherObject* defended = world && world->EnemyMgr ? world->EnemyMgr->otherObject.get() : nullptr;
    // The mission counts as lost when the defended object has no health left or the battle was
    // ended by the portal event. In other defeats the label is hidden, also if an earlier one had
    // shown it.
    const bool missed =
        defended && world->StageData && (defended->curHp() <= 0 || world->EndedBy(eEventType::EVENT_GAME_PASS_PORTAL));
    kMissionLabel.Show(missed);
    if (missed) FLocalizeString::SetLabel(kMissionLabel, world->StageData->MissionDesc);
  }
};
DESCRIBE(UIGameFailPanel, kMissionLabel)
REGISTER_CLASS(UIGameFailPanel)
