#pragma once
#include "model/config/beatmaps.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

class FeatureFlags;
class UserActiveRhythmGame;
class UserVideoAds;

// What it costs to continue a song after a fail. The screen shows this price, and the command charges it.
class ContinuePrices final : public Object {
 public:
  // Returns an amount of hard currency; 0 if continuing is free. It is free while attempts are counted, and once after
  // an ad. The parameters are those of UserActiveRhythmGame.
  Ptr<model::CurrencyAmountTO> PriceOf(const config::BeatmapTemplate* song, int starIndex, int retryCount) const;
  bool IsPaidWithAd(const config::BeatmapTemplate* song, int starIndex, int retryCount) const;
  // Whether an ad may replace the payment. This does not check how many ads the player may still watch.
  bool CanBePaidWithAd(const config::BeatmapTemplate* song, int starIndex, int retryCount) const;

 private:
  Inject<FeatureFlags> featureFlags;
  Inject<UserActiveRhythmGame> activeGame;
  Inject<UserVideoAds> ads;
};

}  // namespace lumaro::logic
