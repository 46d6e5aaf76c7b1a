/*
 * Gathers static helpers that work on what the caller passes in; the one changeable value they
 * share is SEC_PER_FRAME. The templates for binary data are the most connected part. Single
 * numbers are read through Take, which moves an offset owned by the caller. Whole records go
 * through Pack and Unpack, which walk the described fields in order and call themselves for nested
 * ones. Writer and reader must therefore agree on the description, as the bytes hold no names,
 * types or counts.
 */
#pragma once
#include <bit>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "engine/scene/Component.h"
#include "game/app/Layers.h"

// Declared only, which is enough for pointers, references and the unique_ptr in a return type.
// Code that uses such an object needs the full header.
class Projectile;
class PushButton;
class SceneCamera;
class Shape;
class Sprite;
class Texture;
class Unit;
// An enum can be declared ahead only with its underlying type, and the definition must give the
// same one or the build fails.
enum class eActionCommand : std::int32_t;
enum class eAnimation : std::int32_t;
enum class eBehaviour : std::int32_t;
enum class eCompareType : std::int32_t;
enum class eDirection : std::int32_t;
enum class eFaceAnimation : std::int32_t;
enum class eStageClearCondition : std::int32_t;
enum class eBipedIK : std::int32_t;

// The limits of a pair of numbers, for an editor of settings.
struct MinMaxRangeAttribute {
  // Both limits are 0 unless they are set.
  float minLimit{}, maxLimit{};
};

// What everybody needs now and then.
class Utility {
 public:
  static constexpr int ADDED_PROJECTILE_COUNT = 2;
  static constexpr float EPSILON = 0.0001f;
  static constexpr float DEFAULT_PAUSE_FRAMERATE = 1.75f;
  // Can be changed by anyone and is 0 until it is set, so it mustn't be used as a divisor before
  // that.
  static inline float SEC_PER_FRAME = 0;  // at the frame rate aimed at

  // Scene objects
  static void InitTransform(SceneObject& object, bool keepScale = false);  // zero, unturned, and of scale 1
  static void InitTransform(SceneObject& object, Vec3 position, Quat rotation, Vec3 scale);
  static std::string GetFullName(const SceneObject& object);  // "Root/Panel/Label"
  template <class T>
  static T* GetComponentInChildrenByName(const SceneObject& parent, std::string_view name) {
    // Compares the name of the object, not of the component, and needs an exact match. With
    // several matches the first in the order of BelowAll wins, and null means none.
    for (T* component : parent.BelowAll<T>(true))
      if (component->object().name == name) return component;
    return nullptr;
  }
  static Unit* GetUnitByCollider(const Shape* collider);
  static void ReassignShader(SceneObject& object);
  // The caller owns the new texture.
  static std::unique_ptr<Texture> ConvertSpriteToTexture(const Sprite& sprite);
  static void AddOnClickEvent(Component& target, PushButton& button, const std::string& operation, int value);
  static void AddOnClickEvent(Component& target, PushButton& button, const std::string& operation,
                              const std::string& value);
  static void RefreshUIAnchor();

  // Layers
  static void SetLayer(SceneObject* object, int layer, bool recursively, int skipLayer = -1);
  static void SetLayer(SceneObject* object, eLayer layer, bool recursively, int skipLayer = -1) {
    // The plus turns the layer into an int and so picks the other overload; without it the method
    // would call itself without end.
    SetLayer(object, +layer, recursively, skipLayer);
  }
  static void ChangeLayersRecursively(SceneObject& object, std::string_view layer);
  static void ChangeLayersRecursively(SceneObject& object, int layer);
  static void IgnorePhysics(eLayer a, eLayer b);
  static void SetPhysicsLayerCollision(eLayer a, eLayer b);
  static bool IsMySideLayer(int mine, int other);
  static bool IsEnemyLayer(int mine, int target);
  static std::uint32_t GetEnemyLayer(int mine);  // a mask

  // Directions and distances
  static float GetDistanceWithoutY(Vec3 a, Vec3 b);
  static Vec3 GetDirWithoutY(Vec3 target, Vec3 mine);
  static Vec3 GetDirectionVector(Unit* unit, eDirection direction);
  static Vec3 Get3DDirFrom2DDir(Vec2 input, bool byCamera);  // the battle's camera
  // Swaps y and z: (1, 2, 3) becomes (1, 3, 2). Applying it twice gives the first vector back.
  static Vec3 Get2DDirFrom3DDir(Vec3 direction) { return {direction.x, direction.z, direction.y}; }
  static float AngleDir(Vec3 forward, Vec3 target, Vec3 up);  // 1 to the right, -1 to the left, 0 straight
  // Meant for angles from 0 to 360: 270 becomes -90, while 180 stays 180. Larger angles are
  // reduced by one turn only.
  static float EulerAngleToSignedAngle(float degrees) { return degrees > 180 ? degrees - 360 : degrees; }
  static Vec3 Bezier(Vec3 p1, Vec3 p2, Vec3 p3, float t);
  static float GetRandom(float min, float max, float ratio);  // in steps of 1 / ratio

