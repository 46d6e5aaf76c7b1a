/*
 * Checks single figures outside the room: their poses, their touch shapes, their joints and their
 * faces. A pose is set by turning bones, then saved to a record or a file and loaded into the same
 * or another figure, and world rotations of bones show whether it arrived. Touches are rays cast
 * on one physics layer at a time, which tells bodies from handles. The fixture opens the packages
 * and the offline account that figures need before the first one is made.
 */
#include <gtest/gtest.h>

#include "engine/assets/DataFiles.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "game/app/Layers.h"
#include "game/battle/unit/Animations.h"
#include "game/data/GameTable_Rooms.h"
#include "game/room/figure/FigureUnit.h"
#include "game/room/figure/RotateAxis.h"
#include "game/rules/GameSupport.h"
#include "tests/support/OfflineAccount.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using Joint = FigureUnit::eEditableBoneType;

// Figures as the figure room makes them.
class FigureTest : public testing::Test {
 protected:
  FigureTest() { OpenPackages({"unit", "item"}); }
  // Declared before the account, which is built from its path and so must also be destroyed first.
  TemporaryFolder folder;
  OfflineAccount run{folder.path};

  static constexpr int kVeyra = 1, kFestival = 1002, kHound = 2101, kSword = 21003;
  // Masks with one layer bit each, so that a ray meets either the bodies or the handles.
  static constexpr std::uint32_t kBodies = 1u << +eLayer::Figure, kHandles = 1u << +eLayer::Pick;
  static FigureUnit& Make(int id) {
    FigureUnit& figure = *GameSupport::CreateFigure(id, "", true);
    figure.InitCostume(FigureData(id));
    // A place away from the origin lets a reset, which goes to zero, be told from a loaded pose.
    figure.object().SetPosition({0, 0, 50});
    return figure;
  }
  static SceneObject& Bone(FigureUnit& figure, Joint joint) { return *figure.GetSelectedBoneDataOrNull(joint)->Bone; }
  // The angle between two rotations in degrees. The absolute value treats q and -q as equal, and
  // the cap at 1 keeps rounding from giving acos a value outside its range. For a quarter turn the
  // dot product is 0.7071, its arc cosine 0.785, and doubled and times 57.3 that is 90.
  static float Apart(Quat a, Quat b) {
    return std::acos(std::min(1.0f, std::abs(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w))) * 2 * 57.3f;
  }
};

TEST_F(FigureTest, APoseLastsInARecordAndInAFile) {
  FigureUnit& posed = Make(kVeyra);
  posed.object().SetRotation(Euler({0, 70, 0}));
  Bone(posed, Joint::KneeLeft).SetLocalRotation(Euler({50, 0, 0}));
  Bone(posed, Joint::ShoulderRight).SetLocalRotation(Euler({-20, 30, 110}));
  // The shoulder was turned but the wrist is measured, so the whole chain of the arm has to be
  // right, and the body's turn of 70 degrees with it.
  const Quat knee = Bone(posed, Joint::KneeLeft).World().rotation,
             arm = Bone(posed, Joint::WristRight).World().rotation;
  // One second of frames gives animation the chance to overwrite the pose.
  for (int frame = 0; frame < 20; ++frame) run.engine.Frame(0.05f);
  EXPECT_LT(Apart(Bone(posed, Joint::KneeLeft).World().rotation, knee), 0.01f) << "nothing turns it back";
  ASSERT_TRUE(posed.SaveToFile("pose"));
  FigureUnit::sSaveData record;
  // SaveToFile has also filled SaveData, which goes through its byte form here.
  ASSERT_TRUE(record.FromBytes(posed.SaveData->ToBytes()));

  // Another figure takes the pose, so it must not depend on the one that it was saved from.
  FigureUnit& other = Make(kFestival);
  ASSERT_TRUE(other.Load(&record));
  EXPECT_LT(Apart(Bone(other, Joint::KneeLeft).World().rotation, knee), 0.2f);
  EXPECT_LT(Apart(Bone(other, Joint::WristRight).World().rotation, arm), 0.2f);
  // Without this reset the file check below could pass on the pose that the record left behind.
  other.ResetFigure();
  EXPECT_EQ(other.object().World().position, Vec3{});
  EXPECT_GT(Apart(Bone(other, Joint::KneeLeft).World().rotation, knee), 40);
  ASSERT_TRUE(other.LoadFromFile("pose"));
  EXPECT_EQ(other.object().World().position, (Vec3{0, 0, 50}));
  EXPECT_LT(Apart(Bone(other, Joint::WristRight).World().rotation, arm), 0.01f);

  std::string bytes;
  DataFiles::Read("pose", bytes);
  // This spoils the good file by cutting its last nine bytes, so it has to follow the successful
  // load.
  DataFiles::Write("pose", bytes.substr(0, bytes.size() - 9));
  EXPECT_FALSE(posed.LoadFromFile("pose"));
  EXPECT_FALSE(posed.LoadFromFile("none"));
  EXPECT_FALSE(posed.LoadFromFile(""));
  EXPECT_LT(Apart(Bone(posed, Joint::WristRight).World().rotation, arm), 0.01f) << "a damaged file changes nothing";
}

