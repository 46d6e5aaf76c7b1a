/*
 * Writes, reads, lists and deletes files through DataFiles in a data folder inside a temporary
 * one, then tries the same calls with paths that lead out of it. A file planted beside the data
 * folder must outlive those attempts.
 */
#include <gtest/gtest.h>

#include "engine/assets/DataFiles.h"
#include "engine/scene/Engine.h"
#include "tests/support/TemporaryFolder.h"

namespace {

TEST(DataFilesTest, FilesStayInsideTheFolder) {
  TemporaryFolder folder;
  folder.Write("secret", "x");
  Engine engine({.dataFolder = folder.path + "/data/"});
  // The length of 3 is given because a plain C string would end at the zero byte; the round trip
  // below shows that such bytes survive.
  std::string bytes("a\0b", 3), read;
  EXPECT_TRUE(DataFiles::Write("banner/b.png", bytes));
  EXPECT_TRUE(DataFiles::Write(folder.path + "/data/banner/a.png", "x"));
  EXPECT_TRUE(DataFiles::Read("banner/b.png", read));
  EXPECT_EQ(read, bytes);
  EXPECT_TRUE(DataFiles::MakeFolder("banner/more"));
  EXPECT_TRUE(DataFiles::MakeFolder("banner/more"));
  DataFiles::Write("banner/c.txt", "");
  EXPECT_EQ(DataFiles::List("banner", ".png"), (std::vector<std::string>{"a.png", "b.png"}));
  EXPECT_LT(std::abs((DateTime::Now() - DataFiles::CreationTime("banner/b.png")).TotalSeconds()), 10);
  EXPECT_TRUE(DataFiles::Delete("banner/b.png"));
  EXPECT_FALSE(DataFiles::Delete("banner/b.png"));
  EXPECT_FALSE(DataFiles::Exists("banner/b.png"));
  EXPECT_EQ(DataFiles::CreationTime("banner/b.png"), DateTime());

  // From the data folder, the second path enters banner, goes back and then leaves by the second
  // "..", while the third is absolute.
  for (std::string name : {std::string("../secret"), std::string("banner/../../secret"), folder.path + "/secret"}) {
    EXPECT_FALSE(DataFiles::Exists(name)) << name;
    EXPECT_FALSE(DataFiles::Read(name, read)) << name;
    EXPECT_FALSE(DataFiles::Write(name, "y")) << name;
    EXPECT_FALSE(DataFiles::Delete(name)) << name;
  }
  EXPECT_FALSE(DataFiles::Delete(""));
  EXPECT_TRUE(std::filesystem::exists(folder.path + "/secret"));
}

}  // namespace
