#pragma once
#include "engine/scene/Component.h"

class Unit;

// Base of the parts that lie beside a unit and work for it.
class CmptBase : public Component {
  CLASS(CmptBase, Component)
 public:
  Unit* owner() const;

  void ResetOwner();  // after it was put on another unit
  void OnCreated() override { ResetOwner(); }

 protected:
  Ref<Unit> m_owner;
};
