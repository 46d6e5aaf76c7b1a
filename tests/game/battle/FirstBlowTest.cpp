#include <gtest/gtest.h>

#include "engine/assets/DataFiles.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/base/Random.h"
#include "engine/physics/Shape.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/unit/UnitCollider.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"

namespace {

// Stands there and takes hits.
class Dummy : public Unit {
  CLASS(Dummy, Unit)
 public:
  void SetData(int) override {
    m_folder = "Monster";
    m_maxHp = m_curHp = 1000;
    m_defenceRate = 2500;
  }
  void SubHp(float damage, bool isCritical) override {
    Base::SubHp(damage, isCritical);
    hits.push_back(Clock::StepClock());
  }
  std::vector<double> hits;  // when
};

class FirstBlowTest : public testing::Test {
 protected:
  explicit FirstBlowTest(bool seen = false) : engine(seen ? OffscreenWindow() : EngineSettings()) {
    for (const char* name : {"unit", "etc", "item", "effect"})
      AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(PackageFolder() + "/" + name));
    SetUpLayerTable();
    GameTable::Character::Param& row = tables.Characters.emplace_back();
    row.ID = 1;
    row.Model = "Character/Veyra";
    row.HP = 1150;
    row.ATK = 180;
    row.MoveSpeed = 5.5f;
    Tables::SetGame(tables);
    config.MinDmgRndRatio = config.MaxDmgRndRatio = 1;
    Tables::SetBattle(config);

    if (seen) {
      Scenes::Open("Stage_Street");
      engine.Frame(0);
      engine.Frame(0);
    }
    SceneObject* floor = NewObject("Floor");
    floor->tag = "Floor";
    floor->layer = +eLayer::Floor;
    floor->SetPosition({0, -1, 0});
    floor->Attach<BoxShape>()->size = {60, 2, 40};
    World::Instance();
  }
  ~FirstBlowTest() override {
    static const GameTable noTables;
    static const BattleConfig usual;
    Tables::SetGame(noTables);
    Tables::SetBattle(usual);
    CloseAllPackages();
  }

  template <class T>
  T* Place(const std::string& path, int tableId, eCharacterType type, Vec3 position, float turn) {
    SceneObject* made = ResourceMgr::Instance().Instantiate("unit", path);
    if (!made) return nullptr;
    made->SetPosition(position);
    made->SetRotation(Euler({0, turn, 0}));
    T* unit = made->Own<T>();
    if (!unit) unit = made->Attach<T>();
    unit->Init(tableId, type, "");
    unit->Activate();
    return unit;
  }

  Engine engine;
  GameTable tables;
  BattleConfig config;
};

TEST_F(FirstBlowTest, AttackHitsTheDummyAtTheEventsTimeForTheFormulasAmount) {
  auto* her = Place<Player>("Unit/Character/Veyra_G/Veyra_G.prefab", 1, eCharacterType::Character, {}, 0);
  auto* dummy = Place<Dummy>("Unit/Monster/Hound/Hound.prefab", 0, eCharacterType::Monster, {0, 0, 1.6f}, 180);
  ASSERT_TRUE(her && dummy);
  for (int i = 0; i < 10; ++i) engine.Frame(0.02f);

  ASSERT_TRUE(her->CommandAction(eActionCommand::Attack01, nullptr));
  float hitAfter = -1;
  for (int i = 1; i <= 60; ++i) {
    engine.Frame(0.02f);
    if (hitAfter < 0 && dummy->curHp() < 1000) hitAfter = 0.02f * static_cast<float>(i);
  }
  EXPECT_NEAR(hitAfter, 8 / 30.0f, 0.041f);  // frame 8 of the event file
  EXPECT_FLOAT_EQ(dummy->curHp(), 1000 - 180 * 0.75f);
  EXPECT_EQ(her->actionSystem()->currentAction(), nullptr);
  std::printf("hit after %.2f s, HP %.1f\n", static_cast<double>(hitAfter), static_cast<double>(dummy->curHp()));
}

class FirstBlowPicture : public FirstBlowTest {
 protected:
  FirstBlowPicture() : FirstBlowTest(true) {}
};

TEST_F(FirstBlowPicture, TheMomentOfTheBlow) {
  auto* her = Place<Player>("Unit/Character/Veyra_G/Veyra_G.prefab", 1, eCharacterType::Character, {}, 0);
  auto* dummy = Place<Dummy>("Unit/Monster/Hound/Hound.prefab", 0, eCharacterType::Monster, {0, 0, 1.6f}, 180);
  SceneObject* sword = ResourceMgr::Instance().Instantiate("item", "Veyra_01_R.prefab");
  sword->HangUnder(her->object().FindBelow("Bip001 R Hand"), false);
  sword->SetLocalPosition({});
  for (SceneCamera* old : Scenes::FindAll<SceneCamera>()) old->SwitchOn(false);
  auto* camera = NewObject("camera")->Attach<SceneCamera>();
  camera->isMain = true;
  camera->fieldOfView = 45;
  camera->object().SetPosition({-3.2f, 1.7f, -0.4f});
  camera->object().SetRotation(LookRotation(Vec3{0, 0.85f, 0.9f} - camera->object().World().position));
  dummy->PlayAniImmediate(eAnimation::Idle01);
  for (int i = 0; i < 3; ++i) engine.Frame(0.02f);
  her->CommandAction(eActionCommand::Attack01, nullptr);
  while (dummy->curHp() == 1000) engine.Frame(0.02f);
  ResourceMgr::Instance().Instantiate("effect", "Effect/Common/Burst.prefab")->SetPosition({0, 1, 1.4f});
  dummy->PlayAniImmediate(eAnimation::Hit);
  for (int i = 0; i < 3; ++i) engine.Frame(0.02f);
  KeepPicture(Screen::Read(), "first-blow");
}

