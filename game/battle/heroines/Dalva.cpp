/*
 * A heroine whose drone does the shooting while she plays attack animations beside it. When the
 * game starts, her attack skill sets the drone's strength and habits, and only then is the drone
 * taken from her weapon, since its power is worked out from them. From then on OnFixedStep drives
 * everything: it stops the attack when the fight ends or is held back, switches her walk to the
 * enemies on and off, starts or ends the drone's fire as targets come and go, and moves her
 * animation along. IsDroneDefaultAttack is the state they share: true while the drone's attack is
 * on.
 */
#include "game/battle/heroines/Dalva.h"

#include <algorithm>

#include "game/app/InputController.h"
#include "game/battle/actions/ActionDash.h"
#include "game/battle/actions/ActionMoveByDirection.h"
#include "game/battle/actions/ActionParams.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/CostumeUnit.h"
#include "game/battle/player/DroneUnit.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/CmptRotateByDirection.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/BattleAround.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/CharData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/Director.h"

using BattleAround::InArena;

REGISTER_CLASS(Dalva)

static void Follow(DroneUnit& drone) {
  // Leaves a drone that already follows alone, so the command is not started over.
  if (drone.actionSystem()->IsCurrentAction(eActionCommand::DroneFollowOwner)) return;
  drone.CommandAction(eActionCommand::DroneFollowOwner, nullptr);
}

// ---- Set-up

void Dalva::Init(int tableId, eCharacterType type, const std::string& faceAniControllerPath) {
  Base::Init(tableId, type, faceAniControllerPath);
  if (auto* dash = m_actionSystem->GetAction<ActionDash>(eActionCommand::Defence))
    dash->cancelDuringSameActionCount = 0;
}

// Sets everything back to the values without the skill first, so it can be called again after a
// change. A first skill value of 20 gives an added ratio of 0.2, while the basic ratio drops from
// 1 to 0.5.
void Dalva::CheckDalvaAttack() {
  mDroneAttackRatio = 1;
  mDroneAddedAttackRatio = 0;
  mbHasAutoMove = mbDroneAutoAttack = false;
  if (auto* attack = dynamic_cast<ActionSelectSkillBase*>(ActionNamed(eActionCommand::Attack01, "ActionDalvaAttack"))) {
    mDroneAttackRatio = 0.5f;
    mDroneAddedAttackRatio = attack->GetValue1() / 100;
    mbHasAutoMove = attack->GetValue2() > 0;
    mbDroneAutoAttack = true;
  }
  // In the arena the drone attacks by itself even without the skill, and she does not walk by
  // herself even with it.
  if (InArena()) {
    mbDroneAutoAttack = true;
    mbHasAutoMove = false;
  } else if (!mbDroneAutoAttack) {
    EndDroneAttack();
  }
}

void Dalva::OnAfterChangeWeapon() {
  TakeDroneOfWeapon();
  // OnEventAtkPressStart does nothing while this is true, so it must be cleared for the new drone
  // to get its own attack command.
  IsDroneDefaultAttack = false;
  mActionHomingAtk =
      dynamic_cast<ActionSelectSkillBase*>(ActionNamed(eActionCommand::AttackDuringAttack, "ActionDalvaHomingAttack"));
}

void Dalva::TakeDroneOfWeapon() {
  const auto* item = m_costumeUnit ? m_costumeUnit->GetWeaponItemOrNull(mCurWeaponIndex) : nullptr;
  // Without an item the former drone stays; an item that brings no drone leaves Drone null, and
  // OnEventAtk then falls back on the base class.
  if (!item) return;
  Drone = dynamic_cast<DroneUnit*>(item->AddedUnitWeapon.get());
  if (!Drone) return;
  constexpr float kTick = 0.3f;
  SetDroneInitialPos();
  Drone->SetDroneUnit(DroneUnit::eDroneType::ByCharacter, this, -1, 0, kTick);
  // With 1000 attack power, a table share of 0.4, an added 0.2 and a ratio of 0.5, the drone gets
  // 1000 * 0.5 * 0.6 = 300.
  const float share = Tables::Battle().DalvaDroneAttackRatio + mDroneAddedAttackRatio;
  Drone->SetAttackPower(mDroneAttackRatio * m_attackPower * share);
  if (Drone->IsActivate()) Follow(*Drone);
  // Keeps the drone on the enemies' side when she herself stands on their layer.
  if (object().layer == +eLayer::Enemy) Drone->object().layer = +eLayer::EnemyClone;
}

