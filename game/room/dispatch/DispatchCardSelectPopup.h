#pragma once

class UICardDispatchUnit;

// Asks the player, in the lobby, which card takes a place on a mission.
class DispatchCardSelectPopup {
 public:
  static void Show(UICardDispatchUnit& unit);
};
