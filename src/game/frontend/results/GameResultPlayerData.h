#pragma once
#include "game/rhythmgame/scoring/RhythmGameResult.h"
#include "logic/song/SongEvents.h"
#include "logic/transactions/Transaction.h"

namespace lumaro {

// How the player did, beside how he did before: what the results show.
class GameResultPlayerData final : public Object {
 public:
  logic::GameSetup& Setup() const { return *GameResult->GameSetup; }
  const config::BeatmapTemplate& Beatmap() const { return *GameResult->Beatmap; }
  bool IsNewHighScore() const { return !PreviousScore || Score->absoluteScore > PreviousScore->absoluteScore; }
  bool IsPerfect() const { return Score->normalizedScore >= 1; }

  // What the play has brought of something that the player has not been shown yet.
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
  Ptr<config::Grade> Grade;                 // none: not even the lowest
  Ptr<config::BeatmapScore> PreviousScore;  // none: never played to its end
  Ptr<config::Grade> PreviousGrade;
  int PreviousBonusCardsSongProgressCount = 0;
  // this play has earned the chance to win the song's deluxe chart
  bool DeluxeSongNowAvailableInGachaBox = false;
  std::optional<logic::SongCompletedData> SongCompletedData;  // none: the rules refused the play, and it earned nothing
  Ref<logic::Transaction> Transaction;
};

}  // namespace lumaro
