#include "logic/rewards/StoredRewardKind.h"

#include "logic/gates/HardGates.h"
#include "logic/rewards/RewardSystem.h"

namespace lumaro::logic {

template <class TRecord>
static StoredRewardKind Stored(std::function<void(TRecord&, RewardSystem&, const RewardGrant&)> give) {
  return {&TRecord::info, [give](model::BaseRewardTO& reward, RewardSystem& rules, const RewardGrant& grant) {
            give(static_cast<TRecord&>(reward), rules, grant);
          }};
}

const StoredRewardKind* StoredRewardKind::Find(const TypeInfo& type) {
  using namespace model;
  using config::BeatmapRewardSource;
  static const std::vector<StoredRewardKind> kinds{
      Stored<CurrencyRewardTO>([](auto& money, RewardSystem& rules, auto& grant) {
        if (money.Currency) rules.AddCurrency(money.Currency->currency(), money.Currency->amount, grant);
      }),
      Stored<BeatmapRewardTO>([](auto& song, RewardSystem& rules, auto& grant) {
        const bool hasOwnSource = song.RewardedSource != BeatmapRewardSource::NA;
        rules.AddBeatmap(
            song.Beatmap(), hasOwnSource ? song.RewardedSource : RewardSystem::GetBeatmapRewardSource(grant.source),
            grant);
      }),
      Stored<GachaBoxRewardTO>([](auto& box, RewardSystem& rules, auto& grant) {
        rules.AddGachaBoxRewardFromTO(box, grant);
      }),
      Stored<CardRewardTO>([](auto& cards, RewardSystem& rules, auto& grant) {
        rules.AddCardGachaBox(cards.Card(), cards.amount, grant);
      }),
      Stored<FeaturedSongRewardTO>([](auto& featured, RewardSystem& rules, auto& grant) {
        rules.AddFeaturedSong(featured, grant);
      }),
      Stored<LiveOpsBundleRewardTO>([](auto& bundle, RewardSystem& rules, auto& grant) {
        rules.AddLiveOpsBundle(bundle, grant);
      }),
      Stored<BasicTemplateRewardTO>([](auto& whole, RewardSystem& rules, auto& grant) {
        rules.Give(whole.rewardTemplate.get(), grant);
      }),
      Stored<UnlimitedPlayRewardTO>([](auto& play, RewardSystem& rules, auto& grant) {
        rules.Ask<HardGates>().Cmd_ConsumeUnlmitedPlayReward(play, grant.transaction, grant.parentStep);
      }),
      Stored<CosmeticGachaBoxRewardTO>([](auto& box, RewardSystem& rules, auto& grant) {
        if (box.cosmeticGachaBoxTemplate) rules.Give(box.cosmeticGachaBoxTemplate.get(), grant);
      }),
      Stored<EmojiRewardTO>([](auto& emoji, RewardSystem& rules, auto& grant) {
        rules.AddCosmetic(CosmeticType::Emoji, emoji.emojiTemplate_id, grant);
      }),
      Stored<ProfileIconRewardTO>([](auto& icon, RewardSystem& rules, auto& grant) {
        rules.AddCosmetic(CosmeticType::ProfileIcon, icon.profileIconTemplate_id, grant);
      }),
      Stored<CallingCardRewardTO>([](auto& card, RewardSystem& rules, auto& grant) {
        rules.AddCosmetic(CosmeticType::CallingCard, card.callingCardTemplate_id, grant);
      }),
      Stored<TrackSkinRewardTO>([](auto& skin, RewardSystem& rules, auto& grant) {
        rules.AddCosmetic(CosmeticType::TrackSkin, skin.trackSkinTemplate_id, grant);
      }),
  };
  for (const StoredRewardKind& kind : kinds)
    if (kind.type == &type) return &kind;
  return nullptr;
}

}  // namespace lumaro::logic
