#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/story/cutscene/ShownWeapon.h"

enum class eContentsPosKind : std::uint8_t;
struct CardData;
struct GemData;
struct WeaponData;

// Dresses the cut scene in which a card or weapon gets its new look: as it was, and as it is now.
class ItemChangeDirector : public Component {
  CLASS(ItemChangeDirector, Component)
 public:
  std::vector<ItemGO> m_beforeCharSockets, m_afterCharSockets;  // by character, the first one at 0
  Part<SceneObject> m_beforeCardSockets, m_afterCardSockets;    // the planes of the pictures

  void InitWeapon(const std::shared_ptr<WeaponData>& weaponData);
  void InitCard(const std::shared_ptr<CardData>& cardData);
  void Eraser();

 private:
  ShownWeapon m_before, m_after;
};
DESCRIBE(ItemChangeDirector, m_beforeCharSockets, m_afterCharSockets, m_beforeCardSockets, m_afterCardSockets)

// Dresses the cut scene in which an item awakens.
class ItemWakeUpDirector : public Component {
  CLASS(ItemWakeUpDirector, Component)
 public:
  std::vector<ItemGO> kWeaponSockets;           // by character, the first one at 0
  Part<SceneObject> kCardSockets, kGemSockets;  // planes; their parents are switched
  float kDelayShowPopup = 1;                    // seconds until the result
  eContentsPosKind ItemType{};                  // what awakens

  void InitWeapon(const std::shared_ptr<WeaponData>& weaponData);
  void InitCard(const std::shared_ptr<CardData>& carddata);
  void InitGem(const std::shared_ptr<GemData>& gemdata);
  void DestroyItem();

 private:
  ShownWeapon _weapon;
};
DESCRIBE(ItemWakeUpDirector, kWeaponSockets, kCardSockets, kGemSockets, kDelayShowPopup)
