/*
 * Sets a label's text together with the font and size of the current language. FLocalizeText does
 * so whenever a text is given to it, FLocalizeLabel once on its first frame and again when
 * OnLocalize is called. Both keep the label's own size in FontSize and pass it to ApplyFont before
 * they write the text.
 */
#include "game/ui/framework/FLocalizeText.h"

#include "engine/base/Text.h"
#include "engine/ui/Font.h"
#include "engine/ui/TemplateMaker.h"
#include "engine/ui/TextLabel.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"

REGISTER_CLASS(FLocalizeText)
REGISTER_CLASS(FLocalizeLabel)

// The language's font, in the label's own size and what the language adds to it.
static void ApplyFont(TextLabel& label, int& ownSize, bool keepFont) {
  const Config& config = AppMgr::Configuration();
  const auto language = static_cast<std::size_t>(FLocalizeString::Language);
  // The own size is noted once and the language's share is added to it, not to the current size,
  // so repeated calls don't add up: 24 with -2 gives 22 every time. A label that keeps its font
  // still gets the changed size.
  if (ownSize == 0) ownSize = label.fontSize;
  if (!keepFont && language < config.m_listLocalizeFont.size()) label.font = config.m_listLocalizeFont[language];
  const auto& sizes = config.m_listLocalizeFontSize;
  label.fontSize = ownSize + (language < sizes.size() ? sizes[language] : 0);
}

// Screens made from their declaration: "#12" is the text 12, all others keep what they say.
static void Localize(TextLabel& label) {
  auto* localized = label.object().Attach<FLocalizeLabel>();
  if (label.text.starts_with('#') && ToNumber(std::string_view(label.text).substr(1), localized->Key))
    label.SetText(FLocalizeString::Instance().GetText(localized->Key));
}
// Initialising this constant installs the hook; its value is not the point.
const bool s_dressed = (TemplateMaker::dressLabel = Localize, true);

void FLocalizeText::SetLabel(int id) {
  SetLabel(FLocalizeString::Instance().GetText(id));
}

void FLocalizeText::SetLabel(const std::string& text) {
  auto* label = Own<TextLabel>();
  if (!label) return;
  ApplyFont(*label, FontSize, kFixedFont);
  label->SetText(text);
}

void FLocalizeText::SetLabel(int formatID, const TextArguments& arguments) {
  SetLabel(FLocalizeString::Instance().GetText(formatID, arguments));
}

void FLocalizeText::SetLabel(const std::string& format, const TextArguments& arguments) {
  SetLabel(FLocalizeString::Filled(format, arguments));
}

int FLocalizeText::GetTextLength() const {
  const auto* label = Own<TextLabel>();
  return label ? static_cast<int>(UnitCount(label->text)) : -1;
}

void FLocalizeLabel::OnLocalize() {
  auto* label = Own<TextLabel>();
  if (!label) return;
  ApplyFont(*label, FontSize, false);
  label->SetText(Key == -1 ? label->text : FLocalizeString::Instance().GetText(Key));
}