void Dalva::SetDroneInitialPos() {
  if (!Drone) return;
  const Place& here = object().World();
  const float height = MainCollider ? MainCollider->height() : 0;
  // This offset turns with her, while the height is added unturned: a collider 1.5 high puts the
  // drone 1.8 above her position.
  const Vec3 beside = here.rotation * Vec3{1, 0, 0.5f};
  Drone->SetInitialPosition(here.position + beside + Vec3{0, 1.2f * height, 0}, here.rotation);
}

void Dalva::OnGameStart() {
  Base::OnGameStart();
  // Must come before OnAfterChangeWeapon, which reads the attack ratios set here.
  CheckDalvaAttack();
  OnAfterChangeWeapon();
  CloneWeaponUnits();
  mActionMove =
      dynamic_cast<ActionMoveByDirection*>(ActionNamed(eActionCommand::MoveByDirection, "ActionDalvaMoveByDirection"));
  if (mActionMove) mActionMove->SkipStopAni = mbHasAutoMove;
}

void Dalva::CloneWeaponUnits() {
  // Emptied first, so that a second call does not pile up clones.
  ListUnitWeaponClone.clear();
  const auto* skin = m_charData ? Tables::Game().FindWeapon(m_charData->EquipWeaponSkinTID) : nullptr;
  for (int slot = 0; slot < WEAPON_SLOTS; ++slot) {
    const auto* item = m_costumeUnit ? m_costumeUnit->GetWeaponItemOrNull(slot) : nullptr;
    if (!item) continue;
    // Added before the data is checked, so an item without data still has an empty list. A slot
    // without an item adds none: items in slots 0 and 2 end up in lists 0 and 1, so the index is
    // not the slot.
    auto& clones = ListUnitWeaponClone.emplace_back();
    std::shared_ptr<WeaponData> data = GameInfo::Instance().GetWeaponData(item->UID);
    if (!data) data = item->Data;
    if (!data || !data->TableData) continue;
    // An equipped skin gives its model to the clones of every slot.
    const std::string& model = (skin ? skin : data->TableData)->AddedUnitWeapon;
    for (int i = 0; i < UnitWeaponCloneCount; ++i) {
      Unit* clone = GameSupport::CreateUnitWeapon(model, true);
      if (!clone) continue;
      clone->SetClone();
      clones.emplace_back(clone);
    }
  }
}

void Dalva::OnMissionStart() {
  Base::OnMissionStart();
  if (!Drone) return;
  // The drone is woken before it is placed and commanded.
  if (!Drone->IsActivate()) Drone->Activate();
  SetDroneInitialPos();
  Drone->CommandAction(eActionCommand::DroneFollowOwner, nullptr);
  // Takes effect only if the drone has a target already; otherwise DroneFires starts the attack
  // later.
  if (mbDroneAutoAttack) OnEventAtkPressStart();
}

void Dalva::OnEndGame() {
  Base::OnEndGame();
  if (Drone) Drone->Deactivate();
}
// There her drone never rests. If each of its shots stopped whom it hits, nobody would ever reach her.
void Dalva::OnAfterCreateInPVP() {
  // The shots can only be changed on a drone that exists, so one is fetched first if need be.
  if (!Drone) OnAfterChangeWeapon();
  if (!Drone) return;
  for (const AniEventRef& shot : Drone->aniEvent()->GetAllAttackEvent(eAnimation::Attack01))
    for (const sProjectileInfo& info : shot->projectiles)
      if (info.projectile) info.projectile->ProjectileAtkAttr = Projectile::EProjectileAtkAttr::ONLY_DAMAGE;
  // It stays off until OnMissionStart wakes it.
  Drone->Deactivate();
}
void Dalva::OnAfterPVPBattle() {
  Base::OnAfterPVPBattle();
  if (Drone) Drone->Deactivate();
}

