#pragma once
#include "game/frontend/profile/stats/PublicProfileStatsData.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class EngineFactory;
class GradeSummaryElement;
class SongInfoElement;
class SwayText;

// One line of the statistics: what is counted, and how much of it.
class ProfileScreenStatElement final : public UIElement {
 public:
  void SetCount(int number);  // a dash for nothing
  void SetDash();
  SwayText& Value() const;

 private:
  Ref<SwayText> valueLabel;

 public:
  using Authored = Fields<UIElement, &ProfileScreenStatElement::valueLabel>;
};

// The numbers of the regular songs, or of the deluxe ones.
class ProfileStatsSubElement final : public UIElement {
 public:
  void Setup(const PublicProfileStatsSubData& stats);
  // beyond the large board's end: the share who are better
  void RefreshGlobalRanks(const PublicProfileStatsSubData& stats);

 private:
  Inject<config::GameConfig> gameConfig;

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

// A profile in numbers, with its medals and favourite songs. Ready-made: Managed/profile/Stats.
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
  Ref<SongInfoElement> songElementPrefab;
  Ref<Transform> recentlyLikedSongsParent, mostPlayedSongsParent;  // with their titles; hidden without songs

  Ref<PublicProfileStatsData> profileStatsData;
  std::vector<Ref<SongInfoElement>> songElements;

 public:
  using Self = ProfileStatsElement;
  using Authored =
      Fields<UIElement, &Self::numSongsToShow, &Self::gradeSummaryElement, &Self::normalElement, &Self::deluxeElement,
             &Self::creationElement, &Self::emojiElement, &Self::avatarElement, &Self::trackSkinElement,
             &Self::callingCardElement, &Self::playsElement, &Self::songElementPrefab, &Self::recentlyLikedSongsParent,
             &Self::mostPlayedSongsParent>;
};

}  // namespace lumaro
