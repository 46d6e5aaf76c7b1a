#pragma once
#include <memory>
#include <string>

#include "game/data/SharedEnums.h"

class Texture;
class TextureView;
struct BannerData;

// The pictures that the server's lists name: downloads, or the game's own copies while it is offline ("rules-ENG.png"
// for those with words). Some have one of their own for each platform.

Texture* ServerPicture(const std::string& path, bool platform);                     // none until it was downloaded
void ShowServerPicture(TextureView& view, const std::string& path, bool platform);  // as soon as it is there

// The banner of a kind for an event or a product. Nothing changes without one.
std::shared_ptr<BannerData> FindBanner(eBannerType kind, int id);
Texture* BannerPicture(eBannerType kind, int id);
bool ShowBanner(TextureView& view, eBannerType kind, int id);
