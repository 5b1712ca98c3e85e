#include "game/rhythmgame/scoring/StreakTracker.h"

#include "game/rhythmgame/scoring/GameScoringUtils.h"
#include "game/rhythmgame/scoring/GameSongStreakColorData.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

void StreakTracker::Initialise() {
  multipliers.clear();
  highestMultiplierStreak = 0;
  if (const auto* rows = gameScoringUtils->GetStreakDataForCurrentBeatmapDifficulty())
    for (const config::ScoringStreakMilestone& row : *rows) {
      multipliers.push_back(row.ScoreMultiplier);
      highestMultiplierStreak = std::max(highestMultiplierStreak, row.StreakCount);
    }
}

void StreakTracker::ResetStreak() {
  streak = streakForMultipliers = 0;
  milestoneIndex = -1;
  songTimeToEnableStreakLoss = 0;
  previous.Clear();
  current = milestones->GetStreakColorData(-1);
  FindNext();
}

void StreakTracker::ResetMaxima() {
  maxStreak = 0;
  maxStreakMultiplier = 0;
}

bool StreakTracker::DoesScoreTypeAffectStreak(ScoreType scoreType) const {
  const auto& keeping = gameConfig->TopOfFunnelConfig->ScoreTypesForStreak;
  return std::ranges::find(keeping, scoreType) != keeping.end();
}

bool StreakTracker::CanReduceStreak(ScoreType scoreType, double songTime) const {
  return songTime >= songTimeToEnableStreakLoss && !DoesScoreTypeAffectStreak(scoreType);
}

bool StreakTracker::UpdateStreakForScoreType(ScoreType scoreType) {
  if (!DoesScoreTypeAffectStreak(scoreType)) return false;
  ++streak;
  maxStreak = std::max(maxStreak, ++streakForMultipliers);
  if (next.StreakCount() == 0 || static_cast<std::uint32_t>(streakForMultipliers) < next.StreakCount()) return false;

  previous = current;
  current = next;
  ++milestoneIndex;
  FindNext();
  maxStreakMultiplier = std::max(maxStreakMultiplier, current.ScoreMultiplier());
  return true;
}

bool StreakTracker::UpdateForStreakCounter(ScoreType scoreType) const {
  if (!DoesScoreTypeAffectStreak(scoreType)) return false;
  // Up to the last milestone, a text is only shown if the streak was never reduced.
  return std::ranges::any_of(gameConfig->TopOfFunnelConfig->StreakPopupMilestones, [&](int count) {
    return count == streak && (count == streakForMultipliers || count > static_cast<int>(highestMultiplierStreak));
  });
}

void StreakTracker::ReduceStreak(double songTime) {
  if (!LowerMilestone()) ResetStreak();
  streak = 0;
  songTimeToEnableStreakLoss = songTime + gameConfig->TopOfFunnelConfig->StreakShieldTime;
}

// Returns to the first milestone with the next lower multiplier. If the meter is full, it only goes back by one
// milestone.
bool StreakTracker::LowerMilestone() {
  if (milestoneIndex < 1) return false;
  bool wasFull = current.ShowStreakAsFull();
  int lowered = milestoneIndex - 1;
  float multiplier = milestones->GetStreakColorData(lowered).ScoreMultiplier();
  while (!wasFull && lowered > 0 && milestones->GetStreakColorData(lowered - 1).ScoreMultiplier() == multiplier)
    --lowered;
  bool changes = multiplier != current.ScoreMultiplier();
  if (!wasFull && (!changes || multiplier == 1)) return false;

  milestoneIndex = lowered;
  current = milestones->GetStreakColorData(lowered);
  previous = milestones->GetStreakColorData(std::max(0, lowered - 1));
  streakForMultipliers = static_cast<int>(current.StreakCount());
  FindNext();
  return true;
}

void StreakTracker::FindNext() {
  next = milestones->GetStreakColorData(milestoneIndex + 1);
  int count = static_cast<int>(multipliers.size());
  int change = milestoneIndex + 1;
  while (change < count - 1 && multipliers[change] == current.ScoreMultiplier()) ++change;
  nextMultiplierChange = milestones->GetStreakColorData(std::min(change, std::max(count - 1, 0)));
}

}  // namespace lumaro
