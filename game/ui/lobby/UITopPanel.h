#pragma once
#include "game/ui/framework/FComponent.h"

// The bar across the top of the lobby's panels. What it shows isn't built yet.
class UITopPanel : public FComponent {
  CLASS(UITopPanel, FComponent)
 public:
  NESTED_ENUM(eTOPSTATE, std::int32_t, MAIN, NORMAL, CHAR, SUPPORTER, STORE, ITEM, STAGE, GACHA, ROOM, OUT, FACILITY_IN,
              FACILITY_OUT, AWAKEN_SKILL, ARENA_TOWER)

  void SetTopStatePlay(eTOPSTATE e);  // slides to its layout for a panel
  eTOPSTATE TopState() const { return _topstate; }
  void DoorToLobby();  // from a facility, while the door is closed

  void Plan(ScreenPlan& plan) const override;

 private:
  eTOPSTATE _topstate = eTOPSTATE::MAIN;
};
