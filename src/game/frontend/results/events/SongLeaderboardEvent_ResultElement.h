#pragma once
#include "engine/scene/SceneObject.h"
#include "logic/Systems.h"

namespace lumaro {

class GameResultPlayerData;
class LiveOpsLeaderboardEventsClient;
class ResultsPlayerMarkerElement;
class ResultsScoreRadialElement;

// After a song of a leaderboard event: marks the score of the next better player on the score dial of the results.
class SongLeaderboardEvent_ResultElement final : public Component {
 public:
  void Setup(const GameResultPlayerData& result);  // call it after the dial's own Setup

 private:
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<LiveOpsLeaderboardEventsClient> leaderboardEvents{optional};
  Ref<ResultsScoreRadialElement> radialElement;
  Ref<ResultsPlayerMarkerElement> nextPlayerMarker;

 public:
  using Self = SongLeaderboardEvent_ResultElement;
  using Authored = Fields<Component, &Self::radialElement, &Self::nextPlayerMarker>;
};

}  // namespace lumaro
