#include "game/frontend/shop/items/ShopItemElement_SeasonPremiumPass.h"

#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "logic/offers/SeasonPassShops.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/seasons/SeasonRewardInfo.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro {

void ShopItemElement_SeasonPremiumPass::Refresh() {
  auto& item = Item<logic::PremiumSeasonPassShopItem>();
  const logic::SeasonRewardInfo gives = logic::SeasonRewardInfo::Create(*item.Season);
  const Beatmaps songs = gives.PremiumBeatmapsRewarded.Beatmaps();
  logic::SeasonRewardInfo::Rewards rewards = gives.PremiumRewardsCollated;
  std::erase_if(
      rewards, [](const auto& reward) { return As<config::BeatmapRewardTemplate>(reward.FirstReward()) != nullptr; });
  rewards.resize(std::min(rewards.size(), std::size_t(mostRewardsShown)));

  SetTitle(Lang::Tran(item.Booster ? "shop-season-pass-booster" : "shop-season-pass"));
  SetRewards(rewards);
  SetBeatmaps(songs);
  SetExpiryTime(item.ExpiryTime());
  SetCost(item.PurchaseDataWrapper());
  if (highlights) ShowHighlights(item.Season->seasonNumber, int(item.Season->beatmaps_id.size()));
}

void ShopItemElement_SeasonPremiumPass::ShowHighlights(int seasonNumber, int songCount) {
  std::string lines;
  for (const sharedlang::Translation* highlight : gameConfig->SeasonSettings->premiumPassSeasonRewardHighlights()) {
    const std::string line =
        SwayLang::GetTranslator(highlight).Bind("seasonNum", seasonNumber).Bind("numSongs", songCount).ToString();
    lines += Concat(lines.empty() ? "" : "\n", line);
  }
  highlights->Owner()->SetActive(!lines.empty());
  highlights->SetLocalisedText(lines);
}

assets::EngineAsset* ShopItemElement_SeasonPremiumPass::DetailsDialog() const {
  return gameConfig->SeasonSettings->premiumPassShopPreviewDialogAsset();
}

}  // namespace lumaro
