#pragma once
#include "logic/song/GameSetup.h"

namespace lumaro {

// One step of a performance run: a song, or the end of the run.
class PerformanceRunnerStateSetup final : public logic::BaseSetup {
 public:
  enum class ePerformanceState { RunRythmGame, Complete };
  struct RunRhythmGameData {
    std::string Title, ExtraInfo;
    Ref<logic::GameSetup> GameSetup;
    std::string InfoText() const;  // ExtraInfo, and a description of what is drawn
  };

  ePerformanceState State = ePerformanceState::RunRythmGame;
  RunRhythmGameData RunRhythmGame;
  int TestRunIndex = 0, TestTotalRuns = 0;
};

}  // namespace lumaro
