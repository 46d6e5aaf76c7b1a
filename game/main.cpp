/*
 * Starts the client: it reads the command line, builds the engine, applies an optional settings
 * file, opens the window and the title scene, then runs frames or lets the game play itself. The
 * settings file has to be applied before AppMgr is created. The exit code is 0 for success, 2 for
 * a bad command line and 1 for other failures.
 */
#include <cstdlib>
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
#include "game/app/SelfPlay.h"

namespace {

constexpr const char* kUsage =
    "client [--config FILE] [--data FOLDER] [--headless]\n"
    "  --config FILE   settings that take the place of the built-in ones: {\"m_Network\": true, ...}\n"
    "  --data FOLDER   where the account, the options and downloads are kept\n"
    "  --headless      no window and no sound; plays by itself: a new player wins the first fight, then the game is "
    "left\n";

struct Options {
  std::string config, data;
  bool headless = false, fine = true;

  Options(int count, char** arguments) {
    // Parsing stops at the first argument it can't use. An option that lacks its value fails the i
    // + 1 < count test and falls through to the last branch, so a closing "--data" counts as an
    // error.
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
  // A relative XDG_DATA_HOME is ignored, as if it were unset. With HOME=/home/u the result is then
  // /home/u/.local/share/vesperline; without HOME it starts at the working directory.
  const bool given = data && std::filesystem::path(data).is_absolute();
  const std::filesystem::path folder =
      given ? std::filesystem::path(data) : std::filesystem::path(home ? home : ".") / ".local/share";
  return (folder / "vesperline").string();
}

// Changes the built-in configuration, before the application reads it.
bool ReadConfig(const std::string& file) {
  auto* config = FindBuiltIn<Config>("System/Config");
  // This text is reported unless Change puts its own message in its place.
  std::string text, error = "it can't be read";
  if (config && ReadFileAt(file, text) && config->Change(text, error)) return true;
  std::cerr << file << ": " << error << "\n";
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
  if (!options.headless) {
    RunFrames(engine);
    return 0;
  }
  std::string told;
  const bool played = PlayByItself(engine, told);
  (played ? std::cout : std::cerr) << told << "\n";
  return played ? 0 : 1;
}
