// Enemies that call others or strengthen themselves.
#include "game/battle/enemy/EnemyMinions.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/physics/Physics.h"
#include "game/app/Layers.h"
#include "game/battle/buffs/BattleOptionEnums.h"
#include "game/battle/enemy/ActionEnemyBase.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/rules/GameSupport.h"

// Minions may call minions of their own, but none that is being made because of them: that would never end.
std::vector<Ref<Enemy>> CreateMinions(const Enemy& caller) {
  // Shared by nested calls: an enemy made below may make its own minions before CreateEnemy
  // returns, so this holds the chain of table ids from the outermost caller inward. If 7 lists 8
  // and 8 lists 7, the inner call finds 7 here and leaves it out.
  static std::vector<int> callers;
  std::vector<Ref<Enemy>> minions;
  if (!caller.data()) return minions;
  // Pushed before the loop, so an enemy that lists itself is skipped too. The loop must not return
  // early, or the id would stay and block later calls.
  callers.push_back(caller.tableId());
  for (const std::string& piece : Split(caller.data()->MinionId, ',')) {
    int id = 0;
    // A piece that is no number is dropped and the rest of the list still counts. An id listed
    // twice gives two enemies, as only callers are checked.
    if (!ToNumber(Trimmed(piece), id)) continue;
    if (std::ranges::find(callers, id) != callers.end()) {
      LogErrorOnce("monster " + std::to_string(caller.tableId()) + " calls monster " + std::to_string(id) +
                   ", which calls it");
      continue;
    }
    Enemy* minion = GameSupport::CreateEnemy(id);
    if (!minion) continue;
    minion->IsSummonEnemy = true;
    minions.emplace_back(minion);
  }
  callers.pop_back();
  return minions;
}

// An empty list, or one whose references are all gone, counts as inactive.
bool IsAnyActive(const std::vector<Ref<Enemy>>& minions) {
  return std::ranges::any_of(minions, [](const Ref<Enemy>& minion) { return minion && minion->IsActivate(); });
}

// Brings its minions in around it. They are the same each time, so that the dead come back.
class ActionEnemySummonMinion : public ActionEnemyBase {
  CLASS(ActionEnemySummonMinion, ActionEnemyBase)
 public:
  eAnimation AniSummon{};

  ActionEnemySummonMinion() { actionCommand = eActionCommand::Summon; }

  void InitAfterOwnerInit() override {
    if (!mOwnerEnemy) return;
    // Made once here; each later summons only activates these same objects again.
    mListMinion = CreateMinions(*mOwnerEnemy);
    // The owner's list is appended to, not replaced, while mListMinion keeps just those that this
    // action may bring in.
    mOwnerEnemy->ListMinion.insert(mOwnerEnemy->ListMinion.end(), mListMinion.begin(), mListMinion.end());
  }
  void OnFrame() override {
    Base::OnFrame();
    // Frees the action for its next use once the last minion is gone. OnStart refuses to run while
    // the flag is set.
    if (mOwnerEnemy && mOwnerEnemy->SummoningMinion && !IsAnyActive(mListMinion)) mOwnerEnemy->SummoningMinion = false;
  }
  void OnStart(ActionParam param) override;
  Routine UpdateAction() override;

 private:
  void SummonMinions();
  std::vector<Vec3> FreePlaces() const;

  std::vector<Ref<Enemy>> mListMinion;
};
DESCRIBE(ActionEnemySummonMinion, AniSummon)
REGISTER_CLASS(ActionEnemySummonMinion)

void ActionEnemySummonMinion::OnStart(ActionParam param) {
  Base::OnStart(std::move(param));
  m_endUpdate = !mOwnerEnemy || mOwnerEnemy->SummoningMinion;
  if (m_endUpdate) return;
  if (const UnitCollider* target = m_owner->GetMainTargetCollider(true)) m_owner->LookAtTarget(target->GetCenterPos());
  Blend(AniSummon);
}

Routine ActionEnemySummonMinion::UpdateAction() {
  bool summoned = false;
  while (!m_endUpdate) {
    m_checkTime += m_owner->fixedDeltaTime();
    // The end is tested before the cut frame, so a cut frame at or behind the animation's length
    // brings nobody in.
    if (m_checkTime >= m_aniLength) {
      m_endUpdate = true;
    } else if (!summoned && m_checkTime >= m_aniCutFrameLength) {
      summoned = true;
      SummonMinions();
    }
    co_yield NextStep();
  }
}

// Who finds no place stays away.
void ActionEnemySummonMinion::SummonMinions() {
  std::vector<Vec3> places = FreePlaces();
  const Vec3 centre = m_owner->object().World().position;
  for (const Ref<Enemy>& minion : mListMinion) {
    if (!minion || places.empty()) continue;
    // Whole leaves out its upper bound: with 3 places the offset is 0, 1 or 2, so it never points
    // past the end.
    const auto place = places.begin() + Random::Whole(0, static_cast<int>(places.size()));
    minion->SetInitialPosition(*place, LookRotation(*place - centre));
    minion->Activate();
    // A used place is removed, so that no two minions share one. With 5 minions and 3 places, the
    // first 3 in the list appear.
    places.erase(place);
  }
  // Set even if nobody found a place; OnFrame then sees no active minion and clears it again.
  mOwnerEnemy->SummoningMinion = true;
}

std::vector<Vec3> ActionEnemySummonMinion::FreePlaces() const {
  constexpr float kAway = 2;  // metres
  constexpr std::uint32_t kWalls = 1u << +eLayer::Wall | 1u << +eLayer::Wall_Inside;
  const Vec3 centre = m_owner->object().World().position;
  std::vector<Vec3> places;
  for (int i = 0; i < std::ssize(m_owner->directions()); ++i) {
    const Vec3 way = m_owner->GetTargetDirection(m_owner.get(), i);
    // Just the two wall layers block a direction; other units standing there don't.
    if (!Physics::Ray(centre, way, kAway, kWalls)) places.push_back(centre + way * kAway);
  }
  return places;
}

// Runs all options that the enemy has for such a use.
class ActionEnemyUseBattleOption : public ActionEnemyBase {
  CLASS(ActionEnemyUseBattleOption, ActionEnemyBase)
 public:
  eAnimation StartAni{};

  ActionEnemyUseBattleOption() { actionCommand = eActionCommand::UseBattleOption; }

  void OnStart(ActionParam param) override {
    Base::OnStart(std::move(param));
    m_owner->ExecuteBattleOption(eBOTimingType::Use, 0, false, false, nullptr);
    // Without an animation the length is 0, and UpdateAction ends without waiting a single frame.
    m_aniLength = StartAni == eAnimation::None ? 0 : m_owner->PlayAniImmediate(StartAni);
  }
  Routine UpdateAction() override {
    for (; m_checkTime < m_aniLength; m_checkTime += m_owner->deltaTime()) co_yield NextStep();
  }
};
DESCRIBE(ActionEnemyUseBattleOption, StartAni)
REGISTER_CLASS(ActionEnemyUseBattleOption)
