/*
 * Checks camera geometry, the choice of the main camera, the ownership of materials and the rule
 * for seeing through tall things, by comparing values and without drawing. The fixture makes an
 * engine and one camera in its scene, which the tests then place and adjust. Answers follow the
 * current state at once, so hardly any frame has to run.
 */
#include <gtest/gtest.h>

#include "engine/render/ModelPart.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/Screen.h"
#include "engine/render/SeeThrough.h"
#include "engine/scene/Engine.h"

namespace {

// All of this works without a window.
class CameraTest : public testing::Test {
 protected:
  CameraTest() { camera = NewObject("camera")->Attach<SceneCamera>(); }
  static void ExpectNear(Vec3 a, Vec3 b) { EXPECT_LT(Distance(a, b), 0.01f) << a.x << ' ' << a.y << ' ' << a.z; }
  Engine engine;
  // Belongs to the scene, not to the fixture; it is made after the engine, as it needs one.
  SceneCamera* camera;
};

TEST_F(CameraTest, WorldAndScreenPositionsAgree) {
  camera->object().SetPosition({1, 2, 3});
  camera->object().SetRotation(Euler({20, 40, 0}));
  const Vec3 ahead = camera->object().World().position + camera->object().Forward() * 10;
  // The screen is 1280 by 720, so what lies straight ahead is at 640, 360. The third number is the
  // depth in metres, and it is negative for what is behind.
  ExpectNear(camera->ToScreen(ahead), {640, 360, 10});
  const Vec3 right = camera->ToScreen(ahead + camera->object().World().rotation * Vec3::Right());
  EXPECT_GT(right.x, 700);
  EXPECT_NEAR(right.y, 360, 0.01f);
  EXPECT_LT(camera->ToViewport(camera->object().World().position - camera->object().Forward()).z, 0);
  for (bool orthographic : {false, true}) {
    camera->orthographic = orthographic;
    const Vec3 world = camera->ScreenToWorld(200, 600, 7);
    ExpectNear(camera->ToScreen(world), {200, 600, 7});
    const ViewRay ray = camera->ScreenRay(200, 600);
    // Two directions of length 1 have a cross product as long as the sine of their angle, so
    // nearly 0 means that the ray runs through the point.
    EXPECT_LT(Length(Cross(Normalised(world - ray.origin), ray.direction)), 0.001f);
    // What is drawn stands where it is said to stand.
    const Vec3 clip = camera->ViewMatrix().Point(world);
    const Matrix projection = camera->ProjectionMatrix();
    // In perspective the drawn position is divided by the depth; an orthographic view has no such
    // division.
    const float w = orthographic ? 1 : clip.z;
    // Drawing counts from -1 to 1 across the screen, so pixel 200 of 1280 is 200 / 640 - 1 =
    // -0.6875.
    ExpectNear({projection.Point(clip).x / w, projection.Point(clip).y / w, 0},
               {200 / 640.0f - 1, 600 / 360.0f - 1, 0});
  }
  OffscreenTarget square(256, 256);
  camera->target = &square;
  EXPECT_EQ(camera->Aspect(), 1);
  camera->target = {};
  EXPECT_NEAR(camera->Aspect(), 1280 / 720.0f, 1e-5f);
}

TEST_F(CameraTest, TheMainCameraIsTheFirstLiveOne) {
  EXPECT_EQ(SceneCamera::Main(), nullptr);
  auto* second = NewObject("second")->Attach<SceneCamera>();
  camera->isMain = second->isMain = true;
  // Both are marked as main, and the one made first wins. Switching off either the component or
  // its whole object takes a camera out of the choice.
  EXPECT_EQ(SceneCamera::Main(), camera);
  camera->SwitchOn(false);
  EXPECT_EQ(SceneCamera::Main(), second);
  second->object().SwitchOn(false);
  EXPECT_EQ(SceneCamera::Main(), nullptr);
}

TEST_F(CameraTest, EachPartOwnsItsMaterials) {
  Material skin("Character/Outline Rim"), dissolve("Effect/Dissolve");
  auto* one = NewObject("one")->Attach<ModelPart>();
  one->materials = {&skin};
  ModelPart* other = Copy(*one);

  // The part makes its own copy of the shared material when first asked and gives the same one
  // from then on. Changing it therefore leaves skin and the other part alone.
  Material* own = one->MaterialAt(0);
  EXPECT_NE(own, &skin);
  EXPECT_EQ(one->MaterialAt(0), own);
  own->Set("_RimColor", Colour{1, 0, 0, 1});
  EXPECT_NE(other->MaterialAt(0)->GetColour("_RimColor"), own->GetColour("_RimColor"));

  one->SetMaterial(0, &dissolve);
  EXPECT_NE(one->MaterialAt(0), own);
  EXPECT_FALSE(one->MaterialAt(0)->Has("_RimColor"));
  // A material the part already owns is put back as it is and not copied again, so pointers to it
  // stay good.
  one->SetMaterial(0, own);
  EXPECT_EQ(one->MaterialAt(0), own);

  // A copy of a part outlives its source.
  ModelPart* copy = Copy(*one);
  RemoveNow(&one->object());
  engine.Frame(0.02f);
  EXPECT_EQ(copy->MaterialAt(0)->GetColour("_RimColor"), (Colour{1, 0, 0, 1}));
}

TEST_F(CameraTest, MaterialValuesSurviveAChangeOfShader) {
  Material material("Character/Outline Rim");
  Texture texture(Picture(2, 2));
  material.Set("_MainTex", &texture);
  material.Set("_RimMin", 0.25f);
  material.SetShader(Shader::Named("Shader/effect/Dissolve.shader"));
  // The value is only hidden while the shader has no such property. It is kept, and appears again
  // when a shader that knows it returns below.
  EXPECT_FALSE(material.Has("_RimMin"));
  // Set as _MainTex but found under this shader's own spelling, so a texture carries over between
  // the two names.
  EXPECT_EQ(material.GetTexture("_Main_Tex"), &texture);
  // Never set here, so this is the shader's own default.
  EXPECT_EQ(material.GetNumber("_Dissolve_power"), 1);
  material.SetShader(Shader::Named("Outline Rim Blend"));
  EXPECT_EQ(material.GetNumber("_RimMin"), 0.25f);
  EXPECT_EQ(Shader::Named("no such look"), nullptr);
}

TEST_F(CameraTest, TallOnesBetweenItAndHerAreSeenThrough) {
  constexpr int kGiants = 9;
  SceneObject* her = NewObject("her");
  her->SetPosition({0, 0, 5});
  // She stands at z 5 and the camera at z 0, so boxes at 2.5 are halfway between them and a box at
  // 8 is beyond her.
  camera->object().SetPosition({0, 2, 0});
  auto* through = camera->object().Attach<SeeThrough>();
  // A mask again, while Covers takes the plain number of a layer.
  through->layers = 1u << kGiants;
  const Vec3 slim{0.5f, 1.5f, 0.5f};
  const Bounds giant = Bounds::Around({0, 1.5f, 2.5f}, slim);
  EXPECT_FALSE(through->Covers(giant, kGiants)) << "there is nobody to be seen";
  through->whom = her;
  EXPECT_TRUE(through->Covers(giant, kGiants));
  EXPECT_FALSE(through->Covers(giant, kGiants + 1)) << "another layer";
  EXPECT_FALSE(through->Covers(Bounds::Around({0, 0.8f, 2.5f}, {0.5f, 0.8f, 0.5f}), kGiants)) << "a small one";
  // Both boxes of this size stand at z 3.5, and only the shift of 0.7 to the side decides between
  // them.
  const Vec3 hers{0.4f, 0.95f, 0.4f};
  EXPECT_TRUE(through->Covers(Bounds::Around({0, 0.95f, 3.5f}, hers), kGiants)) << "one of her size, right before her";
  EXPECT_FALSE(through->Covers(Bounds::Around({0.7f, 0.95f, 3.5f}, hers), kGiants)) << "one of her size beside her";
  EXPECT_FALSE(through->Covers(Bounds::Around({3, 1.5f, 2.5f}, slim), kGiants)) << "beside the view";
  EXPECT_FALSE(through->Covers(Bounds::Around({0, 1.5f, 8}, slim), kGiants)) << "behind her";
}

}  // namespace
