/*
 * Packs JSON templates and pictures into packages in memory, finds templates in them and checks
 * the objects they make. Text goes through PackageWriter into an AssetPackage, whose Find builds
 * the template's root; Copy then turns that root into live objects. The Lock component declared
 * here stands for a game's own component and holds fields of many kinds. Other tests nest
 * templates, share a texture between packages, expect a reason for each faulty text and open a
 * scene from a package file on disk.
 */
#include <gtest/gtest.h>

#include "engine/assets/AssetPackage.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Packer.h"
#include "engine/assets/PictureFiles.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/render/SceneCamera.h"
#include "engine/scene/Engine.h"
#include "engine/ui/TextureView.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// The values are 0 and 4, with a gap between, so a kind read from a template has to be found by
// its name and not by its place in the list.
ENUM(eLockKind, std::uint8_t, Open, Barred = 4)

struct Hinge {
  std::string label;
  Vec2 place;
  Ref<SceneObject> pin;
};

// Holds a field for each kind of value the tests put into a template: enum, small integer,
// vectors, colour, a list of records and references to components, objects and textures. The map
// is there to be refused.
class Lock : public Component {
  CLASS(Lock, Component)
 public:
  eLockKind kind = eLockKind::Open;
  std::int8_t strength = 1;
  bool rusty = false;
  float weight = 0;
  Vec3 offset;
  Quat turn;
  Colour paint;
  std::vector<Hinge> hinges;
  Ref<Lock> next;
  Ref<Texture> picture;
  std::map<int, int> inside;
  // Isn't described below, so no template can set it; it counts the calls of OnCreated and nothing
  // else.
  int created = 0;
  void OnCreated() override { ++created; }
};

}  // namespace
// Templates can fill just the fields that are described. The map is among them on purpose: its
// case below must fail because of its type, not because its name is unknown.
DESCRIBE(Hinge, label, place, pin)
DESCRIBE(Lock, kind, strength, rusty, weight, offset, turn, paint, hinges, next, picture, inside)
REGISTER_CLASS(Lock)

namespace {

class ObjectTemplateTest : public testing::Test {
 protected:
  ObjectTemplateTest() : engine({.packageFolder = folder.path}) {}

  // Builds a package from pairs of path and content without touching the disk. It is opened as
  // "etc", the name with which the messages in the log are expected to begin.
  AssetPackage* Package(const std::vector<std::pair<std::string, std::string>>& files) {
    PackageWriter writer;
    for (const auto& [path, content] : files) EXPECT_TRUE(writer.Add(path, content));
    std::string error;
    return AssetPackage::Open("etc", writer.Finish(error));
  }

