#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/effects/Particles.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Application.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/battle/enemy/Enemy.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/Animations.h"
#include "game/battle/unit/CmptMovement.h"
#include "game/battle/world/BattleArea.h"
#include "game/battle/world/BattleAreaManager.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Rows.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/ui/framework/FManager.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/GameRun.h"
#include "tests/support/KeepPicture.h"

namespace {

// Drawing takes longer than playing: between its pictures the screen is tiny.
Picture Keep(GameRun& run, const std::string& name) {
  Screen::SetResolution(1280, 720, false);
  run.Seconds(0.06f);
  Picture picture = Screen::Read();
  KeepPicture(picture, name);
  Screen::SetResolution(64, 36, false);
  return picture;
}

// The first fight as a new player sees it, kept for people to look at: GALLERY=1 ./tests --gtest_filter=StagePictures.*
TEST(StagePictures, TheFirstFight) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  GameRun run(1, true);
  int taken = 0;
  auto keep = [&] { KeepPicture(Screen::Read(), "fight_" + std::to_string(taken++)); };
  run.StartAsNewPlayer();
  run.Seconds(1);
  keep();
  if (run.ScreenIsOpen("GamePlayHelpPopup")) run.world()->OnCloseHelpPopup();
  run.Seconds(1);
  keep();
  for (int i = 0; i < 40 && !run.ScreenIsOpen("GameResultPanel"); ++i) {
    run.Stick(0, run.EnemiesAlive() ? 0 : 1);
    for (int blow = 0; blow < 4; ++blow) run.Press(eKeyKind::Attack, 0.25f);
    keep();
  }
}

// The same moment at each level of graphics.
TEST(StagePictures, EachLevelOfGraphics) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  GameRun run(1, true);
  Screen::SetResolution(64, 36, false);
  run.StartStage(1);
  run.Seconds(3);
  run.Stick(0, 1);
  run.WaitFor([&] { return run.EnemiesAlive() > 0; });
  run.Stick(0, 0);
  run.Seconds(1.5f);
  for (const int level : {0, 1, 2}) {
    Application::SetQuality(level);
    Keep(run, "level_" + std::to_string(level));
  }
  Application::SetQuality(2);
}

// Each place from where she comes in, from its middle, and the way back.
TEST(StagePictures, EachPlace) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  for (const auto& [stage, name] : {std::pair(1, "street"),
                                    {2, "dusk"},
                                    {3, "station"},
                                    {4, "rooftop"},
                                    {70001, "lanterns"},
                                    {5, "lamp"},
                                    {105, "ring"},
                                    {40001, "lane"}}) {
    GameRun run(1, true);
    Screen::SetResolution(64, 36, false);
    run.StartStage(stage);
    run.Seconds(3);  // the start's signs are gone
    int taken = 0;
    for (const auto& [from, turn] :
         {std::pair(Vec3{-24, 0, 0}, 90.f), {Vec3{6, 0, 0}, 90.f}, {Vec3{-6, 0, 0}, 270.f}}) {
      run.heroine()->SetInitialPosition(from, Euler({0, turn, 0}));
      run.world()->InGameCamera->SetInitialDefaultMode();
      run.Seconds(0.3f);
      Keep(run, "place_" + std::string(name) + "_" + std::to_string(taken++));
    }
  }
}

struct Shot {
  int stage, heroine;
  std::string name;
  eAnimation pose;
  float moment;  // of the pose, in seconds
  std::vector<std::pair<int, Vec3>> enemies;
  Vec3 eye{-2.9f, 0.55f, -1.2f}, look{3, 1.5f, -1.1f};
  float lens = 50;
};

std::filesystem::path PictureInContent(const std::string& name) {
  return ContentFolder() / "story/Story/BG" / (name + ".jpg");
}

