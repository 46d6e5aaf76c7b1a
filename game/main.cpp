#include <chrono>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <iostream>
#include <string>

#include "engine/assets/AssetPackage.h"
#include "engine/assets/DataFiles.h"
#include "engine/render/RunLoop.h"
#include "engine/render/Window.h"
#include "engine/scene/Engine.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/World.h"
#include "game/ui/framework/UIMessagePopup.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/title/TitleUIManager.h"

namespace {

constexpr const char* kUsage =
    "client [--config FILE] [--data FOLDER] [--headless]\n"
    "  --config FILE   settings that take the place of the built-in ones: {\"m_Network\": true, ...}\n"
    "  --data FOLDER   where the account, the options and downloads are kept\n"
    "  --headless      no window and no sound; accepts the terms and downloads, ends in the first stage or the lobby\n";

struct Options {
  std::string config, data;
  bool headless = false, fine = true;

  Options(int count, char** arguments) {
    for (int i = 1; i < count && fine; ++i) {
      const std::string option = arguments[i];
      if (option == "--headless")
        headless = true;
      else if (option == "--config" && i + 1 < count)
        config = arguments[++i];
      else if (option == "--data" && i + 1 < count)
        data = arguments[++i];
      else
        fine = false;
    }
  }
};

std::string DataFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  const char* home = std::getenv("HOME");
  const bool given = data && std::filesystem::path(data).is_absolute();
  const std::filesystem::path folder =
      given ? std::filesystem::path(data) : std::filesystem::path(home ? home : ".") / ".local/share";
  return (folder / "vesperline").string();
}

// Changes the built-in configuration, before the application reads it.
bool ReadConfig(const std::string& file) {
  auto* config = FindBuiltIn<Config>("System/Config");
  std::string text, error = "it can't be read";
  if (config && ReadFileAt(file, text) && config->Change(text, error)) return true;
  std::cerr << file << ": " << error << "\n";
  return false;
}

// What a new player taps on the way from the title to the first fight.
void Tap() {
  struct Answer {
    const char *screen, *operation;
    int argument = 0;
  };
  constexpr Answer kAnswers[] = {{"LawPopup", "OnClick_OKBtn"},
                                 {"MessagePopup", "OnClickYes"},
                                 {"FirstCharSelectPopup", "OnClick_CharSeleteBtn", 1},
                                 {"FirstCharSelectPopup", "OnClick_OKBtn"}};
  FManager* screens = FManager::Current();
  for (const Answer& answer : kAnswers)
    if (FComponent* open = screens ? screens->GetActiveUI(answer.screen) : nullptr)
      open->Call(answer.operation, {answer.argument});
  TitleUIManager* title = TitleUIManager::Instance();
  if (title && title->progress() == TitleUIManager::TITLEPROGRESS::WAIT) title->OnClick_Start();
}

bool HeroineStands() {
  return World::Current() && World::Current()->Player;
}

// As fast as the machine goes, in game time: true once a heroine stands in a stage, or in the lobby.
bool RunToHeroine(Engine& engine) {
  using Clock = std::chrono::steady_clock;
  for (const auto end = Clock::now() + std::chrono::seconds(60); Clock::now() < end && !engine.runEnded();) {
    engine.Frame(1 / 60.0f);
    if (HeroineStands() || LobbyUIManager::Instance()) return true;
    Tap();
  }
  const UIMessagePopup* message = MessagePopup::GetMessagePopup();
  std::cerr << "no stage within a minute" << (message ? ": " + message->kText->text : "") << "\n";
  return false;
}

}  // namespace

int main(int count, char** arguments) {
  const Options options(count, arguments);
  if (!options.fine) {
    std::cerr << kUsage;
    return 2;
  }
  EngineSettings settings;
  settings.window = settings.sound = !options.headless;
  settings.title = "Vesperline";
  settings.fitsWindow = true;
  settings.dataFolder = options.data.empty() ? DataFolder() : options.data;
  Engine engine(settings);
  if (!options.config.empty() && !ReadConfig(options.config)) return 1;
  if (settings.window && !Window::Current().open()) return 1;
  AppMgr::Instance();
  Scenes::Open("Title");
  if (options.headless) return RunToHeroine(engine) ? 0 : 1;
  RunFrames(engine);
  return 0;
}
