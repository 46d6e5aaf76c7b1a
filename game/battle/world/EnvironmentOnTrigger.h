#pragma once
#include <vector>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

class BoxShape;
class Clip;
class ClipPlayer;
class ModelPart;

// Plays a clip when the heroine comes for the first time, and changes the place behind it. Shots fly through it.
class EnvironmentOnTrigger : public Component {
  CLASS(EnvironmentOnTrigger, Component)
 public:
  struct sChangeMaterialObject {
    Ref<ModelPart> Mesh;
    Colour Color{1, 1, 1, 1};
    float Emission = 0;
  };

  Ref<ClipPlayer> Ani;
  Ref<Clip> AniClip;
  std::vector<sChangeMaterialObject> ChangeMtrlObjects;
  std::vector<Ref<SceneObject>> Effects;
  bool On = false;  // what becomes of the effects

  void OnCreated() override;
  void OnTriggerBegin(const Touch& touch) override;

 private:
  void OnTrigger();

  Ref<BoxShape> mBoxCol;
};
DESCRIBE(EnvironmentOnTrigger::sChangeMaterialObject, Mesh, Color, Emission)
DESCRIBE(EnvironmentOnTrigger, Ani, AniClip, ChangeMtrlObjects, Effects, On)
