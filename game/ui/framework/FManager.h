#pragma once
#include <string_view>

#include "game/ui/framework/FSequenceController.h"

class FComponent;

// The screens of one scene, by their names.
class FManager : public FSequenceController {
  CLASS(FManager, FSequenceController)

  virtual FComponent* ShowUI(std::string_view name, bool bani);  // made at its first use
  void HideUI(std::string_view name, bool bani = true);
  bool IsActiveUI(std::string_view name) const;
  FComponent* GetActiveUI(std::string_view name) const;  // none when it isn't open
  void Renewal(std::string_view name);                   // an open screen shows the new state
};