  // Camera and screen
  static Vec3 GetUIPosFrom3DPos(const SceneCamera* camera, int uiLayer, Vec3 position);
  static Vec3 Get3DPos(const SceneCamera& camera, Vec3 screen, float distance);
  static Vec3 GetUIAbsoluteLocalPos(Vec3 uiPosition);
  static bool IsInJoystickArea(Vec2 pixels);
  // Both limits belong to the range.
  static bool IsInViewportPoint(float value, float min, float max) { return min <= value && value <= max; }
  static bool IsInViewPort(Vec3 viewport, float min, float max);

  // Attacks
  static bool IsAnyMeleeAttack(eBehaviour behaviour);
  static bool IsRangeAttack(eBehaviour behaviour);
  static bool IsAnyAttack(eBehaviour behaviour);
  static bool IsSpecialAttack(eBehaviour behaviour, const Projectile* projectile);

  // Members by their exact name, as tables give them. None, told once in the log, for an unknown name.
  static std::optional<eActionCommand> GetActionCommandByString(std::string_view name);
  static std::optional<eStageClearCondition> GetStageClearConditionByString(std::string_view name);
  static std::optional<eCompareType> GetCompareTypeByString(std::string_view name);
  static std::optional<eBipedIK> GetBipedIKByString(std::string_view name);
  static std::optional<eAnimation> GetAnimationByString(std::string_view name);
  static std::optional<eFaceAnimation> GetFaceAnimationByString(std::string_view name);
  template <class E>
  static E GetEnumByString(std::string_view name) {  // the member of value 0 for an unknown name
    // Starts at 0, the value that remains for an unknown name. A caller can't tell that from a
    // real member of value 0.
    E value{};
    FromName(name, value);
    return value;
  }

  // Texts and paths
  static std::string AppendString(std::initializer_list<std::string_view> texts);
  static std::string GetNameFromPath(std::string_view path);
  static std::string GetFolderFromPath(std::string_view path);                      // up to the first "/"
  static std::string GetStringFirstIndexOf(std::string_view text, char character);  // before its last occurrence
  static std::string GetStringLastIndexOf(std::string_view text, char character);   // behind it
  static void DeleteExt(std::string& text);

  // Numbers with "." whatever the device's language is. The first of each pair gives 0, told in the log, for a text
  // that is no number.
  static float SafeParse(std::string_view text);
  static bool SafeTryParse(std::string_view text, float& value);
  static int SafeIntParse(std::string_view text);
  static bool SafeTryIntParse(std::string_view text, int& value);

  // Routines
  static void StopRoutine(Component& host, RoutineHandle& routine);
  // The callback comes by value, so the routine has a copy of its own that lasts from step to
  // step.
  static Routine UpdateRoutineValue(std::function<void(int)> callback, float start, float end, float duration);

  // Binary data, lowest byte first. Reading moves the offset on; behind the end there are only zeros.
  using Bytes = std::vector<std::uint8_t>;
  template <class T>
  static int BytesCopy(T value, Bytes& destination, std::size_t offset) {
    // Floats are refused, because the cast below would turn 1.5 into 1 instead of keeping its
    // bits; Pack shows the way through bit_cast.
    static_assert(std::is_integral_v<T>);
    // A negative value is widened to 64 bits, but just its lowest sizeof(T) bytes are written: -2
    // as an int16 becomes FE FF.
    return PutBytes(static_cast<std::uint64_t>(value), sizeof(T), destination, offset);
  }
  static std::int16_t ToInt16(const Bytes& bytes, std::size_t& offset) { return Take<std::int16_t>(bytes, offset); }
  static std::int32_t ToInt32(const Bytes& bytes, std::size_t& offset) { return Take<std::int32_t>(bytes, offset); }
  static std::int64_t ToInt64(const Bytes& bytes, std::size_t& offset) { return Take<std::int64_t>(bytes, offset); }
  static std::uint16_t ToUInt16(const Bytes& bytes, std::size_t& offset) { return Take<std::uint16_t>(bytes, offset); }
  static std::uint32_t ToUInt32(const Bytes& bytes, std::size_t& offset) { return Take<std::uint32_t>(bytes, offset); }
  static std::uint64_t ToUInt64(const Bytes& bytes, std::size_t& offset) { return Take<std::uint64_t>(bytes, offset); }
  static float ToFloat(const Bytes& bytes, std::size_t& offset);
  // Takes one byte, and any value but 0 is true.
  static bool ToBool(const Bytes& bytes, std::size_t& offset) { return Take<std::uint8_t>(bytes, offset) != 0; }
  static std::uint8_t ToByte(const Bytes& bytes, std::size_t& offset) { return Take<std::uint8_t>(bytes, offset); }
  static std::int8_t ToSByte(const Bytes& bytes, std::size_t& offset) { return Take<std::int8_t>(bytes, offset); }
  static std::string ToString(const Bytes& bytes, std::size_t& offset, std::size_t length);
  enum class Encoding : std::uint8_t { Utf8, Utf16 };
  static std::string ReadString(const Bytes& bytes, std::size_t& offset,
                                Encoding encoding = Encoding::Utf8);  // behind its length, which has 16 bits