TEST_F(FigureTest, TouchesMeetHerLimbsHerJointsAndHerHandles) {
  FigureUnit& figure = Make(kVeyra);
  const auto touch = [](const SceneObject& at, std::uint32_t layers) -> SceneObject* {
    const Vec3 place = at.World().position;
    // The ray starts 3 in front of the object and runs back through its place; the first thing met
    // on the given layers is returned, or null.
    const RayHit hit = Physics::Ray(place + Vec3{0, 0, 3}, -Vec3::Forward(), Physics::kUnlimited, layers);
    return hit ? &hit.object() : nullptr;
  };
  const SceneObject& knee = Bone(figure, Joint::KneeRight);
  EXPECT_EQ(touch(knee, kBodies), &knee);
  EXPECT_EQ(touch(*figure.GetBoneByNameOrNull("Bip001 Head"), kBodies)->name, "Bip001 Head");
  EXPECT_FALSE(touch(knee, kHandles));
  figure.ShowAllSelectObject(true);
  const std::string marker = touch(knee, kHandles)->name;
  EXPECT_EQ(marker, "SelectObject_Bip001 R Calf");
  // The marker's name is a prefix, an underscore and the bone's name. What follows the first
  // underscore, "Bip001 R Calf", leads back to the right knee.
  EXPECT_EQ(figure.FindBoneTypeByName(marker.substr(marker.find('_') + 1)), Joint::KneeRight);

  // The joint markers are on the same layer as the rotation handle and could catch the ray meant
  // for it.
  figure.ShowAllSelectObject(false);
  figure.SelectBodyRotateAxis();
  RotateAxis& handle = *figure.BodyRotateAxis;
  SceneObject* up = touch(handle.object(), kHandles);
  ASSERT_TRUE(up);
  EXPECT_EQ(up->Above<RotateAxis>(), &handle);
  handle.SelectAxis(handle.Y.get());
  EXPECT_EQ(handle.CurrentType, RotateAxis::eType::Y);
  // An object that is not one of the handle's axes clears the choice.
  handle.SelectAxis(&figure.object());
  EXPECT_EQ(handle.CurrentType, RotateAxis::eType::None);
}

TEST_F(FigureTest, EachKindHasTheJointsThatItsModelHas) {
  FigureUnit &heroine = Make(kVeyra), &hound = Make(kHound);
  EXPECT_TRUE(heroine.GetSelectedBoneDataOrNull(Joint::Neck));
  EXPECT_FALSE(hound.GetSelectedBoneDataOrNull(Joint::Neck)) << "for people alone";
  EXPECT_TRUE(hound.GetSelectedBoneDataOrNull(Joint::ElbowLeft));
  EXPECT_EQ(heroine.GetSelectedBoneDataOrNull(Joint::AnkleLeft)->Parent,
            heroine.GetSelectedBoneDataOrNull(Joint::KneeLeft));
  EXPECT_EQ(heroine.FindBoneTypeByName("Tail"), Joint::None);

  // A weapon has no joints to edit, so selecting, showing and saving must work with none, and the
  // saved bone list is empty.
  FigureUnit& sword = *GameSupport::CreateFigureWeapon(kSword);
  sword.SelectBodyRotateAxis();
  sword.ShowAllSelectObject(true);
  EXPECT_TRUE(sword.Save());
  EXPECT_TRUE(sword.SaveData->ListBoneSaveData.empty());
}

TEST_F(FigureTest, AShyFaceBlushesUntilTheNextOne) {
  FigureUnit& figure = Make(kVeyra);
  const SceneObject* blush = figure.object().FindBelow("emotion_shy");
  ASSERT_TRUE(blush);
  // The blush carries over from call to call, so the order of the three faces below matters.
  const auto after = [&](eFaceAnimation face, int layer) {
    figure.PlayFigureFaceAni(face, layer, 1);
    return blush->ownSwitch();
  };
  EXPECT_FALSE(blush->ownSwitch());
  EXPECT_TRUE(after(eFaceAnimation::FaceShy, 0));
  // Playing None on the other layer does not count as a next face; the smile does, even on layer
  // 1.
  EXPECT_TRUE(after(eFaceAnimation::None, 1));
  EXPECT_FALSE(after(eFaceAnimation::MouthSmile, 1));
}

}  // namespace
