/*
 * Turns the saved figures of a room into a .NET binary object stream and back, as bytes or as
 * Base64 text. The writer lays out one fixed graph: a list, its array of items, the figures, then
 * their poses, tied together by ids. The reader first takes all records into maps by id, as a
 * reference may come before its object, and only then follows the references from the root. It
 * knows just the records and member types this graph needs, and fails on others.
 */
#include "game/room/figure/TransSerialize.h"

#include <algorithm>
#include <array>
#include <map>

#include "engine/base/Bytes.h"
#include "engine/base/Text.h"

// The stream is one of [MS-NRBF], the Remoting Binary Format: records that name classes, give their members, and refer
// to each other by numbers.

namespace {

enum Record : std::uint8_t {
  kHeader,
  kClassWithId,
  kSystemClass = 4,
  kClass = 5,
  kArray = 7,
  kReference = 9,
  kNull = 10,
  kEnd = 11,
  kLibrary = 12,
  kNulls256 = 13,
  kNulls = 14,
  kPrimitiveArray = 15
};
// The kind decides which detail follows in a class record: the type's number for a primitive or an
// array of primitives, a name and a library id for a class. SkipDetail must keep to this.
enum Kind : std::uint8_t { kPrimitive, kOfClass = 4, kOfPrimitives = 7 };  // of a member
enum Primitive : std::uint8_t { kByte = 2, kInt32 = 8 };

constexpr char kGame[] = "Game", kFigure[] = "UIFigureRoomSaveLoadPanel+LocalSaveInfo",
               kList[] = "System.Collections.Generic.List`1[[UIFigureRoomSaveLoadPanel+LocalSaveInfo, Game]]";
constexpr std::size_t kMostFigures = 10'000;  // more are no room, but a damaged text
// The order counts: Write puts the values in it, and Collect reads them by position.
constexpr std::array kListMembers{"_items", "_size", "_version"};
constexpr std::array kFigureMembers{"figureTableId", "action1", "action2", "detailArray"};

// ---- Writing

class StreamWriter {
 public:
  std::string Write(const std::vector<LocalSaveInfo>& figures) {
    // The list itself is 1; figures start at 4 and their poses follow the last figure. With two
    // figures these are 4 and 5, and the poses 6 and 7.
    constexpr int kLibraryId = 2, kItems = 3, kFirst = 4, kNoHeader = -1;
    const int count = static_cast<int>(figures.size());
    Put(kHeader, 1, kNoHeader, 1, 0);
    Put(kLibrary, kLibraryId);
    PutName(kGame);

    BeginClass(kSystemClass, 1, kList, kListMembers);
    // First the kinds of all three members, then their details in the same order: the class with
    // its library for _items, Int32 for the two others.
    for (const std::uint8_t kind : {+kOfClass, +kPrimitive, +kPrimitive}) out_.Put(kind);
    PutName(std::string(kFigure) + "[]");
    out_.Put<std::int32_t>(kLibraryId);
    out_.Put<std::uint8_t>(kInt32);
    out_.Put<std::uint8_t>(kInt32);
    // The values of the list: its items by reference, then _size and _version, which both get the
    // count.
    Put(kReference, kItems);
    out_.Put<std::int32_t>(count);
    out_.Put<std::int32_t>(count);

    Put(kArray, kItems);
    out_.Put<std::uint8_t>(0);  // in one row
    out_.Put<std::int32_t>(1);
    out_.Put<std::int32_t>(count);
    out_.Put<std::uint8_t>(kOfClass);
    PutName(kFigure);
    out_.Put<std::int32_t>(kLibraryId);
    for (int i = 0; i < count; ++i) Put(kReference, kFirst + i);

    for (int i = 0; i < count; ++i) {
      // The first figure carries the description of the class; later ones give its id, 4, instead
      // and go straight on to their values.
      if (i == 0) {
        BeginClass(kClass, kFirst, kFigure, kFigureMembers);
        for (const std::uint8_t kind : {+kPrimitive, +kPrimitive, +kPrimitive, +kOfPrimitives}) out_.Put(kind);
        for (const std::uint8_t type : {+kInt32, +kInt32, +kInt32, +kByte}) out_.Put(type);
        out_.Put<std::int32_t>(kLibraryId);
      } else {
        Put(kClassWithId, kFirst + i, kFirst);
      }
      for (const int number : {figures[i].figureTableId, figures[i].action1, figures[i].action2})
        out_.Put<std::int32_t>(number);
      Put(kReference, kFirst + count + i);
    }
    for (int i = 0; i < count; ++i) {
      // An empty pose is written as an array of length 0, so the reference above has a target even
      // then.
      const auto& pose = figures[i].detailArray;
      Put(kPrimitiveArray, kFirst + count + i, static_cast<int>(pose.size()));
      out_.Put<std::uint8_t>(kByte);
      out_.bytes.append(pose.begin(), pose.end());
    }
    out_.Put<std::uint8_t>(kEnd);
    return std::move(out_.bytes);
  }

