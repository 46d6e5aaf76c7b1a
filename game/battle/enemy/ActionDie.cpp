/*
 * Runs the end of an enemy as an action: a death, a departure through a portal or the fall of a
 * gate. A death takes one of two paths, chosen at its start by whether there is a "BossDie" scene
 * for it. Without one, the death animation plays out, then OnEnd brings the next form and reports
 * the end. With one, UpdateAction starts the scene, and EndBossDie, the callback handed to it,
 * does that work instead. The next form takes the place of the old one and becomes the world's
 * boss.
 */
#include <algorithm>

#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/enemy/EnemyActions.h"
#include "game/battle/enemy/EnemyGate.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/GameUIManager.h"

// The layers of models while a cut scene shows them: walls, signs and effects on them stay where they are.
void ShowInCutScene(Unit& unit, bool shown) {
  const int layer = +(shown ? eLayer::Default : eLayer::Enemy);
  constexpr eLayer kStay[] = {eLayer::Wall, eLayer::TransparentFX, eLayer::BattleAreaPortal};
  unit.object().VisitBranch([&](SceneObject& object) {
    if (std::ranges::none_of(kStay, [&](eLayer stays) { return object.layer == +stays; })) object.layer = layer;
    return true;
  });
  unit.checkRayCollision = !shown;
}

void StopHeroine() {
  const World* world = World::Current();
  if (world && world->Player && world->Player->actionSystem()) world->Player->actionSystem()->CancelCurrentAction();
  PutHeroineOnGround();
}

// Leaves her alone if she is on the ground already; otherwise she goes to posOnGround and keeps
// her rotation.
void PutHeroineOnGround() {
  const World* world = World::Current();
  Player* player = world ? world->Player.get() : nullptr;
  if (player && !player->isGrounded) player->SetInitialPosition(player->posOnGround, player->object().World().rotation);
}

// An enemy's death, up to the moment when it dissolves.
class ActionDie : public ActionEnemyBase {
  CLASS(ActionDie, ActionEnemyBase)
 public:
  ActionDie();
  void Init(int tableId, const SkillRows& extraRows) override;
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;
  void OnEnd() override;

 private:
  void TellWorld(float duration);
  void AdvanceTutorial();
  void EndBossDie();
  void BringNextForm(Enemy& next);
  // Also null where the owner is no Enemy, so a result that isn't null proves mOwnerEnemy is set.
  Enemy* NextForm() const { return mOwnerEnemy ? mOwnerEnemy->ChangeEnemy.get() : nullptr; }

  // Set anew by each OnStart. It decides whether OnEnd or EndBossDie finishes the death, so it
  // must not change in between.
  bool mHasDirector = false;
  eAnimation mCurAni = eAnimation::Die;  // None: there is nothing to wait for
};
REGISTER_CLASS(ActionDie)

ActionDie::ActionDie() {
  actionCommand = eActionCommand::Die;
}

void ActionDie::Init(int tableId, const SkillRows& extraRows) {
  Base::Init(tableId, extraRows);
  SetNextAction(eActionCommand::None, nullptr);
}

