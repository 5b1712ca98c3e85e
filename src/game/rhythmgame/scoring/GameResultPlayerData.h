#pragma once
#include "game/rhythmgame/scoring/RhythmGameResult.h"
#include "logic/song/GradingSystem.h"
#include "logic/song/SongEvents.h"

namespace lumaro {

// A finished song and what came of it for the player: all that the results screens show.
class GameResultPlayerData final : public Object {
 public:
  explicit GameResultPlayerData(Ref<RhythmGameResult> gameResult) : GameResult(std::move(gameResult)) {}

  const Ref<RhythmGameResult> GameResult;
  Ptr<config::BeatmapScore> Score;
  // Before this play; none when it was the first.
  Ptr<config::BeatmapScore> PreviousScore;
  Ptr<config::Grade> PreviousGrade;
  int PreviousBonusCardsSongProgressCount = 0;
  bool DeluxeSongNowAvailableInGachaBox = false;
  logic::SongCompletedData SongCompletedData;

  const Ref<logic::GameSetup>& Setup() const { return GameResult->GameSetup; }
  const Ref<logic::Transaction>& Transaction() const { return SongCompletedData.Transaction; }  // what the song has earned
  bool IsNewHighScore() const { return !PreviousScore || logic::BeatmapScoreExtensions::Compare(*Score, *PreviousScore) > 0; }
};

}  // namespace lumaro
