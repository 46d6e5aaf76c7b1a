/*
 * Puts a heroine or a monster's figure on a layer of its own before a separate camera, for use as
 * a picture in the menus. Each Init call removes what was shown, creates the new unit, hangs it
 * under this object and moves it to the layer. Costume and weapon calls then change the heroine in
 * place and do nothing without her. Some weapons bring a unit of their own, which is kept beside
 * her and replaced when the weapon's table id changes.
 */
#include "game/ui/character/RenderTargetChar.h"

#include "engine/physics/Body.h"
#include "engine/render/SceneLight.h"
#include "game/app/Layers.h"
#include "game/app/Utility.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/unit/Animations.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Books.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"

REGISTER_CLASS(RenderTargetChar)

constexpr char kLayer[] = "RenderTarget";

// ---- A heroine

void RenderTargetChar::InitRenderTargetChar(int tableid, std::int64_t uid, bool changeCostume, eCharacterType type) {
  InitRenderTargetChar(tableid, uid, GameInfo::Instance().GetCharData(uid), changeCostume, type);
}

void RenderTargetChar::InitRenderTargetChar(int tableid, std::int64_t uid, const std::shared_ptr<CharData>& chardata,
                                            bool changeCostume, eCharacterType type) {
  // Just an unchanged Monster is kept; a heroine is built anew at each call, even with the same
  // ids.
  if (!changeCostume && tableid == _tableid && uid == _uid && type == eCharacterType::Monster) return;
  RemoveShown();
  _tableid = tableid;
  _uid = uid;
  _renderplayer = GameSupport::CreateLobbyPlayer(tableid, chardata);
  if (!_renderplayer) return;
  _renderplayer->object().HangUnder(&object(), false);
  if (auto* body = _renderplayer->Own<Body>()) body->kinematic = true;  // there is no ground
  _renderplayer->CharLight_On();
  // The light reaches this one layer, so it doesn't brighten anything else in the scene.
  if (_renderplayer->CharLight) _renderplayer->CharLight->layers = 1u << +eLayer::RenderTarget;
  _renderplayer->Init(eAnimation::None);
  // This reaches the objects that exist now, which is why the costume methods below repeat it.
  Utility::ChangeLayersRecursively(_renderplayer->object(), kLayer);
  // Each heroine brings her own view size, so tall and small ones fit the picture.
  kRenderTargetCharCamera->size = _renderplayer->LobbyRenderCamSize;
  const Part<CostumeUnit>& costume = _renderplayer->costumeUnit();
  if (!costume->Param) return;
  // Parts meant for battle are hidden and those for the lobby shown; without a costume row both
  // stay as they are.
  costume->ShowObject(costume->Param->InGameOnly, false);
  costume->ShowObject(costume->Param->LobbyOnly, true);
}

void RenderTargetChar::RemoveShown() {
  // The references aren't reset by hand: later checks rely on them testing empty once the object
  // is removed.
  for (Unit* shown : {static_cast<Unit*>(_renderplayer.get()), static_cast<Unit*>(_figure.get()), _addedweapon.get()})
    if (shown) RemoveNow(&shown->object());
  _addedweapontableid = -1;
}

void RenderTargetChar::DestroyRenderTarget() {
  RemoveShown();
  // RemoveShown keeps the ids; clearing them here keeps a later Init from taking the old unit for
  // the current one.
  _tableid = -1;
  _uid = -1;
}

// ---- Her costume and weapons. New parts join her on the layer.

void RenderTargetChar::SetCostumeBody(int costumeid, int costumecolor, int costumestateflag) {
  if (!_renderplayer) return;
  _renderplayer->costumeUnit()->SetCostumeBody(costumeid, costumecolor, costumestateflag);
  Utility::ChangeLayersRecursively(_renderplayer->object(), kLayer);
}

void RenderTargetChar::SetCostumeWeapon(const std::shared_ptr<CharData>& chardata, bool show) {
  if (!_renderplayer) return;
  _renderplayer->costumeUnit()->SetWeaponAttach(chardata, show);
  Utility::ChangeLayersRecursively(_renderplayer->object(), kLayer);
  // The added unit isn't part of the costume, so it is updated separately and after it.
  SetAddedWeapon(chardata, show);
}

