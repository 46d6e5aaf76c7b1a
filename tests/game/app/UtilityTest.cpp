/*
 * Pins down what the static helpers of Utility return for fixed inputs, edge cases included: text
 * and number parsing, byte layout, layer rules, directions and stepped values. The tests for
 * directions, layers and stepped values create an Engine first, because they make scene objects.
 * Bone is there for the binary test, as a struct with fields of different sizes.
 */
#include <gtest/gtest.h>

#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "game/app/Utility.h"
#include "game/battle/actions/ActionCommands.h"
#include "game/battle/unit/Unit.h"
#include "game/battle/world/Projectile.h"

namespace {

struct Bone {
  float x{};
  std::uint16_t number{};
  std::array<std::int8_t, 3> flags{};
};
}  // namespace
// The bytes hold just the described fields, 4 + 2 + 3 = 9, without the padding that the struct has
// in memory.
DESCRIBE(Bone, x, number, flags)

namespace {

TEST(UtilityTest, PathsAndNumbers) {
  std::string path = "a/b/c.txt";
  EXPECT_EQ(Utility::GetNameFromPath(path), "c.txt");
  EXPECT_EQ(Utility::GetNameFromPath("c.txt"), "c.txt");
  // This is the first folder of the path, not everything before the file name.
  EXPECT_EQ(Utility::GetFolderFromPath(path), "a");
  // Despite its name the helper cuts at the last slash here. Where the character doesn't occur, as
  // with the dash below, the whole text comes back.
  EXPECT_EQ(Utility::GetStringFirstIndexOf(path, '/'), "a/b");
  EXPECT_EQ(Utility::GetStringLastIndexOf(path, '-'), path);
  Utility::DeleteExt(path);
  EXPECT_EQ(path, "a/b/c");

  int whole = 0;
  float real = 0;
  // Blanks, a plus sign and an exponent are fine as long as the value is whole and fits an int;
  // 7.5 and 3000000000 fail on one of the two.
  EXPECT_TRUE(Utility::SafeTryIntParse(" +1e3 ", whole) && whole == 1000);
  EXPECT_FALSE(Utility::SafeTryIntParse("7.5", whole) || Utility::SafeTryIntParse("3000000000", whole));
  EXPECT_TRUE(Utility::SafeTryParse("-0.5", real) && real == -0.5f);
  EXPECT_FALSE(Utility::SafeTryParse("0,5", real));

  EXPECT_EQ(Utility::GetActionCommandByString("RemoveAction"), eActionCommand::RemoveAction);
  // Case counts, so this isn't Attack01, and an unknown command gives no value. An unknown
  // direction falls back to None instead.
  EXPECT_FALSE(Utility::GetActionCommandByString("attack01"));
  EXPECT_EQ(Utility::GetEnumByString<eDirection>("ToTarget"), eDirection::ToTarget);
  EXPECT_EQ(Utility::GetEnumByString<eDirection>("Nowhere"), eDirection::None);
}

TEST(UtilityTest, BinaryDataHasTheLowestByteFirst) {
  Utility::Bytes bytes = Utility::StructureToPtr(Bone{1, 0x0203, {-1, 2, 3}});
  // 1.0f is 0x3F800000 and so begins with its two zero bytes; 0x0203 becomes 3, 2 and -1 becomes
  // 0xFF.
  EXPECT_EQ(bytes, (Utility::Bytes{0, 0, 0x80, 0x3F, 3, 2, 0xFF, 2, 3}));
  Bone bone = Utility::PtrToStructure<Bone>(bytes);
  EXPECT_TRUE(bone.x == 1 && bone.number == 0x0203 && bone.flags[0] == -1);

  // Each read moves offset on by the size it took: the number at 4 leaves it at 6, where flags
  // begin.
  std::size_t offset = 4;
  EXPECT_EQ(Utility::ToUInt16(bytes, offset), 0x0203);
  EXPECT_EQ(Utility::ToSByte(bytes, offset), -1);
  EXPECT_EQ(Utility::BytesCopy(std::int32_t{-2}, bytes, 0), 4);
  offset = 0;
  EXPECT_EQ(Utility::ToInt32(bytes, offset), -2);
  // A string is led by its length in two bytes, lowest first. The second one claims 9 characters
  // but has a single one left, so reading stops at the end of the data, and the number read after
  // that is 0.
  Utility::Bytes text{2, 0, 'o', 'k', 9, 0, 'x'};
  offset = 0;
  EXPECT_EQ(Utility::ReadString(text, offset), "ok");
  EXPECT_EQ(Utility::ReadString(text, offset), "x");  // cut off
  EXPECT_EQ(Utility::ToInt64(text, offset), 0);
}

TEST(UtilityTest, SidesAndAttacks) {
  auto foes = [](eLayer a, eLayer b) { return Utility::IsEnemyLayer(+a, +b); };
  EXPECT_TRUE(foes(eLayer::Enemy, eLayer::OtherObject) && foes(eLayer::PlayerClone, eLayer::EnvObject));
  EXPECT_FALSE(foes(eLayer::Player, eLayer::OtherObject) || foes(eLayer::EnemyGate, eLayer::Player));
  EXPECT_TRUE(Utility::IsMySideLayer(+eLayer::EnemyGate, +eLayer::EnemyClone));
  // 40 lies beyond the bits of a 32-bit layer mask, so even two equal numbers share no side.
  EXPECT_FALSE(Utility::IsMySideLayer(40, 40) || Utility::IsMySideLayer(+eLayer::Player, +eLayer::Enemy));
  // The result is a mask with one bit for each layer: bit 0 for Wall, bits 8 and 19 for EnvObject.
  EXPECT_EQ(Utility::GetEnemyLayer(+eLayer::Wall), 1u);
  EXPECT_EQ(Utility::GetEnemyLayer(+eLayer::EnvObject), 1u << 8 | 1u << 19);

  EXPECT_TRUE(Utility::IsAnyAttack(eBehaviour::Projectile) && !Utility::IsAnyMeleeAttack(eBehaviour::Projectile));
  EXPECT_FALSE(Utility::IsSpecialAttack(eBehaviour::Attack, nullptr) ||
               Utility::IsSpecialAttack(eBehaviour::Projectile, nullptr) || Utility::IsAnyAttack(eBehaviour::Jump));
  EXPECT_TRUE(Utility::IsSpecialAttack(eBehaviour::DragAttack, nullptr));
}

TEST(UtilityTest, DirectionsAreThoseOfTheUnit) {
  Engine engine;
  auto* unit = NewObject("unit")->Attach<Unit>();
  Vec3 left = Utility::GetDirectionVector(unit, eDirection::LeftForward);
  EXPECT_NEAR(left.x, -0.7071f, 1e-4f);
  EXPECT_NEAR(left.z, 0.7071f, 1e-4f);
  // A quarter turn makes the unit face along +x, so its back points along -x.
  unit->object().SetRotation(Euler({0, 90, 0}));
  EXPECT_NEAR(Utility::GetDirectionVector(unit, eDirection::Back).x, -1, 1e-5f);
  EXPECT_EQ(Utility::GetDirectionVector(nullptr, eDirection::Back), Vec3());
  EXPECT_EQ(Utility::AngleDir({0, 0, 1}, {1, 0, 1}, Vec3::Up()), 1);
  EXPECT_EQ(Utility::EulerAngleToSignedAngle(270), -90);
  // The draws can't be foretold, so only their range is checked, both ends included.
  for (int i = 0; i < 100; ++i) {
    float drawn = Utility::GetRandom(0.5f, 1.5f, 10);
    EXPECT_TRUE(drawn >= 0.5f && drawn <= 1.5f) << drawn;
  }
  // The edge itself still belongs to the area; one more in either direction is outside.
  EXPECT_TRUE(Utility::IsInJoystickArea({384, 324}));
  EXPECT_FALSE(Utility::IsInJoystickArea({385, 324}) || Utility::IsInJoystickArea({384, 325}));
}

TEST(UtilityTest, LayersPassDownExceptWhereTheyAreSkipped) {
  Engine engine;
  SceneObject* root = NewObject("root");
  SceneObject* effect = NewObject("effect", root);
  SceneObject* below = NewObject("below", effect);
  effect->layer = +eLayer::TransparentFX;
  // With the fourth argument the effect keeps its layer, but the descent goes on below it. Without
  // that argument, further down, the effect changes too.
  Utility::SetLayer(root, eLayer::Enemy, true, +eLayer::UI);
  EXPECT_EQ(root->layer, +eLayer::Enemy);
  EXPECT_EQ(effect->layer, +eLayer::TransparentFX);
  EXPECT_EQ(below->layer, +eLayer::Enemy);
  Utility::SetLayer(root, eLayer::Player, true);
  EXPECT_EQ(effect->layer, +eLayer::Player);
  EXPECT_EQ(Utility::GetFullName(*below), "root/effect/below");
}

TEST(UtilityTest, AValueRunsToItsEndInFixedSteps) {
  Engine engine;
  std::vector<int> values;
  auto* host = NewObject("host")->Attach<Unit>();
  // Four steps from 0 to 10 give 2.5, 5, 7.5 and 10, cut to whole numbers. Run already makes the
  // first step, and the spare frames afterwards must add no fifth value.
  host->Run(Utility::UpdateRoutineValue([&](int value) { values.push_back(value); }, 0, 10, Clock::kStepTime * 4));
  EXPECT_EQ(values, std::vector{2});
  for (int i = 0; i < 8; ++i) engine.Frame(Clock::kStepTime);
  EXPECT_EQ(values, (std::vector{2, 5, 7, 10}));
}

}  // namespace
