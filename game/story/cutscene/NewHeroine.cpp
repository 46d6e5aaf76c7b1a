/*
 * Puts a lobby heroine under this object while hidden, then reveals her after a delay. Init()
 * builds and arms her and picks the voice line; OnEnabled() starts Appear(), which waits, switches
 * her on, and plays animation, fanfare and voice. Appear() looks at _heroine after the wait, so
 * Init() has until then to fill it; without a heroine it ends silently.
 */
#include "game/story/cutscene/NewHeroine.h"

#include "engine/physics/Body.h"
#include "engine/render/SceneLight.h"
#include "game/app/SoundManager.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/unit/Animations.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/lobby/LobbyPlayer.h"

REGISTER_CLASS(NewHeroine)

void NewHeroine::Init(int tableid, const std::shared_ptr<CharData>& risen) {
  const GameTable::Character::Param* row = Tables::Game().FindCharacter(tableid);
  _heroine = GameSupport::CreateLobbyPlayer(tableid, risen);
  if (!row || !_heroine) return;
  SceneObject& body = _heroine->object();
  body.HangUnder(&object(), false);
  if (auto* weight = _heroine->Own<Body>()) weight->kinematic = true;  // there is no ground
  _heroine->Init(eAnimation::None);
  if (risen) {
    _voice = eVOICECHAR::GradeUp;
    _heroine->costumeUnit()->SetWeaponAttach(risen, true);
  } else {
    _heroine->costumeUnit()->SetWeaponAttachTableData(row->InitWeapon, false, true);
  }
  _heroine->CharLight_On();
  // Limits her light to this object's own layer by a bit mask: layer 5 gives 1 << 5 = 32.
  if (_heroine->CharLight) _heroine->CharLight->layers = 1u << object().layer;
  body.SetLayer(object().layer);
  body.SwitchOn(false);
}

void NewHeroine::OnEnabled() {
  Run(Appear(), "Appear");
}

Routine NewHeroine::Appear() {
  constexpr int kFanfare = 22;
  co_yield Seconds(Appears);
  if (!_heroine) co_return;
  _heroine->object().SwitchOn(true);
  _heroine->PlayAni(eAnimation::Lobby_Selete, 0, eFaceAnimation::Selete, 0);
  SoundManager::Instance().PlayUISnd(kFanfare);
  VoiceMgr::Instance().PlayChar(_voice, _heroine->tableId());
}
