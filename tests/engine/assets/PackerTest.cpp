/*
 * Packs a small content folder again and again and counts how often a converter has to run. The
 * converter registered here reads its source and a second file from another folder, so the packer
 * must notice changes in both. After each change the packages made step by step are compared with
 * those of a fresh pack into an empty folder, which guards against stale results.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <functional>

#include "engine/assets/DataFiles.h"
#include "engine/assets/PackSources.h"
#include "engine/assets/Packer.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// Raised by each run of the converter, also by one that fails. Repack sets it back to 0 before it
// packs.
int made = 0;

// "a.praise" becomes "a.txt" and says more of "who.name", which lies in another folder and may be missing.
bool MakePraise(const PackSource& source, PackageWriter& package, std::string& error) {
  ++made;
  std::string praise, who = "nobody";
  if (!ReadSource(source.file, praise) || praise == "broken") return error = source.file + " is broken", false;
  // The result isn't checked, since a missing name is no error. The cases below expect a change of
  // this file to remake both praises, although their own sources stay the same.
  ReadSource(std::filesystem::path(source.file).parent_path() / "../names/who.name", who);
  return package.Add(source.PathAs(".txt"), praise + " " + who);
}
REGISTER_CONVERTER(MakePraise, ".praise")

class PackerTest : public testing::Test {
 protected:
  // Two files need converting and one doesn't; the count of 2 in the first pack comes from these.
  PackerTest() {
    folder.Write("content/names/who.name", "Rina");
    folder.Write("content/praise/good.praise", "good");
    folder.Write("content/praise/best.praise", "best");
    folder.Write("content/praise/plain.txt", "plain");
  }

  bool Pack(const char* to, const std::string& maker) {
    error.clear();
    return PackContent(folder.path + "/content", folder.path + to, maker, error);
  }

  // How many were made anew. The packages must be those that a whole pack makes.
  int Repack(const std::string& maker = "packer") {
    made = 0;
    EXPECT_TRUE(Pack("/packages", maker)) << error;
    // Must be taken before the whole pack, which runs the same converter and raises the counter
    // further.
    const int madeAnew = made;
    // Without this, results left by the last call could be reused, and the comparison would prove
    // nothing.
    std::filesystem::remove_all(folder.path + "/whole");
    EXPECT_TRUE(Pack("/whole", "")) << error;
    EXPECT_EQ(Packages("/packages"), Packages("/whole"));
    return madeAnew;
  }

  std::map<std::string, std::string> Packages(const char* in) const {
    std::map<std::string, std::string> all;
    for (const auto& file : std::filesystem::directory_iterator(folder.path + in))
      if (file.is_regular_file()) ReadFileAt(file.path().string(), all[file.path().filename().string()]);
    return all;
  }

  TemporaryFolder folder;
  std::string error;
};

TEST_F(PackerTest, OnlyWhatChangedIsMadeAnewAndThePackagesAreThoseOfAWholePack) {
  EXPECT_EQ(Repack(), 2);
  const auto remove = [&](const char* name) { std::filesystem::remove_all(folder.path + "/content/" + name); };
  // The changes build on one another, so their order matters. After best.praise is gone only
  // good.praise is left; next.praise makes it two again, and that is why a damaged or lost package
  // then costs 2 conversions.
  const struct {
    const char* what;
    std::function<void()> change;
    int madeAnew;
  } kChanges[] = {
      {"nothing", [] {}, 0},
      {"one source", [&] { folder.Write("content/praise/good.praise", "better"); }, 1},
      {"a file that isn't converted", [&] { folder.Write("content/praise/plain.txt", "plainer"); }, 0},
      {"what both read", [&] { folder.Write("content/names/who.name", "Veyra"); }, 2},
      {"what both read is gone", [&] { remove("names/who.name"); }, 2},
      {"and comes back", [&] { folder.Write("content/names/who.name", "Veyra"); }, 2},
      {"a source is gone", [&] { remove("praise/best.praise"); }, 0},
      {"a new one", [&] { folder.Write("content/praise/next.praise", "next"); }, 1},
      {"a package was damaged", [&] { folder.Write("packages/praise", "half"); }, 2},
      {"a package is gone", [&] { std::filesystem::remove(folder.path + "/packages/praise"); }, 2},
      {"a whole folder is gone", [&] { remove("names"); }, 2},
  };
  for (const auto& [what, change, madeAnew] : kChanges) {
    change();
    EXPECT_EQ(Repack(), madeAnew) << what;
  }
  // A different maker makes all earlier results worthless, even with unchanged sources; the same
  // maker once more finds nothing to do.
  EXPECT_EQ(Repack("another packer"), 2);
  EXPECT_EQ(Repack("another packer"), 0);
}

TEST_F(PackerTest, AFailedPackLeavesThePackageAndIsMadeUpForByTheNext) {
  Repack();
  const auto before = Packages("/packages");
  folder.Write("content/praise/good.praise", "broken");
  EXPECT_FALSE(Pack("/packages", "packer"));
  EXPECT_NE(error.find("good.praise is broken"), error.npos) << error;
  EXPECT_EQ(Packages("/packages"), before);
  // A second try must fail again: a failed source may not be taken for one that is up to date.
  EXPECT_FALSE(Pack("/packages", "packer"));
  folder.Write("content/praise/good.praise", "mended");
  // Just the mended source is converted, so the failures between didn't cost the result of the
  // other.
  EXPECT_EQ(Repack(), 1);
}

}  // namespace
