#include "logic/rewards/RewardRecords.h"

#include "logic/profile/UserCurrencies.h"

namespace lumaro::logic {

Ptr<model::BeatmapRewardTO> RewardRecords::ForBeatmap(DrovikRoot& root, const config::BeatmapRewardTemplate& reward) {
  auto record = New<model::BeatmapRewardTO>(root);
  record->set_Beatmap(reward.Beatmap());
  return record;
}

Ptr<model::CurrencyRewardTO> RewardRecords::ForCurrency(
    DrovikRoot& root, const config::CurrencyRewardTemplate& reward) {
  auto record = New<model::CurrencyRewardTO>(root);
  if (reward.Currency()) record->Currency = CurrencyAmounts::Create(*reward.Currency(), reward.Amount);
  return record;
}

Ptr<model::CardRewardTO> RewardRecords::ForCards(DrovikRoot& root, const config::CardRewardTemplate& reward) {
  auto record = New<model::CardRewardTO>(root);
  record->set_Card(reward.card());
  record->amount = reward.amount;
  return record;
}

Ptr<model::BaseRewardTO> RewardRecords::ForCosmetic(DrovikRoot& root, config::BaseRewardTemplate& reward) {
  if (const auto* emoji = As<config::EmojiRewardTemplate>(&reward)) {
    auto record = New<model::EmojiRewardTO>(root);
    record->set_emojiTemplate(emoji->emoji());
    return record;
  }
  if (const auto* icon = As<config::ProfileIconRewardTemplate>(&reward)) {
    auto record = New<model::ProfileIconRewardTO>(root);
    record->set_profileIconTemplate(icon->profileIcon());
    return record;
  }
  if (const auto* card = As<config::CallingCardRewardTemplate>(&reward)) {
    auto record = New<model::CallingCardRewardTO>(root);
    record->set_callingCardTemplate(card->callingCard());
    return record;
  }
  if (const auto* skin = As<config::TrackSkinRewardTemplate>(&reward)) {
    auto record = New<model::TrackSkinRewardTO>(root);
    record->set_trackSkinTemplate(skin->trackSkin());
    return record;
  }
  if (auto* box = As<config::CosmeticGachaBoxRewardTemplate>(&reward)) {
    auto record = New<model::CosmeticGachaBoxRewardTO>(root);
    record->cosmeticGachaBoxTemplate = box;
    return record;
  }
  return {};
}

Ptr<model::BasicTemplateRewardTO> RewardRecords::ForTemplate(DrovikRoot& root, config::BaseRewardTemplate& reward) {
  auto record = New<model::BasicTemplateRewardTO>(root);
  record->rewardTemplate = &reward;
  return record;
}

}  // namespace lumaro::logic
