/*
 * Reads and writes JSON on top of Boost.JSON, whose types stay out of the header: values pass
 * through it as plain pointers. Parse builds a tree in memory that JsonText owns, and Json walks
 * it, answering with a default or none where the kind doesn't fit. JsonWriter works apart from
 * them: it appends to one string and derives commas, brackets and indents from the order of the
 * calls.
 */
#include "engine/base/Json.h"

#include <algorithm>
#include <boost/json.hpp>
#include <boost/json/src.hpp>
#include <cmath>

#include "engine/base/Text.h"

namespace json = boost::json;

static const json::value* Value(const void* value) {
  return static_cast<const json::value*>(value);
}

Json::Kind Json::kind() const {
  if (!value_) return Kind::None;
  switch (Value(value_)->kind()) {
    case json::kind::null:
      // A written null and a missing value look the same to callers.
      return Kind::None;
    case json::kind::bool_:
      return Kind::Bool;
    case json::kind::int64:
    case json::kind::uint64:
      return Kind::Whole;
    case json::kind::double_:
      return Kind::Real;
    case json::kind::string:
      return Kind::Text;
    case json::kind::array:
      return Kind::List;
    case json::kind::object:
      return Kind::Record;
  }
  return Kind::None;
}

bool Json::AsBool(bool otherwise) const {
  return kind() == Kind::Bool ? Value(value_)->get_bool() : otherwise;
}

std::int64_t Json::AsWhole(std::int64_t otherwise) const {
  if (!value_) return otherwise;
  if (auto* whole = Value(value_)->if_int64()) return *whole;
  auto* large = Value(value_)->if_uint64();
  // Boost keeps a whole number too large for int64 as uint64. The cast keeps its bits, so 2^64 - 1
  // comes back as -1.
  return large ? static_cast<std::int64_t>(*large) : otherwise;
}

double Json::AsReal(double otherwise) const {
  if (kind() == Kind::Whole) return static_cast<double>(AsWhole());
  return kind() == Kind::Real ? Value(value_)->get_double() : otherwise;
}

std::string_view Json::AsText(std::string_view otherwise) const {
  const json::string* text = value_ ? Value(value_)->if_string() : nullptr;
  return text ? std::string_view(text->data(), text->size()) : otherwise;
}

static const json::array* List(const void* value) {
  return value ? Value(value)->if_array() : nullptr;
}
static const json::object* Record(const void* value) {
  return value ? Value(value)->if_object() : nullptr;
}

std::size_t Json::size() const {
  if (auto* list = List(value_)) return list->size();
  auto* record = Record(value_);
  return record ? record->size() : 0;
}

Json Json::operator[](std::size_t index) const {
  if (auto* list = List(value_)) return index < list->size() ? Json(&(*list)[index]) : Json();
  auto* record = Record(value_);
  return record && index < record->size() ? Json(&(record->begin() + index)->value()) : Json();
}

Json Json::operator[](std::string_view name) const {
  auto* record = Record(value_);
  return record ? Json(record->if_contains({name.data(), name.size()})) : Json();
}

std::string_view Json::NameAt(std::size_t index) const {
  auto* record = Record(value_);
  if (!record || index >= record->size()) return {};
  json::string_view name = (record->begin() + index)->key();
  return {name.data(), name.size()};
}

struct JsonText::Content {
  // Stands before root so that it is destroyed after it: the tree's parts lie in this memory.
  json::monotonic_resource memory;
  json::value root = json::value(json::storage_ptr(&memory));  // elsewhere, it would be a copy of what was parsed
};

// These four are defined here because unique_ptr needs the complete Content to delete it. A move
// hands over the pointer alone, so Json values taken earlier still point into the same tree.
JsonText::JsonText() = default;
JsonText::JsonText(JsonText&&) noexcept = default;
JsonText& JsonText::operator=(JsonText&&) noexcept = default;
JsonText::~JsonText() = default;

// Whether a text, record or list begins there right behind another value.
static bool FollowsAnother(std::string_view text, std::size_t place) {
  const std::size_t before = text.substr(0, place).find_last_not_of(" \t\r\n");
  const auto isOneOf = [&](std::size_t at, std::string_view signs) {
    return at < text.size() && signs.find(text[at]) != signs.npos;
  };
  // In {"a": 1 "b": 2} the place is the quote that opens "b" and the last sign before it is 1, so
  // something is missing between them.
  return isOneOf(place, "\"{[") && before != text.npos && !isOneOf(before, ",:{[");
}

bool JsonText::Parse(std::string_view text, std::string& error) {
  json::parse_options options;
  options.allow_comments = options.allow_trailing_commas = true;
  options.max_depth = 256;  // templates of screens go deep
  // Filled apart and moved in at the end, which leaves content_ untouched on failure. The parser
  // is declared later, so it goes before the memory it builds in.
  auto content = std::make_unique<Content>();
  json::stream_parser parser({}, options);
  parser.reset(&content->memory);
  json::error_code code;
  // Where a text ends within its first comment, the parser tells a place far beyond it.
  std::size_t read = std::min(parser.write_some(text.data(), text.size(), code), text.size());
  // write_some stops behind a complete value without an error, so leftover text is made one here;
  // finish then reports a value still open at the end.
  if (!code && read < text.size()) code = json::error::extra_data;
  if (!code) parser.finish(code);
  if (code) {
    auto line = 1 + std::count(text.begin(), text.begin() + static_cast<std::ptrdiff_t>(read), '\n');
    error = "line " + std::to_string(line) + ": " + code.message();
    if (code == json::error::syntax && FollowsAnother(text, read)) error += "; a comma or colon is missing before it";
    return false;
  }
  content->root = parser.release();
  content_ = std::move(content);
  return true;
}

Json JsonText::root() const {
  return content_ ? Json(&content_->root) : Json();
}

void JsonWriter::NewLine() {
  if (indent_ == 0) return;
  text_ += '\n';
  text_.append(open_.size() * static_cast<std::size_t>(indent_), ' ');
}

// Runs before each name, value and opening bracket. Name comes through here too and sets named_
// afterwards, so the value behind it gets neither a comma nor a new line.
void JsonWriter::Separate() {
  if (named_) {
    named_ = false;
    return;
  }
  if (!first_) text_ += ',';
  if (!open_.empty()) NewLine();
  first_ = false;
}

void JsonWriter::Begin(char bracket) {
  // Must come before open_ grows, since the bracket's own line is indented by the outer depth.
  Separate();
  text_ += bracket;
  open_ += bracket == '{' ? '}' : ']';
  first_ = true;
}

void JsonWriter::End() {
  // Needs an open bracket. It is popped before NewLine so that it lines up with the line that
  // opened it; an empty list stays [].
  char bracket = open_.back();
  open_.pop_back();
  if (!first_) NewLine();
  text_ += bracket;
  first_ = false;
}

void JsonWriter::Name(std::string_view name) {
  Value(name);
  text_ += indent_ ? ": " : ":";
  named_ = true;
}

void JsonWriter::Value(std::string_view text) {
  Raw(json::serialize(json::string_view(text.data(), text.size())));
}

void JsonWriter::Value(float value) {
  // JSON has no way to write NaN or infinity.
  Raw(std::isfinite(value) ? ToText(value) : "null");
}

void JsonWriter::Raw(std::string_view text) {
  Separate();
  text_ += text;
}
