/*
 * Selects the rows of one story from the scenario table, translates them and opens the screen that
 * plays them. Open stores the end callback, lets InitScenarioScene fill the rows and glossary
 * terms, and then has ShowPlayer choose a screen by the first row. The players read the selection
 * through the getters and report back with OnPopupEnd, which runs the callback. Rows are copied
 * before they are translated, so the table keeps its text ids and can serve another language
 * later.
 */
#include "game/story/scenario/ScenarioMgr.h"

#include <algorithm>

#include "engine/assets/DataAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/render/SceneCamera.h"
#include "engine/services/Services.h"
#include "game/app/AppMgr.h"
#include "game/app/ResourceMgr.h"
#include "game/battle/world/InGameCamera.h"
#include "game/battle/world/World.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/FManager.h"
#include "game/ui/framework/UIValue.h"

using EParamType = UIValue::EParamType;
using Line = ScenarioTable::String::Param;
using Term = ScenarioTable::Trem::Param;

// By eLANGUAGE
constexpr std::string Line::*kNames[] = {&Line::Name_KOR, &Line::Name_JPN, &Line::Name_ENG,
                                         &Line::Name_CHS, &Line::Name_CHT, &Line::Name_ESP};
constexpr std::string Line::*kTexts[] = {&Line::Text_KOR, &Line::Text_JPN, &Line::Text_ENG,
                                         &Line::Text_CHS, &Line::Text_CHT, &Line::Text_ESP};
// These lists share the language order of the names and texts above, so a new language needs an
// entry at the same place in all four.
constexpr std::string Term::*kTitles[] = {&Term::Title_KOR, &Term::Title_JPN, &Term::Title_ENG,
                                          &Term::Title_CHS, &Term::Title_CHT, &Term::Title_ESP};
constexpr std::string Term::*kDescriptions[] = {&Term::Desc_KOR, &Term::Desc_JPN, &Term::Desc_ENG,
                                                &Term::Desc_CHS, &Term::Desc_CHT, &Term::Desc_ESP};

// Only these rows hold a text id in Value1; in others it has another meaning and must not be
// translated.
static bool IsLine(const ScenarioParam& row) {
  return row.Type == "CHAR_TALK" || row.Type == "CHAR_TALK_S";
}

bool ScenarioMgr::Load() {
  // The table is loaded once and then kept. After a failure the pointer is still null, so the next
  // call tries again.
  if (_scenariotable) return true;
  const auto* data = ResourceMgr::Instance().LoadFromAssetBundle<DataAsset>("system", "System/Table/Scenario.asset");
  if (!data) return false;
  std::string error;
  _scenariotable = ScenarioTable::Load(data->content, data->name, error);
  if (!error.empty()) LogErrorOnce(error);
  return _scenariotable;
}

// ---- Selecting

bool ScenarioMgr::Has(int group) {
  return Load() && _scenariotable->FindScenario([group](const ScenarioParam& any) { return any.Group == group; });
}

void ScenarioMgr::InitScenarioScene(int group) {
  // The language is read anew for each story and has to be set before the rows are translated. The
  // old selection is cleared before loading, so without a table it is empty rather than stale.
  eLanguage = FLocalizeString::Language;
  _scenarios.clear();
  _scenarioTrems.clear();
  if (!Load()) return;
  for (const ScenarioParam* row :
       _scenariotable->FindAllScenario([group](const ScenarioParam& any) { return any.Group == group; })) {
    _scenarios.push_back(*row);
    if (IsLine(*row)) Translate(_scenarios.back());
    CollectTerms(_scenarios.back());
  }
}

void ScenarioMgr::Translate(ScenarioParam& line) const {
  int id = 0;
  // Value1 goes in as an id and comes out as a name. If it is no number, or the table has no such
  // text, the row stays as it was written.
  const Line* text = ToNumber(line.Value1, id) ? _scenariotable->FindString(id) : nullptr;
  if (!text) return;
  line.Value1 = text->*kNames[+eLanguage];
  line.Value2 = text->*kTexts[+eLanguage];
}

void ScenarioMgr::CollectTerms(ScenarioParam& row) {
  // A reference into the copied row, so the list without spaces is stored there for later readers.
  // TremLogOnly counts only when TremIndex is empty.
  std::string& terms = row.TremIndex.empty() ? row.TremLogOnly : row.TremIndex;
  terms = Replaced(terms, " ", "");
  for (const std::string& number : Split(terms, ',')) {
    int id = 0;
    // A term already collected is skipped, so each appears once per story: "3, 5,3" adds 3 and 5
    // if the table has both.
    const Term* term = ToNumber(number, id) && !GetScenarioTremParam(id) ? _scenariotable->FindTrem(id) : nullptr;
    if (term) _scenarioTrems.push_back({id, term->*kTitles[+eLanguage], term->*kDescriptions[+eLanguage]});
  }
}

