/*
 * Runs the thing that enemies attack: its data, its fear, its hits and its death. Init ties it to
 * the player's navigator and the gauge, and sets OnHitEnd to follow the Hit action. The fixed step
 * keeps mbFear up to date, and OnHitEnd reads it to pick the idle animation to return to. OnHit
 * sends either a Hit action or, at no health, the death event.
 */
#include "game/battle/world/OtherObject.h"

#include "engine/physics/Physics.h"
#include "engine/render/Texture.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionParams.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/FLocalizeString.h"

REGISTER_CLASS(OtherObject)

constexpr int kAttackedText = 1518;

void OtherObject::SetData(int tableId) {
  Data = GameInfo::Instance().GetMonsterData(tableId);
  if (!Data) return;
  m_tableId = Data->ID;
  m_maxHp = m_curHp = static_cast<float>(Data->MaxHP);
  m_originalSpeed = m_curSpeed = Data->MoveSpeed;
  m_attackPower = static_cast<float>(Data->AttackPower);
  // Keeps what stands before the first slash: "a/b" gives "a". Without a slash, find returns npos
  // and the whole text stays.
  m_folder = Data->ModelPb.substr(0, Data->ModelPb.find('/'));
  Portrait = ResourceMgr::Instance().LoadFromAssetBundle<Texture>("icon", "icon/monster/" + Data->Portrait);
  HitCount = 0;
}

void OtherObject::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  Deactivate();
  Base::Init(tableId, type, faceAniControllerPath);
  if (ActionBase* hit = m_actionSystem ? m_actionSystem->GetAction(eActionCommand::Hit) : nullptr)
    hit->OnEndCallback = Bound(this, &OtherObject::OnHitEnd);
  Activate();
  SetKinematicRigidBody(true, false);
  mbFear = false;
  World* world = World::Current();
  if (!world) return;
  if (world->Player) world->Player->SetOtherObjectNavigator(this);
  world->UIPlay->ActiveNPCGauge(true, this);
}

void OtherObject::OnFixedStep() {
  Base::OnFixedStep();
  const Vec3 position = object().World().position;
  const bool enemies = !Physics::InSphere(position, FearDistance, 1u << +eLayer::Enemy).empty();
  // Goes on only when the answer changes, so that the idle animation isn't started anew at each
  // step.
  if (enemies == mbFear) return;
  mbFear = enemies;
  PlayAni(mbFear ? eAnimation::Idle02 : eAnimation::Idle01);
}

bool OtherObject::OnHit(Unit& by, eToExecuteType toExecuteType, AniEventRef event, float damage, bool& isCritical,
                        eHitState& hitState, Projectile* projectile, bool isUltimateSkill) {
  // The base goes first: hitState is passed by reference, and the lines below judge the hit by
  // what it holds afterwards.
  Base::OnHit(by, toExecuteType, event, damage, isCritical, hitState, projectile, isUltimateSkill);
  World* world = World::Current();
  if (hitState != eHitState::Success || !world) return false;
  ++HitCount;
  if (!isVisible)
    world->UIPlay->m_screenEffect->ShowHUD(FLocalizeString::Instance().GetText(kAttackedText), {}, false,
                                           Tables::Config().DefenceModeWarningNoticeDuration);
  if (m_curHp > 0) {
    // The gauge gets 0 as its last value when SetData found no row.
    world->UIPlay->UpdateNPCGauge(m_curHp, m_maxHp, Data ? Data->HPShow : 0);
    auto hit = std::make_shared<ActionParamHit>(
        &by, eBehaviour::Attack, by.GetAirAttackJumpPower() * floatingJumpPowerRatio, event->hitDir, event->hitEffectId,
        isCritical, by.aniEvent()->GetCurCutFrameLength(), hitState, event->atkAttr);
    CommandAction(eActionCommand::Hit, hit);
    return false;
  }
  PlayAni(eAnimation::Die);
  EventMgr::Instance().SendEvent(eEventSubject::World, eEventType::EVENT_GAME_OTHER_OBJECT_DEAD, this);
  return false;
}

void OtherObject::OnHitEnd() {
  // Without health no idle is played, so the Die animation that OnHit started isn't replaced from
  // here.
  if (m_curHp > 0) PlayAni(mbFear ? eAnimation::Idle02 : eAnimation::Idle01);
}
