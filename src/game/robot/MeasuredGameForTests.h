#pragma once
#include <unistd.h>

#include <filesystem>

#include "engine/app/EnginePlayerPrefsStorage.h"
#include "engine/loop/FrameLoop.h"
#include "game/Launch.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/frontend/home/PlaySongScreen.h"

namespace lumaro {

// Starts the complete game for benchmarks, without a window, and opens the home screen of a new player. Its data folder
// is deleted at the end.
class MeasuredGame {
 public:
  explicit MeasuredGame(const std::vector<std::string>& moreOptions = {}) {
    std::vector<std::string> words{"--headless", "--skip-tutorials", "--data", folder};
    words.insert(words.end(), moreOptions.begin(), moreOptions.end());
    const LaunchOptions options = LaunchOptions::Read(words);
    StartApplication(options);
    New<EnginePlayerPrefsStorage>()->SetInt("privacyNoticeAccepted", 1);
    StartGame(options);
    while (FindComponents<PlaySongScreen>().empty()) Run(1);
    Run(180);
  }
  MeasuredGame(const MeasuredGame&) = delete;
  ~MeasuredGame() {
    FrameLoop::Quit();
    std::filesystem::remove_all(folder);
    ResetStatics();  // the next game of this process starts with its own options
  }

  static void Run(int frames) {
    for (int frame = 0; frame < frames; ++frame) FrameLoop::Tick(1 / 60.0f);
  }
  template <class T> static T* Resolve() { return (*DiSceneContext::Current)->Container()->Resolve<T>(); }

 private:
  const std::string folder = std::filesystem::temp_directory_path() / Concat("measured-game-", getpid());
};

}  // namespace lumaro
