/*
 * Builds a tree of volume groups from JSON and turns their decibels into factors. A volume is
 * worked out anew at each call, up through the groups above, so a change by SetParameter reaches
 * all groups below without further steps.
 */
#include "engine/audio/SoundMixer.h"

#include <cmath>

#include "engine/assets/AssetKind.h"
#include "engine/base/Json.h"

static bool Load(SoundMixer& mixer, AssetFile& file, std::string& error) {
  return mixer.Fill(file.content, error);
}
REGISTER_ASSET_KIND(SoundMixer, Load, ".mixer")

float SoundGroup::volume() const {
  // A real 0 from here down, where the formula would leave a faint rest.
  if (decibels_ <= SoundMixer::kSilence) return 0;
  // Factors multiply along the way up: -20 decibels under a group of -20 give 0.1 x 0.1 = 0.01.
  return std::pow(10.0f, decibels_ / 20) * (above_ ? above_->volume() : 1);
}

bool SoundMixer::Fill(std::string_view text, std::string& error) {
  JsonText json;
  if (!json.Parse(text, error)) return false;
  Json groups = json.root()["groups"];
  for (std::size_t i = 0; i < groups.size(); ++i) {
    auto group = std::make_unique<SoundGroup>();
    group->mixer_ = this;
    group->name = groups[i]["name"].AsText();
    group->decibels_ = static_cast<float>(groups[i]["volume"].AsReal());
    group->parameter_ = groups[i]["parameter"].AsText();
    std::string_view under = groups[i]["under"].AsText();
    std::vector<SoundGroup*> above = Groups(under);  // only those before it: none can hang below itself
    if (group->name.empty()) error = "a group without a name";
    if (!under.empty() && above.empty()) error = group->name + " hangs under an unknown group";
    // The error must be empty on entry, as older text would count as a failure here.
    if (!error.empty()) return false;
    if (!above.empty()) group->above_ = above[0];
    groups_.push_back(std::move(group));
  }
  return true;
}

std::vector<SoundGroup*> SoundMixer::Groups(std::string_view name) const {
  std::vector<SoundGroup*> found;
  for (auto& group : groups_)
    if (group->name == name) found.push_back(group.get());
  return found;
}

bool SoundMixer::SetParameter(std::string_view parameter, float decibels) {
  bool known = false;
  for (auto& group : groups_) {
    // Groups without a parameter hold an empty one; an empty name must not change them all.
    if (group->parameter_ != parameter || parameter.empty()) continue;
    group->decibels_ = decibels;
    known = true;
  }
  return known;
}
