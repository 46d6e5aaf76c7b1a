/*
 * Gives a light of the figure room its marker, its turning handle and a saved form. Init remembers
 * the place, colour and intensity of a default light, gathers the marker's parts, hangs the handle
 * under the light and ends with Reset, which puts the remembered values on. Selecting changes the
 * marker's rim, while the handle is shown by a call of its own. A small component beside it copies
 * colour and intensity each frame from the light on its parent object.
 */
#include "game/room/figure/RoomLight.h"

#include "engine/base/Bytes.h"
#include "engine/render/ModelPart.h"
#include "engine/render/SceneLight.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/room/figure/RotateAxis.h"

// A lamp that shines as the sun above it does: by it the player sees where a light stands.
class RoomLamp : public Component {
  CLASS(RoomLamp, Component)
 public:
  float share = 1;  // of the sun's intensity

  void OnFrame() override {
    auto* lamp = Own<SceneLight>();
    const SceneObject* parent = object().parent();
    const auto* sun = parent ? parent->Own<SceneLight>() : nullptr;
    // With either light missing, the lamp keeps what it last had. Otherwise a share of 0.5 under a
    // sun of intensity 1.2 gives 0.6.
    if (!lamp || !sun) return;
    lamp->colour = sun->colour;
    lamp->intensity = share * sun->intensity;
  }
};
DESCRIBE(RoomLamp, share)
REGISTER_CLASS(RoomLamp)

void sLightObjInfo::Init(SceneObject& lightObj, const SceneLight& defaultLight) {
  constexpr float kHandle = 8;
  constexpr int kOverMarkers = 3002;
  ShowingObj = &lightObj;
  const Place& rest = defaultLight.object().World();
  mOriginPos = rest.position;
  mOriginRot = rest.rotation;
  mOriginColor = defaultLight.colour;
  mOriginIntensity = defaultLight.intensity;
  Light = lightObj.Below<SceneLight>(true);
  // Gathered before the handle is hung below, or the handle's parts would count as marker and
  // follow Show and the rim.
  for (ModelPart* part : lightObj.BelowAll<ModelPart>(true)) mListRenderer.emplace_back(part);

  if (SceneObject* handle = ResourceMgr::Instance().CreateFromAssetBundle("unit", "Unit/FigureRotAxis.prefab")) {
    handle->name = "RotateAxis_Light";
    handle->HangUnder(&lightObj, false);
    handle->SetLocal({{}, {}, {kHandle, kHandle, kHandle}});
    handle->VisitBranch([](SceneObject& part) {
      if (part.layer > +eLayer::TransparentFX) part.layer = +eLayer::HitBox;
      return true;
    });
    for (ModelPart* part : handle->BelowAll<ModelPart>(true))
      for (const Ref<Material>& material : part->OwnMaterials())
        if (material) material->SetQueue(kOverMarkers);
    RotAxis = handle->Own<RotateAxis>();
  }
  // Needs the origin stored above; it also leaves the light unselected, with its handle hidden.
  Reset();
}

void sLightObjInfo::Reset() {
  if (ShowingObj) ShowingObj->SetPosition(mOriginPos);
  if (ShowingObj) ShowingObj->SetRotation(mOriginRot);
  if (Light) Light->colour = mOriginColor;
  if (Light) Light->intensity = mOriginIntensity;
  Unselect();
}

void sLightObjInfo::Destroy() {
  if (ShowingObj) RemoveNow(ShowingObj.get());
}

// ---- Kept as ten floats: place, angles, colour, intensity

void sLightObjInfo::SaveToBinary(ByteWriter& writer) const {
  const Place place = ShowingObj ? ShowingObj->World() : Place();
  const Colour colour = Light ? Light->colour : mOriginColor;
  writer.Put(place.position);
  writer.Put(EulerAngles(place.rotation));
  // Alpha is left out; LoadFromBinary puts 1 in its place.
  writer.Put(Vec3{colour.r, colour.g, colour.b});
  writer.Put(Light ? Light->intensity : mOriginIntensity);
}

void sLightObjInfo::LoadFromBinary(ByteReader& reader) {
  // All ten floats are taken before the check, in the order SaveToBinary puts them, so that a
  // missing object doesn't leave the reader in the middle of this light.
  const Vec3 position = reader.Take<Vec3>(), angles = reader.Take<Vec3>(), colour = reader.Take<Vec3>();
  const float intensity = reader.Take<float>();
  if (!reader.fine() || !ShowingObj || !Light) return;
  ShowingObj->SetPosition(position);
  ShowingObj->SetRotation(Euler(angles));
  Light->colour = {colour.x, colour.y, colour.z, 1};
  Light->intensity = intensity;
}

// ---- Its marker and its handle

static void SetRim(const std::vector<Ref<ModelPart>>& marker, float alpha) {
  for (const Ref<ModelPart>& part : marker)
    for (const Ref<Material>& material : part ? part->OwnMaterials() : std::vector<Ref<Material>>())
      if (material && material->Has("_RimColor")) material->Set("_RimColor", Colour{1, 1, 1, alpha});
}

void sLightObjInfo::Select() {
  SetRim(mListRenderer, 1);
}
void sLightObjInfo::Unselect() {
  SetRim(mListRenderer, 0);
  ShowRotAxis(false);
}
void sLightObjInfo::ShowRotAxis(bool show) {
  if (RotAxis) RotAxis->Show(show);
}
void sLightObjInfo::Show(bool show, bool withRotAxis) {
  for (const Ref<ModelPart>& part : mListRenderer)
    if (part) part->SwitchOn(show);
  // Showing the marker again doesn't bring the handle back; that takes a call of ShowRotAxis.
  if (!show && withRotAxis) ShowRotAxis(false);
}
