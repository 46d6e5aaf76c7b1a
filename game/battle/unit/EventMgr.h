#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "game/app/Singletons.h"

class Unit;
enum class eEventSubject : std::int32_t;
enum class eEventType : std::int32_t;
struct BaseEvent;

// Hands battle events to those whom their subject names. When SendEvent returns, all of them have dealt with it.
class EventMgr : public MonoSingleton<EventMgr> {
  CLASS(EventMgr, MonoSingleton<EventMgr>)
 public:
  EventMgr();

  void SendEvent(const std::shared_ptr<BaseEvent>& evt);
  // An event that says no more than who and what.
  void SendEvent(eEventSubject eventSubject, eEventType eventType, Unit* sender);

  std::vector<Ref<Unit>> ListSendTarget;  // which enemies the last event went to

 private:
  void SendToEnemies(const std::shared_ptr<BaseEvent>& evt, const std::vector<Ref<Unit>>& candidates, int limit);

  std::shared_ptr<BaseEvent> mEvent;
};