 private:
  template <class... Numbers>
  void Put(Record record, Numbers... numbers) {
    out_.Put<std::uint8_t>(record);
    (out_.Put<std::int32_t>(numbers), ...);
  }
  void PutName(std::string_view name) {  // its length in steps of seven bits
    std::size_t length = name.size();
    // Low bits go first, with the top bit set while more follow: 300 is 2 * 128 + 44 and becomes
    // AC 02, as 44 | 0x80 is AC.
    for (; length > 0x7F; length >>= 7) out_.Put(static_cast<std::uint8_t>(length | 0x80));
    out_.Put(static_cast<std::uint8_t>(length));
    out_.bytes += name;
  }
  template <class Names>
  void BeginClass(Record record, int id, std::string_view name, const Names& members) {
    Put(record, id);
    PutName(name);
    out_.Put(static_cast<std::int32_t>(members.size()));
    for (const char* member : members) PutName(member);
  }

  ByteWriter out_;
};

// ---- Reading

class StreamReader {
 public:
  explicit StreamReader(std::string_view bytes) : in_(bytes) {}

  bool Read(std::vector<LocalSaveInfo>& figures) {
    const bool begins = in_.Take<std::uint8_t>() == kHeader;
    const int root = Number();
    for (int i = 0; i < 3; ++i) Number();  // the header's id, and the format's version
    while (begins && in_.fine() && TakeRecord()) {
    }
    // A stream that breaks off before its end record is refused, even if each record so far could
    // be read.
    return ended_ && in_.fine() && Collect(root, figures);
  }

 private:
  struct Class {
    std::string name;
    std::vector<std::string> members;
    std::vector<std::uint8_t> kinds;
  };
  struct Object {
    const Class* type = nullptr;  // none: an array
    std::vector<int> values;      // numbers, and what is referred to; 0 for nothing
    std::string bytes;
  };

  int Number() { return in_.Take<std::int32_t>(); }
  std::string Name() {
    std::size_t length = 0;
    // Five bytes at most; AC 02 gives 44 + (2 << 7) = 300. If the fifth still announces another,
    // the reading fails.
    for (int shift = 0; shift < 35; shift += 7) {
      const auto part = in_.Take<std::uint8_t>();
      length |= static_cast<std::size_t>(part & 0x7F) << shift;
      if (part < 0x80) return in_.TakeBytes(length);
    }
    in_.Fail();
    return {};
  }
  // What is known about the type of a member or of an array's entries beside its kind.
  void SkipDetail(std::uint8_t kind) {
    if (kind == kPrimitive) {
      if (in_.Take<std::uint8_t>() != kInt32) in_.Fail();
    } else if (kind == kOfPrimitives) {
      if (in_.Take<std::uint8_t>() != kByte) in_.Fail();
    } else if (kind == kOfClass) {
      Name();
      Number();
    } else {
      in_.Fail();
    }
  }

  // False behind the last one.
  bool TakeRecord() {
    switch (in_.Take<std::uint8_t>()) {
      case kLibrary:
        Number();
        Name();
        return true;
      case kSystemClass:
        TakeClass(false);
        return true;
      case kClass:
        TakeClass(true);
        return true;
      case kClassWithId: {
        const int id = Number();
        // The second number is the id of the object that brought the description, under which
        // TakeClass stored it.
        const auto like = classes_.find(Number());
        if (like == classes_.end()) break;
        TakeMembers(objects_[id], like->second);
        return true;
      }
      case kArray:
        TakeArray();
        return true;
      case kPrimitiveArray: {
        Object& array = objects_[Number()];
        const int length = Number();
        if (in_.Take<std::uint8_t>() != kByte || length < 0) break;
        array.bytes = in_.TakeBytes(static_cast<std::size_t>(length));
        return true;
      }
      case kEnd:
        ended_ = true;
        return false;
      default:
        break;
    }
    in_.Fail();
    return false;
  }

  void TakeClass(bool ofLibrary) {
    const int id = Number();
    Class& type = classes_[id];
    type = {Name(), {}, {}};
    // Each member takes two bytes at least, one for the length of its name and one for its kind.
    type.members.resize(in_.TakeCount(2));
    // Names, kinds and details come as three runs and not member by member, so these loops can't
    // be merged.
    for (std::string& member : type.members) member = Name();
    for (std::size_t i = 0; i < type.members.size(); ++i) type.kinds.push_back(in_.Take<std::uint8_t>());
    for (const std::uint8_t kind : type.kinds) SkipDetail(kind);
    if (ofLibrary) Number();
    TakeMembers(objects_[id], type);
  }

