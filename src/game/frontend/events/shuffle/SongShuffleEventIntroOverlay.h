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

// Before a song of the shuffle: the season points that its grades would bring, the best on top.
class SongShuffleEventIntroOverlay final : public BaseLiveOpsEventSongIntroOverlay {
 private:
  void Populate(logic::LiveOpsEvent& game) override;

  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<logic::GradingSystem> grades;
  Inject<logic::UserSeasons> userSeasons;
  Ref<Face> rowPrefab;  // says the score and the points, and has the rings of a grade

 public:
  using Authored = Fields<BaseLiveOpsEventSongIntroOverlay, &SongShuffleEventIntroOverlay::rowPrefab>;
};

}  // namespace lumaro
