/*
 * Renders small scenes with a real engine in an offscreen window and judges them by single pixels.
 * A test places models, lights and cameras, calls Shot to run one frame and read the screen back,
 * then uses a camera's ToScreen to find the pixel that shows a point of the world. The checks
 * mostly compare brightness or colour between two points or two shots, with room for rounding.
 * Changes to materials, looks or quality show up in the next Shot, so the order of changes and
 * shots matters.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/render/DrawOnce.h"
#include "engine/render/Look.h"
#include "engine/render/ModelPart.h"
#include "engine/render/OffscreenTarget.h"
#include "engine/render/ProjectedShadow.h"
#include "engine/render/SceneCamera.h"
#include "engine/render/SceneLight.h"
#include "engine/render/Screen.h"
#include "engine/render/TriangleSource.h"
#include "engine/scene/Engine.h"
#include "engine/services/Application.h"
#include "tests/support/KeepPicture.h"
#include "tests/support/OffscreenWindow.h"
#include "tests/support/TemporaryFolder.h"

namespace {

class PictureTest : public testing::Test {
 protected:
  // The camera has to be made in the body, after the engine exists. Tests move it, aim it or give
  // it another target as they need.
  PictureTest() : engine(OffscreenWindow()) {
    camera = NewObject("camera")->Attach<SceneCamera>();
    camera->isMain = true;
  }

  // Each call is one frame of 0.02 seconds, so two calls in a row also show what lasts for a
  // single frame only. An empty picture is reported, but the test goes on.
  Picture Shot(const std::string& name) {
    engine.Frame(0.02f);
    Picture picture = Screen::Read();
    EXPECT_FALSE(picture.empty()) << "no software context: is SDL's offscreen driver missing?";
    KeepPicture(picture, name);
    return picture;
  }

  // The part gets plain pointers: the fixture takes over the mesh, while the material stays with
  // the caller, who has to keep it for as long as frames are drawn.
  ModelPart* Model(std::unique_ptr<Mesh> mesh, Material* material, Vec3 position = {}, Quat turn = {}) {
    SceneObject* object = NewObject("model");
    object->SetPosition(position);
    object->SetRotation(turn);
    auto* part = object->Attach<ModelPart>();
    part->mesh = mesh.get();
    part->materials = {material};
    meshes.push_back(std::move(mesh));
    return part;
  }

  // Declared before the engine and so destroyed after it: the model parts point to these meshes
  // until the engine is gone.
  std::vector<std::unique_ptr<Mesh>> meshes;
  Engine engine;
  SceneCamera* camera;
};

// Builds a person about 1.7 units tall with the feet near y = 0. The hair sits behind the head,
// towards negative z, so the face looks along positive z, and a turn of about 180 degrees shows it
// to a camera at negative z.
std::unique_ptr<Mesh> Figure(Colour cloth, Colour hair) {
  auto mesh = std::make_unique<Mesh>();
  const Colour skin{1, 0.86f, 0.76f, 1}, boots{0.25f, 0.22f, 0.3f, 1};
  mesh->AddCapsule({0, 0.85f, 0}, {0, 1.2f, 0}, 0.14f, 0.17f, {cloth});
  mesh->AddCylinder({0, 0.68f, 0}, {0, 0.95f, 0}, 0.28f, 0.14f, {cloth});
  mesh->AddBall({0, 1.52f, 0}, {0.15f, 0.17f, 0.16f}, {}, {skin});
  mesh->AddBall({0, 1.57f, -0.03f}, {0.18f, 0.18f, 0.18f}, {}, {hair});
  mesh->AddCapsule({0, 1.55f, -0.18f}, {0, 1.0f, -0.28f}, 0.09f, 0.04f, {hair});
  // The sign mirrors the limbs: the arm's lower end lies at x = -0.36, then at x = 0.36.
  for (float side : {-1.0f, 1.0f}) {
    mesh->AddCapsule({side * 0.09f, 0.75f, 0}, {side * 0.1f, 0.4f, 0}, 0.08f, 0.06f, {skin});
    mesh->AddCapsule({side * 0.1f, 0.4f, 0}, {side * 0.1f, 0.08f, 0}, 0.07f, 0.06f, {boots});
    mesh->AddCapsule({side * 0.2f, 1.25f, 0}, {side * 0.36f, 0.85f, 0.08f}, 0.055f, 0.045f, {skin});
  }
  return mesh;
}

// Paints two by two tiles of 64 pixels each, with dark gaps of two pixels along the low edges. A
// plain tile starts at 200, its neighbour at 218, and a small pattern adds 0 to 4. Pixel (10, 10)
// gets 200 + 0 + 200 % 5 = 200, and pixel (74, 10) gets 200 + 18 + 648 % 5 = 221.
Picture Tiles() {
  Picture picture(128, 128);
  for (int y = 0; y < 128; ++y)
    for (int x = 0; x < 128; ++x) {
      const bool gap = x % 64 < 2 || y % 64 < 2;
      const int tone = gap ? 120 : 200 + ((x / 64 + y / 64) % 2) * 18 + (x * 7 + y * 13) % 5;
      std::uint8_t* pixel = picture.At(x, y);
      pixel[0] = static_cast<std::uint8_t>(tone);
      pixel[1] = static_cast<std::uint8_t>(tone - 4);
      pixel[2] = static_cast<std::uint8_t>(tone - 12);
      pixel[3] = 255;
    }
  return picture;
}

TEST_F(PictureTest, ALitFloorWithBoxesAndFigures) {
  Texture tiles(Tiles());
  Material floor("Level/Lit"), walls("Level/Lit"), lamp("Level/Lit"), figure("Character/Outline Rim");
  floor.SetMainTexture(&tiles);
  lamp.Set("_Emission_power", 1.0f);
  lamp.Set("_EmissionColor", Colour{1, 0.8f, 0.4f, 1});

  auto ground = std::make_unique<Mesh>();
  ground->AddPlate({}, {60, 40});
  // The texture spans 4 units of the floor, so one of its tiles covers 2.
  for (MeshVertex& vertex : ground->vertices) vertex.uv = {vertex.position.x / 4, vertex.position.z / 4};
  Model(std::move(ground), &floor);
  auto boxes = std::make_unique<Mesh>();
  boxes->AddBox({-3, 0.75f, 3}, {1.5f, 1.5f, 1.5f}, Euler({0, 25, 0}), {{0.75f, 0.5f, 0.35f, 1}});
  boxes->AddBox({-3.1f, 1.9f, 3.1f}, {0.8f, 0.8f, 0.8f}, Euler({0, 50, 0}), {{0.55f, 0.65f, 0.45f, 1}});
  boxes->AddBox({3.5f, 1.5f, 6}, {1, 3, 1}, {}, {{0.6f, 0.62f, 0.7f, 1}});
  boxes->AddCylinder({5.5f, 0, 2}, {5.5f, 3, 2}, 0.4f, 0.3f, {{0.8f, 0.78f, 0.72f, 1}});
  boxes->AddBox({0, 2, 14}, {40, 4, 1}, {}, {{0.7f, 0.68f, 0.66f, 1}});
  Model(std::move(boxes), &walls);
  auto light = std::make_unique<Mesh>();
  light->AddBall({5.5f, 3.3f, 2}, {0.3f, 0.3f, 0.3f});
  Model(std::move(light), &lamp);
  ModelPart* her =
      Model(Figure({0.35f, 0.45f, 0.9f, 1}, {0.95f, 0.75f, 0.35f, 1}), &figure, {0.1f, 0, 0.5f}, Euler({0, 160, 0}));
  her->castsShadow = false;  // as the game's figures, which have a shadow of their own
  // As her own part casts nothing, the darkness measured below has to come from this child object.
  NewObject("shadow", &her->object())->Attach<ShadowTexture>();
  Model(Figure({0.85f, 0.3f, 0.35f, 1}, {0.3f, 0.25f, 0.4f, 1}), &figure, {1.6f, 0, 1.6f}, Euler({0, 200, 0}));

  SceneObject* sun = NewObject("sun");
  sun->SetRotation(Euler({50, -35, 0}));
  auto* sunLight = sun->Attach<SceneLight>();
  sunLight->colour = {1, 0.96f, 0.88f, 1};
  auto* lampLight = NewObject("lamp")->Attach<SceneLight>();
  lampLight->object().SetPosition({5.2f, 2.9f, 1.6f});
  lampLight->kind = SceneLight::Kind::Lamp;
  lampLight->colour = {1, 0.7f, 0.35f, 1};
  lampLight->range = 6;

  camera->object().SetPosition({0, 2.4f, -5.5f});
  camera->object().SetRotation(Euler({12, 0, 0}));
  camera->fieldOfView = 55;
  Picture picture = Shot("lit-scene");

  // Reads from the picture variable by reference, so after the second Shot the same call measures
  // the new picture. The sum of three channels runs from 0 to 765.
  auto brightness = [&](Vec3 world) {
    const Vec3 at = camera->ToScreen(world);
    const std::uint8_t* pixel = picture.At(static_cast<int>(at.x), static_cast<int>(at.y));
    return static_cast<float>(pixel[0] + pixel[1] + pixel[2]);
  };
  // The figure's shadow falls away from the sun.
  const Vec3 along = sun->Forward() * (1.0f / -sun->Forward().y);
  // The step along the light is scaled to fall by exactly 1, so from height 1 it lands on the
  // floor. With the sun pitched by 50 degrees, that is about 0.84 units to the side of her feet.
  const Vec3 inShadow = Vec3{0.1f, 1, 0.5f} + along, inSun{-1, 0, -1}, cloth{0.1f, 1.05f, 0.35f};
  EXPECT_LT(brightness(inShadow), brightness(inSun) * 0.8f);

  // The lowest level shows the same, without shadows.
  const float floorBefore = brightness(inSun), clothBefore = brightness(cloth);
  Application::SetQuality(0);
  picture = Shot("lit-scene-low");
  EXPECT_NEAR(brightness(inSun), floorBefore, floorBefore * 0.1f);
  // The shaded spot is held against the sunlit brightness from before: without shadows both spots
  // must look alike.
  EXPECT_NEAR(brightness(inShadow), floorBefore, floorBefore * 0.1f);
  EXPECT_NEAR(brightness(cloth), clothBefore, clothBefore * 0.2f);
}

TEST_F(PictureTest, WetGroundMirrorsWhatStandsOnIt) {
  Material ground("Level/Ground"), red("Plain");
  auto plate = std::make_unique<Mesh>();
  plate->AddPlate({}, {60, 40}, {}, {{0.4f, 0.4f, 0.4f, 1}});
  Model(std::move(plate), &ground);
  auto wall = std::make_unique<Mesh>();
  wall->AddBox({0, 3, 5}, {12, 6, 1}, {}, {{1, 0, 0, 1}});
  Model(std::move(wall), &red);
  camera->object().SetPosition({0, 1, -5});

  // Gives how much red exceeds green on a strip of ground in front of the wall. The plate is grey,
  // so on dry ground the difference stays small, and more of it has to be the wall's reflection.
  auto redness = [&](const char* name, float wet) {
    ground.Set("_Wet", wet);
    const Picture picture = Shot(name);
    int sum = 0;
    // From -3 to 3 in steps of 0.25 there are 25 samples, the number the sum is divided by. A
    // quarter is exact in binary, so the last sample isn't lost to rounding.
    for (float x = -3; x <= 3; x += 0.25f) {
      // Seen from height 1 and 7 units away, the mirrored line of sight rises by 1/7 per unit and
      // meets the wall's front, 2.5 units further on, at a height of about 0.36.
      const Vec3 at = camera->ToScreen({x, 0, 2});
      const std::uint8_t* pixel = picture.At(static_cast<int>(at.x), static_cast<int>(at.y));
      sum += pixel[0] - pixel[1];
    }
    return sum / 25;
  };
  const int dry = redness("ground-dry", 0);
  EXPECT_LT(dry, 20);
  EXPECT_GT(redness("ground-wet", 1), dry + 40);
}

// Widgets and effects in one: what the test puts in, each camera that sees layer 5 draws.
class Triangles : public TriangleSource {
 public:
  // Appends four corners, six indices and one call per quad. The list may already hold other
  // triangles, so the indices start at its present size: with 8 vertices there, the quad's are 8,
  // 10, 9, 8, 11, 10.
  void AddTriangles(const SceneCamera& camera, DrawList& list) override {
    // The shift binds before the mask, so this tests bit 5.
    if (!(camera.layers & 1 << 5)) return;
    for (const Quad& quad : quads) {
      const auto first = static_cast<std::uint32_t>(list.vertices.size());
      for (int corner = 0; corner < 4; ++corner) {
        // The corners run (0, 0), (1, 0), (1, 1), (0, 1). The share serves as place within the
        // rectangle and as texture coordinate, and corners 2 and 3 take the top colour.
        const Vec2 share{corner == 1 || corner == 2 ? 1.0f : 0.0f, corner >= 2 ? 1.0f : 0.0f};
        list.vertices.push_back(
            {{quad.place.x + share.x * quad.place.width, quad.place.y + share.y * quad.place.height, quad.z},
             share,
             corner >= 2 ? quad.top : quad.bottom});
      }
      // A copy, as the range of indices depends on the list and the quad may be added again for
      // another camera or frame.
      DrawCall call = quad.call;
      call.firstIndex = static_cast<std::uint32_t>(list.indices.size());
      call.indices = 6;
      for (std::uint32_t index : {0, 2, 1, 0, 3, 2}) list.indices.push_back(first + index);
      list.calls.push_back(call);
    }
  }
  struct Quad {
    Rect place;
    float z = 0;
    std::uint32_t bottom = 0xFFFFFFFF, top = 0xFFFFFFFF;
    DrawCall call;
  };
  std::vector<Quad> quads;
};

TEST_F(PictureTest, WidgetsModelsAndTexturesShareTheLayerCamera) {
  // A preview that the widgets show.
  OffscreenTarget preview(360, 480);
  Material figure("Character/Outline Rim");
  ModelPart* model = Model(Figure({0.35f, 0.45f, 0.9f, 1}, {0.95f, 0.75f, 0.35f, 1}), &figure, {}, Euler({0, 200, 0}));
  // Layers keep the two pictures apart: this model is on layer 26 for the preview's camera, while
  // the widgets and the second figure are on layer 5 for the other camera.
  model->object().SetLayer(26);
  camera->layers = 1u << 26;
  camera->target = &preview;
  camera->clear = SceneCamera::Clear::Colour;
  camera->background = {0, 0, 0, 0};
  camera->object().SetPosition({0, 0.95f, -2.6f});
  camera->fieldOfView = 44;

  auto* layer = NewObject("layer")->Attach<SceneCamera>();
  layer->orthographic = true;
  layer->size = 1;
  // The camera stays at z = 0, where most widgets lie too. A near plane behind it keeps them in
  // view, along with the figure at z = 1 and the quad at z = 2.
  layer->nearPlane = -10;
  layer->farPlane = 10;
  layer->layers = 1u << 5;
  layer->depth = 10;
  layer->clear = SceneCamera::Clear::Colour;
  layer->background = {0.13f, 0.15f, 0.22f, 1};

  // A figure that stands between two widgets.
  ModelPart* between =
      Model(Figure({0.85f, 0.3f, 0.35f, 1}, {0.3f, 0.25f, 0.4f, 1}), &figure, {1, -0.8f, 1}, Euler({0, 170, 0}));
  between->object().SetLayer(5);
  // Queue 3002 comes before the 3005 that the last two quads get below, so the figure is already
  // there when they are drawn.
  between->MaterialAt(0)->SetQueue(3002);

  Texture tiles(Tiles());
  Material dodge("Quorven/ColorDodge"), eye("Circle");
  eye.Set("_Hardness", 2.0f);
  Triangles triangles;
  // The last two quads overlap the figure at z = 1 from both sides: the sixth lies behind it at z
  // = 2, the seventh in front at z = 0. The third carries a clip rectangle from -0.3 to 0.3,
  // smaller than its own place.
  triangles.quads = {{{-1.7f, -0.9f, 1.2f, 1.8f}, 0, 0xFF805030, 0xFFC09060, {}},
                     {{-1.6f, -0.8f, 1.0f, 1.6f}, 0, 0xFFFFFFFF, 0xFFFFFFFF, {&preview}},
                     {{-0.4f, -0.4f, 0.8f, 0.8f},
                      0,
                      0xFFFFFFFF,
                      0xFFFFFFFF,
                      {&tiles, {}, {}, {-0.3f, -0.3f, 0.6f, 0.6f}, {0.1f, 0.1f}}},
                     {{-0.4f, 0.5f, 0.3f, 0.3f}, 0, 0xFF7474D9, 0xFF7474D9, {&tiles, &dodge}},
                     {{0.1f, 0.5f, 0.3f, 0.3f}, 0, 0xFFFFFFFF, 0xFFFFFFFF, {&tiles, &eye}},
                     {{0.6f, -0.9f, 0.4f, 1.6f}, 2, 0xFF40A040, 0xFF40A040, {}},
                     {{1.0f, -0.9f, 0.4f, 1.6f}, 0, 0x8040A0A0, 0x8040A0A0, {}}};
  triangles.quads[5].call.queue = 3005;
  triangles.quads[6].call.queue = 3005;
  const Picture picture = Shot("widgets");

  auto at = [&](Vec3 world) {
    const Vec3 pixel = layer->ToScreen(world);
    return picture.At(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
  };
  // The third quad starts at x = -0.4 but its clip at -0.3, so -0.39 must show the same background
  // as -0.45, where no quad lies.
  EXPECT_EQ(at({-0.39f, 0, 0})[0], at({-0.45f, 0, 0})[0]);  // clipped away
  // This point is 0.5 / 0.8 = 0.625 across the quad, column 80 of the 128 in the texture: inside a
  // tile and clear of its gap.
  EXPECT_GT(at({0.1f, 0.1f, 0})[0], 180);
  // The green quad comes later in the queue, so only the depth that the figure left behind can
  // keep it out here.
  EXPECT_GT(at({0.95f, 0.05f, 0})[0], at({0.95f, 0.05f, 0})[1]);  // the figure hides the green widget behind it
  EXPECT_GT(at({0.7f, 0.6f, 0})[1], at({0.7f, 0.6f, 0})[0]);      // which is drawn later
  // The corner keeps the transparent background and the middle is solid, so the preview can be
  // laid over other widgets.
  EXPECT_EQ(preview.Read().At(2, 470)[3], 0);
  EXPECT_EQ(preview.Read().At(180, 260)[3], 255);
}

// A post of two bones: the upper one bends.
std::unique_ptr<Mesh> Post() {
  auto mesh = std::make_unique<Mesh>();
  // The number after the colour is the bone that the box follows.
  mesh->AddBox({0, 0.5f, 0}, {0.5f, 1, 0.5f}, {}, {{0.3f, 0.6f, 0.9f, 1}, 0});
  mesh->AddBox({0, 1.5f, 0}, {0.5f, 1, 0.5f}, {}, {{0.9f, 0.6f, 0.3f, 1}, 1});
  // The upper bone rests at height 1, and its bind pose undoes that. The top at y = 2 becomes y =
  // 1 seen from the bone; a turn by -90 degrees about z makes that x = 1, which ends at (1, 1) in
  // the world.
  mesh->bindPoses = {Matrix(), Inverse(Matrix(Place{{0, 1, 0}, {}, {1, 1, 1}}))};
  mesh->Changed();
  return mesh;
}

TEST_F(PictureTest, BonesMoveTheMeshAndAnAfterImageStays) {
  Material plain("Plain"), image("Effect/Blend");
  image.Set("_Color", Colour{1, 0, 0, 1});
  ModelPart* post = Model(Post(), &plain);
  SceneObject* upper = NewObject("upper", &post->object());
  upper->SetPosition({0, 1, 0});
  // The order has to match the bone numbers in the mesh and its bind poses.
  post->bones = {&post->object(), upper};
  camera->object().SetPosition({0, 1, -5});
  camera->clear = SceneCamera::Clear::Colour;

  // Baked before the bone turns, so this copy keeps the upright pose whatever the post does later.
  std::unique_ptr<Mesh> upright = post->BakePose();
  upper->SetRotation(Euler({0, 0, -90}));  // over to the right
  // An upright post reaches only x = 0.25, so a value of 1 shows that the bounds follow the bones.
  EXPECT_NEAR(post->WorldBounds().high.x, 1, 0.01f);
  EXPECT_NEAR(post->BakePose()->bounds().high.x, 1, 0.01f);
  // Draws the upright copy one unit to the left, for the coming frame only: the later shot must no
  // longer show it.
  DrawOnce(*upright, 0, image, Matrix(Place{{-1, 0, 0}, {}, {1, 1, 1}}), 0, camera);
  const Picture picture = Shot("bones");
  auto red = [&](const Picture& shown, Vec3 world) {
    const Vec3 pixel = camera->ToScreen(world);
    return int{shown.At(static_cast<int>(pixel.x), static_cast<int>(pixel.y))[0]};
  };
  // The front of the bent box shows its own red, 0.9 * 255, or about 230. The next check looks
  // where that box stood before it turned.
  EXPECT_NEAR(red(picture, {0.7f, 1, -0.25f}), 230, 2);
  EXPECT_LT(red(picture, {0, 1.7f, -0.25f}), 50);
  EXPECT_GT(red(picture, {-1, 1.7f, -0.25f}), 200);
  EXPECT_LT(red(Shot("bones-later"), {-1, 1.7f, -0.25f}), 50);
}

TEST_F(PictureTest, LooksChangeOnlyCamerasWithAPass) {
  Texture tiles(Tiles());
  Material floor("Plain");
  floor.SetMainTexture(&tiles);
  auto ground = std::make_unique<Mesh>();
  ground->AddPlate({}, {30, 30});
  Model(std::move(ground), &floor);
  camera->object().SetPosition({0, 4, -8});
  camera->object().SetRotation(Euler({25, 0, 0}));
  Look look;
  look.Add(Look::Kind::Grading).filter = {1, 0.5f, 0.5f, 1};
  look.Add(Look::Kind::Vignette);
  look.Add(Look::Kind::Bloom);
  auto* blend = NewObject("blend")->Attach<LookBlend>();
  blend->look = &look;
  // Returns a pointer into the picture. A Shot passed in directly lives until the end of the whole
  // expression, so its pixel has to be read there.
  auto middle = [](const Picture& picture) { return picture.At(640, 300); };
  // The blend already exists here, but the camera has no LookPass yet, so this is the unchanged
  // picture that later shots are held against.
  const Picture usual = Shot("look-none");
  auto* pass = camera->object().Attach<LookPass>();
  const Picture changed = Shot("look");
  // The filter halves green, and the limit of 0.75 leaves room for the bloom.
  EXPECT_LT(middle(changed)[1], middle(usual)[1] * 0.75f);
  EXPECT_LT(changed.At(5, 5)[0], usual.At(5, 5)[0]);
  Screen::SetResolution(960, 540, false);
  const Picture first = Shot("look-resized"), second = Shot("look-resized-later");
  // The point (480, 225) is the same share of 960 by 540 as (640, 300) is of 1280 by 720. The
  // first frame after the change must already equal the second.
  EXPECT_EQ(first.At(480, 225)[0], second.At(480, 225)[0]) << "a window that grows must not flicker";
  Screen::SetResolution(1280, 720, false);
  look.Find(Look::Kind::Grading)->active = false;
  EXPECT_GT(middle(Shot("look-switched-off"))[1], middle(usual)[1] * 0.9f);
  pass->SwitchOn(false);
  camera->object().Attach<RadialBlur>()->strength = 1.5f;
  Shot("look-blur");

  // At the lowest level only other colours remain.
  Application::SetQuality(0);
  pass->SwitchOn(true);
  const Picture plain = Shot("look-lowest");
  // A new picture is black, so this table turns what it is asked for into black. Green below 10
  // then proves that the lookup still works at the lowest level.
  Texture dark(Picture(1024, 32));
  look.Find(Look::Kind::Grading)->active = true;
  look.Find(Look::Kind::Grading)->lookup = &dark;
  look.Find(Look::Kind::Grading)->lookupAmount = 1;
  EXPECT_GT(middle(plain)[1], middle(usual)[1] * 0.9f);
  EXPECT_LT(middle(Shot("look-lowest-dark"))[1], 10);
  Application::SetQuality(2);
}

TEST(WindowSizeTest, OpensInTheSizeThatWasChosenLast) {
  TemporaryFolder folder;
  EngineSettings settings = OffscreenWindow();
  settings.fitsWindow = true;
  settings.dataFolder = folder.path;
  {
    // The block ends this engine before the next one starts with the same folder, which is how the
    // chosen size gets across.
    Engine engine(settings);
    Screen::SetResolution(800, 450, false);
    EXPECT_EQ(Screen::Width(), 1280) << "screens need that many units";
  }
  Engine engine(settings);
  // The window has the chosen size, while the width that screens are laid out in stays at 1280.
  EXPECT_EQ(Screen::WindowWidth(), 800);
  EXPECT_EQ(Screen::WindowHeight(), 450);
  EXPECT_EQ(Screen::Width(), 1280);
}

TEST_F(PictureTest, TheResolutionIsThatOfThePicture) {
  int told = 0;
  Screen::WhenResized(camera, [&] { ++told; });
  Screen::SetResolution(640, 480, false);
  // The listener is called within SetResolution, before any frame has run.
  EXPECT_EQ(told, 1);
  EXPECT_EQ(Shot("small").width, 640);
  // The area asked for reaches x = 650, but the picture ends at 640, so 10 columns are left.
  EXPECT_EQ(Screen::Read(630, 470, 20, 20).width, 10);
  EXPECT_EQ(camera->TargetSize(), (Vec2{640, 480}));
}

}  // namespace