  void TakeMembers(Object& object, const Class& type) {
    object = {&type, {}, {}};
    for (const std::uint8_t kind : type.kinds) object.values.push_back(kind == kPrimitive ? Number() : Reference());
  }
  int Reference() {
    const auto record = in_.Take<std::uint8_t>();
    if (record == kReference) return Number();
    if (record != kNull) in_.Fail();
    return 0;
  }

  void TakeArray() {
    Object& array = objects_[Number()];
    const auto shape = in_.Take<std::uint8_t>();
    const int rows = Number();
    const auto length = static_cast<std::size_t>(std::max(0, Number()));
    const auto kind = in_.Take<std::uint8_t>();
    // The length is checked before an entry is stored, so a damaged count can't ask for a huge
    // array.
    if (shape != 0 || rows != 1 || kind != kOfClass || length > kMostFigures) return in_.Fail();
    SkipDetail(kind);
    // One record can stand for a run of nulls. Of 5 entries, 2 references and a run of 3 fill the
    // array, while a run of 4 would fail.
    while (in_.fine() && array.values.size() < length) {
      const auto record = in_.Take<std::uint8_t>();
      const int empty = record == kNull       ? 1
                        : record == kNulls256 ? in_.Take<std::uint8_t>()
                        : record == kNulls    ? Number()
                                              : 0;
      if (record == kReference)
        array.values.push_back(Number());
      else if (empty > 0 && static_cast<std::size_t>(empty) <= length - array.values.size())
        array.values.resize(array.values.size() + static_cast<std::size_t>(empty));
      else
        in_.Fail();
    }
  }

  // ---- What it tells

  const Object* Find(int id, std::string_view type) const {
    const auto found = objects_.find(id);
    // Arrays have no class and answer to the empty name.
    const bool fits = found != objects_.end() && (found->second.type ? found->second.type->name : "") == type;
    return fits ? &found->second : nullptr;
  }
  template <class Names>
  static bool HasMembers(const Object& object, const Names& names) {
    return std::equal(names.begin(), names.end(), object.type->members.begin(), object.type->members.end());
  }

  bool Collect(int root, std::vector<LocalSaveInfo>& figures) const {
    const Object* list = Find(root, kList);
    if (!list || !HasMembers(*list, kListMembers)) return false;
    const Object* items = Find(list->values[0], "");
    const auto count = static_cast<std::size_t>(std::max(0, list->values[1]));
    // The array may be longer than the list, as .NET keeps spare room in it; only the first count
    // entries are read as figures.
    if (!items || count > items->values.size()) return false;
    // Filled apart and moved over at the end, which leaves the caller's list as it was when a
    // later figure fails.
    std::vector<LocalSaveInfo> read;
    for (std::size_t i = 0; i < count; ++i) {
      const Object* figure = Find(items->values[i], kFigure);
      if (!figure || !HasMembers(*figure, kFigureMembers)) return false;
      const Object* pose = Find(figure->values[3], "");
      // 0 is a null pose and leaves the detail empty; another id that leads to no array is damage.
      if (!pose && figure->values[3] != 0) return false;
      read.push_back({figure->values[0], figure->values[1], figure->values[2], {}});
      if (pose) read.back().detailArray.assign(pose->bytes.begin(), pose->bytes.end());
    }
    figures = std::move(read);
    return true;
  }

  ByteReader in_;
  // Objects point at their class in here; a map keeps its entries in place as it grows.
  std::map<int, Class> classes_;
  std::map<int, Object> objects_;
  bool ended_ = false;
};

}  // namespace

std::string TransSerialize::ObjectToByteArraySerialize(const std::vector<LocalSaveInfo>& figures) {
  return StreamWriter().Write(figures);
}

std::string TransSerialize::ObjectToStringSerialize(const std::vector<LocalSaveInfo>& figures) {
  const std::string bytes = ObjectToByteArraySerialize(figures);
  return ToBase64({bytes.begin(), bytes.end()});
}

bool TransSerialize::Deserialize(std::string_view text, std::vector<LocalSaveInfo>& figures) {
  std::vector<unsigned char> bytes;
  if (text.empty()) {
    figures.clear();
    return true;
  }
  // Text that isn't Base64 stops here, before the list is touched.
  return FromBase64(text, bytes) &&
         DeserializeBytes({reinterpret_cast<const char*>(bytes.data()), bytes.size()}, figures);
}

bool TransSerialize::DeserializeBytes(std::string_view bytes, std::vector<LocalSaveInfo>& figures) {
  return StreamReader(bytes).Read(figures);
}
