// Scene objects, layers, geometry, camera and attacks.
#include "game/app/Utility.h"

#include <utility>

#include "engine/assets/Sprite.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/render/ModelPart.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/Screen.h"
#include "engine/ui/EdgeAnchor.h"
#include "engine/ui/LayerCamera.h"
#include "engine/ui/PushButton.h"
#include "engine/ui/ScreenScaler.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/World.h"

// With keepScale the object's present scale is passed back in, so only position and rotation are
// reset.
void Utility::InitTransform(SceneObject& object, bool keepScale) {
  InitTransform(object, {}, {}, keepScale ? object.local().scale : Vec3::One());
}

// All three are relative to the parent, not to the world.
void Utility::InitTransform(SceneObject& object, Vec3 position, Quat rotation, Vec3 scale) {
  object.SetLocalPosition(position);
  object.SetLocalRotation(rotation);
  object.SetLocalScale(scale);
}

std::string Utility::GetFullName(const SceneObject& object) {
  return object.Path();
}

// Searches upwards from the shape, so colliders on child objects of a unit lead to it too. Null
// for no collider or no unit above it.
Unit* Utility::GetUnitByCollider(const Shape* collider) {
  return collider ? collider->Above<Unit>(true) : nullptr;
}

// Looks each shader up again by its name and sets the one found. Empty material slots and
// materials without a shader are passed over.
void Utility::ReassignShader(SceneObject& object) {
  for (ModelPart* part : object.BelowAll<ModelPart>(true))
    for (const Ref<Material>& material : part->materials)
      if (material && material->shader()) material->SetShader(Shader::Named(material->shader()->name));
}

std::unique_ptr<Texture> Utility::ConvertSpriteToTexture(const Sprite& sprite) {
  return std::make_unique<Texture>(sprite.Cut());
}

void Utility::AddOnClickEvent(Component& target, PushButton& button, const std::string& operation, int value) {
  button.onTap.Add(target, operation, value);
}
void Utility::AddOnClickEvent(Component& target, PushButton& button, const std::string& operation,
                              const std::string& value) {
  button.onTap.Add(target, operation);
  // Add has just put its entry at the end of the list, so back() is that entry. Nothing may be
  // added between the two lines.
  button.onTap.list.back().text = value;
}

// Reaches only anchors below a ScreenScaler; others keep their place.
void Utility::RefreshUIAnchor() {
  for (ScreenScaler* root : Scenes::FindAll<ScreenScaler>())
    for (EdgeAnchor* anchor : root->object().BelowAll<EdgeAnchor>()) {
      anchor->SwitchOn(true);
      anchor->Refresh();
    }
}

void Utility::SetLayer(SceneObject* object, int layer, bool recursively, int skipLayer) {
  if (!object) return;
  // A skipLayer of 0 or more also spares objects on TransparentFX; with the default of -1 nothing
  // is spared. A spared object keeps its layer, but its children are still visited.
  bool skips = skipLayer >= 0 && (object->layer == skipLayer || object->layer == +eLayer::TransparentFX);
  if (!skips) object->layer = layer;
  if (!recursively) return;
  for (SceneObject* child : object->children()) SetLayer(child, layer, true, skipLayer);
}

void Utility::ChangeLayersRecursively(SceneObject& object, std::string_view layer) {
  // A name that eLayer doesn't know changes nothing.
  if (eLayer known; FromName(layer, known)) ChangeLayersRecursively(object, +known);
}
void Utility::ChangeLayersRecursively(SceneObject& object, int layer) {
  object.SetLayer(layer);
}

// Works on the pair of layers, so it affects every object on them until SetPhysicsLayerCollision
// turns the pair on again.
void Utility::IgnorePhysics(eLayer a, eLayer b) {
  Physics::SetLayersCollide(+a, +b, false);
}
void Utility::SetPhysicsLayerCollision(eLayer a, eLayer b) {
  Physics::SetLayersCollide(+a, +b, true);
}

