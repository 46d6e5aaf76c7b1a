#pragma once
#include <memory>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

class ModelPart;
class Unit;

// Leaves fading copies of a unit's model behind it while it dashes.
class AfterImageComponent : public Component {
  CLASS(AfterImageComponent, Component)
 public:
  struct AfterImage;

  void Play(const std::vector<Ref<ModelPart>>& renderers, float duration, float interval, float fadeout, Colour color);
  void Stop();
  void SetParent(Unit* unit);

 private:
  Ref<Unit> m_parent;
  float _duration = 0, _interval = 0, _fadeTime = 0;  // seconds
  Colour m_color{0.345f, 0.164f, 0.313f, 1};
  std::vector<std::shared_ptr<AfterImage>> _imageList;
};
