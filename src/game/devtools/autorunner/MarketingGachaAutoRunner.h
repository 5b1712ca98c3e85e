#pragma once
#include "game/devtools/autorunner/GachaAutoRunner.h"

namespace lumaro {

class GameLogging;
class PerformanceMonitor;

// Puts a chosen box into the player's slots and opens all boxes there, for a marketing film of it.
class MarketingGachaAutoRunner final : public GachaAutoRunner {
 public:
  struct RunningSettings {
    int GachaBoxId = 0;
    int BeatmapId = 0;  // that the box gives; 0: what it would give anyway
  };
  void StartTest(const RunningSettings& settings);  // ends a run that is under way

 private:
  Task<> Run() override { return OpenAllBoxes(); }
  static void ForceGachaBox(const RunningSettings& settings);

  Inject<GameLogging> gameLogging;
  Inject<PerformanceMonitor> performanceMonitor;
};

}  // namespace lumaro
