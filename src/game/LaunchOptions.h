#pragma once
#include <optional>

#include "engine/app/Application.h"
#include "engine/platform/ScriptedServices.h"
#include "game/config/AppConfig.h"
#include "game/robot/Robot.h"

namespace lumaro {

// What the command line of ./play asks for.
struct LaunchOptions {
  enum class Mode { PlayGame, ShowStage, SaveStagePictures, PrintHelp };

  // Throws an Error that explains an unknown option or a wrong value.
  static LaunchOptions Read(const std::vector<std::string>& words);
  static std::string Help();

  Mode mode = Mode::PlayGame;
  ApplicationInfo app;
  std::optional<AppConfig::AppStartupType> startupType;  // none: as the build's settings say
  std::optional<Robot::Wishes> robot;                    // none: a person plays
  int walkSteps = 0;                                     // of the careless player; 0: it does not play
  int seed = 1;                                          // of the automatic players
  std::string serverControls;
  int width = 540;  // of the window, in pixels
  int height = 960;
  std::string stage;
  std::string pictureFolder;
  std::string deepLink;
  std::string endPoint;
  std::string workstation;
  std::optional<std::string> remoteControl;  // where it listens; empty: on this machine
  std::string signInName;                    // of the made-up Google account; empty: there is none
  std::string date;                          // empty: today
  ScriptedMusicLibrary::State musicLibrary = ScriptedMusicLibrary::State::Missing;
  bool headless = false;
  bool skipsTutorials = false;
  bool skipsIntro = false;
};

}  // namespace lumaro