void ActionDie::OnStart(ActionParam param) {
  Base::OnStart(param);
  m_owner->SetDie();
  if (m_owner->MainCollider) m_owner->MainCollider->Enable(true);
  if (m_owner->isGrounded)
    m_owner->SetDieRigidbody();
  else
    m_owner->SetFallingRigidBody(true);
  // The form that this one replaced goes too: it is marked dead and deactivated.
  if (Unit* before = m_owner->beforeChangeUnit.get()) {
    before->SetDie();
    before->Deactivate();
  }

  World* world = World::Current();
  const bool byWorld = world && world->HasDirector("BossDie");
  // The world's scene counts only for a boss, a scene of the unit's own for every grade.
  mHasDirector = (m_owner->grade() == eGrade::Boss && byWorld) || m_owner->HasDirector("BossDie");
  Unit* child = m_owner->child();
  if (mHasDirector) {
    mCurAni = eAnimation::None;
    m_owner->PlayAniImmediate(eAnimation::Idle01);
    // Under a scene the child is only marked dead; it gets no Die action, because the return below
    // comes before that command.
    if (child) child->SetDie();
    if (!byWorld) {
      if (!m_owner->GetDirector("BossDie")->listAnimationActorInfo.empty()) ShowInCutScene(*m_owner, true);
      // Needed besides ShowInCutScene, which is skipped when the scene lists no actors and so
      // would leave the ray check as it was.
      m_owner->checkRayCollision = false;
    }
    TellWorld(m_owner->grade() == eGrade::Boss && byWorld ? world->GetDirectorDuration("BossDie")
                                                          : m_owner->GetDirectorDuration("BossDie"));
    return;
  }

  if (child) {
    // Whatever the child is doing is cancelled first, so that the Die command doesn't meet a
    // running action.
    if (child->actionSystem()) child->actionSystem()->CancelCurrentAction();
    child->CommandAction(eActionCommand::Die, nullptr);
  }
  // Stays None for a model without a Die animation, and UpdateAction then has nothing to wait for.
  mCurAni = eAnimation::None;
  if (m_owner->aniEvent()->HasAni(eAnimation::Die)) {
    const auto how = ParamAs<ActionParamDie>(param);
    // DownDie needs a parameter that says Down; with no parameter or another state it is Die.
    mCurAni = how && how->state == ActionParamDie::eState::Down ? eAnimation::DownDie : eAnimation::Die;
    m_owner->PlayAniImmediate(mCurAni);
  }
  TellWorld(0);
}

// A boss with a next form sends nothing. With two forms, the first death is silent and only the
// second, whose NextForm is null, sends EVENT_GAME_ENEMY_BOSS_DIE. The duration is that of the
// scene, or 0 without one; deaths of other grades don't pass it on.
void ActionDie::TellWorld(float duration) {
  if (m_owner->grade() != eGrade::Boss) {
    EventMgr::Instance().SendEvent(eEventSubject::World, eEventType::EVENT_GAME_ENEMY_DEAD, nullptr);
  } else if (!NextForm()) {
    auto event = std::make_shared<EndGameEvent>();
    event->Set(eEventType::EVENT_GAME_ENEMY_BOSS_DIE, duration);
    EventMgr::Instance().SendEvent(event);
  }
}

Routine ActionDie::UpdateAction() {
  if (!mHasDirector) {
    while (mCurAni != eAnimation::None && m_owner->aniEvent()->IsAniPlaying(mCurAni) == eAniPlayingState::Playing)
      co_yield NextFrame();
    m_owner->ShowShadow(false);
    co_return;
  }

  // Two seconds of real time. A form that another follows leaves the fight at once, and only its scene shows it still;
  // this slice runs to its end.
  const float wait = 2 * Clock::Scale();
  if (!NextForm()) {
    // The factor cancels the clock's scale: at a scale of 0.5 this asks for 1 scaled second, which
    // takes 2 real ones.
    co_yield Seconds(wait);
  } else {
    mOwnerEnemy->Deactivate();
    m_owner->object().SwitchOn(true);
  }
  World* world = World::Current();
  if (!world) co_return;
  world->InGameCamera->ExcludCullingMask(+eLayer::Player);
  if (world->HasDirector("BossDie"))
    world->PlayDirector("BossDie", Bound(this, &ActionDie::EndBossDie));
  else
    m_owner->PlayDirector("BossDie", Bound(this, &ActionDie::EndBossDie));
}

// Sets the closing state itself and doesn't call Base::OnEnd. The tutorial moves on whichever path
// the death took.
void ActionDie::OnEnd() {
  isPlaying = false;
  m_curCancelDuringSameActionCount = 0;
  AdvanceTutorial();
  // The scene's callback does the rest. Going on here would bring the next form a second time.
  if (mHasDirector) return;
  if (Enemy* next = NextForm()) BringNextForm(*next);
  if (OnEndCallback) OnEndCallback();
}

// The first enemy of the lesson is down: on to its second step.
void ActionDie::AdvanceTutorial() {
  UserData& user = GameInfo::Instance().UserData();
  World* world = World::Current();
  // Only step 1 gets through. The next line stores step 2, so the deaths that follow change
  // nothing here.
  if (!world || !GameSupport::IsInGameTutorial() || user.GetTutorialStep() != 1) return;
  user.SetTutorial(user.GetTutorialState(), 2);
  if (GameUIManager* screens = GameUIManager::Instance()) screens->HideUI("SkillTrainingPanel", false);
  world->ShowTutorialHUD(2, 5);
  world->ActiveEnemyMgrOnTutorial();
}

