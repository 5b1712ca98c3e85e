#pragma once
#include "game/rhythmgame/scoring/RhythmGameResult.h"
#include "logic/profile/SongEvents.h"
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro {

// The result of a play, together with the player's previous result. The results screen shows both.
class GameResultPlayerData final : public Object {
 public:
  logic::GameSetup& Setup() const { return *GameResult->GameSetup; }
  const config::BeatmapTemplate& Beatmap() const { return *GameResult->Beatmap; }
  bool IsNewHighScore() const { return !PreviousScore || Score->absoluteScore > PreviousScore->absoluteScore; }
  bool IsPerfect() const { return Score->normalizedScore >= 1; }

  // Returns how much the play gave of something, without the steps that the player has already seen.
  template <class TStep, class TIsWanted>
  int Gained(TIsWanted isWanted) const {
    int gained = 0;
    if (Transaction)
      for (const TStep* step : Transaction->template FindStepsForType<TStep>(logic::YesNoAny::No))
        if (isWanted(*step)) gained += step->AmountGained();
    return gained;
  }
  int GainedOf(const config::CurrencyDefinition* currency) const {
    return !currency ? 0 : Gained<logic::CurrencyTransactionStep>([&](auto& step) {
      return step.Currency() == currency;
    });
  }

  Ref<RhythmGameResult> GameResult;
  Ptr<config::BeatmapScore> Score;
  Ptr<config::Grade> Grade;                 // null: the score is too low for any grade
  Ptr<config::BeatmapScore> PreviousScore;  // null: the player has never finished this song before
  Ptr<config::Grade> PreviousGrade;
  int PreviousBonusCardsSongProgressCount = 0;
  int Continues = 0;  // how often the player has failed and then gone on
  // The play has unlocked the song's deluxe beatmap: boxes can now contain it.
  bool DeluxeSongNowAvailableInGachaBox = false;
  // nullopt: src/logic rejected the play, so it gave no rewards.
  std::optional<logic::SongCompletedData> SongCompletedData;
  Ref<logic::Transaction> Transaction;
  // The transaction can contain more: without the season's pass, points above the last free level are lost.
  int SeasonPointsGained = 0;
};

}  // namespace lumaro