const ScenarioParam* ScenarioMgr::GetScenarioParam(int index) const {
  // Points into the selection, so it is valid only until the next story is selected. An index
  // outside the rows gives null, which also marks the end for whoever counts upwards.
  return index >= 0 && index < static_cast<int>(_scenarios.size()) ? &_scenarios[index] : nullptr;
}

const TremParam* ScenarioMgr::GetScenarioTremParam(int tableID) const {
  const auto found = std::find_if(_scenarioTrems.begin(), _scenarioTrems.end(),
                                  [tableID](const TremParam& term) { return term.Group == tableID; });
  return found == _scenarioTrems.end() ? nullptr : &*found;
}

std::string ScenarioMgr::GetText(int groupId, int num) {
  eLanguage = FLocalizeString::Language;
  if (!Load()) return {};
  // Searches the table itself, so the selected rows stay as they are.
  const ScenarioParam* row = _scenariotable->FindScenario(
      [groupId, num](const ScenarioParam& any) { return any.Group == groupId && any.Num == num; });
  int id = 0;
  const Line* text = row && IsLine(*row) && ToNumber(row->Value1, id) ? _scenariotable->FindString(id) : nullptr;
  return text ? text->*kTexts[+eLanguage] : "";
}

// ---- Opening and closing

void ScenarioMgr::Open(int group, std::function<void()> endCallback) {
  OnEnd = std::move(endCallback);  // also when there is none: that of an earlier story is over
  InitScenarioScene(group);
  World* world = World::Current();
  const bool staged = AppMgr::Instance().SceneType == AppMgr::eSceneType::Stage && world;
  if (staged && !_scenarios.empty() && world->InGameCamera->MainCamera())
    world->InGameCamera->MainCamera()->SwitchOn(false);
  if (!ShowPlayer(group)) OnPopupEnd();  // whoever waits for the end would wait for ever
}

bool ScenarioMgr::ShowPlayer(int group) const {
  struct Player {
    const char* screen;
    EParamType groupKey;
    const char* event;  // told the first time that a stage is played
  };
  constexpr Player kPlayers[] = {{"StroyPopup", EParamType::StroyID, "WatchStory"},
                                 {"StoryCommunicationPopup", EParamType::StroyID, "WatchCommunication"},
                                 {"BookCardCinemaPopup", EParamType::ScenarioGroupID, nullptr}};
  FManager* screens = FManager::Current();
  const AppMgr::eSceneType scene = AppMgr::Instance().SceneType;
  const bool staged = scene == AppMgr::eSceneType::Stage;
  // Stories open only in a stage or the lobby, and only with a screen manager and at least one
  // row.
  if (!screens || _scenarios.empty() || (!staged && scene != AppMgr::eSceneType::Lobby)) return false;
  // Pos of the SHOW row is the index into kPlayers. It must be exactly 0, 1 or 2: 1.5 is refused,
  // not cut to 1, and the cast below can't leave the list.
  const float kind = _scenarios[0].Pos;
  if (_scenarios[0].Type != "SHOW" || (kind != 0 && kind != 1 && kind != 2)) return false;

  const Player& player = kPlayers[static_cast<int>(kind)];
  // Set before the screen is shown, so that the group is there when it opens.
  UIValue::Instance().SetValue(player.groupKey, group);
  if (kind == 2 && !staged) UIValue::Instance().SetValue(EParamType::SkipCinemaPictureMode, true);
  const World* world = World::Current();
  // The cinema has no event, and neither the lobby nor a stage that isn't New sends one.
  if (player.event && staged && world && world->StageInfoType == World::eStageInfoType::New)
    Services::Current().analytics->Event(player.event, {{"StageId", -1}, {"StoryId", group}});
  // For kinds 1 and 2 a screen that is already open counts as shown; kind 0 asks for its screen
  // each time.
  if (kind != 0 && screens->IsActiveUI(player.screen)) return true;
  return screens->ShowUI(player.screen, kind != 0);
}

void ScenarioMgr::OnPopupEnd() {
  World* world = World::Current();
  if (AppMgr::Instance().SceneType == AppMgr::eSceneType::Stage && world) world->ShowGamePlayUI(1);
  // OnEnd is emptied before the call. The callback may open another story, whose own callback
  // would be lost if the clearing came afterwards; a second OnPopupEnd finds nothing to run.
  if (const auto callback = std::exchange(OnEnd, {})) callback();
}
