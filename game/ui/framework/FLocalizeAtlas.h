#pragma once
#include <string>
#include <vector>

#include "engine/ui/Atlas.h"
#include "game/app/Singletons.h"

// Atlases whose sprites hold texts come once a language: "Name" for Japanese, "Name-ENG" and so on for the others.
class FLocalizeAtlas : public FSingleton<FLocalizeAtlas> {
 public:
  Atlas* GetLocalizeAtlas(const std::string& name);  // none when there is no such atlas

 private:
  std::vector<Ref<Atlas>> _atlaslist;
};

// Gives the sprite on its object the atlas of the player's language.
class FLocalizeSprite : public Component {
  CLASS(FLocalizeSprite, Component)
 public:
  void OnFirstFrame() override { OnLocalize(); }
  void OnLocalize();
};
