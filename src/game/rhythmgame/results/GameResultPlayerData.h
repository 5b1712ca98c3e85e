#pragma once
#include "game/rhythmgame/scoring/RhythmGameResult.h"
#include "logic/song/SongEvents.h"

namespace lumaro {

// How the player did, beside how he did before: what the results show.
class GameResultPlayerData final : public Object {
 public:
  bool IsNewHighScore() const { return !PreviousScore || Score->absoluteScore > PreviousScore->absoluteScore; }

  Ref<RhythmGameResult> GameResult;
  Ptr<config::BeatmapScore> Score;
  Ptr<config::Grade> Grade;            // none: not even the lowest
  Ptr<config::BeatmapScore> PreviousScore;  // none: never played to its end
  Ptr<config::Grade> PreviousGrade;
  std::optional<logic::SongCompletedData> SongCompletedData;  // none: the rules refused the play, and it earned nothing
};

}  // namespace lumaro
