#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

// Looks at one value of a parsed text; valid as long as the text's JsonText lives. A missing value is none, and so is
// all that is asked of it.
class Json {
 public:
  enum class Kind { None, Bool, Whole, Real, Text, List, Record };

  Json() = default;
  explicit Json(const void* value) : value_(value) {}
  Kind kind() const;
  explicit operator bool() const { return kind() != Kind::None; }

  bool AsBool(bool otherwise = false) const;
  std::int64_t AsWhole(std::int64_t otherwise = 0) const;
  double AsReal(double otherwise = 0) const;  // whole numbers too
  std::string_view AsText(std::string_view otherwise = {}) const;

  // Of a list its entries, of a record its members in the text's order.
  std::size_t size() const;
  Json operator[](std::size_t index) const;
  Json operator[](std::string_view name) const;
  std::string_view NameAt(std::size_t index) const;

  friend bool operator==(const Json&, const Json&) = default;  // the same place of the same text

 private:
  const void* value_ = nullptr;
};

// A parsed text. Comments and commas behind the last entry are allowed, for files that people write.
class JsonText {
 public:
  JsonText();
  JsonText(JsonText&&) noexcept;
  JsonText& operator=(JsonText&&) noexcept;
  ~JsonText();

  // False with a reason that names the line; the old content stays then.
  bool Parse(std::string_view text, std::string& error);
  Json root() const;

 private:
  struct Content;
  std::unique_ptr<Content> content_;
};

// Writes a text value by value: BeginRecord, Name, Value, ..., End.
class JsonWriter {
 public:
  explicit JsonWriter(int indent = 0) : indent_(indent) {}
  void BeginRecord() { Begin('{'); }
  void BeginList() { Begin('['); }
  void End();
  void Name(std::string_view name);
  void Value(std::string_view text);
  void Value(const char* text) { Value(std::string_view(text)); }
  void Value(bool value) { Raw(value ? "true" : "false"); }
  void Value(std::int64_t value) { Raw(std::to_string(value)); }
  void Value(std::uint64_t value) { Raw(std::to_string(value)); }
  void Value(int value) { Raw(std::to_string(value)); }
  void Value(float value);
  void None() { Raw("null"); }
  const std::string& text() const { return text_; }

 private:
  void Begin(char bracket);
  void Raw(std::string_view text);
  void Separate();
  void NewLine();

  int indent_;
  std::string text_;
  std::string open_;    // the closing brackets still to come
  bool first_ = true;   // nothing stands yet in the innermost bracket
  bool named_ = false;  // a member's name waits for its value
};
