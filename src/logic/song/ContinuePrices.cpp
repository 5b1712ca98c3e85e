#include "logic/song/ContinuePrices.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/song/UserActiveRhythmGame.h"

namespace lumaro::logic {

Ptr<model::CurrencyAmountTO> ContinuePrices::PriceOf(
    const config::BeatmapTemplate* song, int starIndex, int retryCount) const {
  auto price = activeGame->CalculateRetryCost(GetBeatmapType(song), starIndex, retryCount);
  if (featureFlags->TavrinOnlyOverrideSongContinues() || IsPaidWithAd(song, starIndex, retryCount)) price->amount = 0;
  return price;
}

bool ContinuePrices::IsPaidWithAd(const config::BeatmapTemplate* song, int starIndex, int retryCount) const {
  return ads->ContinueGameplayForFreeAvailable() && CanBePaidWithAd(song, starIndex, retryCount);
}

bool ContinuePrices::CanBePaidWithAd(const config::BeatmapTemplate* song, int starIndex, int retryCount) const {
  const config::BeatmapVariantType variant = GetBeatmapType(song);
  if (featureFlags->TavrinOnlyOverrideSongContinues()) return false;
  if (activeGame->CalculateRetryCost(variant, starIndex, retryCount)->amount <= 0) return false;
  return ads->GetContinueGameplayOverride(variant).value_or(
      activeGame->CanUseVideoAdForRetry(variant, starIndex, retryCount));
}

}  // namespace lumaro::logic
