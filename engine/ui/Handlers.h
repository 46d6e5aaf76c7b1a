#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/object/Object.h"

class Component;

// Who is called when something happens to a widget: an operation of a component, by name and with a fixed argument, as
// templates list it; or any call, added at run time.
struct Handler {
  Ref<Component> target;
  std::string operation;
  int argument = 0;
  std::string text;  // the argument of operations that take a text
  std::function<void()> call;
};
DESCRIBE(Handler, target, operation, argument, text)

struct Handlers {
  std::vector<Handler> list;

  void Add(std::function<void()> call) { list.push_back({{}, {}, 0, {}, std::move(call)}); }
  void Add(Component& target, std::string operation, int argument = 0);
  void Set(std::function<void()> call) {
    Clear();
    Add(std::move(call));
  }
  void Clear() { list.clear(); }
  bool empty() const { return list.empty(); }
  void Call() const;  // in order; a handler may change the list or remove the widget
};
DESCRIBE(Handlers, list)
