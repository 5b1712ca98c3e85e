#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/vantor.model.h"
#include "model/vantor.model/rewards.fwd.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class UserBeatmaps;
class UserPurchasingV2;

// Gives currency for the songs of a purchase that the player owns already or cannot play.
class ShopOwnedSongRefundsSystem final : public Object {
 public:
  int RefundAmountPerSong() const;
  config::CurrencyDefinition* RefundCurrencyDefinition() const;
  bool QualifiesForRefund(BeatmapTemplate* beatmap);
  void ProcessRewardsForRefund(List<model::BaseRewardTO>& rewards);  // replaces them in the list
  // Removes them from the list, and returns their value.
  int ProcessBeatmapsListForRefund(std::vector<BeatmapTemplate*>& beatmaps);

 private:
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<GameConfig> gameConfig;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserPurchasingV2> purchases;
};

}  // namespace lumaro::logic
