/*
 * Packs small files in memory, opens them as packages and checks how assets are found, decoded,
 * shared, dropped and closed. A home-made asset kind, Mood, counts its decodings in one counter
 * that is reset before each test, so a test can tell a kept asset from one decoded anew. Packed
 * builds the bytes, which a test opens directly or through a file in a temporary folder. Later
 * tests turn to damaged data, sprites cut from pictures, the real content and the packing of
 * folders.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/assets/AssetKind.h"
#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataAsset.h"
#include "engine/assets/DataFiles.h"
#include "engine/assets/Packer.h"
#include "engine/assets/PictureFiles.h"
#include "engine/assets/Sprite.h"
#include "engine/scene/Engine.h"
#include "tests/support/TemporaryFolder.h"

namespace {

int decoded = 0;

class Mood : public Asset {};
bool LoadMood(Mood&, AssetFile& file, std::string& error) {
  // Counts before judging, so failed attempts show up too. The error text is set in either case
  // and matters when the content contains "dull" and the load fails.
  ++decoded;
  error = "a dull look";
  return file.content.find("dull") == file.content.npos;
}
REGISTER_ASSET_KIND(Mood, LoadMood, ".mood")

class AssetPackageTest : public testing::Test {
 protected:
  AssetPackageTest() { decoded = 0; }

  static std::string Packed(const std::vector<std::pair<std::string, std::string>>& files) {
    PackageWriter writer;
    for (const auto& [path, content] : files) EXPECT_TRUE(writer.Add(path, content));
    std::string error, packed = writer.Finish(error);
    EXPECT_EQ(error, "");
    return packed;
  }

  Engine engine;
  TemporaryFolder folder;
};

TEST_F(AssetPackageTest, AssetsAreFoundByNameWhateverTheCaseAndDecodedWhenAskedFor) {
  std::string file = folder.Write("etc", Packed({{"Mood/Night.mood", ""},
                                                 {"Data/Names.bytes", "a\0b"},
                                                 {"Mood/Day.asset", "{\"class\": \"Mood\"}"},
                                                 {"Plain.asset", "{\"a\": 1}"}}));
  AssetPackage* package = AssetPackage::Open(file);
  ASSERT_TRUE(package);
  EXPECT_EQ(package->name, "etc");
  EXPECT_EQ(decoded, 0);
  // The folder is not part of the name and case does not matter, yet the extension does: plain
  // "night" finds nothing below.
  Mood* night = package->Find<Mood>("NIGHT.Mood");
  ASSERT_TRUE(night);
  EXPECT_EQ(night->name, "Night.mood");
  EXPECT_EQ(package->Find("night.mood"), night);
  EXPECT_EQ(decoded, 1);
  EXPECT_FALSE(package->Find<DataAsset>("night.mood"));
  EXPECT_FALSE(package->Find("night"));
  EXPECT_TRUE(package->Find<Mood>("Day.asset"));
  EXPECT_TRUE(package->Find<DataAsset>("Plain.asset"));
  EXPECT_EQ(package->AllAssets().size(), 4u);
}

TEST_F(AssetPackageTest, ClosingTakesAssetsAlongButLeavesDataReadable) {
  std::string content = Packed({{"Night.mood", ""}, {"Names.bytes", "Ann"}});
  AssetPackage* package = AssetPackage::Open("etc", content);
  // A second package of the same name is a separate one with its own assets, so closing the first
  // leaves these alone.
  AssetPackage* again = AssetPackage::Open("etc", content);  // still open
  ASSERT_TRUE(package && again);
  Ref<Mood> look = package->Find<Mood>("Night.mood");
  Ref<DataAsset> names = package->Find<DataAsset>("Names.bytes");
  Ref<Mood> other = again->Find<Mood>("Night.mood");
  package->Close();
  engine.Frame(0.02f);
  EXPECT_FALSE(look);
  ASSERT_TRUE(names);
  EXPECT_EQ(names->content, "Ann");
  EXPECT_TRUE(other);
  // The names outlived their package and the other mood still belongs to an open one; both are
  // held by references and so count as used.
  DropUnusedAssets();
  EXPECT_TRUE(names && other);
  CloseAllPackages();
  EXPECT_FALSE(other);
  EXPECT_TRUE(names);
}

TEST_F(AssetPackageTest, UnusedAssetsAreDroppedAndDecodedAnew) {
  AssetPackage* package = AssetPackage::Open("etc", Packed({{"Night.mood", ""}, {"Day.mood", ""}}));
  Ref<Asset> used = package->Find("Night.mood");
  package->Find("Day.mood");
  // Night is held by a reference and survives; Day was found but not kept, so the next request
  // decodes it again and the counter goes from 2 to 3.
  DropUnusedAssets();
  EXPECT_EQ(package->Find("Night.mood"), used.get());
  EXPECT_EQ(decoded, 2);
  EXPECT_TRUE(package->Find("Day.mood"));
  EXPECT_EQ(decoded, 3);
}

TEST_F(AssetPackageTest, APictureIsKeptByThoseWhoShowItOrASpriteOfItButNotByItsSprites) {
  AssetPackage* package = AssetPackage::Open("etc", Packed({{"Face.png", ToPng(Picture(4, 4))}}));
  package->Find("Face.png")->name = "the first one";
  // The name changed above serves as a mark: a picture decoded anew would be called Face.png
  // again. Entry 1 is a sprite, and holding it must keep the picture too.
  Ref<Asset> shown = package->AssetWithParts("Face.png").at(1);
  DropUnusedAssets();
  EXPECT_EQ(package->Find("Face.png")->name, "the first one");
  ASSERT_TRUE(shown);
  EXPECT_EQ(static_cast<Sprite&>(*shown).texture, package->Find<Texture>("Face.png"));
  shown = nullptr;
  DropUnusedAssets();
  EXPECT_EQ(package->Find("Face.png")->name, "Face.png");
}

TEST_F(AssetPackageTest, DamageIsNamedAndReadsAsNone) {
  std::string text(5000, 'x');
  std::string packed = Packed({{"Dull.mood", "dull"}, {"Pic.png", "\x89PNG broken"}, {"Text.txt", text}});
  std::string flipped = packed;
  // Spoils one byte a little after the name's first occurrence. The package still opens, and the
  // damage shows when the file is asked for.
  flipped[flipped.find("Text.txt") + 12] ^= 0x55;
  testing::internal::CaptureStderr();
  EXPECT_FALSE(AssetPackage::Open(folder.Write("cut", packed.substr(0, packed.size() / 2))));
  EXPECT_FALSE(AssetPackage::Open(folder.path + "/missing"));
  EXPECT_FALSE(AssetPackage::Open("empty", ""));
  AssetPackage* package = AssetPackage::Open("etc", packed);
  ASSERT_TRUE(package);
  EXPECT_FALSE(package->Find("Dull.mood"));
  EXPECT_FALSE(package->Find("Dull.mood"));
  EXPECT_FALSE(package->Find("Pic.png"));
  AssetPackage* broken = AssetPackage::Open("broken", flipped);
  ASSERT_TRUE(broken);
  EXPECT_FALSE(broken->Find("Text.txt"));
  std::string log = testing::internal::GetCapturedStderr();
  for (const char* name :
       {"/cut", "/missing", "package empty", "etc/Dull.mood: a dull look", "etc/Pic.png", "broken/Text.txt"})
    EXPECT_NE(log.find(name), log.npos) << name << "\n" << log;
  // Dull.mood was asked for twice but decoded once, so a failure is remembered.
  EXPECT_EQ(decoded, 1);
}

TEST_F(AssetPackageTest, WhatIsStoredAsItIsCanBeReadWhereItLies) {
  const std::string text(500, 'a'), font = "letters and their shapes", path = folder.path + "/archive";
  const std::string packed = Packed({{"a.txt", text}, {"font/B.ttf", font}, {"font/C.ttf", text}});
  for (std::size_t length = 0; length <= packed.size(); ++length) {  // broken off anywhere, it has nothing
    std::ofstream(path, std::ios::binary) << packed.substr(0, length);
    ASSERT_EQ(static_cast<bool>(FindStored(path, "font/B.ttf")), length == packed.size()) << length;
  }
  const StoredFile found = FindStored(path, "font/B.ttf");
  EXPECT_EQ(packed.substr(found.start, found.length), font);
  // a.txt is in the package but not stored as it is, so there is no place to read it from.
  EXPECT_FALSE(FindStored(path, "a.txt"));
  EXPECT_FALSE(FindStored(path, "font/D.ttf"));
}

TEST_F(AssetPackageTest, APictureComesWithItsSprites) {
  Picture picture(4, 2);
  // The right sprite begins at x 2, so this pixel at x 3 is its pixel 1 below.
  picture.At(3, 0)[0] = 200;
  std::string png = ToPng(picture);
  AssetPackage* package =
      AssetPackage::Open("favor", Packed({{"card.png", png},
                                          {"card.png.sprites", R"({"left": [0, 0, 2, 2], "right": [2, 0, 2, 1]})"},
                                          {"alone.png", png}}));
  std::vector<Asset*> all = package->AssetWithParts("card.png");
  ASSERT_EQ(all.size(), 3u);
  EXPECT_EQ(all[1]->name, "left");
  auto* right = dynamic_cast<Sprite*>(all[2]);
  ASSERT_TRUE(right);
  EXPECT_EQ(right->Cut().width, 2);
  EXPECT_EQ(right->Cut().At(1, 0)[0], 200);
  // A picture without a list of sprites still brings one, named after the file without its
  // extension.
  ASSERT_EQ(package->AssetWithParts("alone.png").size(), 2u);
  EXPECT_EQ(package->AssetWithParts("alone.png")[1]->name, "alone");
  Ref<Asset> sprite = right;
  package->Close();
  EXPECT_FALSE(sprite);
}

TEST_F(AssetPackageTest, AllContentCanBeRead) {
  std::vector<AssetPackage*> packages;  // all are open before one is read: templates name those of other packages
  for (const auto& file : std::filesystem::directory_iterator(PackageFolder())) {
    // The name .packed has to be tested by itself, since a leading dot alone does not make an
    // extension.
    if (file.is_directory() || file.path().has_extension() || file.path().filename() == ".packed") continue;
    packages.push_back(AssetPackage::Open(file.path().string()));
    ASSERT_TRUE(packages.back());
  }
  for (AssetPackage* package : packages)
    for (const std::string& name : package->Names()) EXPECT_TRUE(package->Find(name)) << package->name << "/" << name;
}

TEST_F(AssetPackageTest, TheSameFilesGiveTheSamePackageAndANameStandsOnce) {
  folder.Write("content/etc/b/Night.mood", "1");
  folder.Write("content/etc/a.txt", "2");
  std::string error, first = PackFolder(folder.path + "/content/etc", error);
  EXPECT_FALSE(first.empty()) << error;
  EXPECT_EQ(PackFolder(folder.path + "/content/etc", error), first);
  // The same name as in folder b but for its case: folders do not tell names apart, so the whole
  // packing fails with an empty result.
  folder.Write("content/etc/c/night.MOOD", "3");
  EXPECT_EQ(PackFolder(folder.path + "/content/etc", error), "");
  EXPECT_NE(error.find("night.MOOD"), error.npos) << error;
}

}  // namespace
