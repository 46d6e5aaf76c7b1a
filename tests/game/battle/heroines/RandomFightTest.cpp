/*
 * Fights with random but repeatable input, then checks that whatever the moves changed is back to
 * its resting value. The constructor equips a heroine, starts a stage and walks her to the
 * enemies; Act makes one random choice at a time. OddAbout and WhatIsOdd describe in words what is
 * not at rest, so an empty text means that all is well. One test looks at her and the enemies
 * after each round, the other at enemies who come after a wave. The choices are logged in `done`,
 * which a failed check prints.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <random>
#include <string>

#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/InputController.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/story/cutscene/Director.h"
#include "tests/support/Asked.h"
#include "tests/support/GameRun.h"

// Somebody who fights without a plan, with four of her skills, a card and two weapons. Moves cut each other short in
// all ways, and blows cut them; at rest she is as she was before. For longer fights, or against the monsters of another
// stage (0: of any):
//   SEED=7 ROUNDS=100 STAGE=0 build/release/tests --gtest_filter=All/RandomFight.*
namespace {

class RandomFight : public testing::TestWithParam<int> {
 protected:
  // The id and SEED together make the seed: heroine 7 with SEED=7 gets 707. As ids stay below 100,
  // no two pairs share one.
  RandomFight() : random(static_cast<unsigned>(GetParam() + 100 * Asked("SEED", 0))) {
    // Each old value is kept at the index of its row, and the destructor writes it back, because
    // the table is shared with the tests that run later.
    for (auto& monster : monsters) usualHp.push_back(std::exchange(monster.MaxHP, 1000000));
    const int id = GetParam();
    NetLocalSvr& server = run.account.server();
    if (!run.account.info().GetCharDataByTableID(id)) server.AddChar(id);
    // Looked up again, since the character may have been added only just now.
    const auto record = run.account.info().GetCharDataByTableID(id);
    // Heroine 7 gets weapon 7003.
    record->EquipWeapon2UID = server.AddWeapon(id * 1000 + 3);  // with a skill
    record->EquipCard[0] = server.AddCard(OneOf({4, 5, 6, 7, 8, 9, 10, 11, 59}));

    int stage = Asked("STAGE", 1);
    // Drawing a stage uses up a random number, so the same SEED leads to other choices than with a
    // fixed stage.
    if (!stage)
      stage =
          OneOf({1, 2, 3, 4, 5, 6, 7, 8, 10, 101, 102, 103, 104, 105, 201, 202, 203, 204, 205, 70002, 40001, 60021});
    run.StartStage(stage, id);
    her = run.heroine();
    done = "stage " + std::to_string(stage) + ", ";
    Learn();
    run.Stick(0, 1);
    run.WaitFor([this] {
      GameRun::SkipStory();
      return run.EnemiesAlive() > 0;
    });
    run.Stick(0, 0);
    run.Seconds(2);  // they appear
    // What WhatIsOdd later takes as the camera at rest; read only after she has stopped and the
    // enemies are there.
    usualCamera = run.world()->InGameCamera->Mode;
  }
  ~RandomFight() override {
    for (std::size_t i = 0; i < monsters.size(); ++i) monsters[i].MaxHP = usualHp[i];
  }

  // From 0 to below - 1. `below` must be greater than 0, so OneOf needs a list that is not empty.
  int Whole(int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); }
  int OneOf(const std::vector<int>& all) { return all[Whole(static_cast<int>(all.size()))]; }

  // Some of them improved.
  void Learn() {
    constexpr int kSkill = 2;  // Type of a row that she learns
    std::vector<const GameTable::CharacterSkillPassive::Param*> skills;
    for (const auto& row : Tables::Game().CharacterSkillPassives)
      if (row.CharacterID == GetParam() && row.Type == kSkill && !row.SkillAction.empty()) skills.push_back(&row);
    std::shuffle(skills.begin(), skills.end(), random);
    // A member and not a local, because its address is handed to the skills, which are used long
    // after Learn returns.
    improvement.Value1 = improvement.Value2 = 1;
    // Up to four rows of the shuffled list. One that she already has is passed over but still
    // counts, so fewer may be added.
    for (std::size_t i = 0; i < std::min<std::size_t>(4, skills.size()); ++i) {
      if (her->actionSystem()->GetActionOrNullByTableId<ActionBase>(skills[i]->ID)) continue;
      her->AddSelectSkillAction(*skills[i], Whole(2) ? SkillRows{&improvement} : SkillRows());
      done += skills[i]->SkillAction + ", ";
    }
  }

  void Note(const char* what) { done += std::string(what) + ", "; }
  void Press(eKeyKind button, float seconds = 0.06f) {
    Note(std::string(NameOf(button)).c_str());
    run.Press(button, seconds);
    // Waits 0 to 0.35 seconds. With 0 the next input comes at once and can cut this move short.
    run.Seconds(0.05f * static_cast<float>(Whole(8)));
  }
  // She lets go of the button while the fight stands still.
  void PauseWhile(eKeyKind button) {
    if (Director::IsPlaying || run.world()->IsPause) return;
    Note(("a pause with " + std::string(NameOf(button))).c_str());
    // The key is pressed by hand because run.Press would also let it go, and here the release has
    // to fall between the two presses of Pause.
    const int key = AppMgr::Instance().CustomInput->GetKeyMapping(button)->GetPCKey();
    Input::InjectKey(key, true);
    run.Seconds(0.1f * static_cast<float>(Whole(10)));
    run.Press(eKeyKind::Pause);
    Input::InjectKey(key, false);
    run.Seconds(0.2f);
    const bool inScene = Director::CurrentPlaying && Director::CurrentPlaying->isPause;  // an ultimate has just begun
    // Pause is pressed again only if the first press took effect; otherwise this one would start a
    // pause and leave the fight standing still.
    if (inScene || run.ScreenIsOpen("GameStoryPausePopup")) run.Press(eKeyKind::Pause);
  }
  void Act() {
    her->AddHpPercentage(eToExecuteType::Unit, 1);
    if (Whole(8) == 0) her->AddSp(1e4f);
    if (Whole(6) == 0) PauseWhile(Whole(3) ? eKeyKind::Attack : eKeyKind::Dash);
    // Of twelve equal chances the stick and a short dash have two each; a long attack, a long
    // dash, a skill button, and weapon or supporter have one each. The remaining four are a plain
    // attack.
    switch (Whole(12)) {
      case 0:
      case 1:
        Note("the stick");
        // Each axis is -1, 0 or 1. The stick stays where it is put during the acts that follow,
        // until this case comes up again or the test centres it.
        run.Stick(static_cast<float>(Whole(3) - 1), static_cast<float>(Whole(3) - 1));
        run.Seconds(0.1f * static_cast<float>(Whole(5)));
        break;
      case 2:
        // Held for 0.5 to 2.25 seconds.
        Press(eKeyKind::Attack, 0.5f + 0.25f * static_cast<float>(Whole(8)));
        break;
      case 3:
      case 4:
        Press(eKeyKind::Dash);
        break;
      case 5:
        Press(eKeyKind::Dash, 0.6f);
        break;
      case 6:
        Press(Whole(2) ? eKeyKind::WeaponSkill : eKeyKind::USkill);
        break;
      case 7:
        Note("weapon or supporter");
        if (Whole(2))
          her->ChangeWeapon(false);
        else
          her->UseSupporterActiveSkill();
        break;
      default:
        Press(eKeyKind::Attack);
    }
  }

  // The order matters: if the run has another heroine by now, the first test settles it and `her`
  // is not read.
  bool IsOver() const { return run.heroine() != her || run.world()->IsEndGame || her->curHp() <= 0; }

  // Returns an empty text for a unit at rest, or all that is wrong with it, such as "X is in the
  // air, paused, ". No check stops the others, so one failure shows the whole state.
  static std::string OddAbout(const Unit& unit) {
    std::string odd;
    const auto expect = [&](bool fine, const char* what) { odd += fine ? "" : std::string(what) + ", "; };
    expect(unit.isGrounded && !unit.isFalling && !unit.isFloating, "in the air");
    expect(unit.rigidBody()->kinematic == unit.alwaysKinematic && unit.rigidBody()->gravityOn, "held by nothing");
    expect(unit.MainCollider->IsEnable() && unit.MainCollider->switchedOn(), "without a capsule");
    // Only lower bounds, as a unit may be faster than usual here; for the heroine WhatIsOdd asks
    // for the exact values.
    expect(unit.speed() >= unit.originalSpeed() && unit.aniEvent()->aniSpeed() >= 1, "slow");
    expect(!unit.isPause() && !unit.isPauseFrame() && !unit.aniEvent()->isPauseFrame(), "paused");
    expect(unit.holdPositionRef == 0, "held in place");
    expect(unit.IsShowMesh, "hidden");
    expect(!unit.isLockDie(), "immortal");
    return odd.empty() ? odd : unit.object().name + " is " + odd;
  }

  // Adds what is asked of her alone, and what belongs to no single unit: the collisions between
  // layers, the camera and the clock.
  std::string WhatIsOdd() const {
    std::string odd = OddAbout(*her);
    for (const Ref<Unit>& enemy : her->GetEnemyList(true)) odd += OddAbout(*enemy);
    const auto expect = [&](bool fine, const char* what) { odd += fine ? "" : std::string("she is ") + what + ", "; };
    expect(her->speed() == her->originalSpeed() && her->aniEvent()->aniSpeed() == 1, "fast");
    expect(!her->actionSystem()->currentAction(), "acting");
    expect(her->CurrentSuperArmor == eSuperArmor::None && !her->TemporaryInvincible, "armoured");
    expect(!her->UsingUltimateSkill && !her->ExtreamEvading && !her->ContinuingDash, "in a mode");
    expect(!her->skipAttack && !her->decideCritical && her->IgnoreAction == eActionCommand::None, "changed");
    expect(her->checkRayCollision && her->object().layer == +eLayer::Player, "elsewhere");
    // These switches hold for whole layers, so one that a move left off would outlast the move and
    // affect every later one.
    for (eLayer layer : {eLayer::Enemy, eLayer::EnemyGate, eLayer::Wall, eLayer::EnvObject})
      expect(Physics::LayersCollide(+eLayer::Player, +layer), "passing through things");
    expect(!her->Input()->isPause && +her->Input()->LockBtn == 0, "out of control");
    const InGameCamera& camera = *run.world()->InGameCamera;
    expect(camera.Mode == usualCamera && !camera.UsingUserSetting(), "seen from elsewhere");
    expect(Clock::Scale() == 1, "in slow motion");
    return odd;
  }

  GameRun run;
  std::mt19937 random;
  // The shared table itself and not a copy, so that what is written here reaches the monsters of
  // the stage.
  std::vector<GameClientTable::Monster::Param>& monsters = const_cast<GameClientTable&>(Tables::Client()).Monsters;
  std::vector<int> usualHp;
  GameTable::CharacterSkillPassive::Param improvement;
  Player* her = nullptr;
  eCameraMode usualCamera{};
  std::string done;
};
INSTANTIATE_TEST_SUITE_P(All, RandomFight, testing::Range(1, 14));

TEST_P(RandomFight, LeavesNothingBehind) {
  // A round is up to 20 acts, then a rest in which everything has to settle. If she falls or the
  // stage ends, the test returns without a verdict, as there is no rest to look at.
  for (int round = Asked("ROUNDS", 3); round > 0; --round) {
    for (int i = 0; i < 20 && !IsOver(); ++i) Act();
    run.Stick(0, 0);
    if (IsOver()) return;
    // The enemies stop thinking and drop what they are doing, or their blows would keep her from
    // ever coming to rest.
    for (const Ref<Unit>& enemy : her->GetEnemyList(true)) {
      enemy->AddHpPercentage(eToExecuteType::Unit, 1);
      enemy->StopBT();
      enemy->actionSystem()->CancelCurrentAction();
    }
    std::string odd;
    // Each check writes `odd` anew, so after a timeout it holds what was still wrong at the end.
    // It is not written once the fight is over, which is why IsOver is asked again before the
    // assertion.
    run.WaitFor([&] { return IsOver() || (odd = WhatIsOdd()).empty(); }, 25);
    if (IsOver()) return;
    ASSERT_EQ(odd, "") << done;
    for (const Ref<Unit>& enemy : her->GetEnemyList(true)) enemy->StartBT();
    // The log starts again, so that a failure lists only the acts since the last good rest.
    done = "rests, ";
  }
}

// Enemies are used again and again, however they fell.
TEST_P(RandomFight, WhoeverComesAgainIsNew) {
  // Enemies whom nobody has attacked yet and who have a body. The filter works on a local list, so
  // the heroine's own stays as it is.
  const auto fresh = [&] {
    Unit::UnitList found = her->GetEnemyList(true);
    std::erase_if(found, [](const Ref<Unit>& enemy) { return !enemy || enemy->attacker() || !enemy->rigidBody(); });
    return found;
  };
  // Twice as many waves as ROUNDS, so 6 by default, each of up to 10 acts or until no enemy is
  // left.
  for (int wave = 2 * Asked("ROUNDS", 3); wave > 0; --wave) {
    for (int i = 0; i < 10 && !IsOver() && run.EnemiesAlive() > 0; ++i) Act();
    run.Stick(0, 0);
    if (IsOver()) return;
    // Set only while she waits for new enemies and they are looked at; it is cleared before the
    // next wave is fought.
    run.world()->InvinciblePlayer = true;
    // Her last move has to end first, or it could strike the newcomers before they are looked at.
    run.WaitFor([&] { return IsOver() || (!her->actionSystem()->currentAction() && !her->Input()->isPause); });
    // Asks for the fight to go on as long as nobody is alive or nobody is untouched, and ends once
    // a fresh enemy is there.
    run.WaitFor([&] {
      if (run.EnemiesAlive() == 0 || fresh().empty()) GameRun::FightOn();
      return IsOver() || !fresh().empty();
    });
    std::string odd;
    // The fresh ones are gathered anew at each check, so an enemy who is hit meanwhile drops out
    // and is no longer judged.
    run.WaitFor(
        [&] {  // behind what she still does to them all
          odd.clear();
          for (const Ref<Unit>& enemy : fresh()) odd += OddAbout(*enemy);
          return IsOver() || odd.empty();
        },
        15);
    if (IsOver()) return;
    ASSERT_EQ(odd, "") << done;
    run.world()->InvinciblePlayer = false;
    done = "the next, ";
  }
}

}  // namespace
