/*
 * Gathers the meshes, materials, bones and running particles of a unit's model, and lets effects
 * recolour or swap those materials and put them back. GetBones has to run first: it fills the mesh
 * lists, ListMtrl and the bone table, then saves shaders and property values. The setters write to
 * the materials in ListMtrl, and Restore puts the saved values back. A flash is a timed change of
 * the rim properties, run as a routine that ends by restoring them. Mesh lists pair with their
 * material lists by index, as ListMtrl does with m_listOriginalShader.
 */
#include <algorithm>
#include <utility>

#include "engine/effects/Particles.h"
#include "engine/render/ModelPart.h"
#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/Unit.h"
#include "game/data/FSaveData.h"

void AniEvent::GetBones() {
  m_faceSkinnedMesh = nullptr;
  m_shyFaceMeshObj = nullptr;
  ListMtrl.clear();
  CollectMeshes(m_listSkinnedMesh, m_listSkinnedMeshMtrl, true);
  CollectMeshes(m_listMesh, m_listMeshMtrl, false);
  // Read before ChangeShader runs below, so RestoreOriginalShader goes back to the shaders found
  // here and not to those picked for the graphics setting. Entry i belongs to ListMtrl[i].
  m_listOriginalShader.clear();
  for (const Ref<Material>& material : ListMtrl) m_listOriginalShader.emplace_back(material->shader());
  BackupOriginalShaderProperties(true);

  m_dicBone.clear();
  m_listBoneName.clear();
  if (m_root)
    m_root->VisitBranch([this](SceneObject& bone) {
      // emplace fails on a repeated name, so the first bone of that name wins and the name is
      // listed once. GetBone and GetBoneIndex rely on that to agree with each other.
      if (m_dicBone.emplace(bone.name, &bone).second) m_listBoneName.push_back(bone.name);
      return true;
    });

  // What waits switched off belongs to events.
  m_listAttachedParticle.clear();
  object().VisitBranch([this](SceneObject& part) {
    if (!part.ownSwitch()) return false;
    if (auto* particles = part.Own<Particles>()) m_listAttachedParticle.emplace_back(particles);
    return true;
  });

  if (!AppMgr::HasInstance()) return;
  AppMgr& app = AppMgr::Instance();
  // At Graphic 2 or more, materials with ShaderRim move to ShaderOutlineBlend; below 2 the swap
  // goes the other way. Materials with a third shader keep it.
  if (FSaveData::Instance().Graphic >= 2)
    ChangeShader(app.ShaderRim.get(), app.ShaderOutlineBlend.get());
  else
    ChangeShader(app.ShaderOutlineBlend.get(), app.ShaderRim.get());
}

// Parts on another layer than the unit, such as a weapon that is held, are not the model's own.
void AniEvent::CollectMeshes(std::vector<Ref<ModelPart>>& meshes, std::vector<Materials>& materials, bool skinned) {
  meshes.clear();
  materials.clear();
  int layer = m_owner ? m_owner->object().layer : object().layer;
  for (ModelPart* mesh : object().BelowAll<ModelPart>(true)) {
    SceneObject& carrier = mesh->object();
    // With skinned true this passes over meshes without bones, with false those that have them, so
    // a mesh lands in one of the two lists at most.
    if (mesh->bones.empty() == skinned || !mesh->switchedOn() || carrier.layer != layer) continue;
    Materials own = mesh->OwnMaterials();
    // GetBones reads the shader of what is in ListMtrl without a null check, so empty slots have
    // to go here.
    std::erase_if(own, [](const Ref<Material>& material) { return !material; });
    // Hidden from the start but still collected below, so its materials take the same tints as the
    // rest.
    if (carrier.name == "emotion_shy") {
      m_shyFaceMeshObj = &carrier;
      carrier.SwitchOn(false);
    }
    // With several matches the last one visited stays.
    if (skinned && (carrier.name.find("face") != std::string::npos || carrier.name.find("Face") != std::string::npos))
      m_faceSkinnedMesh = mesh;
    mesh->occlusionTest = mesh->castsShadow = mesh->takesShadow = false;
    // Mesh and materials are pushed together, because RestoreMtrl pairs them by index. ListMtrl
    // has to be filled before the move, which leaves own without its contents.
    meshes.emplace_back(mesh);
    ListMtrl.insert(ListMtrl.end(), own.begin(), own.end());
    materials.push_back(std::move(own));
  }
}

SceneObject* AniEvent::GetBoneByName(std::string_view name) const {
  auto found = m_dicBone.find(std::string(name));
  return found == m_dicBone.end() ? nullptr : found->second.get();
}
// Points into m_listBoneName, so the result is good until GetBones runs again. Past the end it is
// null.
const std::string* AniEvent::GetBoneName(std::size_t index) const {
  return index < m_listBoneName.size() ? &m_listBoneName[index] : nullptr;
}
SceneObject* AniEvent::GetBone(std::size_t index) const {
  const std::string* name = GetBoneName(index);
  return name ? GetBoneByName(*name) : nullptr;
}
// An unknown name gives 0, which is also the index of the first bone. Ask GetBoneByName where the
// difference matters.
std::size_t AniEvent::GetBoneIndex(std::string_view name) const {
  auto found = std::find(m_listBoneName.begin(), m_listBoneName.end(), name);
  return found == m_listBoneName.end() ? 0 : static_cast<std::size_t>(found - m_listBoneName.begin());
}

// Visits skinned meshes first, then plain ones, and passes over empty references. The visitor
// can't stop the walk, so a search has to remember that it already has its match.
template <class F>
void AniEvent::EachMesh(F visit) const {
  for (const auto* list : {&m_listSkinnedMesh, &m_listMesh})
    for (const Ref<ModelPart>& mesh : *list)
      if (mesh) visit(*mesh);
}
void AniEvent::ShowMesh(bool show) {
  EachMesh([&](ModelPart& mesh) { mesh.SwitchOn(show); });
  for (const Ref<Particles>& particles : m_listAttachedParticle)
    if (particles) particles->object().SwitchOn(show);
}
ModelPart* AniEvent::GetMeshByName(std::string_view name) const {
  ModelPart* found = nullptr;
  EachMesh([&](ModelPart& mesh) {
    if (!found && mesh.object().name == name) found = &mesh;
  });
  return found;
}
// Unlike GetMeshByName, this counts a mesh only if its object's own switch is on. With several of
// one name, one that is on is enough.
bool AniEvent::HasMesh(std::string_view name) const {
  bool found = false;
  EachMesh([&](ModelPart& mesh) { found |= mesh.object().name == name && mesh.object().ownSwitch(); });
  return found;
}

// Asks the meshes afresh instead of copying ListMtrl, so a material known just through AddMtrl is
// missing, and null entries aren't filtered out.
AniEvent::Materials AniEvent::GetAllMtrl() const {
  Materials found;
  EachMesh([&](ModelPart& mesh) {
    Materials own = mesh.OwnMaterials();
    found.insert(found.end(), own.begin(), own.end());
  });
  return found;
}
// ListMtrl stays as it was, so SetShaderColor and its kin don't reach the new material unless
// AddMtrl is called for it. The texture goes onto what the slot holds after the change.
void AniEvent::SetMtrl(Material* material, Texture* mainTexture, std::string_view textureName) {
  EachMesh([&](ModelPart& mesh) {
    for (std::size_t i = 0; i < mesh.materials.size(); ++i) {
      mesh.SetMaterial(i, material);
      Material* own = mesh.MaterialAt(i);
      if (mainTexture && own) own->Set(textureName, mainTexture);
    }
  });
}
void AniEvent::RestoreMtrl() {
  for (std::size_t i = 0; i < m_listSkinnedMesh.size(); ++i)
    if (m_listSkinnedMesh[i]) m_listSkinnedMesh[i]->SetMaterials(m_listSkinnedMeshMtrl[i]);
  for (std::size_t i = 0; i < m_listMesh.size(); ++i)
    if (m_listMesh[i]) m_listMesh[i]->SetMaterials(m_listMeshMtrl[i]);
}
// A null or already listed material is ignored. No shader is recorded for a new one: it stands
// past the end of m_listOriginalShader, where RestoreOriginalShader stops. The backup covers the
// whole list again, so the present values become those that Restore returns to.
void AniEvent::AddMtrl(Material* material) {
  if (!material || std::find(ListMtrl.begin(), ListMtrl.end(), material) != ListMtrl.end()) return;
  ListMtrl.emplace_back(material);
  BackupOriginalShaderProperties(true);
}
// The rim is reset even on a material that isn't listed. Once its saved values are dropped below,
// Restore no longer reaches it, and a flash cut short would stay on it.
void AniEvent::RemoveMtrl(Material* material) {
  if (!material) return;
  for (const char* property : {"_RimMax", "_RimMin"})
    if (material->Has(property)) material->Set(property, 1.0f);
  const auto found = std::find(ListMtrl.begin(), ListMtrl.end(), material);
  if (found == ListMtrl.end()) return;
  const auto place = found - ListMtrl.begin();
  // Keeps both lists in step. With three gathered materials and one added, removing index 1 drops
  // shader 1 too, while index 3 has no shader to drop.
  if (place < std::ssize(m_listOriginalShader)) m_listOriginalShader.erase(m_listOriginalShader.begin() + place);
  ListMtrl.erase(found);
  std::erase_if(m_listOriginal, [&](const sOriginal& original) { return original.material == material; });
}

