#pragma once
#include "game/frontend/events/BaseLiveOpsEventSongIntroOverlay.h"
#include "model/config/game.h"

namespace lumaro {

namespace logic {
class GradingSystem;
class LiveOpsEvent;
class UserSeasons;
}  // namespace logic
class EngineFactory;
class Face;

// Shown before a song of a song shuffle event: the season points for each grade, the best grade first.
class SongShuffleEventIntroOverlay final : public BaseLiveOpsEventSongIntroOverlay {
 private:
  bool Populate(logic::LiveOpsEvent& game) override;

  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<logic::GradingSystem> grades;
  Inject<logic::UserSeasons> userSeasons;
  Ref<Face> rowPrefab;  // shows the score, the points and the light of a grade

 public:
  using Authored = Fields<BaseLiveOpsEventSongIntroOverlay, &SongShuffleEventIntroOverlay::rowPrefab>;
};

}  // namespace lumaro
