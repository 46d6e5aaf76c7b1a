#pragma once
#include <gtest/gtest.h>

#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Engine.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/Layers.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/actions/ActionBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/unit/Unit.h"

// One unit of the sample content on a floor.
class MoveStage : public testing::Test {
 protected:
  explicit MoveStage(const EngineSettings& settings = {}) : engine(settings) {
    for (const char* name : {"unit", "etc", "item", "effect"})
      AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(PackageFolder() + "/" + name));
    SetUpLayerTable();
    SceneObject* floor = NewObject("Floor");
    floor->tag = "Floor";
    floor->layer = +eLayer::Floor;
    floor->SetPosition({0, -1, 0});
    floor->Attach<BoxShape>()->size = {60, 2, 60};
  }
  ~MoveStage() override { CloseAllPackages(); }

  // A body of the sample content without what its template does: tests attach their own unit and actions.
  SceneObject* Body(const std::string& path) {
    SceneObject* made = ResourceMgr::Instance().Instantiate("unit", path);
    for (Unit* own : made->OwnAll<Unit>()) RemoveNow(own);
    for (ActionBase* own : made->OwnAll<ActionBase>()) RemoveNow(own);
    return made;
  }

  void Seconds(float seconds) {
    for (float t = 0; t < seconds; t += 0.02f) engine.Frame(0.02f);
  }
  // False if it doesn't come true in time.
  bool Until(const std::function<bool()>& condition, float seconds = 10) {
    for (float t = 0; t < seconds && !condition(); t += 0.02f) engine.Frame(0.02f);
    return condition();
  }

  Engine engine;
};
