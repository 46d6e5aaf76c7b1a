#include "game/battle/unit/AfterImageComponent.h"

#include "engine/base/Log.h"
#include "game/battle/unit/Unit.h"

REGISTER_CLASS(AfterImageComponent)

struct AfterImageComponent::AfterImage {};

void AfterImageComponent::Play(const std::vector<Ref<ModelPart>>&, float, float, float, Colour) {
  NOT_BUILT;
}
void AfterImageComponent::Stop() {
  _imageList.clear();
}
void AfterImageComponent::SetParent(Unit* unit) {
  m_parent = unit;
}
