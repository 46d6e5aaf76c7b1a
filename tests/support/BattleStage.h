/*
 * Builds the smallest surroundings in which parts of a battle can be tested: a world with its
 * enemy manager, a camera rig, the play panel and a heroine who does nothing by herself. The
 * constructor ties them together in order, as the world needs its panel, camera and player, and
 * the camera follows the player. Tests send the heroine events or set her aim and health, then
 * read what she has noted.
 */
#pragma once
#include "engine/physics/Shape.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "game/app/InputController.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "tests/support/OpenPackages.h"
#include "tests/support/ScreenStage.h"

// A heroine without a body, who remembers the events that come to her.
class ToldPlayer : public Player {
  CLASS(ToldPlayer, Player)
 public:
  std::vector<eEventType> told;
  Vec3 direction;
  Ref<UnitCollider> aim;  // what she would choose by chance
  int struck = 0;         // by her shots

  ToldPlayer() { IsShow = true; }
  void SetHp(float hp, float max) {
    m_curHp = hp;
    m_maxHp = max;
  }
  InputController* TakeControl(UIGamePlayPanel* panel);
  // The empty steps keep the player's own creation and frame code from running, so she needs no
  // model and changes only when a test acts on her.
  void OnCreated() override {}
  void OnFixedStep() override {}
  void OnFrame() override {}
  void OnAfterFrame() override {}
  bool OnEvent(const std::shared_ptr<BaseEvent>& event) override;
  UnitCollider* GetRandomTargetCollider(bool) override { return aim.get(); }
  ColliderList GetTargetColliderList(bool) override { return aim ? ColliderList{aim} : ColliderList(); }
  // Counts the hit first and then lets the usual handling run, so the target still takes the
  // effects of the shot.
  void OnProjectileHit(Projectile* shot, UnitCollider* target, bool notAniEventAtk) override {
    ++struck;
    Base::OnProjectileHit(shot, target, notAniEventAtk);
  }
  bool Heard(eEventType type) const { return std::find(told.begin(), told.end(), type) != told.end(); }
};

// What surrounds a fight: the world, its camera, the play panel and a heroine.
class BattleStage : public ScreenStage {
 protected:
  explicit BattleStage(bool seen = false, const char* panelName = "GamePlayPanel") : ScreenStage(seen) {
    AppMgr::Instance().SceneType = AppMgr::eSceneType::Stage;
    world = NewObject("World")->Attach<World>();
    world->EnemyMgr = NewObject("Enemies")->Attach<BaseEnemyMgr>();
    // The cast gives null for a screen of another kind, so each later use of the panel is checked
    // first.
    panel = dynamic_cast<UIGamePlayPanel*>(manager->GetUI(panelName));
    world->UIPlay = panel;
    ResourceMgr& resources = ResourceMgr::Instance();
    SceneObject* effects =
        resources.Instantiate(resources.LoadResourceFromCache<ObjectTemplate>("Screens/ScreenEffect"));
    effects->HangUnder(&manager->object(), false);
    if (panel) panel->m_screenEffect = effects->Own<ScreenEffect>();

    SceneObject* rig = NewObject("CameraRig");
    auto* lens = NewObject("Camera", rig)->Attach<SceneCamera>();
    lens->isMain = true;
    // Sets all bits but that of the interface layer, so the battle camera leaves the screens to
    // their own camera.
    lens->layers = ~(1u << LayerCamera::kInterface);
    NewObject("Light", rig)->Attach<SceneLight>();
    camera = rig->Attach<InGameCamera>();
    world->InGameCamera = camera;

    player = NewObject("Heroine")->Attach<ToldPlayer>();
    player->SetHp(1000, 1000);
    world->Player = player;
    camera->SetPlayer(player);
    if (panel) panel->SetUIActive(true, false);
    // One frame runs with everything connected, so tests start from objects that have been through
    // their first step.
    engine.Frame(0.02f);
  }

  World* world;
  UIGamePlayPanel* panel;
  InGameCamera* camera;
  ToldPlayer* player;
};