  // Records of numbers, packed in the order of their description.
  template <class T>
  static std::size_t PackedSize() {
    // Packs a default record and counts its bytes, so padding isn't included: an int8 and an int32
    // take 5 bytes, whatever sizeof says. T needs a default constructor, and a container that
    // starts empty would count as 0.
    return StructureToPtr(T{}).size();
  }
  template <class T>
  static Bytes StructureToPtr(const T& record) {
    Bytes bytes;
    Pack(record, bytes);
    return bytes;
  }
  template <class T>
  static T PtrToStructure(const Bytes& bytes) {
    T record{};
    std::size_t offset = 0;
    // If the bytes end too early, the fields left over read as zeros, and no error is reported.
    Unpack(record, bytes, offset);
    return record;
  }
  template <class T>
  static Bytes BlockCopy(const Bytes& bytes, std::size_t& offset) {
    // Cuts out the bytes of one packed T, ready for PtrToStructure. The size comes from PackedSize
    // and not from sizeof, so that it fits what Pack writes.
    return TakeBlock(bytes, offset, PackedSize<T>());
  }

 private:
  static int PutBytes(std::uint64_t value, std::size_t size, Bytes& destination, std::size_t offset);
  static std::uint64_t TakeBytes(const Bytes& bytes, std::size_t& offset, std::size_t size);
  template <class T>
  static T Take(const Bytes& bytes, std::size_t& offset) {
    // TakeBytes returns the bytes as an unsigned number, and the cast to T brings the sign back:
    // FE FF is read as 65534 and becomes -2 for an int16.
    return static_cast<T>(TakeBytes(bytes, offset, sizeof(T)));
  }
  static Bytes TakeBlock(const Bytes& bytes, std::size_t& offset, std::size_t size);

  // Chooses its branch by type while compiling. A described record is packed field by field, so
  // the bytes carry neither padding nor names. Unpack has the same branches and must change
  // together with this.
  template <class T>
  static void Pack(const T& value, Bytes& bytes) {
    if constexpr (Described<T>) {
      // Stops the build if a field is absent from the description; it would otherwise be left out
      // of the bytes without a sign.
      static_assert(DescribesAll<T>());
      // field is a pointer to a member, so value.*field is that member of this record.
      VisitFields(Type<T>{}, [&](const char*, auto field) { Pack(value.*field, bytes); });
    } else if constexpr (std::is_same_v<T, float>) {
      // Keeps the exact bits of the float as four bytes; a plain cast would round it to a whole
      // number.
      Pack(std::bit_cast<std::uint32_t>(value), bytes);
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
      // The room is made first and then filled: with 4 bytes there, an int16 grows the list to 6
      // and is written at offset 4.
      bytes.resize(bytes.size() + sizeof(T));
      PutBytes(static_cast<std::uint64_t>(value), sizeof(T), bytes, bytes.size() - sizeof(T));
    } else {
      // No count is written, so the reader has to know the number of elements.
      for (const auto& element : value) Pack(element, bytes);  // an array
    }
  }
  template <class T>
  static void Unpack(T& value, const Bytes& bytes, std::size_t& offset) {
    if constexpr (Described<T>) {
      // Visits the fields in the same order as Pack; the shared offset leads from one field to the
      // next.
      VisitFields(Type<T>{}, [&](const char*, auto field) { Unpack(value.*field, bytes, offset); });
    } else if constexpr (std::is_same_v<T, float>) {
      value = ToFloat(bytes, offset);
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
      // For an enum, too, sizeof(T) decides how many bytes are taken, so changing its underlying
      // type changes the layout.
      value = Take<T>(bytes, offset);
    } else {
      // Fills the elements that are already there, by reference, and never adds any, so the target
      // must have its full length beforehand.
      for (auto& element : value) Unpack(element, bytes, offset);
    }
  }
};
