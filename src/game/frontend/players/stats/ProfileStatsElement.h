#pragma once
#include "game/frontend/players/stats/PublicProfileStatsData.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class EngineFactory;
class GradeSummaryElement;
class SongInfoElement;
class SwayText;

// One line of the statistics: a name and a number.
class ProfileScreenStatElement final : public UIElement {
 public:
  void SetCount(int number);  // 0 is shown as a dash
  void SetDash();
  SwayText& Value() const;

 private:
  Ref<SwayText> valueLabel;

 public:
  using Authored = Fields<UIElement, &ProfileScreenStatElement::valueLabel>;
};

// The statistics for the regular beatmaps, or for the deluxe ones.
class ProfileStatsSubElement final : public UIElement {
 public:
  void Setup(const PublicProfileStatsSubData& stats);
  // For players below the end of the global leaderboard, shows the percentage of better players.
  void RefreshGlobalRanks(const PublicProfileStatsSubData& stats);

 private:
  Inject<config::LeaderboardsConfig> leaderboardsConfig;

  Ref<ProfileScreenStatElement> totalSongsElement, totalScoreElement, globalRankingElement, numCompletesElement;
  Ref<ProfileScreenStatElement> averageScoreElementNormal, averageScoreElementHard, averageScoreElementExtreme;
  Ref<ProfileScreenStatElement> bestScoreElementNormal, bestScoreElementHard, bestScoreElementExtreme;

 public:
  using Self = ProfileStatsSubElement;
  using Authored =
      Fields<UIElement, &Self::totalSongsElement, &Self::totalScoreElement, &Self::globalRankingElement,
             &Self::numCompletesElement, &Self::averageScoreElementNormal, &Self::averageScoreElementHard,
             &Self::averageScoreElementExtreme, &Self::bestScoreElementNormal, &Self::bestScoreElementHard,
             &Self::bestScoreElementExtreme>;
};

// A player's statistics, with their grades and favourite songs. Nothing is known of a player without songs, such as a
// made-up rival, so only a short text is shown. Template: Managed/profile/Stats.
class ProfileStatsElement final : public UIElement {
 public:
  void Setup(const Ref<PublicProfileStatsData>& data);
  void RefreshGlobalRanks();

 private:
  void ShowSongs(const std::vector<Ptr<BeatmapTemplate>>& songs, const Ref<Transform>& parent);

  Inject<EngineFactory> engineFactory;

  int numSongsToShow = 3;
  Ref<GradeSummaryElement> gradeSummaryElement;
  Ref<ProfileStatsSubElement> normalElement, deluxeElement;
  Ref<ProfileScreenStatElement> creationElement, emojiElement, avatarElement, trackSkinElement, callingCardElement,
      playsElement;
  Ref<SceneObject> collection, nothingKnown;
  Ref<SongInfoElement> songElementPrefab;
  // Each contains its title; hidden if there are no songs.
  Ref<Transform> recentlyLikedSongsParent, mostPlayedSongsParent;

  Ref<PublicProfileStatsData> profileStatsData;
  std::vector<Ref<SongInfoElement>> songElements;

 public:
  using Self = ProfileStatsElement;
  using Authored =
      Fields<UIElement, &Self::numSongsToShow, &Self::gradeSummaryElement, &Self::normalElement, &Self::deluxeElement,
             &Self::creationElement, &Self::emojiElement, &Self::avatarElement, &Self::trackSkinElement,
             &Self::callingCardElement, &Self::playsElement, &Self::collection, &Self::nothingKnown,
             &Self::songElementPrefab, &Self::recentlyLikedSongsParent, &Self::mostPlayedSongsParent>;
};

}  // namespace lumaro
