#pragma once
#include <memory>

#include "game/app/Singletons.h"

struct BaseEvent;

// Hands battle events to those whom they are for, at once.
class EventMgr : public MonoSingleton<EventMgr> {
  CLASS(EventMgr, MonoSingleton<EventMgr>)
 public:
  void SendEvent(const std::shared_ptr<BaseEvent>& event);
};
