#pragma once
#include <memory>

#include "engine/render/SceneCamera.h"
#include "game/app/Singletons.h"
#include "game/data/GameTable.h"
#include "game/room/figure/FigureUnit.h"
#include "game/ui/lobby/LobbyPlayer.h"

class Enemy;
struct CharData;

// Draws one heroine, dressed and armed, or the figure of a monster into a texture, which screens show.
class RenderTargetChar : public FMonoSingleton<RenderTargetChar> {
  CLASS(RenderTargetChar, FMonoSingleton<RenderTargetChar>)
 public:
  Part<SceneObject> kRenderTargetDirectionalLight;  // lights figures
  Part<SceneCamera> kRenderTargetCharCamera;

  // An owned character by its uid, or any record; -1 and none show the heroine as her table row has her.
  void InitRenderTargetChar(int tableid, std::int64_t uid, bool changeCostume, eCharacterType type);
  void InitRenderTargetChar(int tableid, std::int64_t uid, const std::shared_ptr<CharData>& chardata,
                            bool changeCostume, eCharacterType type);
  void InitRenderTargetFigure(int tableid, eCharacterType type);
  void DestroyRenderTarget();

  // Of the shown heroine
  void SetCostumeBody(int costumeid, int costumecolor, int costumestateflag);
  void SetCostumeWeapon(const std::shared_ptr<CharData>& chardata, bool show);
  void SetWeaponAttachTableData(int weapontableid, bool wake, bool show);
  void SetAddedWeapon(const std::shared_ptr<CharData>& chardata, bool show);
  void CreateAddedWeapon(const GameTable::Weapon::Param& row, bool show);
  void ShowAttachedObject(bool show);

  int RenderPlayerTableID() const { return _tableid; }  // -1: nothing is shown
  std::int64_t RenderPlayerUID() const { return _uid; }
  LobbyPlayer* RenderPlayer() const { return _renderplayer.get(); }
  Enemy* RenderEnemy() const { return nullptr; }  // nothing shows one
  FigureUnit* Figure() const { return _figure.get(); }
  Unit* AddedWeapon() const { return _addedweapon.get(); }

 private:
  void RemoveShown();
  void HideAddedWeapon();

  int _tableid = -1;
  std::int64_t _uid = -1;
  Ref<LobbyPlayer> _renderplayer;
  Ref<FigureUnit> _figure;
  Ref<Unit> _addedweapon;  // a unit that comes with the main weapon
  int _addedweapontableid = -1;
};
DESCRIBE(RenderTargetChar, kRenderTargetDirectionalLight, kRenderTargetCharCamera)