// What the spike wanted to know.
TEST_F(FirstBlowTest, NotesOnFrameRates) {
  for (float frame : {1 / 144.0f, 1 / 60.0f, 0.02f, 1 / 30.0f, 0.05f, 0.1f}) {
    auto* her = Place<Player>("Unit/Character/Veyra_G/Veyra_G.prefab", 1, eCharacterType::Character, {}, 0);
    auto* dummy = Place<Dummy>("Unit/Monster/Hound/Hound.prefab", 0, eCharacterType::Monster, {0, 0, 1.6f}, 180);
    for (int i = 0; i < 10; ++i) engine.Frame(frame);
    if (std::getenv("LATE"))  // the hit just before the cut
      for (eAnimation step : {eAnimation::Attack01, eAnimation::Attack06, eAnimation::Attack03, eAnimation::Attack07})
        her->aniEvent()->GetFirstAttackEvent(step)->frame = 10;
    double start = Clock::StepClock();
    her->CommandAction(eActionCommand::Attack01, nullptr);
    std::printf("frame %.4f:", static_cast<double>(frame));
    for (double t = 0; t < 3.5; t += static_cast<double>(frame)) {
      engine.Frame(frame);
      if (auto* now = her->actionSystem()->currentAction()) now->OnUpdating(nullptr);
    }
    for (double hit : dummy->hits) std::printf(" %.2f", hit - start);
    std::printf("  HP %.0f\n", static_cast<double>(dummy->curHp()));
    RemoveNow(&her->object());
    RemoveNow(&dummy->object());
  }
}

class OtherAction : public ActionBase {
  CLASS(OtherAction, ActionBase)
 public:
  int ends = 0;
  void Init(int tableId, const SkillRows& rows) override {
    Base::Init(tableId, rows);
    actionCommand = eActionCommand::RushAttack;
  }
  Routine UpdateAction() override { co_yield Seconds(0.5f); }
  void OnEnd() override {
    Base::OnEnd();
    ++ends;
  }
};

TEST_F(FirstBlowTest, NotesOnAnActionThatAnEndStarts) {
  auto* her = Place<Player>("Unit/Character/Veyra_G/Veyra_G.prefab", 1, eCharacterType::Character, {}, 0);
  auto* other = her->object().Attach<OtherAction>();
  her->actionSystem()->AddAction(other, 0, {});
  her->actionSystem()->GetAction(eActionCommand::Attack01)->OnEndCallback = [&] {
    her->CommandAction(eActionCommand::RushAttack, nullptr);
  };
  her->CommandAction(eActionCommand::Attack01, nullptr);
  for (int i = 0; i < 40; ++i) engine.Frame(0.02f);
  std::printf("other plays %d, is current %d\n", other->isPlaying, her->actionSystem()->currentAction() == other);
  for (int i = 0; i < 60; ++i) engine.Frame(0.02f);
  std::printf("other plays %d, ends %d\n", other->isPlaying, other->ends);
}

TEST_F(FirstBlowTest, NotesOnAUnitWithoutAModel) {
  auto* her = Place<Player>("Unit/Character/Veyra_G/Veyra_G.prefab", 1, eCharacterType::Character, {}, 0);
  SceneObject* crate = NewObject("Crate");
  crate->layer = +eLayer::EnvObject;
  crate->SetPosition({0, 0, 1.6f});
  crate->Attach<CapsuleShape>();
  auto* unit = crate->Attach<Dummy>();
  unit->Init(0, eCharacterType::Other, "");
  unit->Activate();
  her->CommandAction(eActionCommand::Attack01, nullptr);
  for (int i = 0; i < 30; ++i) engine.Frame(0.02f);
  std::printf("crate: HP %.0f, plays %.2f s, step %.3f\n", static_cast<double>(unit->curHp()),
              static_cast<double>(unit->aniEvent()->PlayAni(eAnimation::Hit)),
              static_cast<double>(unit->fixedDeltaTime()));
}

TEST_F(FirstBlowTest, NotesOnSearchesInSwitchedOffUnits) {
  auto* her = Place<Player>("Unit/Character/Veyra_G/Veyra_G.prefab", 1, eCharacterType::Character, {}, 0);
  her->object().SwitchOn(false);
  auto* late = her->object().Attach<UnitCollider>();
  std::printf("attached while off, its created hook has run: %d\n", static_cast<bool>(late->Owner));
  std::printf("found below an object that is off: %d, with off %d\n", her->Below<AniEvent>() != nullptr,
              her->Below<AniEvent>(true) != nullptr);
}

}  // namespace
