#pragma once
#include <functional>
#include <string>
#include <vector>

#include "game/app/Singletons.h"

enum class eLANGUAGE : std::int32_t;

// A command of a story, in the language of the player.
struct ScenarioParam {
  int Group = 0;
  std::string BundlePath;
  int Num = 0;
  std::string Type;  // an eScenarioType
  float Pos = 0;     // of a story's first row: 0 story, 1 talk, 2 favour scene
  std::string Value1, Value2, Value3, Value4, Value5;
  std::string Voice;
  float Time = 0;  // seconds
  int Next = 0;
  std::string TremIndex, TremLogOnly;  // numbers of glossary terms, with commas between them
};

struct TremParam {
  int Group = 0;
  std::string Title, Desc;
};

// Opens stories and gives their players the rows.
class ScenarioMgr : public FSingleton<ScenarioMgr> {
 public:
  // endCallback runs when the story is over; at once, if it can't be shown.
  void Open(int group, std::function<void()> endCallback = {});
  void OnPopupEnd();

  void InitScenarioScene(int group);
  const ScenarioParam* GetScenarioParam(int index) const;
  const TremParam* GetScenarioTremParam(int tableID) const;
  std::string GetText(int groupId, int num);  // a line that is spoken

  const std::vector<ScenarioParam>& Scenarios() const { return _scenarios; }
  const std::vector<TremParam>& ScenarioTrems() const { return _scenarioTrems; }
  static eLANGUAGE Language() { return eLanguage; }

 private:
  static inline eLANGUAGE eLanguage{};
  std::vector<ScenarioParam> _scenarios;
  std::vector<TremParam> _scenarioTrems;
  std::function<void()> OnEnd;
};
