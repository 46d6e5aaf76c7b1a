/*
 * Checks how singletons are found, made and dropped. A component singleton lives on a scene object
 * and goes with its scene unless it calls KeepAcrossScenes; a plain one goes with Release, and the
 * next Instance makes a new one.
 */
#include <gtest/gtest.h>

#include "engine/scene/Engine.h"
#include "game/app/Singletons.h"

class KeptManager : public FMonoSingleton<KeptManager> {
  CLASS(KeptManager, FMonoSingleton<KeptManager>)
  void OnCreated() override { KeepAcrossScenes(); }
};
REGISTER_CLASS(KeptManager)

class SceneManager : public MonoSingleton<SceneManager> {
  CLASS(SceneManager, MonoSingleton<SceneManager>)
  int value = 0;
};
REGISTER_CLASS(SceneManager)

class PlainManager : public FSingleton<PlainManager> {
 public:
  int value = 0;
};

TEST(SingletonsTest, ComponentsAreFoundOrMadeAndOnlyKeptOnesOutliveTheirScene) {
  // The second run has a new Engine and must see value at 0 again, though the first run left a 1
  // behind.
  for (int run = 0; run < 2; ++run) {
    Engine engine;
    Scenes::Define("Empty", [] {});
    // Instance must settle on this object because of its name, instead of making another.
    SceneObject* holder = NewObject("SceneManager");
    SceneManager* made = &SceneManager::Instance();
    EXPECT_EQ(&made->object(), holder);
    EXPECT_EQ(&SceneManager::Instance(), made);
    EXPECT_EQ(made->value, 0);
    made->value = 1;
    KeptManager* kept = &KeptManager::Instance();
    EXPECT_EQ(kept->object().name, "KeptManager");

    auto load = Scenes::Open("Empty");
    while (!load->done()) engine.Frame(0.1f);
    EXPECT_EQ(&KeptManager::Instance(), kept);
    EXPECT_FALSE(SceneManager::HasInstance());
    EXPECT_EQ(SceneManager::Instance().value, 0);
  }
}

TEST(SingletonsTest, AReleasedPlainOneIsMadeAfresh) {
  PlainManager::Instance().value = 1;
  // Keeps the released object alive, so its old 1 can be compared with the new 0.
  std::shared_ptr<PlainManager> held = PlainManager::Shared();
  held->Release();
  EXPECT_EQ(PlainManager::Instance().value, 0);
  EXPECT_EQ(held->value, 1);
}
