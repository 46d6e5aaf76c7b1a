#pragma once
#include "game/ui/lobby/NotificationManager.h"

// On a sprite of a screen's template: it marks a button that has something new. The screen hands its marks over.
class NoticeMark : public Component {
  CLASS(NoticeMark, Component)
 public:
  NotificationManager::eTYPE kind{};
};
DESCRIBE(NoticeMark, kind)