// ---- Buttons

void Dalva::OnEventAtk() {
  if (!Drone) return Base::OnEventAtk();  // her weapon brought none: she has to fight herself
  // With a drone, this button only tries a dash attack; the drone's fire hangs on the press and
  // release events below.
  TryDashAttack();
}

void Dalva::OnEventAtkPressStart() {
  if (IsDroneDefaultAttack || skipAttack || !Drone || !Drone->mainTarget()) return;
  IsDroneDefaultAttack = true;
  // The flag is set even if the drone is attacking already; only the command is spared.
  if (!Drone->actionSystem()->IsCurrentAction(eActionCommand::Attack01))
    Drone->CommandAction(eActionCommand::Attack01, nullptr);
}

void Dalva::OnEventAtkTouchEnd() {
  // Letting go of the button does not stop a drone that attacks by itself.
  if (!mbDroneAutoAttack) EndDroneAttack();
}

void Dalva::EndDroneAttack() {
  // Makes the call harmless when no attack is on, which matters because OnFixedStep calls it on
  // every step after the fight has ended.
  if (!IsDroneDefaultAttack) return;
  IsDroneDefaultAttack = false;
  mAniLength = CheckTime = 0;
  CurAtkAniIndex = 0;
  IgnoreAction = eActionCommand::None;
  SetSpeedRateBySprint(0);
  if (Drone && Drone->IsActivate()) Follow(*Drone);

  const ActionBase* current = m_actionSystem->currentAction();
  // If she is dead or busy with another action, her animation is left alone. AttackDuringAttack is
  // the exception, as it belongs to the attack that ends here.
  if (m_curHp <= 0 || (current && current->actionCommand != eActionCommand::AttackDuringAttack)) return;
  PlayAni(eAnimation::Idle01);
  // If the stick is held at this moment, she walks on at once instead of standing idle until the
  // next input.
  const Vec3 stick = mInput ? mInput->GetRawDirection() : Vec3();
  if (stick != Vec3())
    CommandAction(eActionCommand::MoveByDirection, std::make_shared<ActionParamMoveByDirection>(stick, true));
}

// ---- Walking to the enemies by herself

void Dalva::SetAutoMove(bool on) {
  if (!mbHasAutoMove || InArena()) return;
  const ActionBase* current = m_actionSystem->currentAction();
  // Her own walking action does not count as busy, any other does.
  const bool busy =
      (mInput && mInput->isPause) || (Drone && Drone->mainTarget()) || (current && current != mActionMove.get());
  IsAutoMove = on && !busy;
  // Stops the former search before a new one starts, so that two never steer her at once.
  Halt(mCrUpdateFindPath);
  if (IsAutoMove) {
    Run(UpdateFindPath(), mCrUpdateFindPath);
  } else if (!on) {
    // Clears and sends the direction only when switching off was asked for. A request to switch on
    // that is turned down because she is busy leaves the direction as it is.
    mInputDir = {};
    SendInputAutoEvent();
  }
}

// ---- Each step

bool Dalva::FightHasEnded() const {
  const World* world = World::Current();
  const auto* arena = dynamic_cast<const WorldPVP*>(world);
  // An arena fight that has not begun counts as ended too, which keeps the drone quiet until the
  // start.
  return (arena && !arena->IsBattleStart) || (world && world->IsEndGame) || m_curHp <= 0;
}

bool Dalva::IsHeldBack() const {
  return !IsMissionStart || Director::IsPlaying || (mInput && mInput->isPause);
}

