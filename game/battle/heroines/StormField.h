#pragma once
#include "game/battle/actions/ActionExtreamEvade.h"

class UnitCollider;

// What a perfect evade leaves in the air: it strikes again and again whoever is near.
class StormField : public ActionExtreamEvade {
  CLASS(StormField, ActionExtreamEvade)
 public:
  void OnStart(ActionParam param) override;

 protected:
  using Targets = std::vector<Ref<UnitCollider>>;

  float Duration() const;  // seconds
  virtual float Interval() const = 0;
  virtual void Discharge() = 0;
  void OnEvadingBuffStep(float passed) override;
  Targets Around(Vec3 place, float radius);  // the best first
  void Strike(const Targets& targets, eBehaviour behaviour, int hitEffect, float ratio);

 private:
  float m_nextDischarge = 0;
};
