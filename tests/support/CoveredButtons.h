#pragma once
#include <iostream>
#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Hand.h"
#include "engine/ui/ScrollArea.h"

// Tells which buttons nobody can press, as they lie off the screen or below another part of their own screen.
inline void TellCoveredButtons(const SceneObject& screens, const std::string& picture) {
  for (const SceneObject* screen : screens.children())
    for (const PushButton* button : screen->BelowAll<PushButton>()) {
      if (!button->Live() || !button->switchedOn() || button->Above<ScrollArea>()) continue;
      const std::string hindrance = Hand::Hindrance(*button);
      if (hindrance.ends_with("is off the screen") || hindrance.starts_with(screen->Path() + "/"))
        std::cout << "BUTTON " << picture << ": " << hindrance << "\n";
    }
}
