/*
 * Asks for a text, bounds what can be typed and checks it on OK. InitInputFieldPopup stores the
 * original text, the limits and the callback, and sees to the forbidden words before the popup is
 * shown. InputFieldChangeValue cuts a text that grew too long, while OnClickOKBtn lets Fault find
 * the first objection and shows it as a toast. The callback gets no text, and after it the popup
 * stays open unless the callback closes it.
 */
#include "game/ui/framework/UIInputFieldPopup.h"

#include <algorithm>

#include "engine/assets/DataAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/app/ResourceMgr.h"
#include "game/data/CommandCheckListTable.h"
#include "game/ui/framework/MessageToastPopup.h"

// Texts
constexpr int kSoManyLetters = 3091, kEnterSomething = 3093, kNothingChanged = 3096, kForbiddenWord = 3141;

REGISTER_CLASS(UIInputFieldPopup)

void UIInputFieldPopup::InitInputFieldPopup(const std::string& strTitle, const std::string& strDesc,
                                            const std::string& originStr, int strLength, int addLength, bool multiLine,
                                            OnClickOKCallBack okCallBack) {
  _originStr = originStr;
  _strLength = strLength;
  _addLength = addLength;
  FLocalizeString::SetLabel(kTitleLb, strTitle);
  FLocalizeString::SetLabel(kDescLb, strDesc);
  kInputFieldLb->manyLines = kInputField->manyLines = multiLine;
  kInputField->Set(originStr);
  successCallBack = std::move(okCallBack);
  if (m_keywords.empty()) LoadKeywords();
  SetUIActive(true, true);
}

void UIInputFieldPopup::LoadKeywords() {
  auto* data = ResourceMgr::Instance().LoadFromAssetBundle<DataAsset>("system", "System/Table/CommandCheckList.asset");
  std::string error;
  const auto* table = data ? CommandCheckListTable::Load(data->content, data->name, error) : nullptr;
  if (!error.empty()) LogError(error);
  // Without the table the list stays empty, so CheckCommand finds nothing, and the next
  // InitInputFieldPopup tries to load it again.
  if (!table) return;
  for (const auto& row : table->Keywords) m_keywords.push_back(row.keyword);
}

void UIInputFieldPopup::InputFieldChangeValue() {
  // With _strLength 10 and _addLength 5 the field holds up to 15 units, yet Fault refuses more
  // than 10, so the player sees what is too much. The sum must not be negative: the cast would
  // make it a huge limit.
  const auto longest = static_cast<std::size_t>(_strLength + _addLength);
  if (UnitCount(kInputField->value) > longest) kInputField->Set(FirstUnits(kInputField->value, longest), false);
  kInputFieldLb->SetText(kInputField->value);
}

void UIInputFieldPopup::InputFieldSubmit() {
  kInputFieldLb->SetText(kInputField->value);
}

// A word may lie inside a longer one, but not across a space.
bool UIInputFieldPopup::CheckCommand(const std::string& text) const {
  const std::vector<std::string> pieces = Split(text, ' ');
  return std::any_of(m_keywords.begin(), m_keywords.end(), [&](const std::string& keyword) {
    // An empty keyword would be found in every piece and so forbid every text.
    return !keyword.empty() && std::any_of(pieces.begin(), pieces.end(),
                                           [&](const std::string& piece) { return piece.find(keyword) != piece.npos; });
  });
}

// The order decides the message: an empty original that is left empty counts as unchanged, not as
// empty.
std::string UIInputFieldPopup::Fault(const std::string& text) const {
  const FLocalizeString& texts = FLocalizeString::Instance();
  if (text == _originStr) return texts.GetText(kNothingChanged);
  if (text.empty()) return texts.GetText(kEnterSomething);
  if (UnitCount(text) > static_cast<std::size_t>(_strLength))
    return texts.GetText(kSoManyLetters, {kTitleLb->text, _strLength});
  if (CheckCommand(text)) return texts.GetText(kForbiddenWord, {kTitleLb->text, _strLength});
  return {};
}

void UIInputFieldPopup::OnClickOKBtn() {
  if (const std::string fault = Fault(kInputField->value); !fault.empty()) return MessageToastPopup::Show(fault, true);
  if (!successCallBack) return OnClickClose();
  const OnClickOKCallBack callback = successCallBack;  // it may close the popup, which forgets it
  callback();
}

void UIInputFieldPopup::OnClickClose() {
  successCallBack = {};
  Base::OnClickClose();
}

void UIInputFieldPopup::OnDisabled() {
  Base::OnDisabled();
  m_keywords.clear();
}
