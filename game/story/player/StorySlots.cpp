/*
 * Fills the rows of two story lists and answers clicks on them. A slot copies what UpdateSlot is
 * given and its click handlers work from that copy, so it has to be filled before it can be
 * clicked. A choice hands its value up to the story player, while a log line plays a voice or
 * opens its glossary text in a popup.
 */
#include "game/story/player/StorySlots.h"

#include "engine/base/Text.h"
#include "game/app/VoiceMgr.h"
#include "game/story/player/StoryPlayer.h"
#include "game/ui/framework/MessagePopup.h"

REGISTER_CLASS(UIStorySelectListSlot)
REGISTER_CLASS(UIStoryTalkLogSlot)

constexpr int kGlossary = 1368;  // text

void UIStorySelectListSlot::UpdateSlot(const ScenarioParam& scenarioData, const StorySelectItemValue& selectValue) {
  _selectValue = selectValue;
  FLocalizeString::SetLabel(kSelectLabel, scenarioData.Value2);
}
void UIStorySelectListSlot::OnClick_Slot() {
  // Without a StoryPlayer on the parent the click has no effect.
  if (auto* story = ParentGO->Own<StoryPlayer>()) story->OnClick_SelectSlot(_selectValue);
}

void UIStoryTalkLogSlot::UpdateSlot(const ScenarioParam& param) {
  _param = param;
  FLocalizeString::SetLabel(kCharNameLabel, param.Value1);
  FLocalizeString::SetLabel(kTalkTextLabel, param.Value2);
  kVoiceBtn->SwitchOn(!param.Voice.empty());
  kStoryword->SwitchOn(!param.TremIndex.empty() || !param.TremLogOnly.empty());
}

// One after the other interrupts the first: of several voices the last would be heard alone.
void UIStoryTalkLogSlot::OnClick_Slot() {
  const std::vector<std::string> voices = Split(_param.Voice, ',');
  if (!voices.empty()) VoiceMgr::Instance().PlayStory(_param.BundlePath, voices[0]);
}

void UIStoryTalkLogSlot::OnClick_StoryWord() {
  // TremLogOnly counts only when TremIndex is empty; the two are not joined.
  const std::string& terms = _param.TremIndex.empty() ? _param.TremLogOnly : _param.TremIndex;
  if (!terms.empty()) MessagePopup::TextLong(kGlossary, GetTrem(terms));
}

std::string UIStoryTalkLogSlot::GetTrem(const std::string& treamParam) {
  std::string text;
  // "12, 7" looks up 12, then 7. Entries that are no number or have no term are skipped.
  for (const std::string& number : Split(Replaced(treamParam, " ", ""), ',')) {
    int id = 0;
    const TremParam* term = ToNumber(number, id) ? ScenarioMgr::Instance().GetScenarioTremParam(id) : nullptr;
    if (term) text += term->Title + "\n\n" + term->Desc + "\n\n\n";
  }
  return text;
}
