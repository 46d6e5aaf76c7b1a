#pragma once
#include <string>

#include "engine/object/Class.h"
#include "engine/object/Object.h"
#include "engine/scene/SceneObject.h"
#include "game/data/GameTable.h"

class AttachObject;
class Unit;

// Where a character of a cut scene holds weapons.
struct ItemGO {
  Part<SceneObject> m_SocketR, m_SocketL;
};
DESCRIBE(ItemGO, m_SocketR, m_SocketL)

// The models of one weapon in a lobby's cut scene.
struct ShownWeapon {
  enum class Glow : std::uint8_t { Whole, SubWeapons, None };

  Ref<AttachObject> right, left;
  Ref<Unit> added;  // a weapon that is a unit of its own

  void Make(const GameTable::Weapon::Param& row, Glow glow);
  // Into the hands; what has no hand to go to stays where it is.
  void Place(SceneObject* rightHand, SceneObject* leftHand, SceneObject* addedBone);
  void Remove();
};

// The picture on a plane; a plain one if there is no such texture.
void ShowPicture(SceneObject* plane, const std::string& package, const std::string& path);
