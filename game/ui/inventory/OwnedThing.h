#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "game/ui/inventory/UIItemPanel.h"

// One of the player's things, whatever its kind: what the inventory and the popups that sell ask of all of them.
struct OwnedThing {
  using Kind = UIItemPanel::eTabType;
  using Uids = std::vector<std::int64_t>;
  using Answer = std::function<void(int result, const PktMsgType* reply)>;

  static OwnedThing Find(Kind kind, std::int64_t uid);
  explicit operator bool() const { return show != nullptr; }  // false: it is gone

  bool spare = false;          // nothing keeps it from being sold
  int grade = 0;               // 0 for what is no loss
  int price = 0, points = 0;   // what it brings: gold or battle coins, and supporter points
  int name = 0, count = 1;     // of a stack
  std::shared_ptr<bool> lock;  // of its record; none on items
  std::function<void(UIItemListSlot& slot, int index, int count)> show;

  static void Sell(Kind kind, const Uids& uids, int count, Answer answer);
  static void SetLock(Kind kind, const Uids& uids, const std::vector<bool>& locks, Answer answer);
};
