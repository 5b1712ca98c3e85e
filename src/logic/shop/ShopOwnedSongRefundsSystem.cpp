#include "logic/shop/ShopOwnedSongRefundsSystem.h"

#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserPurchasingV2.h"
#include "model/config/game.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

int ShopOwnedSongRefundsSystem::RefundAmountPerSong() const {
  const auto* refund = gameConfig->ShopSettings ? gameConfig->ShopSettings->ownedSongCurrencyRefund.get() : nullptr;
  return refund && refund->currency() ? std::max(0, refund->amount) : 0;
}
config::CurrencyDefinition* ShopOwnedSongRefundsSystem::RefundCurrencyDefinition() const {
  return RefundAmountPerSong() > 0 ? gameConfig->ShopSettings->ownedSongCurrencyRefund->currency() : nullptr;
}

bool ShopOwnedSongRefundsSystem::QualifiesForRefund(BeatmapTemplate* beatmap) {
  return !campaignSongs->IsUserPlayable(beatmap) ||
         (beatmaps->IsOwned(beatmap) && !purchases->IsTrackingBeatmap(beatmap));
}

void ShopOwnedSongRefundsSystem::ProcessRewardsForRefund(List<model::BaseRewardTO>& rewards) {
  int count = 0;
  model::RewardSource source{};
  for (std::size_t i = rewards.size(); i-- > 0;) {
    const auto* song = As<model::BeatmapRewardTO>(&rewards[i]);
    if (!song || !QualifiesForRefund(song->Beatmap())) continue;
    source = song->Source;
    rewards.RemoveAt(i);
    ++count;
  }
  if (count == 0 || !RefundCurrencyDefinition()) return;
  auto refund = New<model::CurrencyRewardTO>(gameConfig->Root());
  refund->Currency = CurrencyAmounts::Create(*RefundCurrencyDefinition(), count * RefundAmountPerSong());
  refund->Source = source;
  rewards.Add(refund);
}

int ShopOwnedSongRefundsSystem::ProcessBeatmapsListForRefund(std::vector<BeatmapTemplate*>& songs) {
  if (!RefundCurrencyDefinition()) return 0;
  return int(std::erase_if(songs, [&](BeatmapTemplate* song) { return QualifiesForRefund(song); })) *
         RefundAmountPerSong();
}

}  // namespace lumaro::logic
