#pragma once
#include "game/story/scenario/ScenarioMgr.h"
#include "game/ui/framework/Screen.h"

// A choice of a story, by the first line that follows it.
class UIStorySelectListSlot : public FSlot {
  CLASS(UIStorySelectListSlot, FSlot)
 public:
  Part<TextLabel> kSelectLabel;

  void UpdateSlot(const ScenarioParam& scenarioData, const StorySelectItemValue& selectValue);
  void OnClick_Slot();

 private:
  StorySelectItemValue _selectValue;
};
DESCRIBE(UIStorySelectListSlot, kSelectLabel)
OPERATIONS(UIStorySelectListSlot, OnClick_Slot)

// A line in the log of a story, with its voice and its glossary.
class UIStoryTalkLogSlot : public FSlot {
  CLASS(UIStoryTalkLogSlot, FSlot)
 public:
  Part<TextLabel> kCharNameLabel, kTalkTextLabel;
  Part<SceneObject> kVoiceBtn, kStoryword;

  void UpdateSlot(const ScenarioParam& param);
  void OnClick_Slot();  // speaks it again
  void OnClick_StoryWord();

  static std::string GetTrem(const std::string& treamParam);  // what the glossary says about those terms

 private:
  ScenarioParam _param;
};
DESCRIBE(UIStoryTalkLogSlot, kCharNameLabel, kTalkTextLabel, kVoiceBtn, kStoryword)
OPERATIONS(UIStoryTalkLogSlot, OnClick_Slot, OnClick_StoryWord)
