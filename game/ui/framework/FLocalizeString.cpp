/*
 * Loads one language's column of the string table into a dictionary by id, fills arguments into
 * its texts and puts them on labels. Constructing the singleton picks the language, from the
 * preferences or else from the device, and loads the table. A text with arguments goes from
 * GetText through Filled, where each argument writes itself and the Korean particles are settled
 * last, and then to Write, which chooses how the label takes it. Number formatting reads the
 * static Language as well, so separators change with it.
 */
#include "game/ui/framework/FLocalizeString.h"

#include <algorithm>
#include <cctype>
#include <cstdio>

#include "engine/assets/DataAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "engine/ui/TextLabel.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/ResourceMgr.h"
#include "game/data/StringTable.h"
#include "game/ui/framework/FLocalizeText.h"

constexpr const char* kStoredLanguage = "LANGUAGE";

// Copies the text at once, so a later InitLocalize doesn't reach it.
UIText::UIText(int id) : text_(FLocalizeString::Instance().GetText(id)) {}

// Texts with numbers in them

TextArgument::TextArgument(float number) : TextArgument(static_cast<double>(number)) {}
// Without a format the number shows as its float value prints; number_ keeps the full double for
// the formats in As.
TextArgument::TextArgument(double number)
    : text_(ToText(static_cast<float>(number))), number_(number), isNumber_(true) {}

// "1,234.5", and "1.234,5" for who reads Spanish.
static std::string AsRead(std::string number, bool thousands = false) {
  const bool commas = FLocalizeString::Language == eLANGUAGE::ESP;
  const std::size_t first = number.starts_with('-') ? 1 : 0, point = std::min(number.find('.'), number.size());
  if (commas && point < number.size()) number[point] = ',';
  // Walks back from the decimal point in threes: "1234567.5" gets a comma at 4, then at 1, and is
  // done. Counting from first keeps "-123" from becoming "-,123".
  for (std::size_t at = point; thousands && at > first + 3;) number.insert(at -= 3, commas ? "." : ",");
  return number;
}

std::string TextArgument::As(std::string_view format) const {
  if (!isNumber_) return text_;
  if (format.empty()) return AsRead(text_);
  int digits = 0;
  const bool counted = ToNumber(format.substr(1), digits);
  const char kind = static_cast<char>(std::toupper(static_cast<unsigned char>(format[0])));
  char text[64];
  // D drops the fraction, and a minus sign widens the field by one so that it takes no digit's
  // place: D2 writes 7 as "07" and -7 as "-07". Any other letter writes decimals; without a count
  // N has none and the rest have two.
  if (kind == 'D')
    std::snprintf(text, sizeof text, "%0*lld", digits + (number_ < 0), static_cast<long long>(number_));
  else
    std::snprintf(text, sizeof text, "%.*f", counted ? digits : kind == 'N' ? 0 : 2, number_);
  return AsRead(text, kind == 'N');
}

// Korean particles follow the last sound before them, which is known only now: "칼을(를)" becomes "칼을". Both forms
// stay behind what isn't Korean and no digit.
static std::string WithParticles(std::string text) {
  struct Particle {
    std::string_view both, closed, open;
  };
  static constexpr Particle kParticles[] = {{"을(를)", "을", "를"},
                                            {"이(가)", "이", "가"},
                                            {"은(는)", "은", "는"},
                                            {"와(과)", "과", "와"},
                                            {"(으)로", "으로", "로"}};
  constexpr char32_t kFirst = U'가', kLast = U'힣', kFinals = 28, kFinalR = 8;  // syllables are ordered by final sound
  constexpr char32_t kDigits[] = {21, kFinalR, 0, 16, 0, 0, 1, kFinalR, kFinalR, 0};  // final sounds of 0 to 9
  for (const Particle& particle : kParticles) {
    for (std::size_t at = text.find(particle.both); at != text.npos; at = text.find(particle.both, at + 1)) {
      std::string_view said = std::string_view(text).substr(0, at);
      // A lone ']' must end this loop: with no '[' left, rfind would give npos, substr would keep
      // everything and the loop would never finish.
      while (said.ends_with(']') && said.find('[') != said.npos)
        said = said.substr(0, said.rfind('['));  // colours are silent
      const std::u32string before = ToCodePoints(said);
      const char32_t last = before.empty() ? 0 : before.back();
      const bool digit = last >= U'0' && last <= U'9';
      if (!digit && (last < kFirst || last > kLast)) continue;
      // 칼 lies 8828 places after 가, and 8828 % 28 is 8, so it ends in a consonant and takes "을". A
      // remainder of 0 means that it ends in a vowel.
      const char32_t final = digit ? kDigits[last - U'0'] : (last - kFirst) % kFinals;
      // "로" also follows a final R: "1(으)로" becomes "1로", but "3(으)로" becomes "3으로".
      const bool open = final == 0 || (final == kFinalR && particle.open == "로");
      text.replace(at, particle.both.size(), open ? particle.open : particle.closed);
    }
  }
  return text;
}

