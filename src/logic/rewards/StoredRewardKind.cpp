#include "logic/rewards/StoredRewardKind.h"

#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/rewards/RewardSystem.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/config/boxes.h"
#include "model/vantor.model/cosmetics.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

using namespace model;

// ---- One function for each kind

static StoredRewardKind StoredMoney() {
  StoredRewardKindOf<CurrencyRewardTO> kind;
  kind.give = [](auto& money, RewardSystem& rules, auto& grant) {
    if (money.Currency) rules.AddCurrency(money.Currency->currency(), money.Currency->amount, grant);
  };
  kind.amountOf = [](auto& money, auto& currency) {
    return money.Currency && money.Currency->currency() == &currency ? money.Currency->amount : 0;
  };
  kind.toTemplate = [](auto& money) -> Ptr<config::BaseRewardTemplate> {
    if (!money.Currency) return nullptr;
    auto shown = New<config::CurrencyRewardTemplate>(money.Root());
    shown->Currency_id = money.Currency->currency_id;
    shown->Amount = money.Currency->amount;
    return shown;
  };
  return kind;
}

static StoredRewardKind StoredSong() {
  StoredRewardKindOf<BeatmapRewardTO> kind;
  kind.give = [](auto& song, RewardSystem& rules, auto& grant) {
    const bool hasOwnSource = song.RewardedSource != config::BeatmapRewardSource::NA;
    rules.AddBeatmap(
        song.Beatmap(), hasOwnSource ? song.RewardedSource : RewardSystem::GetBeatmapRewardSource(grant.source), grant);
  };
  kind.hasContent = [](auto& song, RewardSystem& rules) { return rules.IsNewSong(song.Beatmap()); };
  kind.toTemplate = [](auto& song) {
    auto shown = New<config::BeatmapRewardTemplate>(song.Root());
    shown->Beatmap_id = song.Beatmap_id;
    return shown;
  };
  return kind;
}

static StoredRewardKind StoredBox() {
  StoredRewardKindOf<GachaBoxRewardTO> kind;
  kind.give = [](auto& box, RewardSystem& rules, auto& grant) { rules.AddGachaBoxRewardFromTO(box, grant); };
  kind.hasContent = [](auto& box, RewardSystem& rules) {
    return box.GachaBox && rules.Ask<GachaBoxSystem>().HasSongToGiveFromGachaBoxTO(*box.GachaBox);
  };
  kind.toTemplate = [](auto& box) -> Ptr<config::BaseRewardTemplate> {
    if (!box.GachaBox) return nullptr;
    auto shown = New<config::GachaBoxRewardTemplate>(box.Root());
    shown->GachaBox_id = box.GachaBox->box_id;
    return shown;
  };
  return kind;
}

static StoredRewardKind StoredCards() {
  StoredRewardKindOf<CardRewardTO> kind;
  kind.give = [](auto& cards, RewardSystem& rules, auto& grant) {
    rules.AddCardGachaBox(cards.Card(), cards.amount, grant);
  };
  kind.toTemplate = [](auto& cards) {
    auto shown = New<config::CardRewardTemplate>(cards.Root());
    shown->card_id = cards.Card_id;
    shown->amount = cards.amount;
    return shown;
  };
  return kind;
}

static StoredRewardKind StoredFeaturedSong() {
  StoredRewardKindOf<FeaturedSongRewardTO> kind;
  kind.give = [](auto& featured, RewardSystem& rules, auto& grant) { rules.AddFeaturedSong(featured, grant); };
  kind.toTemplate = [](auto& featured) {
    auto shown = New<config::FeaturedSongRewardTemplate>(featured.Root());
    shown->BeatmapPicker = featured.BeatmapPicker;
    return shown;
  };
  return kind;
}

static StoredRewardKind StoredLiveOpsBundle() {
  StoredRewardKindOf<LiveOpsBundleRewardTO> kind;
  kind.give = [](auto& bundle, RewardSystem& rules, auto& grant) { rules.AddLiveOpsBundle(bundle, grant); };
  kind.amountOf = [](auto& bundle, auto& currency) {
    return BaseRewardTOExtensions::GetCurrencyAmount(bundle.rewards, &currency);
  };
  kind.playTime = [](auto& bundle) { return BaseRewardTOExtensions::GetUnlimitedPlayDuration(bundle.rewards); };
  return kind;
}

