#pragma once
#include "engine/assets/DataFiles.h"
#include "engine/base/Text.h"
#include "game/story/player/StorySlots.h"
#include "game/story/player/UIStoryBGUnit.h"
#include "game/story/player/UIStoryCharUnit.h"
#include "game/story/player/UIStroyPopup.h"
#include "tests/support/ScreenStage.h"
#include "tests/support/TemporaryFolder.h"

// Story 7 with that content, packed.
struct StoryFolder : TemporaryFolder {
  explicit StoryFolder(const std::string& content) {
    file = Write("content/system/Table/Scenario/7.story", content);
    const std::string command =
        PackageFolder() + "/../pack " + path + "/content " + path + "/packages > " + path + "/told 2>&1";
    [[maybe_unused]] const int code = std::system(command.c_str());
    ReadFileAt(path + "/told", error);
  }
  std::string file, error;
};

// Tells stories in the lobby: those of the game, or one that a test writes.
//   Tell(R"(["", "The stairs creak."])");  // its rows, as a ".story" has them
//   Read();                               // one tap: the text is whole, or the next row comes
class StoryStage : public ScreenStage {
 protected:
  explicit StoryStage(bool seen = false) : ScreenStage(seen) {
    for (const char* name : {"story", "unit", "sound", "item", "effect", "favor"}) {
      const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "packages";
      AssetBundleMgr::Instance().AddAssetBundle(name, AssetPackage::Open(folder / name));
    }
    ScenarioMgr::Instance().Release();
  }
  ~StoryStage() override {
    ScenarioMgr::Instance().Release();
    UIValue::Instance().ClearParameter();
  }

  void Open(int group) {
    ended = 0;
    ScenarioMgr::Instance().Open(group, [this] { ++ended; });
    story = manager->GetUI<UIStroyPopup>("StroyPopup");
  }
  // The cast has A and B.
  void Tell(const std::string& rows) {
    const StoryFolder folder(R"({"cast": {"A": "Character/Veyra", "B": "Character/Nadrel"},
                                 "terms": {"Bell": ["The bell", "It rings."]}, "rows": [)" +
                             rows + "]}");
    ASSERT_EQ(folder.error, "");
    AssetBundleMgr::Instance().RemoveAssetBundle("update");
    AssetBundleMgr::Instance().AddAssetBundle("update", AssetPackage::Open(folder.path + "/packages/system"));
    ScenarioMgr::Instance().Release();
    Open(7);
    Seconds(0.6f);  // the first row runs
  }

  void Read() { story->OnClick_NextBtn(); }
  void Choose(int choice) {
    const FList::CListViewItem& item = story->_selListInstance->ListItem()[choice];
    item.mGameObject->Own<UIStorySelectListSlot>()->OnClick_Slot();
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

  Ref<UIStroyPopup> story;
  int ended = 0;  // how often the story's end was told
};
