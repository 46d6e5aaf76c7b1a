#pragma once
#include <string>

#include "engine/base/Json.h"
#include "engine/object/FieldType.h"

// Fills described fields from a text. Enumerations are read by name or number, rotations as degrees or as four numbers,
// colours as "#RRGGBB", "#RRGGBBAA" or numbers up to 1.
class FieldReader {
 public:
  virtual ~FieldReader() = default;
  std::string reason;  // tells more of a wrong value, where there is more to tell

  // False for a wrong value.
  bool ReadValue(const FieldType& type, void* value, Json json);
  bool ReadRecord(const std::vector<Field>& fields, void* record, Json json, std::string_view alsoAllowed = {});

  static bool ReadReal(Json json, float& value);
  static bool ReadVec3(Json json, Vec3& value);
  static bool ReadQuat(Json json, Quat& value);
  static bool ReadColour(Json json, Colour& value);

 protected:
  virtual bool ReadReference(const FieldType& type, RefBase& value, Json json);  // refuses all but none
};

// The text of an asset that is one described record: {"class": "Look", "name of a field": value, ...}
template <class T>
bool ReadDescribed(T& record, std::string_view text, std::string& error) {
  JsonText json;
  FieldReader reader;
  if (!json.Parse(text, error)) return false;
  if (reader.ReadRecord(FieldsOf<T>(), &record, json.root(), "class")) return true;
  error = reader.reason;
  return false;
}
