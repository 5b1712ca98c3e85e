#pragma once
#include <optional>

#include "engine/app/Application.h"
#include "engine/app/ScriptedServices.h"
#include "game/config/AppConfig.h"
#include "game/robot/Robot.h"
#include "game/robot/careless/CarelessPlayer.h"
#include "game/robot/careless/ThoroughPlayer.h"

namespace lumaro {

// The options on the command line of ./play.
struct LaunchOptions {
  enum class Mode { PlayGame, ShowStage, SaveStagePictures, PrintHelp };

  // Throws an Error that explains an unknown option or a wrong value.
  static LaunchOptions Read(const std::vector<std::string>& words);
  static std::string Help();

  Mode mode = Mode::PlayGame;
  // `app.dataFolder` is empty for stages and automatic players, so that they never change a person's data.
  ApplicationInfo app;
  // With --date, a person plays on a temporary copy of this folder, because a game that was saved in the future would
  // go on there. Otherwise empty.
  std::string copiedDataFolder;
  std::optional<AppConfig::AppStartupType> startupType;  // nullopt: the type in the build's settings
  std::optional<Robot::Wishes> robot;                    // nullopt: a person plays
  int walkSteps = 0;                                     // steps of the careless player; 0: it does not play
  CarelessPlayer::Trouble trouble = CarelessPlayer::Trouble::Rare;
  std::optional<ThoroughPlayer::Place> thoroughPlace;  // where the thorough player taps; nullopt: it does not play
  std::string lookFile;                                // where that player writes how everything looks; may be empty
  int seed = 1;                                        // of the automatic players
  std::string serverControls;
  std::string nextContentFolder;  // what the careless player's game uses in the second half; empty: the same content
  int width = 540;                // size of the window in pixels
  int height = 960;
  std::string stage;
  std::string pictureFolder;
  std::string deepLink;
  std::string endPoint;
  std::string workstation;
  std::optional<std::string> remoteControl;  // the address at which the remote control listens; empty: this machine
  std::string signInName;                    // name of the made-up Google account; empty: no account
  std::string date;                          // empty: today
  ScriptedMusicLibrary::State musicLibrary = ScriptedMusicLibrary::State::Missing;
  bool headless = false;
  bool skipsTutorials = false;
  bool skipsIntro = false;

  bool LooksForFaults() const { return walkSteps > 0 || thoroughPlace; }
  bool IsPlayedByAPerson() const {
    return !headless && !robot && !remoteControl && startupType != AppConfig::AppStartupType::AutoPlay &&
           startupType != AppConfig::AppStartupType::Performance;
  }
};

}  // namespace lumaro
