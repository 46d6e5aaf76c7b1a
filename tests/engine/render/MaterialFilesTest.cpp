/*
 * Checks how asset loaders turn the text of a file into an engine object. Loaded hands a file made
 * in memory to the loader found for it; the test then reads the object's values or, where a file
 * is refused, expects an empty pointer. The error text is shared by the loads.
 */
#include <gtest/gtest.h>

#include "engine/assets/AssetKind.h"
#include "engine/render/Look.h"
#include "engine/render/Material.h"
#include "engine/render/OffscreenTarget.h"

namespace {

template <class T>
std::unique_ptr<T> Loaded(const std::string& name, const std::string& content, std::string& error) {
  AssetFile file{name, name, content};
  // The cast turns null into null, so a refused file ends as an empty pointer.
  return std::unique_ptr<T>(dynamic_cast<T*>(FindAssetLoader(file)(file, error)));
}

TEST(MaterialFilesTest, FilesNameWhatTheyAreMadeOf) {
  std::string error;
  auto material = Loaded<Material>("a.mat", R"({"shader": "Level/Lit", "queue": 3001, "_Color": [1, 0.5, 0]})", error);
  ASSERT_TRUE(material) << error;
  EXPECT_EQ(material->queue(), 3001);
  // Three numbers are enough for a colour: alpha becomes 1.
  EXPECT_EQ(material->GetColour("_Color"), (Colour{1, 0.5f, 0, 1}));
  EXPECT_FALSE(Loaded<Material>("a.mat", R"({"shader": "Level/Lit", "_Colour": [1, 1, 1]})", error));
  EXPECT_EQ(error, "its shader has no _Colour");

  auto shader = Loaded<Shader>("Circle.shader", R"({"shader": "Quorven/Circle"})", error);
  ASSERT_TRUE(shader) << error;
  EXPECT_TRUE(shader->Find("_Hardness"));

  auto look = Loaded<Look>("dusk.asset", R"({"class": "Look", "Bloom": {"active": false}, "Vignette": {}})", error);
  ASSERT_TRUE(look) << error;
  EXPECT_FALSE(look->Find(Look::Kind::Bloom)->active);
  // A part named without settings is active; Find gives null for one that isn't named.
  EXPECT_TRUE(look->Find(Look::Kind::Vignette)->active);
  EXPECT_FALSE(look->Find(Look::Kind::Grading));

  auto target = Loaded<OffscreenTarget>("CharRenderTexture.renderTexture", R"({"width": 512, "height": 720})", error);
  ASSERT_TRUE(target) << error;
  EXPECT_EQ(target->height(), 720);
  // A target without a size is refused.
  EXPECT_FALSE(Loaded<OffscreenTarget>("x.renderTexture", "{}", error));
}

}  // namespace