// What stages and chapters name and nobody has drawn: the place from above, or the first whom she meets there.
void AddMissing(std::vector<Shot>& shots) {
  GameRun tables(1);
  const auto lacks = [&](const std::string& path) {
    const std::string name = std::filesystem::path(path).stem();
    return path.ends_with(".jpg") && !std::filesystem::exists(PictureInContent(name)) &&
           std::ranges::find(shots, name, &Shot::name) == shots.end();
  };
  const auto& stages = Tables::Game().Stages;
  for (const auto& row : Tables::Client().Chapters) {
    const auto first = std::ranges::find_if(stages, [&](const GameTable::Stage::Param& stage) {
      return stage.StageType == +eSTAGETYPE::STAGE_MAIN_STORY && stage.Chapter == row.ID;
    });
    if (lacks(row.Bg) && first != stages.end())
      shots.push_back({first->ID,
                       1,
                       std::filesystem::path(row.Bg).stem(),
                       eAnimation::Idle01,
                       0.5f,
                       {},
                       {-31, 19, -8},
                       {8, 0, 0},
                       55});
  }
  for (const auto& row : stages) {
    if (!lacks(row.Icon)) continue;
    shots.push_back({row.ID, 1, std::filesystem::path(row.Icon).stem(), eAnimation::Attack05, 0.25f, {}});
    Vec3 place{3, 0, -1.7f};
    for (const int enemy : {row.Monster1, row.Monster2, row.Monster3}) {
      if (enemy > 0) shots.back().enemies.emplace_back(enemy, place);
      place += Vec3{1.8f, 0, place.z < -1.5f ? 1.1f : -2.4f};
    }
  }
}

// The pictures behind loading screens: who fights there, from near the ground. SHOT=lamp draws those with "lamp" in
// their names. What stages and chapters lack goes to content/story/Story/BG at once; remove one to have it drawn anew.
TEST(StagePictures, LoadingScreens) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  using enum eAnimation;
  constexpr Vec3 kLow{-2.9f, 0.4f, -1.2f}, kUp{4, 2.2f, -1.6f};
  std::vector<Shot> shots{
      {1, 1, "street", Attack05, 0.25f, {{101, {2.4f, 0, -1.7f}}, {101, {4.2f, 0, -0.6f}}, {101, {5, 0, -3.6f}}}},
      {2, 2, "street_dusk", Attack04, 0.3f, {{102, {2.6f, 0, -1.8f}}, {111, {4.6f, 0, -1}}, {110, {5.5f, 0, -4}}}},
      {3, 3, "station", Idle01, 0.3f, {{103, {3.2f, 0, -1.6f}}, {116, {5.4f, 0, -0.4f}}, {118, {6, 0, -3.8f}}}},
      {4, 1, "rooftop", Attack02, 0.1f, {{104, {3, 0, -1.5f}}, {202, {4.6f, 0, -2.8f}}, {121, {6, 0, -0.5f}}}},
      {5, 2, "lamp", Idle01, 0.5f, {{301, {3.6f, 0, -2}}}, kLow, kUp, 55},
      {105, 2, "ring", Idle01, 0.5f, {{301, {3.6f, 0, -2}}}, kLow, kUp, 55},
      {6, 3, "tracks", Idle01, 0.5f, {{306, {5.5f, 0, -3}}}, kLow, kUp, 58},
      {7, 1, "wings", Idle01, 0.5f, {{305, {5, 0, -3}}}, kLow, {4, 2.8f, -1.6f}, 60},
      {8, 2, "halvi", Idle01, 0.5f, {{309, {2.4f, 0, -2}}}, kLow, {4, 1.6f, -1.6f}, 50},
      {10, 1, "singer", Idle01, 0.5f, {{307, {2.6f, 0, -1.8f}}, {308, {7, 0, -4.5f}}}, kLow, kUp, 58},
      {110, 3, "quay", Idle01, 0.5f, {{302, {5, 0, -3}}}, kLow, kUp, 58},
      {105, 1, "arena", Idle01, 0.5f, {}, {-8, 2.2f, -13}, {14, 3.4f, 4}, 60},
      {2, 1, "chapter_01", Idle01, 0.5f, {}, {-31, 19, -8}, {8, 0, 0}, 55},
      {10, 1, "chapter_02", Idle01, 0.5f, {}, {-29, 12, -12}, {12, 1, 5}, 58}};
  AddMissing(shots);
  const char* asked = std::getenv("SHOT");
  std::string names;
  for (const Shot& shot : shots) names += " " + shot.name;
  if (asked) std::erase_if(shots, [&](const Shot& shot) { return shot.name.find(asked) == std::string::npos; });
  if (shots.empty()) FAIL() << "no picture has \"" << asked << "\" in its name; there are:" << names;
  for (const Shot& shot : shots) {
    GameRun run(1, true);
    Application::SetQuality(2);
    Screen::SetResolution(64, 36, false);
    run.StartStage(shot.stage, shot.heroine);
    run.Seconds(3);
    const Vec3 here{0, 0, 0};
    for (const auto& [kind, place] : shot.enemies) {
      Enemy* enemy = GameSupport::CreateEnemy(kind);
      enemy->SetInitialPosition(here + place, Euler({0, 270, 0}));
      enemy->Activate();
      enemy->StopBT();
    }
    run.areas()->object().SwitchOn(false);  // or the enemies of this place come into the picture
    run.heroine()->SetInitialPosition(here, Euler({0, 90, 0}));
    run.world()->InGameCamera->SetFixedMode(shot.eye, EulerAngles(LookRotation(shot.look - shot.eye)), shot.lens, true);
    run.Seconds(0.5f);
    FManager::Current()->HideUI("GamePlayPanel", false);
    run.heroine()->HideBattleAreaNavigator();
    run.heroine()->ClearEnemyNavigators();
    for (Enemy* enemy : Scenes::FindAll<Enemy>()) {
      if (SceneObject* sign = enemy->object().Child("IconBoss_" + enemy->object().name)) sign->SwitchOn(false);
      enemy->PlayAniImmediate(eAnimation::Attack01);
    }
    run.heroine()->PlayAniImmediate(shot.pose);
    run.Seconds(shot.moment);
    run.heroine()->SetMainTarget(nullptr);
    for (Particles* sign : Scenes::FindAll<Particles>())  // of the blows
      if (sign->object().name.starts_with("Danger_")) sign->object().SwitchOn(false);
    const Picture picture = Keep(run, "loading_" + shot.name);
    if (const auto file = PictureInContent(shot.name); !std::filesystem::exists(file))
      std::ofstream(file, std::ios::binary) << ToJpeg(picture);
  }
}