void Dalva::OnFixedStep() {
  Base::OnFixedStep();
  if (!Drone) return;
  constexpr float kLost = 5;
  // A drone more than 5 units away is put back beside her, except during a cutscene.
  if (!Director::IsPlaying && Distance(Drone->object().World().position, object().World().position) > kLost)
    SetDroneInitialPos();
  if (FightHasEnded()) return EndDroneAttack();
  if (IsHeldBack()) {
    // A cutscene acts like letting go of the button; the other reasons for holding back leave the
    // attack on and only restart her animations.
    if (Director::IsPlaying) OnEventAtkTouchEnd();
    CurAtkAniIndex = 0;
    CheckTime = 0;
    return;
  }

  if (mbHasAutoMove) {
    if (!IsAutoMove && !m_actionSystem->currentAction())
      SetAutoMove(true);
    else if (IsAutoMove && Drone->mainTarget())
      SetAutoMove(false);
  }
  const BaseEnemyMgr* enemies = BattleAround::Enemies();
  // DroneFires must be asked first: it is also what looks for a target, and would never run if a
  // missing target ended the condition before it.
  if (!DroneFires() || !Drone->mainTarget() || (enemies && enemies->IsAllMonsterDeactive())) return;

  Dance();
  // Once this action is under way, Dance leaves her alone until it is over.
  if (mActionHomingAtk && mActionHomingAtk->PossibleToUse) CommandAction(eActionCommand::AttackDuringAttack, nullptr);
}

// Begins and ends its attack as targets come and go; says whether it attacks now.
bool Dalva::DroneFires() {
  // Losing the target ends the attack and lets her walk towards the next enemy, if her skill
  // allows it.
  if (IsDroneDefaultAttack && !Drone->mainTarget()) {
    EndDroneAttack();
    SetAutoMove(true);
    return false;
  }
  if (skipAttack) {
    EndDroneAttack();
    Drone->SetMainTarget(nullptr);
    return false;
  }
  // Without a target, this step only looks for one; the attack can begin on a later step that
  // finds it set. Once begun, the same call already returns true.
  if (mbDroneAutoAttack && !IsDroneDefaultAttack) {
    if (Drone->mainTarget())
      OnEventAtkPressStart();
    else
      Drone->GetMainTargetCollider(true, 0, false, false);
  }
  return IsDroneDefaultAttack;
}

bool Dalva::IsCurrentAniAttack() const {
  return m_aniEvent && std::find(DefaultAttackAnis.begin(), DefaultAttackAnis.end(), m_aniEvent->curAniType()) !=
                           DefaultAttackAnis.end();
}

void Dalva::PlayAttackAni(int index) {
  if (DefaultAttackAnis.empty()) return;
  // With four animations, index 4 becomes 3, so the last one repeats for as long as the attack
  // goes on. The check for an empty list keeps this from giving -1.
  CurAtkAniIndex = std::min(index, static_cast<int>(DefaultAttackAnis.size()) - 1);
  CheckTime = 0;
  mAniLength = PlayAniImmediate(DefaultAttackAnis[CurAtkAniIndex]);
}

void Dalva::Dance() {
  // Any action of her own takes precedence over the attack animations.
  if (m_actionSystem->currentAction()) return;
  const bool wasHit = m_actionSystem->BeforeActionCommand == eActionCommand::Hit;
  // After a hit, what she plays is no longer an attack, so the series starts over from its first
  // animation.
  if (wasHit && !IsCurrentAniAttack()) return PlayAttackAni(0);
  if (m_aniEvent->curAniType() == eAnimation::Idle01) PlayAttackAni(0);
  CheckTime += fixedDeltaTime();
  // An animation of 0.5 seconds gives way to the next on the step that brings CheckTime to 0.5 or
  // more; PlayAttackAni sets the time back to 0.
  if (CheckTime >= mAniLength) PlayAttackAni(CurAtkAniIndex + 1);
  // She faces the drone's target, not one of her own. OnFixedStep has made sure that there is one
  // before it calls Dance.
  cmptRotate()->LookAtTarget(Drone->mainTarget()->object().World().position, 1);
}