// For all kinds of rewards that need no record of their own.
static StoredRewardKind StoredTemplate() {
  StoredRewardKindOf<BasicTemplateRewardTO> kind;
  kind.give = [](auto& whole, RewardSystem& rules, auto& grant) { rules.Give(whole.rewardTemplate.get(), grant); };
  kind.playTime = [](auto& whole) {
    const auto* pass = As<config::HardGatePassRewardTemplate>(whole.rewardTemplate.get());
    return pass ? pass->duration() : TimeSpan();
  };
  kind.toTemplate = [](auto& whole) { return whole.rewardTemplate; };
  return kind;
}

static StoredRewardKind StoredUnlimitedPlay() {
  StoredRewardKindOf<UnlimitedPlayRewardTO> kind;
  kind.give = [](auto& play, RewardSystem& rules, auto& grant) {
    rules.Ask<HardGates>().Cmd_ConsumeUnlmitedPlayReward(play, grant.transaction, grant.parentStep);
  };
  kind.playTime = [](auto& play) { return play.unlimitedPlayTime(); };
  kind.toTemplate = [](auto& play) {
    auto shown = New<config::HardGatePassRewardTemplate>(play.Root());
    shown->set_duration(play.unlimitedPlayTime());
    return shown;
  };
  return kind;
}

static StoredRewardKind StoredCosmeticBox() {
  StoredRewardKindOf<CosmeticGachaBoxRewardTO> kind;
  kind.give = [](auto& box, RewardSystem& rules, auto& grant) {
    if (box.cosmeticGachaBoxTemplate) rules.Give(box.cosmeticGachaBoxTemplate.get(), grant);
  };
  kind.toTemplate = [](auto& box) { return box.cosmeticGachaBoxTemplate; };
  return kind;
}

template <class TRecord, class TReward>
static StoredRewardKind StoredCosmetic(
    CosmeticType type, std::uint32_t TRecord::* storedId, std::uint32_t TReward::* shownId) {
  StoredRewardKindOf<TRecord> kind;
  kind.give = [=](auto& cosmetic, RewardSystem& rules, auto& grant) {
    rules.AddCosmetic(type, cosmetic.*storedId, grant);
  };
  kind.toTemplate = [=](auto& cosmetic) {
    auto shown = New<TReward>(cosmetic.Root());
    (*shown).*shownId = cosmetic.*storedId;
    return shown;
  };
  return kind;
}

const StoredRewardKind* StoredRewardKind::Find(const TypeInfo& type) {
  using namespace config;
  static const std::vector<StoredRewardKind> kinds{
      StoredMoney(),
      StoredSong(),
      StoredBox(),
      StoredCards(),
      StoredFeaturedSong(),
      StoredLiveOpsBundle(),
      StoredTemplate(),
      StoredUnlimitedPlay(),
      StoredCosmeticBox(),
      StoredCosmetic(CosmeticType::Emoji, &EmojiRewardTO::emojiTemplate_id, &EmojiRewardTemplate::emoji_id),
      StoredCosmetic(CosmeticType::ProfileIcon, &ProfileIconRewardTO::profileIconTemplate_id,
                     &ProfileIconRewardTemplate::profileIcon_id),
      StoredCosmetic(CosmeticType::CallingCard, &CallingCardRewardTO::callingCardTemplate_id,
                     &CallingCardRewardTemplate::callingCard_id),
      StoredCosmetic(
          CosmeticType::TrackSkin, &TrackSkinRewardTO::trackSkinTemplate_id, &TrackSkinRewardTemplate::trackSkin_id)};
  for (const StoredRewardKind& kind : kinds)
    if (kind.type == &type) return &kind;
  return nullptr;
}

const StoredRewardKind& StoredRewardKind::Of(const BaseRewardTO& reward) {
  static const StoredRewardKind unknown;
  const StoredRewardKind* kind = Find(reward.Type());
  return kind ? *kind : unknown;
}

}  // namespace lumaro::logic
