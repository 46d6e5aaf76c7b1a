/*
 * Plays a heroine's moves one after another in a running stage and saves sheets of pictures for
 * each, from the game's camera and from one close by. Begin sets up the stage once. Then, for each
 * move, Play restores the scene with Meet and gives the command, while Follow calls Shoot at a
 * steady step until she is free or the time is up. Without HEROINES the test skips itself.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "engine/base/Text.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/Screen.h"
#include "game/app/BaseCustomInput.h"
#include "game/battle/actions/ActionChargeAttack.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/story/cutscene/Director.h"
#include "tests/support/Asked.h"
#include "tests/support/GameRun.h"
#include "tests/support/KeepPicture.h"

namespace {

const std::vector<std::string> kHeroines = {"Veyra", "Nadrel", "Pendra", "Wessa",  "Tiverne", "Quelta", "Ferrow",
                                            "Dalva", "Zorrel", "Halvi",  "Tomira", "Pelune",  "Soveth"};

// Pictures from the fight, in rows on one sheet.
class Sheet {
 public:
  void Add(const Picture& picture) { all_.push_back(picture); }
  // Writes at most 18 pictures to a file. The first file has the bare name, later ones add the
  // index of their first picture: 40 pictures become name, name_18 and name_36. An empty sheet
  // writes nothing.
  void Keep(const std::string& name) const {
    for (std::size_t first = 0; first < all_.size(); first += kMost)
      KeepPicture(Join(first, std::min(first + kMost, all_.size())), name + (first ? "_" + std::to_string(first) : ""));
  }

 private:
  static constexpr std::size_t kColumns = 6, kMost = 18;

  // All pictures must be as large as the first one, whose size sets the grid.
  Picture Join(std::size_t first, std::size_t end) const {
    const int wide = all_[0].width, high = all_[0].height;
    // Rounded up, so 8 pictures take (8 + 5) / 6 = 2 rows.
    const std::size_t count = end - first, rows = (count + kColumns - 1) / kColumns;
    Picture sheet(static_cast<int>(std::min(count, kColumns)) * wide, static_cast<int>(rows) * high);
    // The first row gets the largest y: on a full sheet of 18, picture 0 starts at y = 2 * high
    // and picture 12 at y = 0.
    for (std::size_t i = 0; i < count; ++i)
      for (int y = 0; y < high; ++y)
        std::copy_n(
            all_[first + i].At(0, y), wide * 4,
            sheet.At(static_cast<int>(i % kColumns) * wide, static_cast<int>(rows - 1 - i / kColumns) * high + y));
    return sheet;
  }

  std::vector<Picture> all_;
};

// All that a heroine can do, on two sheets each: from near, and as the player sees it.
//   HEROINES="Ferrow Pendra" build/development/tests --gtest_filter=MovePictures.*
// Some of it only: MOVES="combo air walk hurt 7103"; how far apart the pictures are: STEP=0.06; from where: VIEW=70;
// how far away the nearest enemy stands: AWAY=6; how much there is to see: FOV=60
class MovePictures : public testing::Test {
 protected:
  void Begin(const std::string& heroine) {
    // Written before the stage starts, so that its monsters are made from the changed rows and
    // outlast a whole series of moves.
    for (auto& monster : const_cast<GameClientTable&>(Tables::Client()).Monsters) monster.MaxHP = 1000000;
    // Nothing of the walk is kept, so it runs at a tiny resolution; the size of the tiles is set
    // at the end.
    Screen::SetResolution(64, 36, false);
    // Ids count from 1 in the order of the list: "Ferrow" is at index 6 and has id 7.
    const auto id = std::find(kHeroines.begin(), kHeroines.end(), heroine) - kHeroines.begin() + 1;
    run.StartStage(1, static_cast<int>(id));
    her = run.heroine();
    run.Stick(0, 1);
    run.WaitFor([this] { return run.EnemiesAlive() > 0; });
    run.Stick(0, 0);
    run.Seconds(2);  // they appear
    // Meet puts her back here before every move, so that one move's travel does not shift the next
    // one's pictures.
    place = her->object().World().position;
    game = run.world()->InGameCamera->MainCamera().get();
    // Takes over the layers of the game's camera to show the same things, and stays switched off
    // because Shoot draws it by hand.
    near = NewObject("near")->Attach<SceneCamera>();
    near->target = &target;
    near->fieldOfView = std::stof(Asked("FOV", "30"));
    near->layers = game->layers;
    near->SwitchOn(false);
    Screen::SetResolution(kTile, kTile, false);
  }

  // One enemy stands before her, the others farther away; they only take hits.
  void Meet() {
    her->SetInitialPosition(place, {});
    float away = std::stof(Asked("AWAY", "1.8"));
    // By default they stand 1.8, 8.8, 15.8 and so on along z. Those beyond 7 are moved 1.5 aside,
    // so that the first does not hide them in a straight line.
    for (const Ref<Unit>& enemy : her->GetEnemyList(true)) {
      enemy->skipAttack = true;
      enemy->holdPositionRef = 1;
      enemy->AddHpPercentage(eToExecuteType::Unit, 100);
      enemy->SetInitialPosition(place + Vec3{away > 7 ? 1.5f : 0, 0, away}, Euler({0, 180, 0}));
      away += 7;
    }
    her->AddSp(1e4f);
    her->AddHpPercentage(eToExecuteType::Unit, 100);
    run.world()->InGameCamera->SetInitialDefaultMode();
    run.Seconds(0.4f);
  }

  // The frame has to run before the screen is read, or the picture would show the moment before.
  // The near camera then draws without any time passing, so both pictures show the same moment.
  void Shoot() {
    run.Seconds(GameRun::kFrame);
    fromGame.Add(Screen::Read());
    // Aims 0.95 above her origin. VIEW turns the camera around her: at 0 it stands 4.6 along z and
    // 0.5 higher than the point it looks at.
    const Vec3 at = her->object().World().position + Vec3{0, 0.95f, 0};
    const Vec3 away = Euler({0, std::stof(Asked("VIEW", "70")), 0}) * Vec3{0, 0.5f, 4.6f};
    near->object().SetPosition(at + away);
    near->object().SetRotation(LookRotation(-away));
    near->DrawNow();
    fromNear.Add(target.Read());
  }

  // Pictures until she is free again.
  void Follow(float least, float atMost) {
    // Being free does not end the pictures before `least`, since a move may not have begun yet;
    // `atMost` ends them in any case. With a step of 0.08, Follow(0.5f, 0.5f) takes seven, at 0 to
    // 0.48.
    const float step = std::stof(Asked("STEP", "0.08"));
    for (float time = 0; time < atMost; time += step) {
      if (time > least && !her->actionSystem()->currentAction() && her->isGrounded) break;
      Shoot();
      // Nobody looks between the pictures, which takes the most time. Cut scenes have cameras of their own.
      if (!Director::IsPlaying) game->SwitchOn(false);
      // Shoot has already run one frame of this step.
      run.Seconds(step - GameRun::kFrame);
      if (!Director::IsPlaying) game->SwitchOn(true);
    }
  }

  void Play(const std::string& move) {
    // Each move gets empty sheets, or Keep would write the earlier moves again.
    fromNear = fromGame = {};
    Meet();
    if (move == "combo") {
      // The next press comes at most about 0.4 seconds after the last, while the combo can still
      // go on. The call after the loop follows the final blow to its end.
      for (int press = 0; press < 6; ++press) {
        run.Press(eKeyKind::Attack);
        Follow(0.3f, 0.36f);
      }
      Follow(0.3f, 1);
    } else if (move == "walk") {
      run.Stick(0, -1);
      Follow(0.9f, 0.9f);
      run.Stick(0, 0);
    } else if (move == "dash") {
      run.Press(eKeyKind::Dash);
      Follow(0.3f, 1);
    } else if (move == "stand") {
      Follow(0.5f, 0.5f);
    } else if (move == "air") {
      // The jump is commanded directly, and she gets 0.3 seconds to rise before the attack that
      // needs her in the air.
      her->CommandAction(
          eActionCommand::UpperJump,
          std::make_shared<ActionParamUpperJump>(12.0f, ActionParamUpperJump::eCheckFallingType::IsFfalling, false));
      run.Seconds(0.3f);
      her->CommandAction(eActionCommand::JumpAttack, nullptr);
      for (int press = 0; press < 4; ++press) {
        run.Press(eKeyKind::Attack);
        Follow(0.2f, 0.3f);
      }
      Follow(0.3f, 1);
    } else {
      // Any other word is read as the table id of a skill. If no row has that id, no picture is
      // taken and nothing is written.
      PlaySkill(std::atoi(move.c_str()));
    }
    fromNear.Keep("move_" + her->object().name.substr(0, 5) + "_" + move + "_near");
    fromGame.Keep("move_" + her->object().name.substr(0, 5) + "_" + move + "_game");
  }

  void PlaySkill(int id) {
    const auto* row = Tables::Game().FindCharacterSkillPassive(id);
    if (!row) return;
    // A skill that she has not learned is added without improvements, then looked up again, as
    // adding it may not yield an action.
    if (!her->actionSystem()->GetActionOrNullByTableId<ActionBase>(id)) her->AddSelectSkillAction(*row, {});
    auto* action = her->actionSystem()->GetActionOrNullByTableId<ActionBase>(id);
    if (!action) return;
    // Commands go by kind, not by id. In front of the list, this action is met before others of
    // the same kind by a search from the start; the others keep their order.
    std::stable_partition(her->actionSystem()->ListAction.begin(), her->actionSystem()->ListAction.end(),
                          [&](const Ref<ActionBase>& other) { return other.get() == action; });
    if (auto* skill = dynamic_cast<ActionSelectSkillBase*>(action)) skill->conditionActionCommand.clear();
    ActionParam param;
    using enum eActionCommand;
    // An evade gets a parameter of its own type; the other kinds are commanded with an empty one.
    if (action->actionCommand == ExtreamEvade)
      param = std::make_shared<ActionParamExtreamEvade>(eAnimation::Dash, 0.0f, Vec3(), 0.0f);
    // This attack starts from the air, so she has to jump first.
    if (action->actionCommand == AirDownAttack) {
      her->CommandAction(UpperJump, std::make_shared<ActionParamUpperJump>(
                                        12.0f, ActionParamUpperJump::eCheckFallingType::IsFfalling, false));
      run.Seconds(0.3f);
    }
    her->CommandAction(action->actionCommand, param);
    // Pictures show only the start of the charge. It goes on for 1.6 seconds unseen, and then the
    // action is updated from here. It is fetched anew because it may have ended meanwhile.
    if (action->actionCommand == ChargingAttack) {
      Follow(0.3f, 0.3f);
      run.Seconds(1.6f);
      if (her->actionSystem()->currentAction()) her->actionSystem()->currentAction()->OnUpdating(nullptr);
    }
    // An ultimate is followed for at least 6 seconds even if she seems free earlier; other skills
    // end as soon as she is free after 0.3.
    const bool ultimate = action->actionCommand == USkill01;
    Follow(ultimate ? 6 : 0.3f, ultimate ? 7 : 2.8f);
    // Follow may stop at its limit while she still acts, and the next move should find her at rest
    // on the ground.
    run.WaitFor([&] { return !her->actionSystem()->currentAction() && her->isGrounded; }, 10);
  }

  static constexpr int kTile = 256;  // pixels

  // Declared before the target, so the target is made after the run and destroyed before it.
  GameRun run{1, std::getenv("HEROINES") != nullptr};
  Player* her = nullptr;
  Vec3 place;
  SceneCamera *game = nullptr, *near = nullptr;
  OffscreenTarget target{kTile, kTile};
  Sheet fromNear, fromGame;
};

TEST_F(MovePictures, OfAllThatSheCan) {
  if (!std::getenv("HEROINES")) GTEST_SKIP() << "pictures are taken with HEROINES=Ferrow";
  const std::string name = Asked("HEROINES", "");
  Begin(name);
  std::string moves = Asked("MOVES", "");
  // By default the five basic moves, then the id of every row of hers that names an action, as in
  // "stand walk dash combo air 7103". Begin has to come first, since her table id is read here.
  if (moves.empty()) {
    moves = "stand walk dash combo air";
    for (const auto& row : Tables::Game().CharacterSkillPassives)
      if (row.CharacterID == her->tableId() && !row.SkillAction.empty()) moves += " " + std::to_string(row.ID);
  }
  for (const std::string& move : Split(moves, ' ')) Play(move);
}

}  // namespace
