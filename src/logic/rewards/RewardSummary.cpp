#include "logic/rewards/RewardSummary.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/rewards/RewardKind.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro::logic {

RewardSummary RewardSummary::Create(const List<config::BaseRewardTemplate>& rewards, const GameConfig& gameConfig,
                                    const BeatmapUsageData& playableSongs) {
  RewardSummary summary;
  for (const config::BaseRewardTemplate& reward : rewards) {
    const auto* money = As<const config::CurrencyRewardTemplate>(&reward);
    if (const auto* song = As<const config::BeatmapRewardTemplate>(&reward)) {
      ++summary.NumSongs;
      CheckCuratedBeatmapValidity(song->Beatmap(), &playableSongs).AddErrorIfNecessary("", summary.Faults);
    } else if (const auto* card = As<const config::CardRewardTemplate>(&reward)) {
      ++summary.NumCards;
      if (!card->card()) summary.Faults.push_back("has a card reward template but the card is null");
      if (card->amount < 1)
        summary.Faults.push_back(Concat("has a card reward template but the amount is <= 0. it is: ", card->amount));
    } else if (money && gameConfig.CommonCurrencies &&
               money->Currency_id == gameConfig.CommonCurrencies->HardCurrency_id) {
      ++summary.NumHardCurrency;
    } else if (As<const config::HardGatePassRewardTemplate>(&reward)) {
      ++summary.NumHardGatePasses;
    } else if (As<const config::GachaBoxRewardTemplate>(&reward)) {
      ++summary.NumBoxes;
    } else {
      ++(RewardKind::Of(reward).isCosmetic ? summary.NumCosmetics : summary.NumOthers);
    }
  }
  return summary;
}

}  // namespace lumaro::logic
