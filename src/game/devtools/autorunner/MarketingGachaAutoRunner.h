#pragma once
#include "game/devtools/autorunner/GachaAutoRunner.h"

namespace lumaro {

class GameLogging;
class PerformanceMonitor;

// Fills the player's slots with a chosen box and opens all of them, for a marketing film. What is won stays on the
// screen for some seconds.
class MarketingGachaAutoRunner final : public GachaAutoRunner {
 public:
  struct RunningSettings {
    int GachaBoxId = 0;
    int BeatmapId = 0;  // the song in the box; 0: the box chooses a song as usual
  };
  void StartTest(const RunningSettings& settings);  // stops the current run first

 private:
  Task<> Run() override { return OpenAllBoxes(); }
  static void ForceGachaBox(const RunningSettings& settings);

  Inject<GameLogging> gameLogging;
  Inject<PerformanceMonitor> performanceMonitor;
};

}  // namespace lumaro
