#include "logic/features/SongFlags.h"

#include "logic/features/FeatureFlags.h"

namespace lumaro::logic {

using Groups = config::FeatureFlagsConfig;

bool SongFlags::FailingKeepsStreak() const { return flags.For(&Groups::FailingKeepsStreak); }
bool SongFlags::StreakFailExploitFixEnabled() const { return flags.For(&Groups::StreakFailExploitFixEnabled); }
bool SongFlags::HoldScoreFix() const { return flags.For(&Groups::HoldScoreFix); }
bool SongFlags::HoldScoreLenientEndFix() const { return flags.For(&Groups::HoldScoreLenientEndFix); }
bool SongFlags::HoldScoreOnlyTickWhenTouchingFix() const {
  return flags.For(&Groups::HoldScoreOnlyTickWhenTouchingFix);
}
bool SongFlags::HoldScoreGiveAllAtEndFix() const { return flags.For(&Groups::HoldScoreGiveAllAtEndFix); }
bool SongFlags::HoldScoreDisregardExpiredPointsOnTouch() const {
  return flags.For(&Groups::HoldScoreDisregardExpiredPointsOnTouch);
}
bool SongFlags::HoldSwipeBugFix() const { return flags.For(&Groups::HoldSwipeBugFix); }
bool SongFlags::HoldSwipesAlwaysPerfectPlus() const { return flags.For(&Groups::HoldSwipesAlwaysPerfectPlus); }
bool SongFlags::EnableSingleTouchCanClaimAdjacentInteraction() const {
  return flags.For(&Groups::EnableSingleTouchCanClaimAdjacentInteraction);
}
bool SongFlags::LogWhenSingleTouchCanClaimAdjacentInteraction() const {
  return flags.For(&Groups::LogWhenSingleTouchCanClaimAdjacentInteraction);
}
bool SongFlags::SingleTouchCanClaimAdjacentInteractionLogicEnabled() const {
  return EnableSingleTouchCanClaimAdjacentInteraction() || LogWhenSingleTouchCanClaimAdjacentInteraction();
}
bool SongFlags::EnableTouchBugDataLogging() const { return flags.For(&Groups::EnableTouchBugDataLogging); }
bool SongFlags::EnableTapBelowFix() const { return flags.For(&Groups::EnableTapBelowFix); }
bool SongFlags::LogTapBelowBug() const { return !EnableTapBelowFix() && flags.For(&Groups::LogTapBelowBug); }
bool SongFlags::LogTouchTimestampOffsets() const { return flags.For(&Groups::LogTouchTimestampOffsets); }
bool SongFlags::ApplyTouchTimestampOffsets() const { return flags.For(&Groups::ApplyTouchTimestampOffsets); }

}  // namespace lumaro::logic
