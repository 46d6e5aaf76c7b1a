/*
 * Reads Json into the memory of described fields. ReadValue chooses by the field's kind and comes
 * back to itself for the elements of lists and, through ReadRecord, for the members of records.
 * Each step returns false at the first value that doesn't fit, and what was written before it
 * stays, so a caller must not rely on the target after a failure.
 */
#include "engine/object/FieldReader.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Text.h"

using Kind = FieldType::Kind;

static bool ReadWhole(const FieldType& type, void* value, Json json) {
  if (json.kind() == Json::Kind::Whole) {
    type.setWhole(value, json.AsWhole());
    // Reading it back shows whether the number fits the field: 300 cast to an unsigned byte would
    // come back as 44 and be refused.
    return type.getWhole(value) == json.AsWhole();
  }
  // Types with named members also take a text, which must equal one of the names exactly.
  if (!type.members || json.kind() != Json::Kind::Text) return false;
  for (const EnumMember& member : *type.members()) {
    if (member.name != json.AsText()) continue;
    type.setWhole(value, member.value);
    return true;
  }
  return false;
}

bool FieldReader::ReadValue(const FieldType& type, void* value, Json json) {
  switch (type.kind) {
    case Kind::Bool:
      *static_cast<bool*>(value) = json.AsBool();
      // The value is written before its kind is checked; only the result tells whether it was a
      // real Bool.
      return json.kind() == Json::Kind::Bool;
    case Kind::Whole:
      return ReadWhole(type, value, json);
    case Kind::Real:
      return ReadReal(json, *static_cast<float*>(value));
    case Kind::Text:
      *static_cast<std::string*>(value) = json.AsText();
      return json.kind() == Json::Kind::Text;
    case Kind::Vec2: {
      auto& vector = *static_cast<Vec2*>(value);
      return json.size() == 2 && ReadReal(json[0], vector.x) && ReadReal(json[1], vector.y);
    }
    case Kind::Vec3:
      return ReadVec3(json, *static_cast<Vec3*>(value));
    case Kind::Quat:
      return ReadQuat(json, *static_cast<Quat*>(value));
    case Kind::Colour:
      return ReadColour(json, *static_cast<Colour*>(value));
    case Kind::Reference:
      return ReadReference(type, *static_cast<RefBase*>(value), json);
    case Kind::List:
      // The list gets its length first, as the elements are read in place; resize may also refuse
      // a length.
      if (json.kind() != Json::Kind::List || !type.resize(value, json.size())) return false;
      for (std::size_t i = 0; i < json.size(); ++i)
        if (!ReadValue(*type.element, type.at(value, i), json[i])) return false;
      return true;
    case Kind::Record:
      return ReadRecord(*type.fields, value, json);
    case Kind::Other:
      reason = "texts can't hold it";
      return false;
  }
  return false;
}

bool FieldReader::ReadRecord(const std::vector<Field>& fields, void* record, Json json, std::string_view alsoAllowed) {
  if (json.kind() != Json::Kind::Record) return false;
  for (std::size_t i = 0; i < json.size(); ++i) {
    std::string_view name = json.NameAt(i);
    // A name the caller allows beyond the fields is passed over here and not read. Fields that the
    // Json doesn't name keep their values.
    if (name == alsoAllowed && !alsoAllowed.empty()) continue;
    auto field = std::find_if(fields.begin(), fields.end(), [&](const Field& known) { return known.name == name; });
    if (field == fields.end()) {
      reason = "there is no member " + std::string(name);
      return false;
    }
    if (ReadValue(*field->type, field->In(record), json[i])) continue;
    // The innermost reason stays: if b within a is wrong, the text names b, and the record around
    // a doesn't replace it.
    if (reason.empty()) reason = std::string(name) + " has a wrong value";
    return false;
  }
  return true;
}

// A number too large for a float is wrong: it would spread from one place to all that hangs on it.
bool FieldReader::ReadReal(Json json, float& value) {
  if (json.kind() != Json::Kind::Real && json.kind() != Json::Kind::Whole) return false;
  // Checked as a double, before the cast; a refused number leaves value untouched.
  if (std::abs(json.AsReal()) > static_cast<double>(std::numeric_limits<float>::max())) return false;
  value = static_cast<float>(json.AsReal());
  return true;
}

bool FieldReader::ReadVec3(Json json, Vec3& value) {
  return json.size() == 3 && ReadReal(json[0], value.x) && ReadReal(json[1], value.y) && ReadReal(json[2], value.z);
}

bool FieldReader::ReadQuat(Json json, Quat& value) {
  // Three numbers are angles for Euler, four are x, y, z and w. ReadVec3 refuses a list of four by
  // its size, before it reads any of them.
  if (Vec3 degrees; ReadVec3(json, degrees)) {
    value = Euler(degrees);
    return true;
  }
  return json.size() == 4 && ReadReal(json[0], value.x) && ReadReal(json[1], value.y) && ReadReal(json[2], value.z) &&
         ReadReal(json[3], value.w);
}

bool FieldReader::ReadColour(Json json, Colour& value) {
  float* channels[] = {&value.r, &value.g, &value.b, &value.a};
  std::string_view text = json.AsText();
  if (text.empty()) {
    if (json.size() != 3 && json.size() != 4) return false;
    // With three numbers alpha isn't touched and keeps what the field held before.
    for (std::size_t i = 0; i < json.size(); ++i)
      if (!ReadReal(json[i], *channels[i])) return false;
    return true;
  }
  return ToColour(text, value);
}

bool FieldReader::ReadReference(const FieldType&, RefBase& value, Json json) {
  // The reference is emptied whatever the Json holds, and only Json that tests as false counts as
  // success; no target is looked up here.
  value = RefBase();
  return !json;
}
