/*
 * Edits a figure with an injected mouse and no screens, by calling the room's own steps. A test
 * points at a spot, selects a figure, a bone or an axis there, points elsewhere and lets the room
 * edit. Moves are compared in pixels where the touch is what counts, and in the world where a
 * length or a rotation has to last.
 */
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/render/SceneCamera.h"
#include "game/room/figure/FigureRoomScene.h"
#include "game/room/figure/RotateAxis.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "tests/support/LobbyVisit.h"

namespace {

using Edit = FigureRoomScene::eEditType;
using Joint = FigureUnit::eEditableBoneType;

// A figure before the camera of a room, and a player who drags.
class FigureEditTest : public LobbyVisit {
 protected:
  // Room and figure are members with initialisers, so they exist before this body runs. The camera
  // stands 4 units before the figure at a height of 1.
  FigureEditTest() {
    Screens().HideAll();
    SceneObject* view = NewObject("View");
    view->Attach<SceneCamera>();
    view->Attach<Body>()->kinematic = true;
    room.RoomCamera = view->Attach<LobbyCamera>();
    view->SetPosition({0, 1, 96});
    figure.object().SetPosition({0, 0, 100});
    room.SelectedFigureInfo = std::make_shared<FigureRoomScene::sFigureInfo>();
    room.SelectedFigureInfo->figure = &figure;
    room.SetEditType(Edit::EditWaiting);
  }
  Vec3 Seen(const SceneObject& object) { return room.RoomCamera->camera()->ToScreen(object.World().position); }
  void PointAt(Vec3 pixels) {
    Input::InjectMouse({pixels.x, pixels.y});
    // The mouse is injected, and the frames of this tenth of a second let the room read it.
    Seconds(0.1f);
  }
  SceneObject& Bone(Joint joint) { return *figure.GetSelectedBoneDataOrNull(joint)->Bone; }

  FigureRoomScene& room = *NewObject("Room")->Attach<FigureRoomScene>();
  FigureUnit& figure = *GameSupport::CreateFigure(1, "", true);
};

TEST_F(FigureEditTest, AFigureFollowsTheTouchAndKeepsItsDistance) {
  const Vec3 before = figure.object().World().position, seen = Seen(figure.object());
  PointAt(seen);
  room.SelectFigure();
  PointAt(seen + Vec3{120, 40, 0});
  room.EditingPosition();
  const Vec3 now = Seen(figure.object());
  EXPECT_NEAR(now.x - seen.x, 120, 0.5f);
  EXPECT_NEAR(now.y - seen.y, 40, 0.5f);
  // The z of a screen point is its depth, so the figure has slid sideways and not come nearer.
  EXPECT_NEAR(now.z, seen.z, 0.001f);
  PointAt(seen);
  room.EditingPosition();
  EXPECT_LT(Length(figure.object().World().position - before), 0.01f);
}

TEST_F(FigureEditTest, WhoPullsAKneeSwingsTheThigh) {
  const SceneObject &thigh = Bone(Joint::ThighLeft), &knee = Bone(Joint::KneeLeft);
  const float length = Length(knee.World().position - thigh.World().position);
  const Vec3 seen = Seen(knee), aside = seen + Vec3{-90, 60, 0};
  PointAt(seen);
  // The button stays down during the pull; letting it go further below is what takes the room back
  // to EditWaiting.
  Input::InjectKey(Key::kMouse, true);
  Seconds(0.1f);
  ASSERT_TRUE(room.SelectBone(Joint::KneeLeft));
  PointAt(aside);
  const auto direction = [&](Vec3 to) {
    const Vec3 way = to - Seen(thigh);
    return std::atan2(way.y, way.x);
  };
  // The knee can't reach the touch, because the thigh keeps its length. Only the direction seen
  // from the thigh's joint has to agree.
  EXPECT_NEAR(direction(Seen(knee)), direction(aside), 0.05f);
  EXPECT_NEAR(Length(knee.World().position - thigh.World().position), length, 0.001f);

  Input::InjectKey(Key::kMouse, false);
  Seconds(0.1f);
  EXPECT_EQ(room.EditType, Edit::EditWaiting);
  EXPECT_EQ(room.RoomCamera->type(), LobbyCamera::eType::LookAtTarget);
  const Quat still = thigh.World().rotation;
  ASSERT_TRUE(room.SelectBone(Joint::ThighLeft));
  PointAt(seen);
  EXPECT_EQ(thigh.World().rotation, still) << "it turns by its handle alone";
}

TEST_F(FigureEditTest, HandlesTurnByTheWayOfTheTouch) {
  RotateAxis& handle = *figure.BodyRotateAxis;
  const auto drag = [&](float right, float up) {
    PointAt({300, 300, 0});
    room.SelectFigureRotAxis(&handle, handle.X.get());
    PointAt({300 + right, 300 + up, 0});
    room.EditingRotation();
    return EulerAngles(figure.object().World().rotation).y;
  };
  EXPECT_NEAR(drag(10, -10), 0, 0.01f);
  // Ten right and ten down cancel out, ten right and ten up turn the figure by 7 degrees. The
  // first drag left it at 0, so 7 is also the sum.
  EXPECT_NEAR(drag(10, 10), 7, 0.01f);
  room.SelectFigureRotAxis(&handle, nullptr);
  PointAt({500, 500, 0});
  room.EditingRotation();
  EXPECT_NEAR(EulerAngles(figure.object().World().rotation).y, 7, 0.01f) << "no axis is selected";
}

}  // namespace
