/*
 * Tries the skills of each heroine one after another: those of her table, her basic attacks, and
 * the ones that weapons and supporters command. Try does the same for each: Meet restores the
 * scene, Start commands the action with the parameter its kind needs, and then the test waits
 * until she is free and compares hit points, skill points, place and cool time. ExpectNothingLeft
 * closes it, since one stage serves a whole test and a state left behind would spoil the next
 * skill. The monster table is changed for the fixture's lifetime and restored afterwards.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionData.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "tests/support/GameRun.h"

namespace {

using enum eActionCommand;

struct HeroineCase {
  int id;
  const char* name;
  std::vector<std::string> strikeNobody;  // of her skills

  // Compares whole names without the leading "Action". A skill that isn't listed is expected to
  // strike, so a new one that hurts nobody has to be entered.
  bool Strikes(const std::string& skill) const {
    return std::find(strikeNobody.begin(), strikeNobody.end(), skill) == strikeNobody.end();
  }
};

// A heroine joins by a line here. All her skills of the table are tried, and what her template brings.
const HeroineCase kHeroines[] = {
    {1, "Veyra", {"VeyraExtreamEvade", "VeyraTeleport"}},
    {2, "Nadrel", {"NadrelExtreamEvade", "NadrelTeleport"}},
    {3, "Pendra", {"PendraAirShotAttack", "PendraGroundSkillCombo", "WpnWessaBrandish"}},  // presses would strike
    {4, "Wessa", {"WessaEvadeBlackhole"}},
    {5, "Tiverne", {"TiverneExtreamEvade", "TiverneCounterAttack"}},
    {6, "Quelta", {"QueltaExtreamEvade", "QueltaUSkill"}},
    {7, "Ferrow", {}},
    {8, "Dalva", {"DalvaEvadeHealing", "DalvaAttack"}},
    {9, "Zorrel", {"ZorrelExtreamEvade", "ZorrelCounterAttack"}},
    {10, "Halvi", {"HalviExtreamEvade", "HalviTeleport", "HalviCounterAttack"}},
    {11, "Tomira", {}},
    {12, "Pelune", {"PeluneExtreamEvade"}},
    {13, "Soveth", {}},
};

class HeroineSkills : public testing::TestWithParam<HeroineCase> {
 protected:
  // The hit points are raised before the stage starts. A constructor can't use ASSERT, so a
  // missing heroine just ends it early, and the tests assert her first.
  HeroineSkills() {
    for (auto& monster : monsters) usualHp.push_back(std::exchange(monster.MaxHP, 1000000));
    run.StartStage(1, GetParam().id);
    her = run.heroine();
    if (!her) return;
    run.Stick(0, 1);
    run.WaitFor([this] { return run.EnemiesAlive() > 0; });
    run.Stick(0, 0);
    run.Seconds(2);  // they appear
    place = her->object().World().position;
  }
  ~HeroineSkills() override {
    for (std::size_t i = 0; i < monsters.size(); ++i) monsters[i].MaxHP = usualHp[i];
  }

  // The enemies stand before her and only take hits.
  void Meet() {
    // Back to the same spot each time, or the dashes and leaps of many skills would carry her
    // away.
    her->SetInitialPosition(place, {});
    float aside = 0;
    for (const Ref<Unit>& enemy : her->GetEnemyList(true)) {
      enemy->skipAttack = true;
      enemy->holdPositionRef = 1;
      // Enemies are healed between skills, because the same ones take the hits of the whole test.
      enemy->AddHpPercentage(eToExecuteType::Unit, 100);
      // Offsets of 0, 1.2, -1.2, 2.4, -2.4 keep them side by side in front of her.
      enemy->SetInitialPosition(place + Vec3{aside, 0, 1.6f}, Euler({0, 180, 0}));
      aside = aside > 0 ? -aside : 1.2f - aside;
    }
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
    ActionParam param;
    if (command == ExtreamEvade)
      param = std::make_shared<ActionParamExtreamEvade>(eAnimation::Dash, 0.0f, Vec3(), 0.0f);
    if (command == AirDownAttack || command == JumpAttack) {
      using enum ActionParamUpperJump::eCheckFallingType;
      // These two attacks start in the air, so she is sent up first and given 0.3 seconds to rise.
      her->CommandAction(UpperJump, std::make_shared<ActionParamUpperJump>(12.0f, IsFfalling, false));
      run.Seconds(0.3f);
    }
    if (ActionSystem::IsSupporterAction(command) || command > __StartWpnSkill) {
      // Such actions take their values from a battle option. There is none here, so one with 1 in
      // these fields is made up.
      auto option = std::make_shared<sBattleOptionData>();
      option->value = option->value2 = 1;
      option->value3 = option->duration = option->tick = 1;
      param = std::make_shared<ActionParamFromBO>(option);
    }
    const ActionBase* begun = her->CommandAction(command, param);
    ASSERT_TRUE(begun || ActionSystem::IsSupporterAction(command)) << "refused";  // those run beside her own
    if (command != ChargingAttack) return;
    run.Seconds(2);
    // A charge doesn't finish by itself in this test: after 2 seconds this call moves it on.
    her->actionSystem()->currentAction()->OnUpdating(nullptr);
  }

  // An empty action system is not enough. She must also be on the ground and out of her ultimate
  // and evade, and a skill whose effect goes on after its animation must have reported its end.
  // Plain actions have no such report and pass that part.
  bool IsFree(const ActionBase& action) const {
    const auto* skill = dynamic_cast<const ActionSelectSkillBase*>(&action);
    return !her->actionSystem()->currentAction() && !her->actionSystem2()->currentAction() && her->isGrounded &&
           !her->UsingUltimateSkill && !her->ExtreamEvading && (!skill || skill->IsSkillEnd);
  }

  // The things a skill may change for a while. Time scale and layer collisions are not even hers
  // but belong to the whole game. EXPECT lets one run show everything that was left behind.
  void ExpectNothingLeft() {
    const InGameCamera& camera = *run.world()->InGameCamera;
    EXPECT_EQ(camera.Mode, eCameraMode::DEFAULT);
    EXPECT_FALSE(camera.UsingUserSetting());
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_TRUE(her->IsShowMesh);
    EXPECT_TRUE(her->checkRayCollision);
    EXPECT_FALSE(her->TemporaryInvincible);
    EXPECT_EQ(her->CurrentSuperArmor, eSuperArmor::None);
    EXPECT_EQ(her->speed(), her->originalSpeed());
    EXPECT_EQ(her->object().layer, +eLayer::Player);
    EXPECT_TRUE(Physics::LayersCollide(+eLayer::Player, +eLayer::Enemy));
    EXPECT_FALSE(her->Input()->isPause);
    EXPECT_EQ(+her->Input()->LockBtn, 0);
  }

  void Try(ActionBase& action, bool strikes) {
    // Moves this action to the front and keeps the order of the rest, so that a search from the
    // front meets it before others with the same command.
    std::stable_partition(her->actionSystem()->ListAction.begin(), her->actionSystem()->ListAction.end(),
                          [&](const Ref<ActionBase>& other) { return other.get() == &action; });
    Meet();
    const float hp = EnemyHp(), sp = her->curSp();
    const Vec3 from = her->object().World().position;
    const eActionCommand command = action.actionCommand;
    testing::internal::CaptureStderr();
    Start(command);
    auto* skill = dynamic_cast<ActionSelectSkillBase*>(&action);
    run.Seconds(0.1f);
    // Both sides must agree: a skill with a cool time is locked by now, one without is still
    // usable. For an action that is no such skill both are false.
    EXPECT_EQ(skill && !skill->PossibleToUse, skill && skill->MaxCoolTime > 0) << "its cool time";
    EXPECT_TRUE(run.WaitFor([&] { return IsFree(action); }, 20)) << "it never ends";
    // A second more, so that late hits and messages still count.
    run.Seconds(1);
    const std::string said = testing::internal::GetCapturedStderr();
    EXPECT_TRUE(said.empty() || said.starts_with("not built yet")) << said;

    // Checked both ways: a skill listed as striking nobody fails if it does hurt someone.
    EXPECT_EQ(EnemyHp() < hp, strikes);
    // Of all commands just the ultimate may leave her with fewer points than before.
    EXPECT_EQ(her->curSp() < sp, command == USkill01) << "its cost";
    const bool goes = command == RushAttack && GetParam().name != std::string("Dalva");  // her drone may do that
    EXPECT_TRUE(!goes || Distance(her->object().World().position, from) > 0.3f) << "she stays where she is";
    ExpectNothingLeft();
    if (!skill || skill->MaxCoolTime <= 0) return;
    // Part of the cool time has already passed, so waiting for its full length is enough.
    EXPECT_TRUE(run.WaitFor([&] { return skill->PossibleToUse; }, skill->MaxCoolTime)) << "it never comes back";
  }

  GameRun run;
  std::vector<GameClientTable::Monster::Param>& monsters = const_cast<GameClientTable&>(Tables::Client()).Monsters;
  std::vector<int> usualHp;
  Player* her = nullptr;
  Vec3 place;
};

TEST_P(HeroineSkills, EachEndsDoesWhatItSaysAndLeavesNothingBehind) {
  ASSERT_TRUE(her);
  // The plain attack has to strike, the jump attack has to miss the enemies. A heroine without one
  // of them skips it.
  for (eActionCommand command : {Attack01, JumpAttack}) {
    SCOPED_TRACE(std::string(NameOf(command)));
    if (ActionBase* action = her->actionSystem()->GetAction(command)) Try(*action, command == Attack01);
  }
  for (const auto& row : Tables::Game().CharacterSkillPassives) {
    if (row.CharacterID != GetParam().id || row.SkillAction.empty()) continue;
    SCOPED_TRACE(row.SkillAction + ", skill " + std::to_string(row.ID));
    const auto* parent = Tables::Game().FindCharacterSkillPassive(row.ParentsID);
    // Her template may have brought the skill already; then it is not added again. A skill with a
    // parent gets the parent's row along.
    if (!her->actionSystem()->GetActionOrNullByTableId<ActionBase>(row.ID))
      her->AddSelectSkillAction(row, parent ? SkillRows{parent} : SkillRows());
    auto* action = her->actionSystem()->GetActionOrNullByTableId<ActionBase>(row.ID);
    ASSERT_TRUE(action) << "there is no such class";
    Try(*action, GetParam().Strikes(row.SkillAction));
  }
}

// What her weapon and her supporter bring along.
TEST_P(HeroineSkills, AndSoDoThoseThatAnOptionCommands) {
  ASSERT_TRUE(her);
  // Searched as one text, so a name that is merely part of one of these would count as listed,
  // too.
  const std::string nobodyHit = "WpnExtreamEvade SupporterDalvaDrone SupporterTarsenBatAttack";
  // The numbers strictly between the two markers. Further markers inside the range begin with an
  // underscore and are passed over.
  const auto [first, last] = std::pair{+__StartWpnSkill + 1, +__EndSupporterSkill};
  for (int number = first; number < last; ++number) {
    const auto command = static_cast<eActionCommand>(number);
    const std::string name(NameOf(command));
    if (name.starts_with("_")) continue;
    SCOPED_TRACE(name);
    auto* action = static_cast<ActionBase*>(her->object().Attach("Action" + name));
    ASSERT_TRUE(action);
    // Supporter actions belong in her second system, the weapon's in the first, matching how Start
    // treats them.
    ActionSystem& system = *(ActionSystem::IsSupporterAction(command) ? her->actionSystem2() : her->actionSystem());
    system.AddAction(action, 0, {});
    // The heroine's own list counts here as well: WpnWessaBrandish is expected to miss with Pendra
    // but to strike with the others.
    Try(*action, nobodyHit.find(name) == std::string::npos && GetParam().Strikes(name));
  }
}

INSTANTIATE_TEST_SUITE_P(Battle, HeroineSkills, testing::ValuesIn(kHeroines),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace
