#pragma once
#include <string>

#include "engine/base/DateTime.h"
#include "game/ui/framework/Screen.h"

struct PktMsgType;

// What the arena's two panels have in common, that of the season's title and that of its weeks.
class ArenaSeasonPanel : public FComponent {
  CLASS(ArenaSeasonPanel, FComponent)
 public:
  void OnClick_ArenaRankingBtn();
  void OnNetUserMarkList(int result, const PktMsgType* reply);

  void OnUIOpen() override;

 protected:
  static std::string DateText(DateTime moment);  // with its weekday
  static void OpenRules();
  void OpenStore();  // it sells user marks, so those that are owned must be known
};
OPERATIONS(ArenaSeasonPanel, OnClick_ArenaRankingBtn)
