#pragma once
#include "game/rhythmgame/scoring/StreakColorData.h"

namespace lumaro {

class GameScoringUtils;
class GameSongStreakColorData;

// Counts the judgements in a row that keep the streak going, and climbs through the milestones of the difficulty.
// A break may only cost the last multiplier. For a short while after it nothing more is lost.
class StreakTracker final {
 public:
  void Initialise();   // once the beatmap is set up
  void ResetStreak();  // the largest values reached stay
  void ResetMaxima();  // for a new attempt

  bool DoesScoreTypeAffectStreak(ScoreType scoreType) const;  // true: it keeps the streak going
  bool CanReduceStreak(ScoreType scoreType, double songTime) const;
  bool UpdateStreakForScoreType(ScoreType scoreType);      // true: a new milestone
  bool UpdateForStreakCounter(ScoreType scoreType) const;  // after that: is the count worth a word?
  void ReduceStreak(double songTime);

  int Streak() const { return streak; }                              // since the last break
  int StreakForMultipliers() const { return streakForMultipliers; }  // goes on from the milestone that a break has left
  int CurrentScoringStreakMilestoneIndex() const { return milestoneIndex; }  // -1: below the first
  int MaxStreak() const { return maxStreak; }
  float MaxStreakMultiplier() const { return maxStreakMultiplier; }  // 0 until a milestone is reached
  float StreakMultiplier() const { return current.ScoreMultiplier(); }
  int CurrentScoringStreakMilestoneVisualIntensity() const { return current.VisualIntensityLevel(); }
  const StreakColorData& PreviousScoringStreakData() const { return previous; }
  const StreakColorData& CurrentScoringStreakData() const { return current; }
  const StreakColorData& NextScoringStreakData() const { return next; }
  // the next that is worth more
  const StreakColorData& NextMultiplierChangeData() const { return nextMultiplierChange; }

 private:
  bool LowerMilestone();  // false: there is none to keep
  void FindNext();

  Inject<config::GameConfig> gameConfig;
  Inject<GameScoringUtils> gameScoringUtils;
  Inject<GameSongStreakColorData> milestones;

  int streak = 0, streakForMultipliers = 0, maxStreak = 0, milestoneIndex = -1;
  float maxStreakMultiplier = 0;
  StreakColorData previous, current, next, nextMultiplierChange;
  std::vector<float> multipliers;  // of each milestone
  std::uint32_t highestMultiplierStreak = 0;
  double songTimeToEnableStreakLoss = 0;  // seconds
};

}  // namespace lumaro
