/*
 * Keeps the index of the check box touched last, unless the callback refuses it.
 */
#pragma once
#include <functional>

#include "engine/scene/Component.h"

class PushButton;

// Which of some check boxes was chosen.
class FGroupCheck : public Component {
  CLASS(FGroupCheck, Component)
 public:
  std::function<bool(int nSelect, bool nState)> EventCallBack;  // false refuses
  std::vector<Part<PushButton>> kCheckList;
  int kSelectIdx = 0;

  void OnClickCheck(int select, bool state) { SetTab(select, state); }
  void SetTab(int select, bool state) {
    // Without a callback each choice is taken. The index is stored for a state of false too.
    if (!EventCallBack || EventCallBack(select, state)) kSelectIdx = select;
  }
};
DESCRIBE(FGroupCheck, kCheckList, kSelectIdx)
