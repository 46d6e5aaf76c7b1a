#pragma once
#include <cstdint>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/base/Enum.h"
#include "game/app/Singletons.h"
#include "game/ui/framework/eTEXTID.h"

class TextLabel;

ENUM(eLANGUAGE, std::int32_t, KOR, JPN, ENG, CHS, CHT, ESP)

// One of the values that fill "{0}", "{1}" ... in a text: a text or a number. The text may say how a number is written:
// "{0:N0}" 12,345; "{0:F1}" 0.5; "{0:D2}" 07.
class TextArgument {
 public:
  TextArgument(std::string text) : text_(std::move(text)) {}
  TextArgument(const char* text) : text_(text) {}
  template <class T>
  requires std::is_integral_v<T> TextArgument(T number)
      : text_(std::to_string(number)), number_(static_cast<double>(number)), isNumber_(true) {}
  TextArgument(float number);
  TextArgument(double number);
  std::string As(std::string_view format) const;

 private:
  std::string text_;
  double number_ = 0;
  bool isNumber_ = false;
};
using TextArguments = std::vector<TextArgument>;

// A text that others show: by its id, or as it is.
class UIText {
 public:
  UIText(int id);
  UIText(eTEXTID id) : UIText(+id) {}
  UIText(std::string text) : text_(std::move(text)) {}
  UIText(const char* text) : text_(text) {}
  operator const std::string&() const { return text_; }

 private:
  std::string text_;
};

// Every text that players read, in the language they chose.
class FLocalizeString : public FSingleton<FLocalizeString> {
 public:
  static inline eLANGUAGE Language = eLANGUAGE::ENG;

  FLocalizeString();  // in the stored language, else in the device's
  void InitLocalize(eLANGUAGE language);
  static void SaveLanguage();
  static eLANGUAGE DeviceLanguage();         // or the service's, where the game doesn't speak it
  const std::string& GetText(int id) const;  // empty for an unknown one
  const std::string& GetText(eTEXTID id) const { return GetText(+id); }
  std::string GetText(int formatID, const TextArguments& arguments) const;
  std::string GetText(eTEXTID formatID, const TextArguments& arguments) const { return GetText(+formatID, arguments); }

  static std::string Filled(std::string_view format, const TextArguments& arguments);

  // Puts a text on a label, by id or as it is, in the language's font.
  static void SetLabel(const Ref<TextLabel>& label, int id);
  static void SetLabel(const Ref<TextLabel>& label, const std::string& text);
  static void SetLabel(const Ref<TextLabel>& label, int formatID, const TextArguments& arguments);
  static void SetLabel(const Ref<TextLabel>& label, const std::string& format, const TextArguments& arguments);

 private:
  std::unordered_map<int, std::string> StringDic;
};

// Writes a label's text, and its font when the text changed.
void textlocalize(const Ref<TextLabel>& label, const std::string& text);