void RenderTargetChar::SetWeaponAttachTableData(int weapontableid, bool wake, bool show) {
  if (!_renderplayer) return;
  _renderplayer->costumeUnit()->SetWeaponAttachTableData(weapontableid, wake, show);
  Utility::ChangeLayersRecursively(_renderplayer->object(), kLayer);
}

void RenderTargetChar::ShowAttachedObject(bool show) {
  if (_renderplayer) _renderplayer->costumeUnit()->ShowAttachedObject(show);
  if (_addedweapon) _addedweapon->object().SwitchOn(show);
}

// ---- The unit that comes with some weapons

static const GameTable::Weapon::Param* ShownWeapon(const CharData& character) {
  // A weapon skin goes before the equipped weapon, so the picture shows what the skin brings.
  if (character.EquipWeaponSkinTID != 0) return Tables::Game().FindWeapon(character.EquipWeaponSkinTID);
  const auto weapon = GameInfo::Instance().GetWeaponData(character.EquipWeaponUID);
  return weapon ? weapon->TableData : nullptr;
}

void RenderTargetChar::HideAddedWeapon() {
  // The unit stays, hidden, but with -1 no weapon matches it, so the next one that has a unit
  // creates it anew.
  _addedweapontableid = -1;
  if (_addedweapon) _addedweapon->object().SwitchOn(false);
}

void RenderTargetChar::SetAddedWeapon(const std::shared_ptr<CharData>& chardata, bool show) {
  if (!chardata) return;
  const GameTable::Weapon::Param* row = ShownWeapon(*chardata);
  if (!row) return HideAddedWeapon();
  // The same weapon just switches its unit on or off; another one builds a new unit.
  if (!_addedweapon || row->ID != _addedweapontableid) return CreateAddedWeapon(*row, show);
  _addedweapon->object().SwitchOn(show);
}

void RenderTargetChar::CreateAddedWeapon(const GameTable::Weapon::Param& row, bool show) {
  if (row.AddedUnitWeapon.empty()) return HideAddedWeapon();
  if (_addedweapon) RemoveNow(&_addedweapon->object());
  _addedweapon = GameSupport::CreateUnitWeapon(row.AddedUnitWeapon, false);
  if (!_addedweapon) return HideAddedWeapon();
  Utility::ChangeLayersRecursively(_addedweapon->object(), kLayer);
  // Without a heroine or this child of hers, the unit is left where it was created.
  if (SceneObject* place = _renderplayer ? _renderplayer->object().Child("AddedUnitWeaponPos") : nullptr) {
    _addedweapon->object().HangUnder(place, false);
    _addedweapon->object().SetLocal({});
  }
  _addedweapontableid = row.ID;
  _addedweapon->object().SwitchOn(show);
}

// ---- A monster

void RenderTargetChar::InitRenderTargetFigure(int tableid, eCharacterType type) {
  constexpr float kViewSize = 0.88f;
  // The heroine goes before the check below, so she is removed even when the figure stays.
  if (_renderplayer) RemoveNow(&_renderplayer->object());
  // _tableid is shared with heroines, so an equal number isn't enough: a figure must be there,
  // too.
  if (type == eCharacterType::Figure && tableid == _tableid && _figure) return;
  RemoveShown();
  kRenderTargetCharCamera->size = kViewSize;
  _tableid = tableid;
  const GameClientTable::BookMonster::Param* row = Tables::Client().FindBookMonster(tableid);
  // A monster without a row in the book leaves the picture empty.
  _figure = row ? GameSupport::CreateFigure(row->RoomFigureID, "", false) : nullptr;
  if (!_figure) return;
  SceneObject& figure = _figure->object();
  figure.HangUnder(&object(), false);
  // Size and height come from the monster's row, while the camera's view stays the same for all
  // figures.
  figure.SetLocalScale({row->Scale, row->Scale, row->Scale});
  figure.SetLocalPosition({0, row->Height, 0});
  _figure->PlayAniImmediate(eAnimation::Idle02, 0, false);
  Utility::ChangeLayersRecursively(figure, kLayer);
  kRenderTargetDirectionalLight->SwitchOn(true);
}
