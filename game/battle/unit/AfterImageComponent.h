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
  AfterImageComponent();
  ~AfterImageComponent() override;

  // Times in seconds. The colour is kept; the copies have those of their materials.
  void Play(const std::vector<Ref<ModelPart>>& renderers, float duration, float interval, float fadeout, Colour color);
  void Stop();
  void SetParent(Unit* unit);

  bool IsShowing() const { return !_imageList.empty(); }

  void OnAfterFrame() override;
  void OnDisabled() override { Stop(); }  // nothing would fade them any more

 private:
  struct AfterImage;
  using Images = std::vector<std::shared_ptr<AfterImage>>;

  void AddImage(ModelPart& renderer);
  Routine DoAddImage(std::vector<Ref<ModelPart>> renderers);
  Routine FadeOut(std::shared_ptr<AfterImage> image);
  void Remove(const std::shared_ptr<AfterImage>& image);

  Ref<Unit> m_parent;
  float _duration = 0, _interval = 0, _fadeTime = 0;
  Colour m_color{0.345f, 0.164f, 0.313f, 1};
  Images _imageList;
  Images m_gone;  // may still be drawn in this frame
};
