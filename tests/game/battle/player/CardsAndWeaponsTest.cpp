/*
 * Plays a battle with a given card and weapon and checks that the supporter's skill and the
 * weapon's skill both cost the enemies hit points and come to an end. Meet equips the heroine,
 * starts the stage, walks on until enemies live and sets them up before her; it must run before
 * anything that uses her. The tests then trigger a skill and poll the game through run.WaitFor.
 * Two more suites on the same fixture save pictures instead, and skip unless environment variables
 * ask for them. The fixture changes the shared monster table while it lives and puts it back when
 * it is destroyed.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "engine/base/Text.h"
#include "engine/render/Screen.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/enemy/BaseEnemyMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/data/CharData.h"
#include "game/data/GameClientTable_Battle.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "tests/support/GameRun.h"
#include "tests/support/KeepPicture.h"

namespace {

struct Equipment {
  int card, heroine, weapon;
};

// A heroine with a card and a weapon of the sample tables, before enemies that only take hits.
class CardsAndWeapons : public testing::TestWithParam<Equipment> {
 protected:
  // The table is raised before Meet starts a stage, so that enemies outlast the skills.
  // std::exchange hands back the old value, so usualHp[i] belongs to monsters[i].
  explicit CardsAndWeapons(bool seen = false) : run(1, seen) {
    for (auto& monster : monsters) usualHp.push_back(std::exchange(monster.MaxHP, 1000000));
  }
  // Later tests in the process read the same table. Values go back by index, which needs the table
  // to keep its size and order meanwhile.
  ~CardsAndWeapons() override {
    for (std::size_t i = 0; i < monsters.size(); ++i) monsters[i].MaxHP = usualHp[i];
  }

  // Adds the heroine only if the account lacks her, then looks her up afresh. Card and weapon go
  // into her record before the stage starts.
  void Meet(const Equipment& equipment) {
    if (!run.account.info().GetCharDataByTableID(equipment.heroine)) run.account.server().AddChar(equipment.heroine);
    const auto character = run.account.info().GetCharDataByTableID(equipment.heroine);
    character->EquipCard[0] = run.account.server().AddCard(equipment.card);
    character->EquipWeaponUID = run.account.server().AddWeapon(equipment.weapon);
    run.StartStage(1, equipment.heroine);
    run.Stick(0, 1);
    run.WaitFor([this] { return run.EnemiesAlive() > 0; });
    run.Stick(0, 0);
    run.Seconds(2);  // they appear
    her = run.heroine();
    LineUp();
    her->AddSp(1e4f);
  }
  void LineUp() {
    float aside = 0;
    for (const Ref<Unit>& enemy : her->GetEnemyList(true)) {
      enemy->StopBT();
      // The sideways offset alternates and widens: 0, 1.4, -1.4, 2.8, -2.8, so no two enemies
      // share a place. The enemies' yaw of 270 and hers of 90 are half a turn apart.
      enemy->SetInitialPosition(her->object().World().position + Vec3{1.6f, 0, aside}, Euler({0, 270, 0}));
      aside = aside > 0 ? -aside : 1.4f - aside;
    }
    her->SetInitialPosition(her->object().World().position, Euler({0, 90, 0}));
    run.Seconds(0.3f);
  }
  // Drawing takes longer than playing: between the pictures the screen is tiny.
  void Keep(const std::string& name, int count, float each) {
    for (int i = 0; i < count; ++i) {
      run.Seconds(each);
      // The large size needs a moment of play before Screen::Read, so that a frame is drawn in it.
      // Numbers start at 10 to keep two digits, and so the order by name.
      Screen::SetResolution(960, 540, false);
      run.Seconds(0.02f);
      KeepPicture(Screen::Read(), name + "_" + std::to_string(10 + i));
      Screen::SetResolution(64, 36, false);
    }
  }
  float EnemyHp() const {
    float sum = 0;
    for (const Ref<Unit>& enemy : her->GetEnemyList(true)) sum += enemy->curHp();
    return sum;
  }

  GameRun run;
  std::vector<GameClientTable::Monster::Param>& monsters = const_cast<GameClientTable&>(Tables::Client()).Monsters;
  std::vector<int> usualHp;
  Player* her = nullptr;
};

// The supporter's skill runs in actionSystem2 and the weapon's in actionSystem, so their ends are
// polled in different places. Hit points are read again before the second skill, as the first has
// already lowered them.
TEST_P(CardsAndWeapons, StrikeWhoeverIsThere) {
  Meet(GetParam());
  float hp = EnemyHp();
  ASSERT_TRUE(her->UseSupporterActiveSkill());
  EXPECT_TRUE(run.WaitFor([&] { return EnemyHp() < hp; }, 5)) << "the supporter's skill";
  EXPECT_TRUE(run.WaitFor([&] { return !her->actionSystem2()->currentAction(); }, 10)) << "it never ends";

  run.Seconds(3);  // whoever was thrown up lies on the ground
  LineUp();
  hp = EnemyHp();
  const float sp = her->curSp();
  her->OnEventWeaponSkill();
  EXPECT_TRUE(run.WaitFor([&] { return EnemyHp() < hp; }, 5)) << "the weapon's skill";
  EXPECT_LT(her->curSp(), sp);
  EXPECT_TRUE(run.WaitFor([&] { return !her->actionSystem()->currentAction(); }, 10)) << "it never ends";
}
// Card, heroine, weapon. The weapon's number divided by 1000 gives the heroine: 10003 belongs to
// 10.
constexpr Equipment kEquipment[] = {{4, 1, 1002},   {5, 1, 1003},   {6, 1, 1004},   {7, 2, 2002},  {8, 2, 2003},
                                    {9, 2, 2004},   {10, 3, 3002},  {11, 3, 3003},  {59, 3, 3004}, {4, 4, 4003},
                                    {5, 5, 5003},   {6, 6, 6003},   {7, 7, 7003},   {8, 8, 8003},  {9, 9, 9003},
                                    {4, 10, 10003}, {5, 11, 11003}, {6, 12, 12003}, {7, 13, 13003}};
// Test names must be unique. Card 4 occurs with three heroines, and the weapon tells them apart:
// Card4Weapon1002, Card4Weapon4003, Card4Weapon10003.
constexpr auto kNames = [](const auto& info) {
  return "Card" + std::to_string(info.param.card) + "Weapon" + std::to_string(info.param.weapon);
};
INSTANTIATE_TEST_SUITE_P(All, CardsAndWeapons, testing::ValuesIn(kEquipment), kNames);

// The same for people to look at: GALLERY=1, and CARD=10 for one of them.
class CardPictures : public CardsAndWeapons {
 protected:
  // The pointer turns into a bool: true as soon as GALLERY is set, whatever its value.
  CardPictures() : CardsAndWeapons(std::getenv("GALLERY")) {}
};
TEST_P(CardPictures, OfBothSkills) {
  const char* card = std::getenv("CARD");
  // Skipping before Meet spares the stage for cards nobody asked for.
  if (!std::getenv("GALLERY") || (card && std::atoi(card) != GetParam().card)) GTEST_SKIP();
  Screen::SetResolution(64, 36, false);
  Meet(GetParam());
  run.world()->InGameCamera->SetInitialDefaultMode();
  run.Seconds(0.5f);
  her->UseSupporterActiveSkill();
  const char* every = std::getenv("EVERY");  // seconds
  // Nine pictures at the usual 0.36 seconds, plus 0.02 for each change of size, cover about 3.4
  // seconds.
  Keep("card_" + std::to_string(GetParam().card), 9, every ? std::strtof(every, nullptr) : 0.36f);
  run.Seconds(3);
  LineUp();
  her->OnEventWeaponSkill();
  Keep("weapon_" + std::to_string(GetParam().weapon), 6, 0.14f);
}

// ULTIMATE="1 6" takes them of these heroines' ultimate skills, from the end of the cut scene on.
class UltimatePictures : public CardsAndWeapons {
 protected:
  UltimatePictures() : CardsAndWeapons(std::getenv("ULTIMATE")) {}
};
TEST_P(UltimatePictures, OfTheBlow) {
  const char* asked = std::getenv("ULTIMATE");
  const std::vector<std::string> heroines = Split(asked ? asked : "", ' ');
  // Whole words are compared, so "1" asks for heroine 1 and not for 10 or 13.
  if (std::ranges::find(heroines, std::to_string(GetParam().heroine)) == heroines.end()) GTEST_SKIP();
  Screen::SetResolution(64, 36, false);
  Meet(GetParam());
  if (const char* evade = std::getenv("EVADE")) {  // or of a perfect evade of hers: "ActionPendraEvadeElectrostatic"
    auto* action = static_cast<ActionBase*>(her->object().Attach(evade));
    const auto& rows = Tables::Game().CharacterSkillPassives;
    // The table names skills without the leading "Action", which is six letters long:
    // "ActionPendraEvadeElectrostatic" is looked up as "PendraEvadeElectrostatic".
    const auto row =
        std::ranges::find(rows, std::string(evade).substr(6), &GameTable::CharacterSkillPassive::Param::SkillAction);
    // The action she had for this command goes first, so that the command reaches the new one.
    her->actionSystem()->RemoveAction(action->actionCommand);
    her->actionSystem()->AddAction(action, row->ID, {});
    her->CommandAction(action->actionCommand,
                       std::make_shared<ActionParamExtreamEvade>(eAnimation::BackDash, 0.0f, Vec3(), 0.0f));
    return Keep(evade, 12, 0.3f);
  }
  her->OnEventUltimateSkill();
  // Ends when the ultimate is over or its closing animation begins. The result is not used: after
  // 20 seconds the pictures are taken anyway.
  run.WaitFor(
      [&] {
        return !her->actionSystem()->IsCurrentUSkillAction() || her->aniEvent()->curAniType() == eAnimation::USkillEnd;
      },
      20);
  Keep("ultimate_" + std::to_string(GetParam().heroine), 12, 0.13f);
}
// One entry for each heroine from 1 to 13, with card 1 and her weapon ending in 001, such as
// 13001. Without a name function the tests are numbered from 0.
INSTANTIATE_TEST_SUITE_P(All, UltimatePictures, testing::ValuesIn([] {
                           std::vector<Equipment> all;
                           for (int heroine = 1; heroine <= 13; ++heroine)
                             all.push_back({1, heroine, heroine * 1000 + 1});
                           return all;
                         }()));
INSTANTIATE_TEST_SUITE_P(All, CardPictures, testing::ValuesIn(kEquipment), kNames);

}  // namespace
