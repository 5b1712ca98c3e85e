#pragma once

namespace lumaro::logic {

class FeatureFlags;

// The feature flags of a song: its notes, touches and streak.
//   if (SongFlags(*featureFlags).HoldScoreFix()) ...
class SongFlags {
 public:
  explicit SongFlags(const FeatureFlags& flags) : flags(flags) {}

  bool FailingKeepsStreak() const;
  bool StreakFailExploitFixEnabled() const;
  bool HoldScoreFix() const;
  bool HoldScoreLenientEndFix() const;
  bool HoldScoreOnlyTickWhenTouchingFix() const;
  bool HoldScoreGiveAllAtEndFix() const;
  bool HoldScoreDisregardExpiredPointsOnTouch() const;
  bool HoldSwipeBugFix() const;
  bool HoldSwipesAlwaysPerfectPlus() const;
  bool EnableSingleTouchCanClaimAdjacentInteraction() const;
  bool LogWhenSingleTouchCanClaimAdjacentInteraction() const;
  bool SingleTouchCanClaimAdjacentInteractionLogicEnabled() const;
  bool EnableTouchBugDataLogging() const;
  bool EnableTapBelowFix() const;
  bool LogTapBelowBug() const;
  bool LogTouchTimestampOffsets() const;
  bool ApplyTouchTimestampOffsets() const;

 private:
  const FeatureFlags& flags;
};

}  // namespace lumaro::logic
