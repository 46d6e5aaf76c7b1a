/*
 * Draws fading copies of a unit's model where it has passed. Play starts a routine that bakes the
 * given parts at intervals, and each copy gets a fade routine of its own. OnAfterFrame draws what
 * _imageList holds; a copy taken off that list stays alive in m_gone until the next OnAfterFrame.
 */
#include "game/battle/unit/AfterImageComponent.h"

#include <iterator>

#include "engine/render/DrawOnce.h"
#include "engine/render/ModelPart.h"
#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(AfterImageComponent)

constexpr float kFirstAlpha = 0.75f;

// One part of the model as it stood at one moment.
struct AfterImageComponent::AfterImage {
  std::unique_ptr<Mesh> mesh;
  std::vector<std::unique_ptr<Material>> listMtrl;  // one for each piece of the mesh
  Matrix mat;

  // False if a material can't fade.
  bool SetAlpha(float alpha) {
    for (const auto& material : listMtrl) {
      if (!material->Has("_Color")) return false;
      for (const char* property : {"_Color", "_OutlineColor"}) {
        if (!material->Has(property)) continue;
        Colour colour = material->GetColour(property);
        colour.a = alpha;
        material->Set(property, colour);
      }
    }
    return true;
  }
};

AfterImageComponent::AfterImageComponent() = default;
AfterImageComponent::~AfterImageComponent() = default;

void AfterImageComponent::SetParent(Unit* unit) {
  m_parent = unit;
}

void AfterImageComponent::Play(const std::vector<Ref<ModelPart>>& renderers, float duration, float interval,
                               float fadeout, Colour color) {
  _duration = duration;
  _interval = interval;
  _fadeTime = fadeout;
  m_color = color;
  Run(DoAddImage(renderers));
}

void AfterImageComponent::Stop() {
  std::ranges::move(_imageList, std::back_inserter(m_gone));
  _imageList.clear();
}
void AfterImageComponent::Remove(const std::shared_ptr<AfterImage>& image) {
  // After Stop the list no longer holds the image, so a fade that ends later adds nothing to
  // m_gone.
  if (std::erase(_imageList, image) > 0) m_gone.push_back(image);
}

// Takes the vector by value, because the routine outlives the call to Play.
Routine AfterImageComponent::DoAddImage(std::vector<Ref<ModelPart>> renderers) {
  const double start = Clock::RealTime();
  while (true) {
    for (const Ref<ModelPart>& renderer : renderers)
      if (renderer && renderer->object().Live()) AddImage(*renderer);
    const double passed = (Clock::RealTime() - start) * static_cast<double>(Clock::Scale());
    // Tested after adding, so even a duration of 0 gives one set; an interval of 0.5 with a
    // duration of 0.3 ends after that one.
    if (passed > static_cast<double>(_duration) || _interval > _duration) co_return;
    co_yield Seconds(_interval);
  }
}

void AfterImageComponent::AddImage(ModelPart& renderer) {
  auto image = std::make_shared<AfterImage>();
  image->mesh = renderer.BakePose();
  if (!image->mesh) return;
  for (const Ref<Material>& material : renderer.OwnMaterials())
    if (material) image->listMtrl.push_back(material->Copy());
  image->mat = Matrix(renderer.object().World());
  // Listed before the fade starts, so that Remove finds it even if the fade ends at once.
  _imageList.push_back(image);
  Run(FadeOut(image));
}

Routine AfterImageComponent::FadeOut(std::shared_ptr<AfterImage> image) {
  for (float alpha = kFirstAlpha; _fadeTime > 0 && alpha > 0;) {
    // With a fade time of 0.5 s, alpha falls from 0.75 to 0 in about 0.375 s.
    alpha -= Clock::kStepTime / _fadeTime;
    if (!image->SetAlpha(alpha)) break;
    co_yield NextStep();
  }
  Remove(image);
}

void AfterImageComponent::OnAfterFrame() {
  // Done before the camera check, so that m_gone empties without a camera, too.
  m_gone.clear();
  SceneCamera* camera = SceneCamera::Main();
  if (!camera) return;
  for (const auto& image : _imageList)
    for (std::size_t piece = 0; piece < image->listMtrl.size(); ++piece)
      DrawOnce(*image->mesh, piece, *image->listMtrl[piece], image->mat, +eLayer::Default, camera);
}
