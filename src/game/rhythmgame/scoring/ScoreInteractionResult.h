#pragma once
#include "game/rhythmgame/scoring/StreakColorData.h"

namespace lumaro {

enum class ScoreTypeTiming { Early, Late };
inline ScoreTypeTiming GetScoreTypeTimingForOffset(float offset) {
  return offset < 0 ? ScoreTypeTiming::Early : ScoreTypeTiming::Late;
}

// How a judgement has changed the streak.
struct UpdateStreakResult {
  bool NewStreakMultiplierMilestoneHit = false;
  bool NewStreakCounterReached = false;  // true if the game shows a text for this count
  StreakColorData StreakDataBefore, StreakDataAfter;
};

struct ReduceStreakResult {
  int StreakBefore = 0;
  bool StreakMilestoneReduced = false;  // true if the streak was reduced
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

// The result of a judgement. It is sent with Signal<ScoreInteractionResult>.
struct ScoreInteractionResult {
  Ref<lumaro::Interaction> Interaction;  // null for a touch that hit no note
  lumaro::ScoreType ScoreType{};
  float TimeFromPerfect = 0;  // seconds; negative: too early
  lumaro::UpdateStreakResult UpdateStreakResult;
  lumaro::ReduceStreakResult ReduceStreakResult;
  int ScoringStreak = 0, UnblemishedStreak = 0;  // after this judgement
};

// Fired for each judgement that counts.
struct ScoreRecordedEvent {
  enum class ScoreTiming { exact, early, late };
  lumaro::ScoreType ScoreType{};
  float TimeFromPerfect = 0;
  ScoreTiming Timing() const {
    return TimeFromPerfect < 0 ? ScoreTiming::early : TimeFromPerfect > 0 ? ScoreTiming::late : ScoreTiming::exact;
  }
};

}  // namespace lumaro