// Fills "{0}" and "{0:N0}"; places without an argument stay as they are.
std::string FLocalizeString::Filled(std::string_view format, const TextArguments& arguments) {
  std::string filled;
  for (std::size_t i = 0; i < format.size(); ++i) {
    const char letter = format[i];
    const bool doubled = i + 1 < format.size() && format[i + 1] == letter;
    // A doubled brace stands for one brace and opens no place: "{{0}}" comes out as "{0}".
    if ((letter == '{' || letter == '}') && doubled) ++i;
    const std::size_t end = letter == '{' && !doubled ? format.find('}', i) : format.npos;
    if (end != format.npos) {
      const std::string_view place = format.substr(i + 1, end - i - 1);
      const std::size_t colon = std::min(place.find(':'), place.size());
      int index = -1;
      if (ToNumber(place.substr(0, colon), index) && index >= 0 && index < static_cast<int>(arguments.size())) {
        const TextArgument& argument = arguments[index];
        filled += argument.As(colon < place.size() ? place.substr(colon + 1) : "");
        // Goes on behind the place in the format, so braces inside an argument are never taken for
        // places themselves.
        i = end;
        continue;
      }
    }
    filled += letter;
  }
  // Particles come last because the sound before them may belong to an argument.
  return WithParticles(std::move(filled));
}

// Language

eLANGUAGE FLocalizeString::DeviceLanguage() {
  switch (Device::Current().language) {
    case SystemLanguage::Korean:
      return eLANGUAGE::KOR;
    case SystemLanguage::Japanese:
      return eLANGUAGE::JPN;
    case SystemLanguage::English:
      return eLANGUAGE::ENG;
    case SystemLanguage::Chinese:
    case SystemLanguage::TraditionalChinese:
      return eLANGUAGE::CHT;
    case SystemLanguage::SimplifiedChinese:
      return eLANGUAGE::CHS;
    case SystemLanguage::Spanish:
      return eLANGUAGE::ESP;
    default:
      break;
  }
  // A device language without a case above falls back to that of the service.
  const bool japan = AppMgr::Configuration().m_ServiceType == Config::eServiceType::Japan;
  return japan ? eLANGUAGE::JPN : eLANGUAGE::ENG;
}

FLocalizeString::FLocalizeString() {
  const int stored = Preferences::GetInt(kStoredLanguage, -1);
  // The language is stored as its number, so reordering eLANGUAGE would change what players have
  // stored. A missing or unknown number gives way to the device's language, which is then stored
  // and holds for later starts.
  if (stored >= 0 && stored < static_cast<int>(Members<eLANGUAGE>().size())) {
    Language = static_cast<eLANGUAGE>(stored);
  } else {
    Language = DeviceLanguage();
    SaveLanguage();
  }
  InitLocalize(Language);
}

void FLocalizeString::SaveLanguage() {
  Preferences::SetInt(kStoredLanguage, +Language);
}

static std::string StringTable::String::Param::*ColumnOf(eLANGUAGE language) {
  using Row = StringTable::String::Param;
  switch (language) {
    case eLANGUAGE::KOR:
      return &Row::Text_KOR;
    case eLANGUAGE::JPN:
      return &Row::Text_JPN;
    case eLANGUAGE::CHS:
      return &Row::Text_CHS;
    case eLANGUAGE::CHT:
      return &Row::Text_CHT;
    case eLANGUAGE::ESP:
      return &Row::Text_ESP;
    default:
      return &Row::Text_ENG;
  }
}

void FLocalizeString::InitLocalize(eLANGUAGE language) {
  Language = language;
  auto* data = ResourceMgr::Instance().LoadFromAssetBundle<DataAsset>("system", "System/Table/String.asset");
  std::string error;
  const StringTable* table = data ? StringTable::Load(data->content, data->name, error) : nullptr;
  // A table that can't be read leaves the old texts, though Language has already changed; a table
  // that isn't found empties the dictionary below.
  if (data && !table) return LogError(error);  // the texts in use stay
  StringDic.clear();
  if (!table) return;
  auto column = ColumnOf(language);
  // When an ID occurs twice the later row wins.
  for (const StringTable::String::Param& row : table->Strings) StringDic[row.ID] = row.*column;
}

const std::string& FLocalizeString::GetText(int id) const {
  static const std::string none;
  auto found = StringDic.find(id);
  if (found != StringDic.end()) return found->second;
  // Ids of 0 and below stay silent, and so does every id while no table is loaded, which would
  // otherwise report each text. The reference returned for a found text holds only until
  // InitLocalize clears the dictionary.
  if (id > 0 && !StringDic.empty()) LogErrorOnce("there is no text " + std::to_string(id));
  return none;
}

std::string FLocalizeString::GetText(int formatID, const TextArguments& arguments) const {
  return Filled(GetText(formatID), arguments);
}

// Labels

static void Write(const Ref<TextLabel>& label, const std::string& text) {
  if (!label) return;
  // Such a label is set even when its text is the same, so its font is applied again; textlocalize
  // would stop at an equal text.
  if (auto* localized = label->Own<FLocalizeText>())
    localized->SetLabel(text);
  else
    textlocalize(label, text);
}

void FLocalizeString::SetLabel(const Ref<TextLabel>& label, int id) {
  Write(label, Instance().GetText(id));
}
void FLocalizeString::SetLabel(const Ref<TextLabel>& label, const std::string& text) {
  Write(label, text);
}
void FLocalizeString::SetLabel(const Ref<TextLabel>& label, int formatID, const TextArguments& arguments) {
  Write(label, Instance().GetText(formatID, arguments));
}
void FLocalizeString::SetLabel(const Ref<TextLabel>& label, const std::string& format, const TextArguments& arguments) {
  Write(label, Filled(format, arguments));
}

void textlocalize(const Ref<TextLabel>& label, const std::string& text) {
  if (!label || label->text == text) return;
  if (auto* localized = label->Own<FLocalizeText>())
    localized->SetLabel(text);
  else
    label->SetText(text);
}
