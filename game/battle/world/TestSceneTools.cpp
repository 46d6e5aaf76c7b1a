/*
 * Holds small components for trying things out by hand. CharacterTest and TestRagdoll read the
 * input in OnFrame and act on the main camera or on listed bodies. UI3DTestObect tilts one part of
 * an interface according to its anchor, taking the angle from the UI3DTest above it when that one
 * has an angle set.
 */
#include <algorithm>

#include "engine/base/Enum.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"

// What developers hang into their own scenes. The game's scenes have none of it.

// Looks at a figure: two fingers zoom, a drag moves the camera.
class CharacterTest : public Component {
  CLASS(CharacterTest, Component)
 public:
  NESTED_ENUM(eTouchControl, std::int32_t, None, Camera)

  void OnFrame() override;

 private:
  eTouchControl m_eTouchCtrl{};
  Vec2 m_beforeTouchPos;
};
DESCRIBE(CharacterTest)
REGISTER_CLASS(CharacterTest)

void CharacterTest::OnFrame() {
  SceneCamera* camera = SceneCamera::Main();
  if (!camera) return;
  const std::vector<Finger>& fingers = Input::Fingers();
  Vec2 position = fingers.empty() ? Vec2() : fingers[0].position;
  float zoom = 0;
  if (fingers.size() >= 2) {
    const Finger &first = fingers[0], &second = fingers[1];
    // Position minus movement is where a finger was before this frame. Fingers that close from 200
    // to 170 apart give a positive zoom, which widens the field of view; spreading them narrows
    // it.
    const float before = Length((first.position - first.moved) - (second.position - second.moved));
    zoom = (before - Length(first.position - second.position)) * Clock::kStepTime * 4;
    // Once the first finger lifts, the second is the one left, so its position is remembered and
    // the next frame does not measure a jump between the two.
    if (first.phase == Finger::Phase::Ended) position = second.position;
  }
  camera->fieldOfView = std::clamp(camera->fieldOfView + zoom, 20.f, 100.f);

  if (Input::WentDown(Key::kMouse)) {
    // The drag starts from the current position, so the frame of the press itself moves nothing.
    m_beforeTouchPos = position;
    m_eTouchCtrl = eTouchControl::Camera;
  }
  if (Input::WentUp(Key::kMouse)) m_eTouchCtrl = eTouchControl::None;
  // A changing pinch suspends the drag, but two fingers that keep their distance still move the
  // camera.
  if (zoom == 0 && m_eTouchCtrl == eTouchControl::Camera) {
    const Vec2 moved = (position - m_beforeTouchPos) * (Clock::kStepTime * 0.1f);
    Vec3 place = camera->object().World().position;
    // The camera follows the drag in x and goes against it in y, within fixed limits; z stays as
    // it is.
    place.x = std::clamp(place.x + moved.x, -3.f, 2.f);
    place.y = std::clamp(place.y - moved.y, 0.2f, 2.f);
    camera->object().SetPosition(place);
  }
  m_beforeTouchPos = position;
}

// Pushes bodies when R is pressed.
class TestRagdoll : public Component {
  CLASS(TestRagdoll, Component)
 public:
  std::vector<Ref<Body>> testRigidBodies;
  Vec3 addForce;

  void OnFrame() override {
    if (!Input::WentDown('r')) return;
    for (const Ref<Body>& body : testRigidBodies)
      if (body) body->AddImpulse(addForce * Clock::kStepTime);
  }
};
DESCRIBE(TestRagdoll, testRigidBodies, addForce)
REGISTER_CLASS(TestRagdoll)

// Shows an interface that leans towards the edges of the screen.
class UI3DTest : public Component {
  CLASS(UI3DTest, Component)
 public:
  Part<SceneObject> screenEffect, effectCamera;
  float angle = 0;

  void DamageTest() {
    screenEffect->SwitchOn(true);
    effectCamera->SwitchOn(true);
  }
};
DESCRIBE(UI3DTest, screenEffect, effectCamera, angle)
OPERATIONS(UI3DTest, DamageTest)
REGISTER_CLASS(UI3DTest)

// A part of it.
class UI3DTestObect : public Component {
  CLASS(UI3DTestObect, Component)
 public:
  NESTED_ENUM(eANCHOR, std::int32_t, TOPLEFT, TOP, TOPRIGHT, LEFT, CENTER, RIGHT, BOTTOMLEFT, BOTTOM, BOTTOMRIGHT)

  eANCHOR anchor{};
  Part<SceneObject> tf;
  Ref<UI3DTest> ui3DTest;
  float angle = 0, rotationX = 0, rotationY = 0;

  void OnCreated() override;
  void SetRotation();
};
DESCRIBE(UI3DTestObect, anchor, tf, ui3DTest, angle, rotationX, rotationY)
OPERATIONS(UI3DTestObect, SetRotation)
REGISTER_CLASS(UI3DTestObect)

void UI3DTestObect::OnCreated() {
  constexpr float kUsualAngle = 5;
  tf->SetLocalRotation({});
  ui3DTest = Above<UI3DTest>();
  // An angle of 0 in the UI3DTest counts as not set and gives 5. Whatever this part's own angle
  // was before is overwritten.
  angle = ui3DTest && ui3DTest->angle != 0 ? ui3DTest->angle : kUsualAngle;
  SetRotation();
}

void UI3DTestObect::SetRotation() {
  // With an anchor outside the nine, the rotationX and rotationY already set are used as they are.
  if (anchor >= eANCHOR::TOPLEFT && anchor <= eANCHOR::BOTTOMRIGHT) {
    // The anchors are listed row by row, three to a row, and this arithmetic depends on that
    // order. TOPRIGHT is 2, so with an angle of 5 it gets -5 about x and 5 about y; CENTER is 4
    // and gets 0 for both.
    rotationX = static_cast<float>(+anchor / 3 - 1) * angle;
    rotationY = static_cast<float>(+anchor % 3 - 1) * angle;
  }
  tf->SetLocalRotation(Euler({rotationX, rotationY, 0}));
  tf->SetLocalPosition({0, 0, angle});
}
