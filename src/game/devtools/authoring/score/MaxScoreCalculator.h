#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

// Calculates the highest possible score of a beatmap. It completes every note at the perfect time, in the order of the
// song.
//   song->Create<MaxScoreCalculator>()->Calculate()
// `song` is the container of a song whose notes already exist.
class MaxScoreCalculator final : public Object {
 public:
  int Calculate();  // resets the song's score; afterwards that score is the highest one

 private:
  Inject<GameInteractionController> gameInteractionController;
  Inject<GameScoring> gameScoring;
};

}  // namespace lumaro
