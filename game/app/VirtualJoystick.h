#pragma once
#include "engine/scene/Component.h"

class AtlasSprite;

// The lobby's stick on the screen.
class VirtualJoystick : public Component {
  CLASS(VirtualJoystick, Component)
 public:
  static constexpr float MAX_THUMB_RADIUS = 0.25f;  // in world units of the interface
  static constexpr float MIN_MOVE_DISTANCE = 60;

  Part<AtlasSprite> sprBg;
  Part<AtlasSprite> sprThumb;

  void Init();
  Vec3 rawDir() const { return direction_; }
  Vec3 dir() const;  // in the world, as the battle's camera sees it

  void OnFrame() override;

 private:
  void MoveThumb(Vec3 touch);

  Vec3 direction_;
  bool steers_ = false;  // a contact that began inside the stick's area
};
DESCRIBE(VirtualJoystick, sprBg, sprThumb)
