/*
 * Lists operations of components and calls what such a list holds.
 */
#include "engine/ui/Handlers.h"

#include "engine/scene/Component.h"

void Handlers::Add(Component& target, std::string operation, int argument) {
  list.push_back({&target, std::move(operation), argument, {}, {}});
}

void Handlers::Call() const {
  const std::vector<Handler> called = list;
  for (const Handler& handler : called) {
    // A call goes before the target; a handler that has neither is passed over.
    if (handler.call)
      handler.call();
    else if (Component* target = handler.target.get())
      target->Call(handler.operation, {handler.argument, static_cast<float>(handler.argument), handler.text});
  }
}
