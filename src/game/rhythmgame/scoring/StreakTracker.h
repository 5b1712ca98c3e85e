#pragma once
#include "game/rhythmgame/scoring/StreakColorData.h"

namespace lumaro {

class GameScoringUtils;
class GameSongStreakColorData;

// Counts the good judgements in a row and keeps the current milestone. After a mistake, the player may only lose the
// last multiplier. For a short time after that, further mistakes do not reduce the streak.
class StreakTracker final {
 public:
  void Initialise();   // called after the setup of the beatmap
  void ResetStreak();  // keeps the maximum values
  void ResetMaxima();  // called when the player starts a new attempt

  bool DoesScoreTypeAffectStreak(ScoreType scoreType) const;  // true if this type increases the streak
  bool CanReduceStreak(ScoreType scoreType, double songTime) const;
  bool UpdateStreakForScoreType(ScoreType scoreType);  // returns true for a new milestone
  // Called after UpdateStreakForScoreType; returns whether to show a text for this count.
  bool UpdateForStreakCounter(ScoreType scoreType) const;
  void ReduceStreak(double songTime);

  int Streak() const { return streak; }  // since the last mistake
  // After a mistake, this continues from the remaining milestone.
  int StreakForMultipliers() const { return streakForMultipliers; }
  int CurrentScoringStreakMilestoneIndex() const { return milestoneIndex; }  // -1: before the first milestone
  int MaxStreak() const { return maxStreak; }
  float MaxStreakMultiplier() const { return maxStreakMultiplier; }  // 0 before the first milestone
  float StreakMultiplier() const { return current.ScoreMultiplier(); }
  int CurrentScoringStreakMilestoneVisualIntensity() const { return current.VisualIntensityLevel(); }
  const StreakColorData& PreviousScoringStreakData() const { return previous; }
  const StreakColorData& CurrentScoringStreakData() const { return current; }
  const StreakColorData& NextScoringStreakData() const { return next; }
  // The next milestone with a higher multiplier.
  const StreakColorData& NextMultiplierChangeData() const { return nextMultiplierChange; }

 private:
  bool LowerMilestone();  // returns false if no milestone would be left
  void FindNext();

  Inject<config::GameConfig> gameConfig;
  Inject<GameScoringUtils> gameScoringUtils;
  Inject<GameSongStreakColorData> milestones;

  int streak = 0, streakForMultipliers = 0, maxStreak = 0, milestoneIndex = -1;
  float maxStreakMultiplier = 0;
  StreakColorData previous, current, next, nextMultiplierChange;
  std::vector<float> multipliers;  // one for each milestone
  std::uint32_t highestMultiplierStreak = 0;
  double songTimeToEnableStreakLoss = 0;  // seconds
};

}  // namespace lumaro
