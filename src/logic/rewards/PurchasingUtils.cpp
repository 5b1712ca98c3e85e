#include "logic/rewards/PurchasingUtils.h"

#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/utilities/Queries.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

using SongsOfSelection = PurchasingUtils::Beatmaps (model::BeatmapSelectionTO::*)() const;

static void AppendSongs(const List<model::BaseRewardTO>& rewards, SongsOfSelection songsOf,
                        PurchasingUtils::Beatmaps& songs) {
  const auto append = [&](config::BeatmapTemplate* song) {
    if (song && !Contains(songs, song)) songs.push_back(song);
  };
  for (model::BaseRewardTO& reward : rewards) {
    if (const auto* song = As<model::BeatmapRewardTO>(&reward)) append(song->Beatmap());
    if (const auto* bundle = As<model::LiveOpsBundleRewardTO>(&reward)) AppendSongs(bundle->rewards, songsOf, songs);
    if (const auto* box = BaseRewardTOExtensions::GetFilledBox(reward))
      std::ranges::for_each(std::invoke(songsOf, *box->beatmapSelection), append);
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
