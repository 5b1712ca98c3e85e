#pragma once
#include "logic/Systems.h"
#include "model/config/game.fwd.h"
#include "model/config/scoring.fwd.h"

namespace lumaro {

class DynamicEvent;
class VantorAppAnalytics;

// Reports to analytics which tutorials a player sees during a song.
class TutorialReport final {
 public:
  void Lesson(int phaseId, std::string_view phaseName);
  void FirstTap(int index, config::ScoreType judged);  // index: the number of the tap in the countdown, starting at 0

 private:
  DynamicEvent Progress(int phaseId, std::string_view phaseName) const;

  Inject<VantorAppAnalytics> appAnalytics{optional};
  Inject<config::GameConfig> gameConfig;
  Inject<logic::GameSetup> gameSetup;
};

}  // namespace lumaro
