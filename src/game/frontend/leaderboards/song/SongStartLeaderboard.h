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

// Before a song: a few rows of its board, so that the player sees whom to beat. Who is far down sees the leader, a gap,
// and the friends just above.
class SongStartLeaderboard final : public Component {
 public:
  bool CanDisplay() const;
  void Setup();  // hides itself when it may not be shown, or no friend has played the song

  static std::vector<int> RowsToShow(int userIndex, int rowCount, int amount);

 private:
  Inject<BeatmapLeaderboardScreenController> controller;
  Inject<EngineFactory> engineFactory;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::Requirements> requirements;

  Ref<LeagueLeaderboardElement> leaderboardElement;  // the first row; the others are its copies
  Ref<SceneObject> spacer;

  std::vector<Ref<LeagueLeaderboardElement>> leaderboardElements;

 public:
  using Authored = Fields<Component, &SongStartLeaderboard::leaderboardElement, &SongStartLeaderboard::spacer>;
};

}  // namespace lumaro
