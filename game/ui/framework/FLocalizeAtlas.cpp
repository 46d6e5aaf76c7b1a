/*
 * Swaps a sprite's atlas for the one in the player's language: the sprite component works out the
 * atlas name, and the shared cache finds that atlas or loads it from the "ui" bundle.
 */
#include "game/ui/framework/FLocalizeAtlas.h"

#include "engine/ui/AtlasSprite.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/ResourceMgr.h"
#include "game/app/Utility.h"
#include "game/ui/framework/FLocalizeString.h"

REGISTER_CLASS(FLocalizeSprite)

static std::string NameOf(const Atlas& atlas) {
  return atlas.name.substr(0, atlas.name.rfind('.'));
}

Atlas* FLocalizeAtlas::GetLocalizeAtlas(const std::string& name) {
  std::erase_if(_atlaslist, [](const Ref<Atlas>& atlas) { return !atlas; });
  for (const Ref<Atlas>& atlas : _atlaslist)
    if (NameOf(*atlas) == name) return atlas.get();
  const std::string file = "UI/Atlas/" + name + ".atlas";
  ResourceMgr& resources = ResourceMgr::Instance();
  auto* atlas = resources.Has("ui", file) ? resources.LoadFromAssetBundle<Atlas>("ui", file) : nullptr;
  if (atlas) _atlaslist.push_back(atlas);
  return atlas;
}

void FLocalizeSprite::OnLocalize() {
  if (AppMgr::Configuration().m_ServiceType == Config::eServiceType::Japan) return;
  auto* sprite = Own<AtlasSprite>();
  if (!sprite || !sprite->atlas) return;
  std::string name = NameOf(*sprite->atlas);
  // With Language at ENG, "Title-KOR" is cut to "Title" and becomes "Title-ENG". Without a hyphen
  // rfind gives npos and min keeps the whole name. Cutting first keeps suffixes from piling up on
  // a second run.
  name.resize(std::min(name.rfind('-'), name.size()));
  if (FLocalizeString::Language != eLANGUAGE::JPN) name += "-" + std::string(::NameOf(FLocalizeString::Language));
  if (Atlas* localized = FLocalizeAtlas::Instance().GetLocalizeAtlas(name)) sprite->atlas = localized;
}