// Layer n becomes bit n: layers 3 and 5 give 8 + 32 = 40. Layers must lie between 0 and 31.
static constexpr std::uint32_t MaskOf(std::initializer_list<eLayer> layers) {
  std::uint32_t mask = 0;
  for (eLayer layer : layers) mask |= 1u << +layer;
  return mask;
}
static bool IsIn(std::uint32_t mask, int layer) {
  // The range is tested before the shift, because shifting 32 bits by a negative number or by 32
  // and more is undefined.
  return layer >= 0 && layer < 32 && mask >> layer & 1;
}
static constexpr std::uint32_t kPlayerSide = MaskOf({eLayer::Player, eLayer::PlayerClone});
static constexpr std::uint32_t kEnemySide = MaskOf({eLayer::Enemy, eLayer::EnemyClone, eLayer::EnemyGate});
// Not the same as kEnemySide: EnvObject is in it and EnemyClone isn't.
static constexpr std::uint32_t kFoesOfPlayers = MaskOf({eLayer::Enemy, eLayer::EnvObject, eLayer::EnemyGate});
static constexpr std::uint32_t kFoesOfEnemies = MaskOf({eLayer::Player, eLayer::OtherObject});

// Layers in neither set, such as EnvObject, have no side, not even with themselves.
bool Utility::IsMySideLayer(int mine, int other) {
  return (IsIn(kEnemySide, mine) && IsIn(kEnemySide, other)) || (IsIn(kPlayerSide, mine) && IsIn(kPlayerSide, other));
}

// The order of the arguments matters: an EnemyClone has Player as its foe, but for a Player an
// EnemyClone isn't one.
bool Utility::IsEnemyLayer(int mine, int target) {
  if (IsIn(kPlayerSide, mine)) return IsIn(kFoesOfPlayers, target);
  if (mine == +eLayer::Enemy || mine == +eLayer::EnemyClone) return IsIn(kFoesOfEnemies, target);
  // EnvObject has only Player as a foe here, while the mask from GetEnemyLayer also holds
  // OtherObject for it, so the two can't stand in for each other.
  return mine == +eLayer::EnvObject && target == +eLayer::Player;
}

std::uint32_t Utility::GetEnemyLayer(int mine) {
  if (IsIn(kPlayerSide, mine)) return kFoesOfPlayers;
  bool fights = mine == +eLayer::Enemy || mine == +eLayer::EnvObject || mine == +eLayer::EnemyClone;
  // Any other layer gets the mask of Default, not an empty one.
  return fights ? kFoesOfEnemies : MaskOf({eLayer::Default});
}

float Utility::GetDistanceWithoutY(Vec3 a, Vec3 b) {
  return Distance({a.x, 0, a.z}, {b.x, 0, b.z});
}

// Points from mine to target, so swapping the arguments turns the direction round.
Vec3 Utility::GetDirWithoutY(Vec3 target, Vec3 mine) {
  return Normalised(Vec3{target.x - mine.x, 0, target.z - mine.z});
}

// Where a unit sees its target; straight ahead without one.
static Vec3 DirectionToTarget(Unit& unit) {
  Unit* target = unit.mainTarget();
  // The collider is asked for only if the unit has no main target; its owner then counts as the
  // target.
  if (!target)
    if (UnitCollider* collider = unit.GetMainTargetCollider(true, 0, false, false)) target = collider->Owner.get();
  const SceneObject& self = unit.object();
  return target ? Normalised(target->object().World().position - self.World().position) : self.Forward();
}

// A null unit and None both give the zero vector.
Vec3 Utility::GetDirectionVector(Unit* unit, eDirection direction) {
  if (!unit) return {};
  Vec3 forward = unit->object().Forward(), right = unit->object().World().rotation * Vec3::Right(), found;
  switch (direction) {
    case eDirection::Left:
      found = -right;
      break;
    case eDirection::Right:
      found = right;
      break;
    case eDirection::Forward:
      found = forward;
      break;
    case eDirection::Back:
      found = -forward;
      break;
    case eDirection::LeftForward:
      // With forward (0, 0, 1) and right (1, 0, 0) this is about (-0.71, 0, 0.71); normalising
      // keeps diagonals as long as the straight directions.
      found = Normalised(forward - right);
      break;
    case eDirection::RightForward:
      found = Normalised(forward + right);
      break;
    case eDirection::LeftBack:
      found = Normalised(-forward - right);
      break;
    case eDirection::RightBack:
      found = Normalised(right - forward);
      break;
    case eDirection::ToTarget:
      found = DirectionToTarget(*unit);
      break;
    case eDirection::FromTarget:
      found = -DirectionToTarget(*unit);
      break;
    case eDirection::None:
      break;
  }
  // The height goes after normalising, so the result can be shorter than 1: a direction to the
  // target of (0.6, 0.8, 0) comes out as (0.6, 0, 0).
  return {found.x, 0, found.z};
}

