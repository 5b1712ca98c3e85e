#include "logic/purchases/PurchasingUtils.h"

#include "logic/bundles/LiveOpsBundlesSystem.h"
#include "logic/rewards/RewardRecords.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/utilities/Queries.h"

namespace lumaro::logic {

Ptr<model::BaseRewardTO> PurchasingUtils::CreateReward(
    std::uint32_t baseTemplateId, config::BaseRewardTemplate& rewardTemplate, RewardSourceData rewardSourceData,
    int index) {
  DrovikRoot& root = gameConfig->Root();
  const auto withSource = [](Ptr<model::BaseRewardTO> record, RewardSource source) {
    record->Source = source;
    return record;
  };
  if (const auto* song = As<config::BeatmapRewardTemplate>(&rewardTemplate)) {
    auto record = RewardRecords::ForBeatmap(root, *song);
    record->RewardedSource = rewardSourceData.BeatmapRewardSource;
    return withSource(record, rewardSourceData.RewardSource);
  }
  if (const auto* money = As<config::CurrencyRewardTemplate>(&rewardTemplate))
    return withSource(RewardRecords::ForCurrency(root, *money), rewardSourceData.RewardSource);
  if (As<config::HardGatePassRewardTemplate>(&rewardTemplate))
    return withSource(RewardRecords::ForTemplate(root, rewardTemplate), rewardSourceData.RewardSource);
  if (const auto* cards = As<config::CardRewardTemplate>(&rewardTemplate)) return RewardRecords::ForCards(root, *cards);
  if (const auto* box = As<config::GachaBoxRewardTemplate>(&rewardTemplate)) {
    auto record = New<model::GachaBoxRewardTO>(root);
    record->GachaBox = bundles->GenerateGachaBoxFromGachaBox(baseTemplateId, box->GachaBox(), index);
    return record;
  }
  if (auto cosmetic = RewardRecords::ForCosmetic(root, rewardTemplate)) return withSource(cosmetic, RewardSource::IAP);
  return {};
}

using SongsOfSelection = PurchasingUtils::Beatmaps (model::BeatmapSelectionTO::*)() const;

static void AppendSongs(const List<model::BaseRewardTO>& rewards, SongsOfSelection songsOf,
                        PurchasingUtils::Beatmaps& songs) {
  const auto append = [&](config::BeatmapTemplate* song) {
    if (song && !Contains(songs, song)) songs.push_back(song);
  };
  for (model::BaseRewardTO& reward : rewards) {
    if (const auto* song = As<model::BeatmapRewardTO>(&reward)) append(song->Beatmap());
    if (const auto* bundle = As<model::LiveOpsBundleRewardTO>(&reward)) AppendSongs(bundle->rewards, songsOf, songs);
    const auto* box = As<model::GachaBoxRewardTO>(&reward);
    if (box && box->GachaBox && box->GachaBox->beatmapSelection)
      std::ranges::for_each(std::invoke(songsOf, *box->GachaBox->beatmapSelection), append);
  }
}

void PurchasingUtils::GetBeatmapsFromRewardCollection(
    const model::BaseRewardCollectionTO* rewardCollection, Beatmaps& toPopulate) {
  if (rewardCollection) AppendSongs(rewardCollection->Rewards, &model::BeatmapSelectionTO::beatmaps, toPopulate);
}

void PurchasingUtils::GetBeatmapPoolFromRewardCollection(
    const model::BaseRewardCollectionTO* rewardCollection, Beatmaps& toPopulate) {
  if (rewardCollection) AppendSongs(rewardCollection->Rewards, &model::BeatmapSelectionTO::beatmapPool, toPopulate);
}

int PurchasingUtils::ExtractTotalCurrencyAmount(
    const List<model::BaseRewardTO>& rewardTOs, const config::CurrencyDefinition* currency) {
  return BaseRewardTOExtensions::GetCurrencyAmount(rewardTOs, currency);
}

}  // namespace lumaro::logic