  // Must stay before the engine: members are made in the order of their declaration, and the
  // constructor hands this folder's path to the engine.
  TemporaryFolder folder;
  Engine engine;
};

TEST_F(ObjectTemplateTest, ATemplateBecomesObjectsWithTheirFields) {
  // The layer is given to the root alone, and the references name objects by paths such as
  // "Leaf/Pin", so the checks can tell what is handed down and what is looked up.
  AssetPackage* package = Package({{"pic.png", ToPng(Picture(2, 3))}, {"Gate.prefab", R"({
    "layer": 8, "tag": "Wall", "position": [1, 2, 3], "rotation": [0, 90, 0],
    "components": [{"class": "Lock", "kind": "Barred", "strength": -3, "rusty": true, "weight": 2, "offset": [1, 0, 0.5],
      "turn": [0, 0, 0, 1], "paint": "#FF000080", "next": "Leaf", "picture": "pic.png",
      "hinges": [{"label": "top", "place": [1, 2], "pin": "Leaf/Pin"}, {"pin": ""}]}],
    "children": [{"name": "Leaf", "switchedOn": false, "components": [{"class": "Lock", "switchedOn": false}],
                  "children": [{"name": "Pin"}]}]})"}});
  auto* gate = package->Find<ObjectTemplate>("Gate.prefab");
  ASSERT_TRUE(gate);
  // The template's own objects aren't part of the running scene: the root isn't live and can't be
  // found by its name. Only the copy made next is.
  EXPECT_FALSE(gate->root()->Live());
  EXPECT_EQ(Scenes::ObjectNamed("Gate"), nullptr);

  SceneObject* copy = Copy(*gate->root());
  EXPECT_EQ(copy->name, "Gate(Clone)");
  EXPECT_EQ(copy->tag, "Wall");
  EXPECT_EQ(copy->Child("Leaf/Pin")->layer, 8);
  EXPECT_FALSE(copy->Child("Leaf")->ownSwitch());
  // A turn of 90 degrees about the vertical axis brings the forward direction onto x; the
  // tolerance allows for rounding.
  EXPECT_NEAR(Distance(copy->Forward(), {1, 0, 0}), 0, 1e-5f);
  Lock* lock = copy->Own<Lock>();
  ASSERT_TRUE(lock);
  EXPECT_EQ(lock->created, 1);
  EXPECT_EQ(lock->kind, eLockKind::Barred);
  EXPECT_EQ(lock->strength, -3);
  EXPECT_TRUE(lock->rusty);
  EXPECT_EQ(lock->weight, 2);
  EXPECT_EQ(lock->offset, (Vec3{1, 0, 0.5f}));
  EXPECT_EQ(lock->paint.r, 1);
  // The last pair of digits, 80, is 128 of 255, or about 0.502, hence the tolerance.
  EXPECT_NEAR(lock->paint.a, 0.5f, 0.01f);
  // References inside the template must lead to the matching parts of the copy, not back to the
  // template's own objects.
  EXPECT_EQ(lock->next.get(), copy->Child("Leaf")->Own<Lock>());
  EXPECT_FALSE(lock->next->switchedOn());
  ASSERT_EQ(lock->hinges.size(), 2u);
  EXPECT_EQ(lock->hinges[0].place, (Vec2{1, 2}));
  EXPECT_EQ(lock->hinges[0].pin.get(), copy->Child("Leaf/Pin"));
  // An empty path stands for the template's root, which after copying is the copy itself.
  EXPECT_EQ(lock->hinges[1].pin.get(), copy);
  ASSERT_TRUE(lock->picture);
  EXPECT_EQ(lock->picture->height(), 3);

  // Closing the package must take the template and its picture along, so both references turn
  // empty after a frame. The copied object is independent of the package and lives on.
  Ref<SceneObject> root = gate->root();
  package->Close();
  engine.Frame(0.02f);
  EXPECT_FALSE(root);
  EXPECT_FALSE(lock->picture);
  EXPECT_TRUE(copy->Live());
}

TEST_F(ObjectTemplateTest, ATemplateUsesOthersAndChangesThem) {
  // Gate uses Leaf twice, once as it is and once under another name with changes. The second use
  // repeats a component and a child that Leaf already has, which must change them instead of
  // adding more.
  AssetPackage* package =
      Package({{"Leaf.prefab", R"({"components": [{"class": "Lock", "weight": 1, "strength": 7, "next": "Bolt"}],
                           "children": [{"name": "Bolt", "components": [{"class": "Lock"}]}]})"},
               {"Gate.prefab", R"({"layer": 3, "children": [
          {"use": "Leaf"},
          {"use": "Leaf", "name": "Right", "components": [{"class": "Lock", "weight": 5}],
           "children": [{"name": "Bolt", "tag": "Bolt"}, {"name": "New"}]}]})"}});
  auto* gate = package->Find<ObjectTemplate>("Gate.prefab");
  ASSERT_TRUE(gate);
  SceneObject* right = gate->root()->Child("Right");
  ASSERT_TRUE(right && gate->root()->Child("Leaf"));
  EXPECT_EQ(right->components().size(), 1u);
  // The weight comes from Gate, and the strength, which Gate doesn't mention, stays as Leaf gave
  // it.
  EXPECT_EQ(right->Own<Lock>()->weight, 5);
  EXPECT_EQ(right->Own<Lock>()->strength, 7);
  // Bolt has the name of a child that is already there and is merged with it, while New is added:
  // 1 + 1 = 2.
  EXPECT_EQ(right->children().size(), 2u);
  EXPECT_EQ(right->Child("Bolt")->tag, "Bolt");
  // The layer of Gate's root also reaches objects that came from the used template.
  EXPECT_EQ(right->Child("Bolt")->layer, 3);
  EXPECT_EQ(right->Own<Lock>()->next.get(), right->Child("Bolt")->Own<Lock>());
}

TEST_F(ObjectTemplateTest, APreviewsCameraAndWidgetShareOneTexture) {
  // The texture lies in one package and its users in another, and they name it without its folder.
  // Both must still get the very same object, or the widget wouldn't show what the camera draws.
  AssetPackage* ui = Package({{"UI/Char.renderTexture", R"({"width": 512, "height": 720})"}});
  AssetPackage* others =
      Package({{"Preview.prefab", R"({"components": [{"class": "SceneCamera", "target": "Char.renderTexture"}]})"},
               {"Screen.prefab", R"({"components": [{"class": "TextureView", "texture": "Char.renderTexture"}]})"}});
  const auto* drawn = Copy(*others->Find<ObjectTemplate>("Preview.prefab")->root())->Own<SceneCamera>();
  const auto* shown = Copy(*others->Find<ObjectTemplate>("Screen.prefab")->root())->Own<TextureView>();
  ASSERT_TRUE(drawn->target);
  EXPECT_EQ(shown->texture.get(), drawn->target.get());
  EXPECT_EQ(ui->Find("UI/Char.renderTexture"), drawn->target.get());
}

TEST_F(ObjectTemplateTest, AWrongTemplateIsNoneAndSaysWhere) {
  // Pairs a faulty text with a piece of the message it must cause. The first shows the path of
  // names down to the fault. 1e300 is beyond a float, whose limit is about 3.4e38, and 300 is
  // beyond an int8_t, which ends at 127. "Wrong" using itself must be refused instead of being
  // built without end.
  const std::pair<const char*, const char*> kCases[] = {
      {R"({"children": [{"name": "A", "children": [{"name": "B", "colour": 1}]}]})",
       "Wrong/A/B: an object has no member colour"},
      {R"({"layer": 32})", "layer"},
      {R"({"position": [0, 1e300, 0]})", "position"},
      {R"({"components": [{"class": "Lokc"}]})", "Lokc"},
      {R"({"components": [{"class": "Lock", "wieght": 1}]})", "Lock describes no field wieght"},
      {R"({"components": [{"class": "Lock", "kind": "Ajar"}]})", "Lock.kind"},
      {R"({"components": [{"class": "Lock", "strength": 300}]})", "Lock.strength"},
      {R"({"components": [{"class": "Lock", "next": "Nowhere"}]})", "Nowhere"},
      {R"({"components": [{"class": "Lock", "hinges": [{"lable": ""}]}]})", "lable"},
      {R"({"components": [{"class": "Lock", "inside": {}}]})", "can't hold it"},
      {R"({"children": [{"use": "Wrong"}]})", "Wrong.prefab"},
      {"{\n\"layer\" 3}", "line 2"},
      {"[]", "no record"},
  };
  for (const auto& [text, reason] : kCases) {
    // Capturing starts anew for each case, so a message can't be taken for that of an earlier one.
    testing::internal::CaptureStderr();
    EXPECT_FALSE(Package({{"Wrong.prefab", text}})->Find("Wrong.prefab")) << text;
    std::string log = testing::internal::GetCapturedStderr();
    EXPECT_NE(log.find("etc/Wrong.prefab: "), log.npos) << log;
    EXPECT_NE(log.find(reason), log.npos) << log;
  }
}

TEST_F(ObjectTemplateTest, AFewLinesDontBecomeAMillionObjects) {
  // Each template holds two of the one before, so T(i) has 2^(i+1) - 1 objects: 3 in T1, 2,047 in
  // T10 and 2,097,151 in T20. About twenty short lines thus pass any sensible limit, while T10
  // must still load.
  std::vector<std::pair<std::string, std::string>> files{{"T0.prefab", "{}"}};
  for (int i = 1; i <= 20; ++i) {
    const std::string before = R"({"use": "T)" + std::to_string(i - 1) + R"("})";
    files.emplace_back("T" + std::to_string(i) + ".prefab", R"({"children": [)" + before + ", " + before + "]}");
  }
  AssetPackage* package = Package(files);
  EXPECT_TRUE(package->Find("T10.prefab"));
  testing::internal::CaptureStderr();
  EXPECT_FALSE(package->Find("T20.prefab"));
  EXPECT_NE(testing::internal::GetCapturedStderr().find("more than"), std::string::npos);
}

TEST_F(ObjectTemplateTest, ASceneComesFromTheBuiltInTemplates) {
  PackageWriter writer;
  writer.Add("Scenes/Gate.prefab",
             R"({"children": [{"name": "Main", "components": [{"class": "Lock", "next": "Other"}]},
                                                    {"name": "Other", "components": [{"class": "Lock"}]}]})");
  std::string error;
  // The package is written after the engine was made but before the scene is opened, so it has to
  // be looked for no earlier than that.
  folder.Write("builtin", writer.Finish(error));
  auto load = Scenes::Open("Gate");
  engine.Frame(0.02f);
  engine.Frame(0.02f);
  EXPECT_TRUE(load->done());
  SceneObject* main = Scenes::ObjectNamed("Main");
  ASSERT_TRUE(main);
  // The scene's children stand at the top without a parent; the template's root doesn't come
  // along. "Other" is a sibling of Main, so the path is resolved from that root and not from the
  // object that holds the lock.
  EXPECT_FALSE(main->parent());
  EXPECT_EQ(main->Own<Lock>()->next.get(), Scenes::ObjectNamed("Other")->Own<Lock>());
}

}  // namespace
