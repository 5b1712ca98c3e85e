#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class UserBeatmaps;
class UserPurchasingV2;

// Money for the songs of a purchase that the player has already, or cannot play.
class ShopOwnedSongRefundsSystem final : public Object {
 public:
  int RefundAmountPerSong() const;
  config::CurrencyDefinition* RefundCurrencyDefinition() const;
  bool QualifiesForRefund(BeatmapTemplate* beatmap);
  void ProcessRewardsForRefund(List<model::BaseRewardTO>& rewards);           // exchanges them in the list
  int ProcessBeatmapsListForRefund(std::vector<BeatmapTemplate*>& beatmaps);  // takes them out; what they are worth

 private:
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<GameConfig> gameConfig;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserPurchasingV2> purchases;
};

}  // namespace lumaro::logic
