#pragma once
#include <functional>

#include "engine/object/Object.h"
#include "game/data/SharedEnums.h"

class TextLabel;
class UIGoodsUnit;

// Action points or battle points in a goods bar: how many there are, and below them, while they fill up, the time until
// the next. The bar keeps the timer's id.
struct TicketDisplay {
  const Part<UIGoodsUnit>& unit;
  const Part<TextLabel>& remain;
  eGOODSTYPE type;  // AP or BP
  int& timer;

  // Shows them, and calls each second while they fill up.
  void Show(std::function<void()> eachSecond, bool isRealTime) const;
  bool CountDown() const;  // what is called then: false once they are full, and the timer ends
  void Stop() const;

 private:
  bool Fill() const;  // says whether they fill up
};
