/*
 * Pins down the edge cases of the base helpers: rotations and angles, random numbers, text in
 * 16-bit units, Base64, dates, JSON and named enums. No test uses what another leaves behind.
 * Where a helper can fail, the tests also hold what happens to its output: failed reads of Base64
 * and JSON leave the earlier content as it was.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/base/DateTime.h"
#include "engine/base/Enum.h"
#include "engine/base/Json.h"
#include "engine/base/Maths.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"

TEST(Maths, EulerTurnsZThenXThenYAboutTheWorld) {
  Vec3 turned = Euler({90, 90, 0}) * Vec3::Forward();  // forward, x first: down; y leaves it there
  EXPECT_NEAR(turned.y, -1, 1e-5f);
  turned = Euler({0, 90, 0}) * Vec3::Forward();
  EXPECT_NEAR(turned.x, 1, 1e-5f);
  // Several triples name the same rotation, so only triples in the form EulerAngles gives back can
  // be compared.
  for (Vec3 angles : {Vec3{10, 20, 30}, Vec3{350, 200, 90}, Vec3{0, 359, 1}, Vec3{45, 0, 300}}) {
    Vec3 back = EulerAngles(Euler(angles));
    EXPECT_NEAR(Distance(back, angles), 0, 1e-2f) << angles.x << " " << angles.y << " " << angles.z;
  }
}

TEST(Maths, AngleWithTheZeroVectorIsARightAngle) {
  EXPECT_EQ(Angle({}, {1, 0, 0}), 90);
  EXPECT_NEAR(Angle({0, 0, 1}, {1, 0, 0}), 90, 1e-4f);
  EXPECT_GT(SignedAngle({0, 0, 1}, {1, 0, 0}, Vec3::Up()), 0);
  // Dividing by the zero length would give NaN, which equals nothing.
  EXPECT_EQ(Normalised(Vec3()), Vec3());
}

TEST(Maths, LookRotationAimsForward) {
  // Straight up and straight down are the hard cases: there the view runs along the up axis and
  // gives no sideways direction.
  for (Vec3 way : {Vec3{1, 0, 0}, Vec3{0, 0, -1}, Vec3{-3, 2, 1}, Vec3{0, 1, 0}, Vec3{0, -1, 0}})
    EXPECT_NEAR(Distance(LookRotation(way) * Vec3::Forward(), Normalised(way)), 0, 1e-4f);
  EXPECT_NEAR(Distance(LookRotation({1, 0, 0}) * Vec3::Right(), {0, 0, -1}), 0, 1e-4f);  // not mirrored
}

TEST(Maths, SmoothDampArrivesWithoutOvershoot) {
  float value = 0, velocity = 0;
  for (int i = 0; i < 200; ++i) {
    value = SmoothDamp(value, 10, velocity, 0.3f, 0.02f);
    EXPECT_LE(value, 10);
  }
  EXPECT_NEAR(value, 10, 1e-3f);
  EXPECT_EQ(SmoothDamp(0.0f, 5, velocity, 0, 0.02f), 5);
}

TEST(RandomNumbers, WholeGivesTheFirstForAnEmptyRange) {
  EXPECT_EQ(Random::Whole(7, 7), 7);
  std::set<int> seen;
  // The upper end is left out, so 3 is never drawn.
  for (int i = 0; i < 200; ++i) seen.insert(Random::Whole(0, 3));
  EXPECT_EQ(seen, (std::set<int>{0, 1, 2}));
}

TEST(Text, IsCountedAndCutIn16BitUnits) {
  std::string text = "aé한😀b";
  EXPECT_EQ(UnitCount(text), 6u);
  // The face takes two units, the fourth and the fifth; cutting after 4 would split the pair, so
  // it is dropped whole.
  EXPECT_EQ(FirstUnits(text, 4), "aé한");
  EXPECT_EQ(FirstUnits(text, 5), "aé한😀");
  EXPECT_EQ(FromUnits(ToUnits(text)), text);
  EXPECT_EQ(ToUnits("\xC3").size(), 1u);  // a broken sequence
}

TEST(Text, PatternsKeepPlacesWithoutAnArgument) {
  EXPECT_EQ(Filled("{0} of {1}, {{x}} {2}", {"1", "5"}), "1 of 5, {x} {2}");
}

TEST(Text, Base64SurvivesTheWayThereAndBack) {
  for (std::size_t size : {0u, 1u, 2u, 3u, 50u}) {
    // back starts filled so that size 0 shows it is cleared; sizes 1, 2 and 3 need two, one and no
    // padding signs.
    std::vector<unsigned char> bytes(size, 0xFE), back{1};
    EXPECT_TRUE(FromBase64(ToBase64(bytes), back));
    EXPECT_EQ(back, bytes);
  }
  std::vector<unsigned char> kept{1};
  EXPECT_FALSE(FromBase64("ab!d", kept));
  EXPECT_EQ(kept.size(), 1u);
}

TEST(DateTimes, KeepTheCalendar) {
  DateTime time = DateTime::Of(2024, 2, 29, 23, 59, 58, 7);
  // The text ends at whole seconds, so the 7 milliseconds are lost.
  EXPECT_EQ(DateTime::Parse(time.Text()), time.AddSeconds(-0.007));
  // 2025 has no 29 February, so the day falls back to 28.
  EXPECT_EQ(time.AddMonths(12).day(), 28);
  EXPECT_EQ(time.weekday(), 4);
  EXPECT_EQ(DateTime::Of(1, 1, 1).ticks, 0);
  EXPECT_EQ(DateTime::Parse("13/45/2020 00:00:00").ticks, 0);
  EXPECT_EQ((DateTime::Of(2024, 3, 1) - time.date()).TotalDays(), 1);
}

TEST(JsonTexts, KeepTheOrderOfMembersAndNameTheLineOfAnError) {
  JsonText text;
  std::string error;
  ASSERT_TRUE(text.Parse("{\"b\": [1, 2.5, \"x\"], // why\n \"a\": true,}", error)) << error;
  EXPECT_EQ(text.root().NameAt(0), "b");
  EXPECT_EQ(text.root()["b"][1].AsReal(), 2.5);
  EXPECT_TRUE(text.root()["a"].AsBool());
  // A missing member reads as an empty value that can be asked further.
  EXPECT_FALSE(text.root()["none"]["deeper"]);
  EXPECT_FALSE(text.Parse("{\n\n\"a\": ,}", error));
  EXPECT_TRUE(error.starts_with("line 3")) << error;
  EXPECT_TRUE(text.root()["a"].AsBool());

  const auto tellsOfComma = [&](const char* faulty) {
    EXPECT_FALSE(text.Parse(faulty, error)) << faulty;
    return error.find("comma") != error.npos;
  };
  for (const char* lacksIt : {"{\"a\": 1\n \"b\": 2}", "[[1] [2]]", "[{} {}]"})
    EXPECT_TRUE(tellsOfComma(lacksIt)) << error;
  for (const char* other : {"{} {}", "{\"a\": ,}", "[1, x]", "\"", ""}) EXPECT_FALSE(tellsOfComma(other)) << error;
}

TEST(JsonTexts, AreWrittenAsTheyAreRead) {
  JsonWriter writer;
  writer.BeginRecord();
  writer.Name("a");
  writer.BeginList();
  writer.Value(1);
  writer.Value("q\"");
  writer.End();
  writer.Name("b");
  writer.None();
  writer.End();
  EXPECT_EQ(writer.text(), R"({"a":[1,"q\""],"b":null})");
}

ENUM(eFruit, std::uint8_t, _START_ = 2, APPLE = _START_, PEAR, PLUM = 9)

TEST(Enumerations, KeepTheTextOfTheirMembers) {
  eFruit fruit{};
  EXPECT_TRUE(FromName("PEAR", fruit));
  EXPECT_EQ(+fruit, 3);
  // _START_ is 2 as well, yet the name given is that of APPLE.
  EXPECT_EQ(NameOf(eFruit::APPLE), "APPLE");
  EXPECT_FALSE(FromName("MELON", fruit));
}
