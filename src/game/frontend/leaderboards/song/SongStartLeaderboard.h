#pragma once
#include "engine/scene/Component.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"

namespace lumaro::logic {
class FeatureFlags;
class GameSetup;
class Requirements;
}  // namespace lumaro::logic

namespace lumaro {

class BeatmapLeaderboardScreenController;
class EngineFactory;
class LeagueLeaderboardElement;

// Shown before a song: a few rows of its leaderboard, with the scores to beat. If the player's rank is low, it shows
// the leader, a gap, and the friends just above the player.
class SongStartLeaderboard final : public Component {
 public:
  bool CanDisplay() const;
  void Setup();  // hides the element if it may not be shown, or if the player is alone on the leaderboard

  static std::vector<int> RowsToShow(int userIndex, int rowCount, int amount);

 private:
  Inject<BeatmapLeaderboardScreenController> controller;
  Inject<EngineFactory> engineFactory;
  Inject<config::LeaderboardsConfig> leaderboardsConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::Requirements> requirements;

  Ref<LeagueLeaderboardElement> leaderboardElement;  // the first row; the other rows are copies of it
  Ref<SceneObject> spacer;

  std::vector<Ref<LeagueLeaderboardElement>> leaderboardElements;

 public:
  using Authored = Fields<Component, &SongStartLeaderboard::leaderboardElement, &SongStartLeaderboard::spacer>;
};

}  // namespace lumaro
