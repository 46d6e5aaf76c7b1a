/*
 * Plays the heroines' skills in a running stage and checks that they end, hit or miss as listed,
 * and give back what they changed. StartStage brings a heroine before enemies; Learn and Prefer
 * then make one skill hers to use, Meet puts everyone in place, and Start or PressFor sets it off.
 * Around is read after Meet and before the skill, so that ExpectNothingLeft can compare the scene
 * with it later. The tests differ in what happens meanwhile: nothing, hits, another weapon, her
 * death or a retreat to the lobby. The fixture's game run, heroine and starting place are shared
 * by its helpers, and learned skills pile up within a test.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <random>
#include <set>
#include <string>
#include <vector>

#include "engine/audio/SoundSource.h"
#include "engine/effects/Particles.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/battle/BattleEvents.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionData.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/Projectile.h"
#include "game/battle/world/WorldStage.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/FManager.h"
#include "tests/support/GameRun.h"

namespace {

using enum eActionCommand;

// Must be her id in the list below. ExpectNothingLeft doesn't ask her to stand in Idle01 at the
// end.
constexpr int kDalva = 8;
constexpr int kSkill = 2, kUpgrade = 4;  // Types of rows: what she learns, and what improves it

// What one run of the suite is about. The id is the CharacterID of the skill table, and the name
// is also looked for in the names of weapon skills.
struct HeroineCase {
  int id;
  const char* name;
  std::vector<std::string> strikeNobody;  // of her skills

  // A skill that isn't listed is expected to hurt, so a new one in the table is held to that until
  // it is named here.
  bool Strikes(const std::string& skill) const {
    return std::find(strikeNobody.begin(), strikeNobody.end(), skill) == strikeNobody.end();
  }
};

// A heroine joins by a line here. All her skills of the table are tried, and what her template brings.
const HeroineCase kHeroines[] = {
    {1, "Veyra", {"VeyraExtreamEvade", "VeyraTeleport"}},
    {2, "Nadrel", {"NadrelExtreamEvade", "NadrelTeleport"}},
    {3, "Pendra", {}},
    {4, "Wessa", {"WessaEvadeBlackhole"}},
    {5, "Tiverne", {"TiverneExtreamEvade", "TiverneCounterAttack"}},
    {6, "Quelta", {"QueltaExtreamEvade", "QueltaUSkill"}},
    {7, "Ferrow", {}},
    {8, "Dalva", {"DalvaEvadeHealing", "DalvaAttack"}},
    {9, "Zorrel", {"ZorrelExtreamEvade", "ZorrelCounterAttack"}},
    {10, "Halvi", {"HalviExtreamEvade", "HalviCounterAttack", "HalviTeleport"}},
    {11, "Tomira", {}},
    {12, "Pelune", {"PeluneExtreamEvade"}},
    {13, "Soveth", {}},
};

// Who acts and what goes on around her: other units, shots, effects and sounds.
using Traces = std::multiset<std::string>;
// A multiset, so two shots of one name count as two and a second one left behind is noticed.
Traces Around() {
  Traces all;
  // Players themselves are left out, as they come and go with the stage; their clones count.
  for (const Unit* unit : Scenes::FindAll<Unit>())
    if (unit->IsActivate() && (unit->isClone() || !dynamic_cast<const Player*>(unit))) all.insert(unit->object().name);
  for (const Projectile* shot : Scenes::FindAll<Projectile>())
    if (shot->IsActivate()) all.insert(shot->object().name);
  for (const Particles* effect : Scenes::FindAll<Particles>())
    if (effect->playing()) all.insert(effect->object().name);
  // Only loops, since other sounds end by themselves. They share one name, so their number counts
  // and not which ones they are.
  for (const SoundSource* sound : Scenes::FindAll<SoundSource>())
    if (sound->loops && sound->Sounding()) all.insert("a sound");
  return all;
}

class HeroineSkills : public testing::TestWithParam<HeroineCase> {
 protected:
  // Enemies get a million hit points, so that they outlast a skill and their loss can be measured.
  // This must come before the stage starts and its enemies appear.
  HeroineSkills() {
    for (auto& monster : monsters) usualHp.push_back(std::exchange(monster.MaxHP, 1000000));
    StartStage();
  }
  // The table is not the fixture's own, so the usual values go back for whoever uses it next.
  ~HeroineSkills() override {
    for (std::size_t i = 0; i < monsters.size(); ++i) monsters[i].MaxHP = usualHp[i];
  }

  // With two weapons, and enemies before her.
  void StartStage() {
    // May run again within a test, as in the one about the lobby, and adds a heroine or a second
    // weapon only if the account has none.
    const int id = GetParam().id;
    NetLocalSvr& server = run.account.server();
    if (!run.account.info().GetCharDataByTableID(id)) server.AddChar(id);
    auto record = run.account.info().GetCharDataByTableID(id);
    // The tests change weapons, which takes a second one. Nadrel, whose id is 2, gets number 2001.
    if (!record->EquipWeapon2UID) record->EquipWeapon2UID = server.AddWeapon(id * 1000 + 1);
    run.StartStage(1, id);
    her = run.heroine();
    // The pointer stays null if the stage gives no heroine, so each test asserts it first.
    if (!her) return;
    // She walks ahead until enemies are there, and then stands still.
    run.Stick(0, 1);
    run.WaitFor([this] { return run.EnemiesAlive() > 0; });
    run.Stick(0, 0);
    run.Seconds(2);  // they appear
    // Meet brings her back to this spot each time, wherever the last skill took her.
    place = her->object().World().position;
  }

  // Gives her the action of a table row, together with the row that ParentsID names if there is
  // one. Null means that no action came of it.
  ActionBase* Learn(const GameTable::CharacterSkillPassive::Param& row) {  // unless she knows it
    const auto* improved = Tables::Game().FindCharacterSkillPassive(row.ParentsID);
    if (!her->actionSystem()->GetActionOrNullByTableId<ActionBase>(row.ID))
      her->AddSelectSkillAction(row, improved ? SkillRows{improved} : SkillRows());
    return her->actionSystem()->GetActionOrNullByTableId<ActionBase>(row.ID);
  }
  // Calls use for each of her rows that names an action, improvements included. An assertion that
  // fails inside use only leaves that call, and the next skill follows; one that fails here ends
  // the loop, but not the test around it.
  template <class F>
  void EachSkill(F use) {
    for (const auto& row : Tables::Game().CharacterSkillPassives) {
      if (row.CharacterID != GetParam().id || row.SkillAction.empty()) continue;
      SCOPED_TRACE(row.SkillAction + ", skill " + std::to_string(row.ID));
      ActionBase* action = Learn(row);
      ASSERT_TRUE(action) << "there is no such class";
      use(*action, row);
    }
  }
  // Of several skills for one command, she uses this one.
  void Prefer(ActionBase& action) {
    // Her choice goes by the order of ListAction. The others keep their order behind the preferred
    // one, which holds until Prefer is called again.
    std::stable_partition(her->actionSystem()->ListAction.begin(), her->actionSystem()->ListAction.end(),
                          [&](const Ref<ActionBase>& other) { return other.get() == &action; });
  }

  // The enemies stand before her and only take hits.
  void Meet() {
    her->SetInitialPosition(place, {});
    float aside = 0;
    for (const Ref<Unit>& enemy : her->GetEnemyList(true)) {
      // Her enemies neither attack nor walk off, so that what changes later comes from her skill.
      enemy->skipAttack = true;
      enemy->StopBT();
      enemy->actionSystem()->CancelCurrentAction();
      enemy->holdPositionRef = 1;
      enemy->AddHpPercentage(eToExecuteType::Unit, 100);
      enemy->SetInitialPosition(place + Vec3{aside, 0, 1.6f}, Euler({0, 180, 0}));
      // They line up to both sides in turn: 0, 1.2, -1.2, 2.4, -2.4 and so on, at 1.6 metres
      // before her.
      aside = aside > 0 ? -aside : 1.2f - aside;
    }
    // Filled up here, so that neither a lack of points nor an earlier wound gets in the way of the
    // skill. Try reads her points only after this.
    her->AddSp(1e4f);
    her->AddHpPercentage(eToExecuteType::Unit, 100);
    run.Seconds(0.3f);
  }

  float EnemyHp() const {
    float sum = 0;
    for (const Ref<Unit>& enemy : her->GetEnemyList(true)) sum += enemy->curHp();
    return sum;
  }

  // As the player, the dash or another move would.
  void Start(eActionCommand command) {
    // Some commands need a param or a state of hers before they can begin; that is prepared here.
    // A refusal leaves only this method, so the caller still runs its own checks.
    ActionParam param;
    if (command == ExtreamEvade) {
      param = std::make_shared<ActionParamExtreamEvade>(eAnimation::Dash, 0.0f, Vec3(), 0.0f);
      for (const Ref<Unit>& enemy : her->GetEnemyList(true)) enemy->holdPositionRef = 0;  // she may hold them herself
    }
    if (command == AirDownAttack || command == JumpAttack) {
      using enum ActionParamUpperJump::eCheckFallingType;
      // Both begin in the air, so she jumps first and has 0.3 seconds to leave the ground.
      her->CommandAction(UpperJump, std::make_shared<ActionParamUpperJump>(12.0f, IsFfalling, false));
      run.Seconds(0.3f);
    }
    // Skills of weapons and supporters take their strength and duration from a battle option. It
    // is made up here, with 1 for each value, so that none of them works with nothing.
    if (ActionSystem::IsSupporterAction(command) || command > __StartWpnSkill) {
      auto option = std::make_shared<sBattleOptionData>();
      option->value = option->value2 = 1;
      option->value3 = option->duration = option->tick = 1;
      param = std::make_shared<ActionParamFromBO>(option);
    }
    const ActionBase* begun = her->CommandAction(command, param);
    ASSERT_TRUE(begun || ActionSystem::IsSupporterAction(command)) << "refused";     // those run beside her own
    if (command == GroundSkillCombo || command == AirShotAttack) her->OnEventAtk();  // they go on as often as asked
    // Charging takes a further step: two seconds pass, and then the current action is updated with
    // a null param.
    if (command != ChargingAttack) return;
    run.Seconds(2);
    her->actionSystem()->currentAction()->OnUpdating(nullptr);
  }

  // The end of an action alone isn't enough: she must be back on the ground, without super armour,
  // and neither in an ultimate skill nor in a dodge. Both action systems count, since supporters
  // act in the second.
  bool IsFree() const {
    return !her->actionSystem()->currentAction() && !her->actionSystem2()->currentAction() && her->isGrounded &&
           her->CurrentSuperArmor == eSuperArmor::None && !her->UsingUltimateSkill && !her->ExtreamEvading;
  }
  // A learned skill may go on after its action, so it has to report its own end as well.
  bool IsFree(const ActionBase& action) const {
    const auto* skill = dynamic_cast<const ActionSelectSkillBase*>(&action);
    return IsFree() && (!skill || skill->IsSkillEnd);
  }

  // Some effects may still fade.
  void ExpectNothingLeft(const Traces& before) {
    std::string left;
    // Looks every half second for up to 15 seconds and stops as soon as nothing is left over.
    for (float seconds = 0; seconds < 15; seconds += 0.5f) {
      left.clear();
      // Each trace found uses up one of those expected: with one sound before and two now, the
      // second is left. Traces that have gone since are no failure.
      Traces expected = before;
      for (const std::string& trace : Around())
        if (auto found = expected.find(trace); found != expected.end())
          expected.erase(found);
        else
          left += trace + ", ";
      if (left.empty()) break;
      run.Seconds(0.5f);
    }
    EXPECT_EQ(left, "");
    const InGameCamera& camera = *run.world()->InGameCamera;
    EXPECT_EQ(camera.Mode, eCameraMode::DEFAULT);
    EXPECT_FALSE(camera.UsingUserSetting());
    // Camera, time, speed, layers and input outlast the action that changes them, so a skill that
    // is cut short could leave them altered without leaving a trace in the scene.
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_TRUE(her->IsShowMesh);
    EXPECT_TRUE(her->aniEvent()->curAniType() == eAnimation::Idle01 || GetParam().id == kDalva) << "she doesn't stand";
    EXPECT_TRUE(her->checkRayCollision);
    EXPECT_FALSE(her->TemporaryInvincible);
    EXPECT_EQ(her->CurrentSuperArmor, eSuperArmor::None);
    EXPECT_EQ(her->speed(), her->originalSpeed());
    EXPECT_EQ(her->object().layer, +eLayer::Player);
    EXPECT_TRUE(Physics::LayersCollide(+eLayer::Player, +eLayer::Enemy));
    EXPECT_FALSE(her->Input()->isPause);
    EXPECT_EQ(+her->Input()->LockBtn, 0);
  }

  // What the player presses for it. False for what comes by itself, out of a dodge or out of a flinch.
  bool PressFor(eActionCommand command) {
    const AniEvent& ani = *her->aniEvent();
    // Open from timingHoldFrame to the end of the animation now playing. A frame of 0 means that
    // the animation has no such window.
    const auto windowIsOpen = [&] {
      const sAniInfo* info = ani.GetAniInfo(ani.curAniType());
      return info && info->timingHoldFrame > 0 && ani.GetCurrentFrame() >= info->timingHoldFrame;
    };
    const auto strike = [&](int blows) {
      for (; blows > 0; --blows) {
        run.Press(eKeyKind::Attack);
        run.Seconds(0.25f);
      }
    };
    constexpr float kHeld = 0.5f;
    switch (command) {
      // Both begin with a dash, and the second press decides: another dash makes it a teleport, an
      // attack makes it a rush.
      case RushAttack:
      case Teleport:
        run.Press(eKeyKind::Dash);
        run.Press(command == Teleport ? eKeyKind::Dash : eKeyKind::Attack);
        return true;
      case HoldingDefBtnAttack:
        run.Press(eKeyKind::Dash, kHeld);
        return true;
      case ChargingAttack:
        run.Press(eKeyKind::Attack, 1.2f);
        return true;
      case AttackDuringAttack:  // on the last blow of the combo at the latest
        strike(3);
        run.Press(eKeyKind::Attack, kHeld);
        return true;
      case GroundSkillCombo:
        strike(4);
        // Four presses should lead to the last blow. The button may only be held once that blow is
        // playing, so this waits up to two seconds for it.
        run.WaitFor([&] { return ani.curAniType() == eAnimation::Attack04; }, 2);
        run.Seconds(0.3f);
        run.Press(eKeyKind::Attack, kHeld);
        return true;
      case TimingHoldAttack:
        run.Press(eKeyKind::Attack);
        run.WaitFor(windowIsOpen, 1);
        run.Press(eKeyKind::Dash);
        return true;
      default:
        return false;
    }
  }

  // Sends the event of a direct hit on her, with the first enemy as the striker, so there must be
  // one. No enemy has to reach her for it, as Meet keeps them from attacking.
  void BeHit(eBehaviour how) {
    const auto blow = AniEvent::CreateEvent(how, 1, eHitDirection::None, eAttackDirection::Skip, 0, 0, 1);
    const std::vector<Ref<UnitCollider>> targets{her->MainCollider};
    auto attack = std::make_shared<AttackEvent>();
    attack->Set(eEventType::EVENT_BATTLE_ON_DIRECT_HIT, her->GetEnemyList(true).front().get(), eToExecuteType::Unit,
                blow, 1, eAttackDirection::Skip, false, 0, 0, &targets, 0, false, false, false, 0, false);
    EventMgr::Instance().SendEvent(attack);
  }

  // A rush for which she stays where she is.
  static bool SendsDrone(const ActionBase& action) {
    // An action whose TableId has no row counts as an ordinary rush.
    const auto* row = Tables::Game().FindCharacterSkillPassive(action.TableId);
    return row && row->SkillAction == "DalvaThrowDrone";
  }

  // The whole check of one skill, from its start until it can be used again. Pass strikes as false
  // for those that must leave the enemies' hit points alone.
  void Try(ActionBase& action, bool strikes) {
    Prefer(action);
    Meet();
    const Traces before = Around();
    const float hp = EnemyHp(), sp = her->curSp();
    const Vec3 from = her->object().World().position;
    const eActionCommand command = action.actionCommand;
    // Whatever is written to stderr while the skill runs is a failure. Each capture must be
    // fetched again before the next begins.
    testing::internal::CaptureStderr();
    Start(command);
    auto* skill = dynamic_cast<ActionSelectSkillBase*>(&action);
    run.Seconds(0.1f);
    // Holds in both directions: a skill with a cool time must be blocked just after its start, and
    // one without must still be usable.
    EXPECT_EQ(skill && !skill->PossibleToUse, skill && skill->MaxCoolTime > 0) << "its cool time";
    EXPECT_TRUE(run.WaitFor([&] { return IsFree(action); }, 20)) << "it never ends";
    run.Seconds(1);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "");

    // An ultimate skill must cost points, and no other command may.
    EXPECT_EQ(her->curSp() < sp, command == USkill01) << "its cost";
    // A rush has to take her more than 0.3 metres from her place, except the one that sends her
    // drone instead.
    const bool goes = command == RushAttack && !SendsDrone(action);
    EXPECT_TRUE(!goes || Distance(her->object().World().position, from) > 0.3f) << "she stays where she is";
    ExpectNothingLeft(before);
    // Read after the wait for leftovers, so that late damage counts. A skill listed as harmless
    // fails here if it hurts someone.
    EXPECT_EQ(EnemyHp() < hp, strikes);  // by what she called, too
    if (!skill || skill->MaxCoolTime <= 0) return;
    // Part of the cool time has already passed by now, so its full length is an ample limit.
    EXPECT_TRUE(run.WaitFor([&] { return skill->PossibleToUse; }, skill->MaxCoolTime)) << "it never comes back";
  }

  GameRun run;
  // The tables are read-only for the game. The cast is there for the hit points, which the
  // constructor raises and the destructor puts back.
  std::vector<GameClientTable::Monster::Param>& monsters = const_cast<GameClientTable&>(Tables::Client()).Monsters;
  std::vector<int> usualHp;
  Player* her = nullptr;
  Vec3 place;
};

TEST_P(HeroineSkills, EachEndsDoesWhatItSaysAndLeavesNothingBehind) {
  ASSERT_TRUE(her);
  // The plain moves come first: the attack must hurt, the jump attack must not. A heroine without
  // one of them skips it.
  for (eActionCommand command : {Attack01, JumpAttack}) {
    SCOPED_TRACE(std::string(NameOf(command)));
    if (ActionBase* action = her->actionSystem()->GetAction(command)) Try(*action, command == Attack01);
  }
  EachSkill([&](ActionBase& action, auto& row) { Try(action, GetParam().Strikes(row.SkillAction)); });
}

TEST_P(HeroineSkills, EachFindsAnEnemyBehindHer) {
  ASSERT_TRUE(her);
  EachSkill([&](ActionBase& action, auto& row) {
    if (row.Type != kSkill || !GetParam().Strikes(row.SkillAction)) return;
    Prefer(action);
    Meet();
    // Meet has put the enemies before her, so turning her round leaves them at her back. The skill
    // has to turn her or reach behind her.
    her->SetInitialPosition(place, Euler({0, 180, 0}));
    const float hp = EnemyHp();
    Start(action.actionCommand);
    EXPECT_TRUE(run.WaitFor([&] { return IsFree(action); }, 20));
    run.Seconds(1);
    EXPECT_LT(EnemyHp(), hp);
  });
}

TEST_P(HeroineSkills, EachAnswersItsButtons) {
  ASSERT_TRUE(her);
  EachSkill([&](ActionBase& action, auto& row) {
    if (row.Type != kSkill || row.SkillAction == "DalvaHomingAttack") return;  // which her drone's fire brings along
    Prefer(action);
    Meet();
    bool begun = false;
    // An action may begin and end while PressFor is still at work, so its playing is noted as the
    // game runs and not just asked for afterwards.
    run.watch = [&] { begun |= action.isPlaying; };
    const float hp = EnemyHp();
    // Commands that no button of their own sets off are passed over without a check.
    if (PressFor(action.actionCommand)) {
      run.Seconds(0.3f);
      EXPECT_TRUE(begun);
      EXPECT_TRUE(run.WaitFor([&] { return IsFree(action); }, 20));
      run.Seconds(0.5f);
      EXPECT_EQ(EnemyHp() < hp, GetParam().Strikes(row.SkillAction)) << "the dash before it took her out of reach";
    }
    // The watcher refers to variables of this call and must be gone before they are.
    run.watch = {};
  });
}

// Any of them at any moment, with hits of all kinds in between.
TEST_P(HeroineSkills, ABrawlLeavesNothingBehind) {
  ASSERT_TRUE(her);
  for (const auto& row : Tables::Game().CharacterSkillPassives)
    if (row.CharacterID == GetParam().id && row.Type != kUpgrade && !row.SkillAction.empty() &&
        row.SkillAction != "DalvaAttack")
      Learn(row);
  Meet();
  const Traces before = Around();
  // The seed depends only on her id, so a failure can be brought about again and the heroines
  // don't all fight the same brawl.
  std::mt19937 random(20 + GetParam().id);
  const auto oneOf = [&](const auto& all) { return all[random() % std::size(all)]; };
  constexpr eKeyKind kKeys[] = {eKeyKind::Attack,         eKeyKind::Dash,   eKeyKind::WeaponSkill,
                                eKeyKind::SupporterSkill, eKeyKind::USkill, eKeyKind::ChangeWeapon};
  constexpr eBehaviour kBlows[] = {eBehaviour::Attack, eBehaviour::KnockBackAttack, eBehaviour::UpperAttack,
                                   eBehaviour::DownAttack, eBehaviour::StunAttack};
  for (int round = 0; round < 3; ++round) {
    SCOPED_TRACE(round);
    for (int i = 0; i < 40; ++i) {
      // Healed at each step, or the hits would kill her and the stage would end.
      her->AddHpPercentage(eToExecuteType::Unit, 100);
      if (random() % 8 == 0) her->AddSp(1e4f);
      if (random() % 4 == 0) run.Stick(static_cast<float>(random() % 3) - 1, static_cast<float>(random() % 3) - 1);
      // One step in four is a blow, the others press a button. Two of the three lengths are a
      // short tap, so a long hold comes up about once in three presses.
      if (random() % 4 == 0)
        BeHit(oneOf(kBlows));
      else
        run.Press(oneOf(kKeys), oneOf(std::array{0.06f, 0.06f, 1.0f}));
      run.Seconds(oneOf(std::array{0.0f, 0.1f, 0.4f}));
    }
    run.Stick(0, 0);
    // Quiets the enemies and fills her up again before the wait. The traces to compare with are
    // from before the first round, so what an earlier round left would show in a later one too.
    Meet();
    EXPECT_TRUE(run.WaitFor([&] { return IsFree(); }, 40));
    run.Seconds(2);
    ExpectNothingLeft(before);
  }
}

TEST_P(HeroineSkills, AnUltimateSkillRightBehindAnotherLeavesNothingBehind) {
  ASSERT_TRUE(her);
  Meet();
  const Traces before = Around();
  for (int i = 0; i < 2; ++i) {
    her->AddSp(1e4f);
    // Presses again at each look until the skill is the current action, since a single press could
    // come while she can't take it.
    const auto begins = [&] { return run.Press(eKeyKind::USkill), her->actionSystem()->IsCurrentAction(USkill01); };
    EXPECT_TRUE(run.WaitFor(begins, 1)) << i;
    // Waits only for the action to end and not for IsFree, so the second one starts while the
    // first may still be winding down.
    EXPECT_TRUE(run.WaitFor([&] { return !her->actionSystem()->currentAction(); }, 20));
  }
  EXPECT_TRUE(run.WaitFor([&] { return IsFree(); }, 20));
  run.Seconds(2);
  ExpectNothingLeft(before);
}

// With the second form that many of them have.
TEST_P(HeroineSkills, AndSoDoesEachOnceItIsImproved) {
  ASSERT_TRUE(her);
  // An otherwise blank row whose two values are 1 stands for the improvement. Its address goes to
  // each skill, so it lives outside the loop.
  GameTable::CharacterSkillPassive::Param improvement;
  improvement.Value1 = improvement.Value2 = 1;
  for (const auto& row : Tables::Game().CharacterSkillPassives) {
    if (row.CharacterID != GetParam().id || row.SkillAction.empty() || row.Type != kSkill) continue;
    SCOPED_TRACE(row.SkillAction);
    // Added directly and not by Learn, which would return a skill she already has without the
    // improvement. The newest one is last in her list.
    ASSERT_TRUE(her->AddSelectSkillAction(row, {&improvement}));
    Try(*her->ListSelectSkill().back(), GetParam().Strikes(row.SkillAction));
  }
}

// Some weapons' skills are made for one heroine, whose name they bear.
bool IsOfAnother(const std::string& weaponSkill, int heroine) {
  // "WpnVeyraSlash" would be another's for Nadrel but not for Veyra. A name without a heroine in
  // it belongs to everyone.
  return weaponSkill.starts_with("Wpn") && std::ranges::any_of(kHeroines, [&](const HeroineCase& other) {
           return other.id != heroine && weaponSkill.find(other.name) != std::string::npos;
         });
}

// What her weapon and her supporter bring along.
TEST_P(HeroineSkills, AndSoDoThoseThatAnOptionCommands) {
  ASSERT_TRUE(her);
  // Searched as plain text, so a command whose name is a part of one of these would count as
  // harmless too.
  const std::string nobodyHit = "WpnExtreamEvade SupporterTarsenBatAttack";
  const auto [first, last] = std::pair{+__StartWpnSkill + 1, +__EndSupporterSkill};
  for (int number = first; number < last; ++number) {
    const auto command = static_cast<eActionCommand>(number);
    const std::string name(NameOf(command));
    // The range also holds markers that only divide the commands. Their names begin with an
    // underscore, and there is no action behind them.
    if (name.starts_with("_") || IsOfAnother(name, GetParam().id)) continue;
    SCOPED_TRACE(name);
    // Learn works from rows of the skill table; these are attached by the name of their class
    // instead, and added to the system that will run them.
    auto* action = static_cast<ActionBase*>(her->object().Attach("Action" + name));
    ASSERT_TRUE(action);
    ActionSystem& system = *(ActionSystem::IsSupporterAction(command) ? her->actionSystem2() : her->actionSystem());
    system.AddAction(action, 0, {});
    Try(*action, nobodyHit.find(name) == std::string::npos && GetParam().Strikes(name));
  }
}

// In the middle of each skill she takes her other weapon, and falls. As in the tower, another heroine takes her place,
// until she falls herself.
TEST_P(HeroineSkills, NothingOutlastsHerOtherWeaponHerDeathAndTheNextHeroine) {
  ASSERT_TRUE(her);
  const int other = GetParam().id == 1 ? 2 : 1;
  if (!run.account.info().GetCharDataByTableID(other)) run.account.server().AddChar(other);
  auto& tower = dynamic_cast<WorldStage&>(*run.world());
  tower.TowerStageData = &Tables::Game().ArenaTowers[0];
  Player* next = GameSupport::CreatePlayer(run.account.info().GetCharDataByTableID(other), false, false);
  // She waits switched off until the first fall calls for her.
  next->Deactivate();
  // The two take turns, her first. Each skill below takes two falls, one of each heroine, so the
  // list has to be long enough for all the skills.
  for (int turn = 0; turn < 50; ++turn) tower.ListPlayer.emplace_back(turn % 2 ? next : her);
  auto fall = [&] {
    const Player* fallen = run.heroine();
    // Strikes at each look until someone else is the heroine, as one blow may not be enough.
    const bool replaced = run.WaitFor([&] {
      GameRun::StrikeHeroine();
      return run.heroine() != fallen;
    });
    EXPECT_TRUE(replaced) << "nobody takes her place";
  };

  EachSkill([&](ActionBase& action, auto& row) {
    // The second fall of the skill before must have brought her back. If it didn't, this one is
    // left out and reported.
    ASSERT_EQ(run.heroine(), her);
    if (row.SkillAction == "DalvaAttack") return;  // with it her drone fires by itself from the next start on
    Prefer(action);
    Meet();
    const Traces before = Around();
    Start(action.actionCommand);
    run.Seconds(0.3f);
    her->ChangeWeapon(false);
    run.Seconds(0.2f);
    fall();
    run.Seconds(0.5f);
    // Now the other heroine falls, which gives the place back to her for the next skill.
    fall();
    run.Seconds(0.5f);
    ExpectNothingLeft(before);
  });
}

// In the middle of each skill the player gives up.
TEST_P(HeroineSkills, NothingFollowsHerIntoTheLobby) {
  ASSERT_TRUE(her);
  // Returns what is still there a second after the stage has gone and a screen of the lobby has
  // come up.
  auto leave = [&] {
    run.world()->ToLobby();
    EXPECT_TRUE(run.WaitFor([&] { return !run.world() && FManager::Current(); }));
    run.Seconds(1);
    return Around();
  };
  // The first retreat, with no skill used, shows what belongs to the lobby itself.
  const Traces lobby = leave();
  // Each skill needs a stage of its own, which brings a new heroine. So the ids are gathered
  // first, and the skill is learned anew each time.
  std::vector<int> skills;
  for (const auto& row : Tables::Game().CharacterSkillPassives)
    if (row.CharacterID == GetParam().id && !row.SkillAction.empty() && row.Type != kUpgrade) skills.push_back(row.ID);
  for (int skill : skills) {
    StartStage();
    ASSERT_TRUE(her);
    const auto& row = *Tables::Game().FindCharacterSkillPassive(skill);
    SCOPED_TRACE(row.SkillAction);
    ActionBase* action = Learn(row);
    ASSERT_TRUE(action);
    Prefer(*action);
    Meet();
    Start(action->actionCommand);
    run.Seconds(0.4f);
    // Stricter than ExpectNothingLeft: the traces must be the same in both directions, and there
    // is no further wait for effects to fade.
    EXPECT_EQ(leave(), lobby);
    // Time scale and layers belong to no stage, so they would stay altered after it if the skill
    // didn't put them back.
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_TRUE(Physics::LayersCollide(+eLayer::Player, +eLayer::Enemy));
  }
}

INSTANTIATE_TEST_SUITE_P(Battle, HeroineSkills, testing::ValuesIn(kHeroines),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace
