#pragma once
#include "engine/assets/DataAsset.h"
#include "engine/assets/DataFiles.h"
#include "engine/base/Text.h"
#include "game/app/ResourceMgr.h"
#include "game/story/player/StorySlots.h"
#include "game/story/player/UIStoryBGUnit.h"
#include "game/story/player/UIStoryCharUnit.h"
#include "game/story/player/UIStroyPopup.h"
#include "tests/support/OpenPackages.h"
#include "tests/support/ScreenStage.h"
#include "tests/support/TemporaryFolder.h"

// Stories with those contents, packed: the first one is story 7.
struct StoryFolder : TemporaryFolder {
  explicit StoryFolder(const std::vector<std::string>& contents) {
    int number = kFirst;
    for (const std::string& content : contents)
      file = Write("content/system/Table/Scenario/" + std::to_string(number++) + ".story", content);
    const std::string command =
        PackageFolder() + "/../pack " + path + "/content " + path + "/packages > " + path + "/told 2>&1";
    [[maybe_unused]] const int code = std::system(command.c_str());
    ReadFileAt(path + "/told", error);
  }
  static constexpr int kFirst = 7;
  std::string file, error;  // of the last one
};

// Tells stories in the lobby: those of the game, or one that a test writes.
//   Tell(R"(["", "The stairs creak."])");  // its rows, as a ".story" has them
//   Read();                               // one tap: the text is whole, or the next row comes
class StoryStage : public ScreenStage {
 protected:
  explicit StoryStage(bool seen = false) : ScreenStage(seen) {
    OpenPackages({"story", "unit", "sound", "item", "effect", "favor", "etc"});
  }

  // All that the game has to tell with that player, by its number.
  enum class Kind : std::uint8_t { Story, Talk, Favour };
  static std::vector<int> StoriesOfGame(Kind kind) {
    const auto* data = ResourceMgr::Instance().LoadFromAssetBundle<DataAsset>("system", "System/Table/Scenario.asset");
    std::string error;
    std::vector<int> groups;
    for (const ScenarioParam* row :
         ScenarioTable::Load(data->content, data->name, error)->FindAllScenario([=](auto& any) {
           return any.Type == "SHOW" && any.Pos == static_cast<float>(kind);
         }))
      groups.push_back(row->Group);
    return groups;
  }

  void Open(int group) {
    ended = 0;
    ScenarioMgr::Instance().Open(group, [this] { ++ended; });
    story = manager->GetUI<UIStroyPopup>("StroyPopup");
  }
  // Stories of a test, by their rows.
  void Write(const std::vector<std::string>& stories, const std::string& cast = kCast) {
    std::vector<std::string> contents;
    for (const std::string& rows : stories) contents.push_back("{" + cast + ", \"rows\": [" + rows + "]}");
    const StoryFolder folder(contents);
    ASSERT_EQ(folder.error, "");
    AssetBundleMgr::Instance().RemoveAssetBundle("update");
    AssetBundleMgr::Instance().AddAssetBundle("update", AssetPackage::Open(folder.path + "/packages/system"));
    ScenarioMgr::Instance().Release();
  }
  void TellWritten(int index) {
    Open(StoryFolder::kFirst + index);
    Seconds(0.6f);  // the first row runs
  }
  void Tell(const std::string& rows) {
    Write({rows});
    TellWritten(0);
  }

  void Read() { Hand::Tap(story->object(), "OnClick_NextBtn"); }
  void Choose(int choice) {
    const FList::CListViewItem& item = story->_selListInstance->ListItem()[choice];
    Hand::Tap(*item.mGameObject, "OnClick_Slot");
  }
  void ReadToTheEnd(int choice = 0) {
    for (int taps = 0; taps < 500 && !ended; ++taps) {
      if (story->kStorySelectListObj->Live())
        Choose(choice);
      else
        Read();
      Seconds(0.1f);
    }
  }
  std::string Said() const { return story->LogRows().empty() ? "" : story->LogRows().back().Value2; }
  UIStoryCharUnit& Figure(const std::string& name) const { return *story->FindCharacter(name); }

  static constexpr const char* kCast = R"("cast": {"A": "Character/Veyra", "B": "Character/Nadrel"},
                                          "terms": {"Bell": ["The bell", "It rings."]})";
  Ref<UIStroyPopup> story;
  int ended = 0;  // how often the story's end was told
};
