#pragma once
#include <memory>

#include "engine/scene/Component.h"
#include "game/data/GameClientTable.h"

class BOItem;
class Body;
class BoxShape;
class Particles;
class SoundClip;

// Something to pick up: it springs out, bounces, lies there, and helps whoever touches it.
class DropItem : public Component {
  CLASS(DropItem, Component)
 public:
  NESTED_ENUM(eType, std::int32_t, None, Coin, HP, SP, SuperArmor)

  eType type{};
  Ref<SoundClip> fxSndGet;  // set by the template

  const GameClientTable::DropItem::Param* data() const { return m_data; }
  const std::shared_ptr<BOItem>& boItem() const { return m_boItem; }

  void Init(const GameClientTable::DropItem::Param& data);
  void Drop(Vec3 position);
  void Get();
  void MoveToPlayer();  // nothing unless it lies somewhere
  void OnCreated() override;
  void OnFixedStep() override;
  void OnTouchBegin(const Touch& touch) override;

 private:
  Routine UpdateMove();

  Ref<Body> m_rigidBody;
  Ref<BoxShape> m_boxCol;
  Ref<Particles> m_psGet;
  Vec3 m_force;
  float m_reduce = 0;     // strength of the next bounce
  bool mPrepare = false;  // it can be picked up
  const GameClientTable::DropItem::Param* m_data = nullptr;
  std::shared_ptr<BOItem> m_boItem;
};
DESCRIBE(DropItem, type, fxSndGet)
