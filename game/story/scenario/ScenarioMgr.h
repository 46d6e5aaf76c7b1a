#pragma once
#include <functional>
#include <string>
#include <vector>

#include "game/app/Singletons.h"
#include "game/story/scenario/ScenarioTable.h"

enum class eLANGUAGE : std::int32_t;

// A row of the open story. Of a line, Value1 is who speaks and Value2 what is said, in the language of the player.
using ScenarioParam = ScenarioTable::Scenario::Param;

struct TremParam {
  int Group = 0;  // the term's id
  std::string Title, Desc;
};

// The rows that follow a choice, from the first to the last one.
struct StorySelectItemValue {
  int kStartIdx = 0, kEndIdx = 0;
};

// Opens stories and gives their players the rows. One story is open at a time.
class ScenarioMgr : public FSingleton<ScenarioMgr> {
 public:
  // endCallback runs when the story is over; at once, if there is nothing to show.
  void Open(int group, std::function<void()> endCallback = {});
  void OnPopupEnd();  // from the players, when they have closed

  bool Has(int group);                // it was written
  void InitScenarioScene(int group);  // selects its rows and terms
  const ScenarioParam* GetScenarioParam(int index) const;
  const TremParam* GetScenarioTremParam(int tableID) const;
  std::string GetText(int groupId, int num);  // a line that is spoken; empty for other rows

  const std::vector<ScenarioParam>& Scenarios() const { return _scenarios; }
  const std::vector<TremParam>& ScenarioTrems() const { return _scenarioTrems; }
  static eLANGUAGE Language() { return eLanguage; }

 private:
  bool Load();  // false without a table
  void Translate(ScenarioParam& line) const;
  void CollectTerms(ScenarioParam& row);
  bool ShowPlayer(int group) const;  // false when nothing opened

  static inline eLANGUAGE eLanguage{};
  std::vector<ScenarioParam> _scenarios;
  std::vector<TremParam> _scenarioTrems;
  const ScenarioTable* _scenariotable = nullptr;
  std::function<void()> OnEnd;
};