void AniEvent::SetShader(Shader* shader) {
  for (const Ref<Material>& material : ListMtrl)
    if (material) material->SetShader(shader);
}
void AniEvent::ChangeShader(const Shader* from, Shader* to) {
  for (const Ref<Material>& material : ListMtrl)
    if (material && to && material->shader() == from) material->SetShader(to);
}
void AniEvent::RestoreOriginalShader() {
  for (std::size_t i = 0; i < ListMtrl.size() && i < m_listOriginalShader.size(); ++i)
    if (ListMtrl[i]) ListMtrl[i]->SetShader(m_listOriginalShader[i].get());
}

// Visits those that have the property.
template <class F>
static void Each(const AniEvent::Materials& materials, std::string_view property, F visit) {
  for (const Ref<Material>& material : materials)
    if (material && material->Has(property)) visit(*material);
}
void AniEvent::SetShaderColor(std::string_view property, Colour colour) {
  Each(ListMtrl, property, [&](Material& material) { material.Set(property, colour); });
}
// A bad index, an empty entry or a missing property gives a default Colour.
Colour AniEvent::GetShaderColor(std::string_view property, std::size_t index) const {
  bool known = index < ListMtrl.size() && ListMtrl[index] && ListMtrl[index]->Has(property);
  return known ? ListMtrl[index]->GetColour(property) : Colour();
}
// Reads the colour of each material first, so that materials of different colours keep them and
// just the alpha changes.
void AniEvent::SetShaderAlpha(std::string_view property, float alpha) {
  Each(ListMtrl, property, [&](Material& material) {
    Colour colour = material.GetColour(property);
    colour.a = alpha;
    material.Set(property, colour);
  });
}
void AniEvent::SetShaderFloat(std::string_view property, float value) {
  Each(ListMtrl, property, [&](Material& material) { material.Set(property, value); });
}

// What effects change, and what the light of a flash alone does.
static constexpr std::string_view kTints[] = {"_Color", "_HColor", "_SColor", "_OutlineColor", "_Outline"};
static constexpr std::string_view kRim[] = {"_RimColor", "_RimMin", "_RimMax"};

// These hold a float, the others in the two lists a colour. A new float property must be named
// here too, or Backup reads it as a colour.
static bool IsNumber(std::string_view property) {
  return property == "_Outline" || property == "_RimMin" || property == "_RimMax";
}

// Old entries of the property go first, so Restore can't write an outdated value after the new
// one. Materials without the property get no entry.
void AniEvent::Backup(std::string_view property) {
  std::erase_if(m_listOriginal, [&](const sOriginal& original) { return original.property == property; });
  Each(ListMtrl, property, [&](Material& material) {
    sOriginal& original = m_listOriginal.emplace_back(&material, property);
    if (IsNumber(property))
      original.value = material.GetNumber(property);
    else
      original.value = material.GetColour(property);
  });
}
// The property is checked again because the shader may have been swapped since the backup. Entries
// stay in the list, so restoring can be repeated.
void AniEvent::Restore(std::string_view property) {
  for (const sOriginal& original : m_listOriginal)
    if (original.property == property && original.material && original.material->Has(property))
      std::visit([&](auto value) { original.material->Set(property, value); }, original.value);
}

// SetFlash passes false: a tint that is on at that moment must not be saved as the original.
void AniEvent::BackupOriginalShaderProperties(bool withColors) {
  if (withColors)
    for (std::string_view property : kTints) Backup(property);
  for (std::string_view property : kRim) Backup(property);
}
void AniEvent::RestoreOriginalColor() {
  for (std::string_view property : kTints) Restore(property);
  SetOriginalShaderColor();
}
// Puts back the rim values alone; a running tint stays. RestoreOriginalColor does both.
void AniEvent::SetOriginalShaderColor() {
  for (std::string_view property : kRim) Restore(property);
}

// Halt cuts UpdateFlash off before its own restore, so the rim is put back here. The handle is
// emptied first, which makes a second call do nothing.
void AniEvent::EndFlash() {
  if (!m_crFlash) return;
  Halt(std::exchange(m_crFlash, {}));
  SetOriginalShaderColor();
}
// The old flash has to end before the backup. Otherwise its rim colour would be saved as the
// original and stay after the new flash.
void AniEvent::SetFlash(Colour colour, float min, float max, float duration) {
  EndFlash();
  if (!Live()) return;  // nothing would end it
  BackupOriginalShaderProperties(false);
  SetShaderColor("_RimColor", colour);
  SetShaderFloat("_RimMin", min);
  SetShaderFloat("_RimMax", max);
  Run(UpdateFlash(duration), m_crFlash);
}
// Counts fixed steps scaled by m_aniSpeed: at speed 2 a duration of 1 takes about half a second.
// Pause changes just the player's speed, so a flash runs on through it. The loop body comes first,
// so even a duration of 0 shows for one step.
Routine AniEvent::UpdateFlash(float duration) {
  float elapsed = 0;
  do {
    elapsed += Clock::kStepTime * m_aniSpeed;
    co_yield NextStep();
  } while (elapsed < duration);
  SetOriginalShaderColor();
}
