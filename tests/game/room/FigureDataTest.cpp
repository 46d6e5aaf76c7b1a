/*
 * Checks the byte form of a figure's pose against bytes that are put together by hand. A leading
 * 20 marks the layout that is written, with angles as 16-bit tenths of a degree. A leading 19
 * marks the older one, with angles as floats and the size of a bone's record ahead of the records.
 */
#include <gtest/gtest.h>

#include "engine/base/Bytes.h"
#include "game/room/figure/FigureData.h"

namespace {

std::vector<std::uint8_t> BytesOf(const ByteWriter& writer) {
  return {writer.bytes.begin(), writer.bytes.end()};
}

TEST(FigureDataTest, APoseIsKeptInTenths) {
  FigureSaveData pose;
  pose.Pos = {1.5f, 0, -2};
  pose.Rot = {0, 90, 0};
  // Tenths are cut and not rounded: 359.99 becomes 3599 and comes back as 359.9, where rounding
  // would give 3600.
  pose.ListBoneSaveData = {{10.05f, 0, 359.99f, 1}, {10.05f, 0, 359.99f, 1}};
  ByteWriter expected;
  expected.Put<std::int32_t>(20);
  expected.Put(pose.Pos);
  for (std::int16_t tenths : {0, 900, 0}) expected.Put(tenths);
  expected.Put<std::int32_t>(2);
  for (int bone = 0; bone < 2; ++bone)
    for (std::int16_t tenths : {100, 0, 3599, 10}) expected.Put(tenths);
  EXPECT_EQ(pose.ToBytes(), BytesOf(expected));

  FigureSaveData read;
  ASSERT_TRUE(read.FromBytes(pose.ToBytes()));
  EXPECT_EQ(read.Pos, pose.Pos);
  EXPECT_EQ(read.Rot, pose.Rot);
  ASSERT_EQ(read.ListBoneSaveData.size(), 2u);
  EXPECT_FLOAT_EQ(read.ListBoneSaveData[1].RotZ, 359.9f);
}

TEST(FigureDataTest, OlderPosesAreReadAndBrokenOnesChangeNothing) {
  ByteWriter older;
  older.Put<std::int32_t>(19);
  older.Put(Vec3{1, 2, 3});
  older.Put(Vec3{10, 20, 30.5f});
  older.Put<std::int32_t>(1);
  older.Put<std::int32_t>(sizeof(FigureBoneSaveData));
  older.Put(FigureBoneSaveData{1.25f, 2, 3, 1});
  FigureSaveData read;
  ASSERT_TRUE(read.FromBytes(BytesOf(older)));
  EXPECT_EQ(read.Rot.z, 30.5f);
  ASSERT_EQ(read.ListBoneSaveData.size(), 1u);
  EXPECT_EQ(read.ListBoneSaveData[0].RotX, 1.25f);

  const std::vector<std::uint8_t> whole = BytesOf(older);
  // Each length short of the whole is refused, from 0 bytes on. read still holds the pose from
  // above, so a reader that stored values before it had checked them all could show here.
  for (std::size_t size = 0; size < whole.size(); ++size) {
    EXPECT_FALSE(read.FromBytes({whole.begin(), whole.begin() + static_cast<std::ptrdiff_t>(size)})) << size;
    EXPECT_EQ(read.Rot.z, 30.5f);
  }
}

}  // namespace