// With her back to each wall of a place, and a boss before her: both stay in view.
TEST(StagePictures, WallsBehindHer) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  for (const auto& [stage, name] :
       {std::pair(1, "street"), {3, "station"}, {4, "rooftop"}, {105, "ring"}, {10, "harbour"}}) {
    GameRun run(1, true);
    Screen::SetResolution(64, 36, false);
    run.StartStage(stage);
    run.Seconds(3);
    run.areas()->object().SwitchOn(false);
    Enemy* boss = GameSupport::CreateEnemy(301);
    boss->Activate();
    boss->StopBT();
    int taken = 0;
    for (const float turn : {0.f, 90.f, 180.f, 270.f, 45.f}) {
      const Quat facing = Euler({0, turn, 0});
      run.heroine()->SetInitialPosition({}, facing);
      run.Stick(0, 0);
      const Vec3 back = facing * Vec3{0, 0, -1};
      for (int i = 0; i < 25; ++i) {
        run.heroine()->cmptMovement()->UpdatePosition(back, 60, false);
        run.Seconds(GameRun::kFrame);
      }
      const Vec3 here = run.heroine()->object().World().position;
      run.heroine()->SetInitialPosition(here, facing);
      boss->SetInitialPosition(here - back * 4.5f, Euler({0, turn + 180, 0}));
      run.world()->InGameCamera->SetInitialDefaultMode();
      run.Seconds(0.3f);
      Keep(run, "wall_" + std::string(name) + "_" + std::to_string(taken++));
    }
  }
}

// What else a stage may ask for, amid the fight: something to defend, gates, a portal, the boss.
TEST(StagePictures, TheFightInEachKindOfStage) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  for (const auto& [stage, area, name] :
       {std::tuple(60021, 0, "defence"), {70002, 0, "gate"}, {4, 0, "portal"}, {5, 1, "boss"}}) {
    GameRun run(1, true);
    run.account.info().UserData().Goods[+eGOODSTYPE::AP] = 100;
    Screen::SetResolution(64, 36, false);
    run.StartStage(stage);
    run.Seconds(3);
    for (int i = 0; i <= area; ++i) {
      run.heroine()->SetInitialPosition(run.areas()->GetBattleArea(i)->object().World().position - Vec3{5, 0, 0},
                                        Euler({0, 90, 0}));
      run.world()->InGameCamera->SetInitialDefaultMode();
      run.WaitFor([&] { return run.EnemiesAlive() > 0; });
      run.Seconds(2.5f);
      if (i < area) run.WaitFor([&] { return run.StrikeAllEnemies(), !run.areas()->GetCurrentSpawnGroup(); });
    }
    for (int taken = 0; taken < 3; ++taken) {
      for (int blow = 0; blow < 3; ++blow) run.Press(eKeyKind::Attack, 0.25f);
      Keep(run, std::string("kind_") + name + "_" + std::to_string(taken));
    }
    run.WaitFor([&] { return run.StrikeAllEnemies(), !run.areas()->GetCurrentSpawnGroup() || run.world()->IsEndGame; });
    run.Seconds(1);
    Keep(run, std::string("kind_") + name + "_end");
  }
}

