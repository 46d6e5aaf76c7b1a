/*
 * Carries the extra data of battle commands from sender to receiver behind one shared pointer
 * type, ActionParam. A sender builds the struct that suits its command, and the receiver turns the
 * base pointer back into the type it expects with ParamAs. A null result means that no parameter,
 * or one of another kind, came along, so receivers check it before use. The structs only hold
 * values and have no logic beyond filling their fields. Because a parameter is shared and not
 * copied, a later change to it shows to whoever still holds it.
 */
#pragma once
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Maths.h"
#include "engine/object/Object.h"

class PortalEntry;
class Unit;
// The underlying type gives these enums a size here, so they can be members without the headers
// that define them. Each definition has to name the same type.
enum class eActionCommand : std::int32_t;
enum class eAnimation : std::int32_t;
enum class EAttackAttr : std::int32_t;
enum class eBehaviour : std::int32_t;
enum class eDirection : std::int32_t;
enum class eHitDirection : std::int32_t;
enum class eHitState : std::int32_t;
struct sBattleOptionData;

// What travels with a command. Receivers ignore one of another type.
struct IActionBaseParam {
  // Being virtual, it also makes the type polymorphic, which the dynamic cast in ParamAs requires.
  virtual ~IActionBaseParam() = default;
};
using ActionParam = std::shared_ptr<IActionBaseParam>;

// The parameter as one of type T; none for another type.
template <class T>
std::shared_ptr<T> ParamAs(const ActionParam& param) {
  // The result shares ownership with param, and a null param gives a null result.
  return std::dynamic_pointer_cast<T>(param);
}

// A hit that landed. A unit keeps one and refills it.
struct ActionParamHit : IActionBaseParam {
  ActionParamHit() = default;
  ActionParamHit(const Ref<Unit>& by, eBehaviour behaviour, float jumpPower, eHitDirection direction, int effId,
                 bool isCritical, float cutFrameLength, eHitState state, EAttackAttr attr) {
    Set(by, behaviour, jumpPower, direction, effId, isCritical, cutFrameLength, state, attr);
  }
  // Overwrites every field, so nothing of the previous hit survives a refill. Whoever kept the
  // pointer from an earlier hit reads the new one from here on.
  void Set(const Ref<Unit>& by, eBehaviour behaviour, float jumpPower, eHitDirection direction, int effId,
           bool isCritical, float cutFrameLength, eHitState state, EAttackAttr attr) {
    attacker = by;
    attackerBehaviour = behaviour;
    attackerJumpPower = jumpPower;
    hitDir = direction;
    hitEffId = effId;
    critical = isCritical;
    attackerAniCutFrameLength = cutFrameLength;
    hitState = state;
    AtkAttr = attr;
    // Not an argument: a hit that should be skipped has to be marked after this call, since each
    // refill clears the mark.
    skip = false;
  }

  Ref<Unit> attacker;
  eBehaviour attackerBehaviour{};
  float attackerJumpPower = 0;
  eHitDirection hitDir{};
  int hitEffId = 0;
  bool critical = false;
  float attackerAniCutFrameLength = 0;  // seconds
  eHitState hitState{};
  EAttackAttr AtkAttr{};
  bool skip = false;  // neither hit effect nor pause frame
};

struct ActionParamMoveByDirection : IActionBaseParam {
  explicit ActionParamMoveByDirection(Vec3 dir, bool skipRunStop = false) : SkipRunStop(skipRunStop), Dir(dir) {}

  bool SkipRunStop;
  Vec3 Dir;  // of the stick: x to the right, y upward
};

// What a behaviour tree asks of a move.
struct ActionParamAI : IActionBaseParam {
  explicit ActionParamAI(eDirection direction, float min = 0, float max = 0, eActionCommand command = {},
                         bool byTargetDir = false, bool lookAtByRotate = false)
      : Direction(direction),
        minValue(min),
        maxValue(max),
        distCommand(command),
        posByTargetDir(byTargetDir),
        LookAtByRotate(lookAtByRotate) {}

  eDirection Direction;
  float minValue, maxValue;
  eActionCommand distCommand;
  bool posByTargetDir, LookAtByRotate;
};

