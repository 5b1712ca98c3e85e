#pragma once
#include "game/rhythmgame/scoring/StreakColorData.h"

namespace lumaro {

enum class ScoreTypeTiming { Early, Late };
inline ScoreTypeTiming GetScoreTypeTimingForOffset(float offset) {
  return offset < 0 ? ScoreTypeTiming::Early : ScoreTypeTiming::Late;
}

// What a judgement did to the streak.
struct UpdateStreakResult {
  bool NewStreakMultiplierMilestoneHit = false;
  bool NewStreakCounterReached = false;  // a count that is worth a word
  StreakColorData StreakDataBefore, StreakDataAfter;
};

struct ReduceStreakResult {
  int StreakBefore = 0;
  bool StreakMilestoneReduced = false;  // there was a break
  StreakColorData StreakDataBefore, StreakDataAfter;

  bool StreakMultiplierChanged() const {
    return StreakDataBefore.ScoreMultiplier() - StreakDataAfter.ScoreMultiplier() > 0.01f;
  }
  bool StreakMultiplierReduced() const {
    return (StreakDataBefore.HasData() && !StreakDataAfter.HasData()) ||
           StreakDataBefore.ShowStreakAsFull() != StreakDataAfter.ShowStreakAsFull() || StreakMultiplierChanged();
  }
  bool StreakMilestoneReset() const {
    return StreakDataBefore.StreakCount() != StreakDataAfter.StreakCount() && StreakDataAfter.IsFirstMilestone() &&
           !StreakMultiplierChanged();
  }
};

// How a note was judged, and what came of it. The controller dispatches it on Signal<ScoreInteractionResult>.
struct ScoreInteractionResult {
  Ref<lumaro::Interaction> Interaction;  // none: a touch that hit nothing
  lumaro::ScoreType ScoreType{};
  float TimeFromPerfect = 0;  // seconds; negative: early
  lumaro::UpdateStreakResult UpdateStreakResult;
  lumaro::ReduceStreakResult ReduceStreakResult;
  int ScoringStreak = 0, UnblemishedStreak = 0;  // after it
};

// Fired for every judgement that counts.
struct ScoreRecordedEvent {
  enum class ScoreTiming { exact, early, late };
  lumaro::ScoreType ScoreType{};
  float TimeFromPerfect = 0;
  ScoreTiming Timing() const {
    return TimeFromPerfect < 0 ? ScoreTiming::early : TimeFromPerfect > 0 ? ScoreTiming::late : ScoreTiming::exact;
  }
};

}  // namespace lumaro
