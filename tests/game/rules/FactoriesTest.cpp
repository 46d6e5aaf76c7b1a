/*
 * Effects, particles and cut scenes are created here from asset packages built in memory. A test
 * first registers a package through Add and then asks a GameSupport factory for an object. Effects
 * and cut scenes must arrive switched off, and a name without an asset must give null.
 */
#include "engine/assets/Packer.h"
#include "engine/effects/Particles.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/Director.h"
#include "tests/support/ScreenStage.h"

class FactoriesTest : public ScreenStage {
 protected:
  static void Add(const std::string& package, const std::string& path, const std::string& component) {
    PackageWriter writer;
    // The prefab is a single object whose only component is the class named by the caller.
    writer.Add(path, R"({"components": [{"class": ")" + component + R"("}]})");
    std::string error;
    AssetBundleMgr::Instance().AddAssetBundle(package, AssetPackage::Open(package, writer.Finish(error)));
  }
};

TEST_F(FactoriesTest, EffectsComeSwitchedOffAndPlayFromTheirBeginning) {
  Add("effect", "Effect/UI/Spark.prefab", "Particles");
  EXPECT_FALSE(GameSupport::CreateUIEffect("Nothing", root));
  SceneObject* effect = GameSupport::CreateUIEffect("Spark", root);
  ASSERT_TRUE(effect);
  EXPECT_EQ(effect->parent(), root);
  EXPECT_FALSE(effect->ownSwitch());

  // One particle system comes from its path and a second is copied from the first, so both ways of
  // creating them are covered.
  Particles* made = GameSupport::CreateParticle("Effect/UI/Spark.prefab", effect);
  Particles* copy = made ? GameSupport::CreateParticle(*made, root) : nullptr;
  ASSERT_TRUE(copy);
  // Looping keeps it from ending during the half second that follows.
  copy->loops = true;
  GameSupport::PlayParticle(copy->object());
  Seconds(0.5f);
  EXPECT_GT(copy->time(), 0.4f);
  // Playing again while it runs must rewind it to zero.
  GameSupport::PlayParticle(copy->object());
  EXPECT_EQ(copy->time(), 0);
  GameSupport::StopParticle(copy->object());
  EXPECT_FALSE(copy->playing());
}

TEST_F(FactoriesTest, ACutSceneWithoutAnAndroidFormIsFoundUnderItsPlainName) {
  Add("director", "Director/Start.prefab", "Director");
  // Only Start.prefab exists, so the name ending in "_aos" has to fall back to the plain one.
  for (const char* path : {"Start", "Start_aos"}) {
    Director* director = GameSupport::CreateDirector(path);
    ASSERT_TRUE(director) << path;
    EXPECT_FALSE(director->object().ownSwitch());
  }
  EXPECT_FALSE(GameSupport::CreateDirector("End"));
}