struct ActionParamAcrossJump : IActionBaseParam {
  // The leading :: is needed because the member PortalEntry hides the class of the same name
  // inside this struct.
  ActionParamAcrossJump(const Ref<::PortalEntry>& entry, Vec3 end, float duration)
      : PortalEntry(entry), EndPos(end), Duration(duration) {}

  Ref<::PortalEntry> PortalEntry;
  Vec3 EndPos;
  float Duration;  // seconds
};

struct ActionParamAttack : IActionBaseParam {
  ActionParamAttack() = default;
  ActionParamAttack(int order, const Ref<Unit>& unit, float ratio) : index(order), target(unit), atkRatio(ratio) {}

  int index = 0;
  Ref<Unit> target;
  float atkRatio = 0;
};

struct ActionParamDie : IActionBaseParam {
  NESTED_ENUM(eState, std::int32_t, Normal, Down)

  ActionParamDie() = default;
  ActionParamDie(eState how, const Ref<Unit>& by) : state(how), attacker(by) {}

  // ActionPlayerDie picks the animation DownDie for Down and Die for anything else, also when no
  // parameter came.
  eState state{};
  Ref<Unit> attacker;
};

struct ActionParamExtreamEvade : IActionBaseParam {
  ActionParamExtreamEvade() = default;
  ActionParamExtreamEvade(eAnimation ani, float addedDuration, Vec3 extraDir, float extraSpeedRatio)
      : AniEvade(ani), AddedDuration(addedDuration), ExtraDashDir(extraDir), ExtraDashSpeedRatio(extraSpeedRatio) {}

  eAnimation AniEvade{};
  float AddedDuration = 0;  // seconds
  Vec3 ExtraDashDir;        // zero: that of the dash
  float ExtraDashSpeedRatio = 0;
};

struct ActionParamForPlayerSkill : IActionBaseParam {
  // A type of its own: Down here and Down of ActionParamDie::eState are different values that
  // don't convert into each other.
  NESTED_ENUM(eState, std::int32_t, Down, Stun)

  ActionParamForPlayerSkill(const Ref<Unit>& by, eState how) : attacker(by), state(how) {}

  Ref<Unit> attacker;
  eState state;
};

struct ActionParamFromBO : IActionBaseParam {
  // Takes over the caller's pointer, not a copy of the data, so both sides see the same option.
  explicit ActionParamFromBO(std::shared_ptr<sBattleOptionData> data) : battleOptionData(std::move(data)) {}

  std::shared_ptr<sBattleOptionData> battleOptionData;
};

struct ActionParamHangingAround : IActionBaseParam {
  // The list of directions is taken by value and moved into place, so the caller's own list stays
  // as it was unless it is moved in.
  ActionParamHangingAround(float min, float max, eActionCommand command, bool randomDist,
                           std::vector<eDirection> choice, bool turning)
      : minDuration(min),
        maxDuration(max),
        distActionCommand(command),
        randomCheckDist(randomDist),
        directions(std::move(choice)),
        turn(turning) {}

  float minDuration, maxDuration;  // seconds
  eActionCommand distActionCommand;
  bool randomCheckDist;
  std::vector<eDirection> directions;
  bool turn;
};

struct ActionParamJump : IActionBaseParam {
  ActionParamJump(float power, Vec3 direction, float distance) : jumpPower(power), dir(direction), dist(distance) {}

  float jumpPower;
  Vec3 dir;
  float dist;
};

struct ActionParamUpperJump : IActionBaseParam {
  // The member's spelling is that of the trees.
  NESTED_ENUM(eCheckFallingType, std::int32_t, Animation, IsFfalling)

  ActionParamUpperJump(float power, eCheckFallingType type, bool hideMesh)
      : jumpPower(power), checkFallingType(type), hideMeshOnJumping(hideMesh) {}

  float jumpPower;
  // Has no default, like the other fields here: the constructor is the one way to fill this
  // struct, so each sender must choose.
  eCheckFallingType checkFallingType;  // what ends the way up
  bool hideMeshOnJumping;
};