// Called through the scene's callback. It first puts the model back on the Enemy layer and turns
// its ray check on again, undoing what the scene needed.
void ActionDie::EndBossDie() {
  ShowInCutScene(*m_owner, false);
  if (Enemy* next = NextForm()) {
    // UpdateAction switched this object on again for the scene only; now the next form takes its
    // place.
    m_owner->object().SwitchOn(false);
    BringNextForm(*next);
    // OnEndCallback isn't called on this path, whereas OnEnd calls it after a next form as well.
    return;
  }
  m_owner->ShowShadow(false);
  if (OnEndCallback) OnEndCallback();
}

// Expects a next form from NextForm, since it reads mOwnerEnemy unchecked. The order matters: the
// form is placed and activated before the enemy manager gets it, and it receives the stage's
// options before those timed for GameStart run, or the stage's would miss that moment.
void ActionDie::BringNextForm(Enemy& next) {
  World* world = World::Current();
  if (!world) return;
  world->SkipControllerPauseInWorldPause = false;
  PutHeroineOnGround();

  next.ShowMesh(true);
  next.SetInitialPosition(m_owner->object().World().position, m_owner->object().World().rotation);
  next.myBattleSpawnPoint = mOwnerEnemy->myBattleSpawnPoint;
  next.SetGroundedRigidBody();
  next.Activate();
  world->EnemyMgr->AddEnemy(&next);
  world->EnemyMgr->SpawnEnemy();
  // It doesn't appear as others do, who then get what they are given.
  if (world->StageData) BattleAreaManager::GiveStageBOSet({Ref<Unit>(&next)}, world->StageData->StageBOSet);
  next.ExecuteBattleOption(eBOTimingType::GameStart, 0, false, false, nullptr);
  world->ChangeBoss(&next);
}

// An enemy that leaves through a portal.
class ActionDisappear : public ActionEnemyBase {
  CLASS(ActionDisappear, ActionEnemyBase)
 public:
  ActionDisappear() { actionCommand = eActionCommand::Disappear; }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    m_owner->StopBT();
  }
  // The event carries the owner, and OnDie has run by the time it is sent. The action then lasts
  // one more frame.
  Routine UpdateAction() override {
    m_owner->OnDie();
    EventMgr::Instance().SendEvent(eEventSubject::World, eEventType::EVENT_GAME_PASS_PORTAL, m_owner.get());
    co_yield NextFrame();
  }
  // Neither Base::OnEnd nor OnEndCallback is called here; only the state of the action is reset.
  void OnEnd() override {
    isPlaying = false;
    m_curCancelDuringSameActionCount = 0;
  }
};
REGISTER_CLASS(ActionDisappear)

// A gate falls apart. It is down for good then: its end begins no further death.
class ActionGateDie : public ActionBase {
  CLASS(ActionGateDie, ActionBase)
 public:
  ActionGateDie() { actionCommand = eActionCommand::Die; }
  void Init(int tableId, const SkillRows& extraRows) override {
    Base::Init(tableId, extraRows);
    // Null if the owner is no gate; the animation still plays then, but SetDie is skipped.
    mOwnerGate = dynamic_cast<EnemyGate*>(m_owner.get());
  }
  void OnStart(ActionParam param) override {
    Base::OnStart(param);
    // A gate that comes here with no hit points left isn't set dead again; one that still has some
    // is.
    if (mOwnerGate && mOwnerGate->curHp() > 0) mOwnerGate->SetDie();
    // The length returned here is how long UpdateAction waits.
    m_aniLength = m_owner->PlayAni(eAnimation::Die, 0, false);
  }
  Routine UpdateAction() override { co_yield Seconds(m_aniLength); }
  void OnEnd() override {
    Base::OnEnd();
    SetNextAction(eActionCommand::None, nullptr);
  }

 private:
  Ref<EnemyGate> mOwnerGate;
};
REGISTER_CLASS(ActionGateDie)
