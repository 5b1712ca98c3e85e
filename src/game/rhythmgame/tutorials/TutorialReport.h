#pragma once
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

class DynamicEvent;
class VantorAppAnalytics;

// Tells analytics which lessons of a song a player gets.
class TutorialReport final {
 public:
  void Lesson(int phaseId, std::string_view phaseName);
  void FirstTap(int index, config::ScoreType judged);  // one of those that are counted in, from 0

 private:
  DynamicEvent Progress(int phaseId, std::string_view phaseName) const;

  Inject<VantorAppAnalytics> appAnalytics{optional};
  Inject<config::GameConfig> gameConfig;
  Inject<logic::GameSetup> gameSetup;
};

}  // namespace lumaro