Vec3 Utility::Get3DDirFrom2DDir(Vec2 input, bool byCamera) {
  Vec3 direction{input.x, 0, input.y};
  // Without a world or its camera the input is taken along the world's axes.
  if (byCamera && World::HasInstance())
    if (const InGameCamera* camera = World::Instance().InGameCamera.get())
      direction = camera->object().local().rotation * direction;
  // Here the height goes before normalising, so a tilted camera doesn't shorten the result: with a
  // pitch of 60 degrees, input (0, 1) keeps 0.5 along the ground and is stretched back to 1.
  return Normalised(Vec3{direction.x, 0, direction.z});
}

float Utility::AngleDir(Vec3 forward, Vec3 target, Vec3 up) {
  // Forward (0, 0, 1) and target (1, 0, 0) have the cross product (0, 1, 0), which gives 1 with up
  // (0, 1, 0). A target straight behind gives 0 as well.
  float side = Dot(Cross(forward, target), up);
  return side > 0 ? 1.0f : side < 0 ? -1.0f : 0.0f;
}

// At t = 0 this is p1 and at t = 1 it is p3; at 0.5 it is a quarter of p1, half of p2 and a
// quarter of p3. t isn't clamped.
Vec3 Utility::Bezier(Vec3 p1, Vec3 p2, Vec3 p3, float t) {
  float rest = 1 - t;
  return rest * rest * p1 + 2 * rest * t * p2 + t * t * p3;
}

float Utility::GetRandom(float min, float max, float ratio) {
  // The casts cut off towards zero. With 0.5, 1.5 and a ratio of 10, Whole is asked for 5 and 16,
  // and a drawn 12 becomes 1.2. The ratio must not be 0.
  int from = static_cast<int>(min * ratio), to = static_cast<int>(max * ratio);
  return static_cast<float>(Random::Whole(from, to + 1)) / ratio;
}

// The zero vector also stands for a missing camera or layer, so callers can't tell it from a real
// position.
Vec3 Utility::GetUIPosFrom3DPos(const SceneCamera* camera, int uiLayer, Vec3 position) {
  const LayerCamera* layer = LayerCamera::ForLayer(uiLayer);
  return camera && layer ? layer->FromScene(*camera, position) : Vec3();
}

Vec3 Utility::Get3DPos(const SceneCamera& camera, Vec3 screen, float distance) {
  return camera.ScreenToWorld(screen.x, screen.y, distance);
}

Vec3 Utility::GetUIAbsoluteLocalPos(Vec3 uiPosition) {
  const LayerCamera* camera = LayerCamera::Main();
  if (!camera) return {};
  Vec3 local = camera->object().ToLocal(uiPosition);
  return {local.x, local.y, 0};
}

bool Utility::IsInJoystickArea(Vec2 pixels) {
  // On a screen of 1920 by 1080 this covers x up to 576 and y up to 486.
  return pixels.x <= 0.3f * static_cast<float>(Screen::Width()) &&
         pixels.y <= 0.45f * static_cast<float>(Screen::Height());
}

bool Utility::IsInViewPort(Vec3 viewport, float min, float max) {
  // min and max apply to x only; y must always lie between 0 and 1, and z above 0.
  return IsInViewportPoint(viewport.x, min, max) && IsInViewportPoint(viewport.y, 0, 1) && viewport.z > 0;
}

bool Utility::IsAnyMeleeAttack(eBehaviour behaviour) {
  // Depends on the order of eBehaviour: any member placed between Attack and GroggyAttack counts
  // as melee.
  return (behaviour >= eBehaviour::Attack && behaviour <= eBehaviour::GroggyAttack) ||
         behaviour == eBehaviour::DragAttack || behaviour == eBehaviour::StrongAttack;
}
bool Utility::IsRangeAttack(eBehaviour behaviour) {
  return behaviour == eBehaviour::Projectile;
}
bool Utility::IsAnyAttack(eBehaviour behaviour) {
  return IsAnyMeleeAttack(behaviour) || IsRangeAttack(behaviour);
}
// A projectile is special if its attribute isn't 0, and without one the answer is no. In melee
// everything but the plain Attack is special.
bool Utility::IsSpecialAttack(eBehaviour behaviour, const Projectile* projectile) {
  if (IsRangeAttack(behaviour)) return projectile && +projectile->ProjectileAtkAttr != 0;
  return IsAnyMeleeAttack(behaviour) && behaviour != eBehaviour::Attack;
}
