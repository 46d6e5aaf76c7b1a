/*
 * Corrects bones in world space once the frame's animation has placed them. LimbSolver turns the
 * spine and then bends and swings each arm toward its target; AimLock turns its object toward the
 * weighted middle of its sources. Both leave alone what has no target or no weight.
 */
#include "engine/animation/RigHelpers.h"

#include <algorithm>
#include <cmath>
#include <numbers>

REGISTER_CLASS(LimbSolver)
REGISTER_CLASS(AimLock)
REGISTER_CLASS(SpringBone)

bool LimbSolver::FindBones(SceneObject& root) {
  auto arm = [&](const std::string& side) {
    return Arm{root.FindBelow("Bip001 " + side + " UpperArm"), root.FindBelow("Bip001 " + side + " Forearm"),
               root.FindBelow("Bip001 " + side + " Hand")};
  };
  left_ = arm("L");
  right_ = arm("R");
  spineBone_ = root.FindBelow("Bip001 Spine");
  // The bones that were found are kept even if the answer is false; the code that uses them checks
  // each one again.
  auto whole = [](const Arm& found) { return found.upper && found.lower && found.hand; };
  return whole(left_) && whole(right_) && spineBone_;
}

// Turns a bone so that what points one way points another.
static void Swing(SceneObject& bone, Vec3 from, Vec3 to, float weight) {
  Vec3 axis = Cross(from, to);
  // Parallel ways, opposite ones too, give no axis to turn about, so the bone stays as it is.
  if (SquaredLength(axis) < 1e-10f) return;
  bone.SetRotation(AxisAngle(axis, Angle(from, to) * weight) * bone.World().rotation);
}

void LimbSolver::Reach(const Arm& arm, const Limb& limb) {
  if (!arm.upper || !arm.lower || !arm.hand || !limb.target || limb.weight <= 0) return;
  Vec3 shoulder = arm.upper->World().position, elbow = arm.lower->World().position;
  Vec3 hand = arm.hand->World().position;
  // The weight moves the goal, not the angles: at 0.5 the hand aims halfway between its animated
  // place and the target.
  Vec3 goal = Lerp(hand, limb.target->World().position, limb.weight);
  float upper = Distance(shoulder, elbow), lower = Distance(elbow, hand);
  if (upper < 1e-4f || lower < 1e-4f) return;
  // Keeps the three lengths a triangle: bones of 0.3 and 0.25 allow a reach from 0.051 to 0.549,
  // so a goal too far away leaves the arm nearly straight.
  float reach = std::clamp(Distance(shoulder, goal), std::abs(upper - lower) + 1e-3f, upper + lower - 1e-3f);

  // Bend the elbow to the right length, then turn the whole arm toward the goal.
  float cosine = (upper * upper + lower * lower - reach * reach) / (2 * upper * lower);
  // The law of cosines gives the angle at the elbow: with both bones and the reach at 0.3, the
  // cosine is 0.5 and the angle 60 degrees.
  float wanted = std::acos(std::clamp(cosine, -1.0f, 1.0f)) * 180 / std::numbers::pi_v<float>;
  float bent = Angle(shoulder - elbow, hand - elbow);
  Vec3 hinge = Cross(shoulder - elbow, hand - elbow);
  // A straight arm has no plane of its own to bend in, so the upper arm's right axis serves as
  // hinge.
  if (SquaredLength(hinge) < 1e-8f) hinge = arm.upper->World().rotation * Vec3::Right();
  arm.lower->SetRotation(AxisAngle(hinge, wanted - bent) * arm.lower->World().rotation);
  // Bending the elbow has moved the hand, so its position is read anew.
  Swing(*arm.upper, arm.hand->World().position - shoulder, goal - shoulder, 1);
}

void LimbSolver::OnAfterFrame() {
  if (spineBone_ && spine.target && spine.weight > 0) {
    Vec3 way = spine.target->World().position - spineBone_->World().position;
    Swing(*spineBone_, object().Forward(), way, spine.weight);
  }
  // The arms come after the spine, because turning it can carry the shoulders along.
  Reach(left_, leftHand);
  Reach(right_, rightHand);
}

void AimLock::OnAfterFrame() {
  if (locked) return;
  Vec3 sum;
  float weights = 0;
  for (const Source& source : sources) {
    if (!source.object || source.weight <= 0) continue;
    sum += source.object->World().position * source.weight;
    weights += source.weight;
  }
  if (weights <= 0) return;
  // Dividing by the sum makes only the ratio count: weights 1 and 3 at x = 0 and x = 4 aim at x =
  // 3.
  Vec3 way = sum / weights - object().World().position;
  if (Normalised(way) == Vec3()) return;
  Vec3 now = EulerAngles(object().World().rotation), aimed = EulerAngles(LookRotation(way));
  // An axis that doesn't turn keeps the angle the object has now.
  object().SetRotation(Euler({turnsX ? aimed.x : now.x, turnsY ? aimed.y : now.y, turnsZ ? aimed.z : now.z}));
}
