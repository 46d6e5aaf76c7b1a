/*
 * Copies a parsed value into a JsonWriter by walking it depth first: plain kinds are written at
 * once, lists and records are opened, filled by recursion and closed.
 */
#pragma once
#include "engine/base/Json.h"

// Writes a value that was read, with all that lies in it.
inline void CopyValue(Json value, JsonWriter& writer) {
  switch (value.kind()) {
    case Json::Kind::None:
      return writer.None();
    case Json::Kind::Bool:
      return writer.Value(value.AsBool());
    case Json::Kind::Whole:
      return writer.Value(value.AsWhole());
    case Json::Kind::Real:
      return writer.Value(static_cast<float>(value.AsReal()));
    case Json::Kind::Text:
      return writer.Value(value.AsText());
    case Json::Kind::List:
      writer.BeginList();
      break;
    case Json::Kind::Record:
      writer.BeginRecord();
      break;
  }
  for (std::size_t i = 0; i < value.size(); ++i) {
    if (value.kind() == Json::Kind::Record) writer.Name(value.NameAt(i));
    CopyValue(value[i], writer);
  }
  // Just lists and records come here; the plain kinds have returned above.
  writer.End();
}
