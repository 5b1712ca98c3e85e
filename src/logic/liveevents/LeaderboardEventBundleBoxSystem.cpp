#include "logic/liveevents/LeaderboardEventBundleBoxSystem.h"

#include "logic/campaign/songs/BeatmapFilterSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/utilities/Queries.h"

namespace lumaro::logic {

Ptr<model::CurrencyAmountTO> LeaderboardEventBundleBoxSystem::GetCost(const Event& event) const {
  if (!Settings().boxPurchaseCurrency()) return {};
  return CurrencyAmounts::Create(
      *Settings().boxPurchaseCurrency(), CanGetSongAsFreeFtueSong() ? 0 : event.playlistBundleGemCost);
}

LeaderboardEventBundleBoxSystem::Beatmaps LeaderboardEventBundleBoxSystem::GetAllBeatmapsInBundle(
    const Event& event) const {
  Beatmaps songs;
  if (!featureFlags->LeaderboardEventGachaPurchaseFlowEnabled()) return songs;
  for (const auto& segment : event.segments)
    for (const auto& set : segment.beatmaps)
      if (set.canBuy && set.beatmap()) songs.push_back(set.beatmap());
  return songs;
}

LeaderboardEventBundleBoxSystem::Beatmaps LeaderboardEventBundleBoxSystem::GetEligibleBeatmapsInBundle(
    const Event& event) const {
  return filters->WhereNotOwnedNorReserved(GetAllBeatmapsInBundle(event));
}

bool LeaderboardEventBundleBoxSystem::CanPotentiallyBuyBeatmap(
    const Event& event, config::BeatmapTemplate* beatmap) const {
  return Contains(GetEligibleBeatmapsInBundle(event), beatmap);
}

bool LeaderboardEventBundleBoxSystem::CanGetSongAsFreeFtueSong() const {
  const config::FtueFlag* given = eventSettings->ftureFirstFreeSongGivenFlag();
  return given && !ftueFlags->IsFlagSet(given);
}

}  // namespace lumaro::logic