// She stays in view behind whoever comes between her and the camera, at the lowest and at the highest graphics.
TEST(StagePictures, GiantsBeforeTheCamera) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  for (const auto& [kind, quality, away] :
       {std::tuple(301, 0, 2.5f), {301, 2, 2.5f}, {306, 2, 3.0f}, {306, 2, 4.5f}, {101, 2, 1.5f}}) {
    GameRun run(1, true);
    Application::SetQuality(quality);
    Screen::SetResolution(64, 36, false);
    run.StartStage(1);
    run.Seconds(3);
    run.heroine()->SetInitialPosition({0, 0, 0}, Euler({0, 90, 0}));
    run.world()->InGameCamera->SetInitialDefaultMode();
    Enemy* giant = GameSupport::CreateEnemy(kind);
    giant->SetInitialPosition({-away, 0, 0}, Euler({0, 90, 0}));
    giant->Activate();
    giant->StopBT();
    run.Seconds(0.3f);
    Keep(run, "before_" + std::to_string(kind) + "_" + std::to_string(quality) + "_" + std::to_string(away));
  }
}

TEST(StagePictures, ThePauseOfAFight) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  GameRun run(1, true);
  Screen::SetResolution(64, 36, false);
  run.StartStage(2);
  run.heroine()->SetInitialPosition({-12, 0, 0}, Euler({0, 90, 0}));
  run.Seconds(5);
  run.Press(eKeyKind::Pause);
  Keep(run, "pause");
  AppMgr::Instance().configData->m_ServiceType = Config::eServiceType::Steam;  // with what a PC adds
  FManager::Current()->HideUI("GameStoryPausePopup", false);
  FManager::Current()->ShowUI("GameStoryPausePopup", false);
  Keep(run, "pause_pc");
}

TEST(StagePictures, TheTrainingRoom) {
  if (!std::getenv("GALLERY")) GTEST_SKIP();
  GameRun run(1, true);
  Screen::SetResolution(64, 36, false);
  run.account.info().SeleteCharUID = run.account.info().GetCharDataByTableID(1)->CUID;
  AppMgr::Instance().LoadScene(AppMgr::eSceneType::Training, "Stage_skill_trainingroom");
  run.WaitFor([&] { return run.heroine(); });
  run.Seconds(2);
  Keep(run, "training_0");
  run.WaitFor([&] { return run.ScreenIsOpen("SkillTrainingPanel"); });
  {  // behind its loading screen, like those above
    ::Player& heroine = *run.heroine();
    Enemy& dummy = *Scenes::FindAll<Enemy>().at(0);
    const Vec3 ahead = Normalised(dummy.object().World().position - heroine.object().World().position);
    const Vec3 right{ahead.z, 0, -ahead.x}, here = heroine.object().World().position;
    dummy.SetInitialPosition(here + ahead * 2.6f + right * 1.7f, LookRotation(-ahead));
    const Vec3 eye = here - ahead * 2.9f + right * 1.2f + Vec3{0, 0.55f, 0};
    const Vec3 look = here + ahead * 3 + right * 1.1f + Vec3{0, 1.2f, 0};
    run.world()->InGameCamera->SetFixedMode(eye, EulerAngles(LookRotation(look - eye)), 50, true);
    FManager::Current()->HideUI("SkillTrainingPanel", false);
    FManager::Current()->HideUI("GamePlayPanel", false);
    run.Seconds(0.5f);
    heroine.PlayAniImmediate(eAnimation::Attack05);
    run.Seconds(0.25f);
    Keep(run, "loading_training");
  }
  FManager::Current()->ShowUI("SkillTrainingMenuPopup", true);
  run.Seconds(0.5f);
  Keep(run, "training_1");
  FManager::Current()->HideUI("SkillTrainingMenuPopup", false);
  FManager::Current()->ShowUI("GameStoryPausePopup", false);
  Keep(run, "training_2");
}

}  // namespace
