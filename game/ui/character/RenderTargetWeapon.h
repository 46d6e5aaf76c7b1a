#pragma once
#include <vector>

#include "engine/render/SceneCamera.h"
#include "game/app/Singletons.h"
#include "game/battle/player/AttachObject.h"
#include "game/data/GameTable.h"
#include "game/ui/character/PositionList.h"

class Unit;

// Draws one weapon into a texture, which screens show: both hands' models, laid out as suits its heroine's weapons.
class RenderTargetWeapon : public FMonoSingleton<RenderTargetWeapon> {
  CLASS(RenderTargetWeapon, FMonoSingleton<RenderTargetWeapon>)
 public:
  Part<SceneCamera> camDefault;
  Part<SceneObject> kWeaponPosistionObj;               // above all anchors: the viewer turns it
  std::vector<Part<PositionList>> WeaponPositionList;  // by heroine

  void InitRenderTargetWeapon(int tableid, std::int64_t uid, bool change);  // an owned weapon by its uid, or its row
  void MoveType(int type);                                                  // to another of the heroine's layouts
  void ShowWeaponEffect(bool show);                                         // the glow of an awakened one
  PositionList* GetWeaponCharPosition(const GameTable::Weapon::Param& row) const;

  void OnCreated() override;

 private:
  AttachObject* Load(const std::string& model, SceneObject* place, bool glows) const;
  AttachObject* LoadHand(const std::string& model, const std::string& sub, const std::string& sub2, bool left,
                         SceneObject* place, bool glows) const;

  int _tableid = -1, _type = -1;
  std::int64_t _uid = -1;
  float _defaultSize = 0.8f;
  Ref<AttachObject> _first, _second;  // right and left hand
  Ref<Unit> _addedweapon;
};
DESCRIBE(RenderTargetWeapon, camDefault, kWeaponPosistionObj, WeaponPositionList)
