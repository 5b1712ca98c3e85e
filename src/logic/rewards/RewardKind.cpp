#include "logic/rewards/RewardKind.h"

#include "logic/campaign/BeatmapPickerSystem.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/cases/CasesSystem.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/milestones/UserStarMilestones.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/cosmetics/LiveOpsConfigExtensions.h"
#include "logic/rewards/RewardRecords.h"
#include "logic/rewards/RewardSystem.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "model/config/boxes.h"

namespace lumaro::logic {

using namespace config;

using Reward = BaseRewardTemplate;

// ---- One function for each kind

static RewardKind Money() {
  RewardKindOf<CurrencyRewardTemplate> kind;
  kind.name = "Currency Reward";
  kind.give = [](auto& money, RewardSystem& rules, auto& grant) {
    rules.AddCurrency(money.Currency(), money.Amount, grant);
  };
  kind.store = [](auto& money, auto&) { return RewardRecords::ForCurrency(money.Root(), money); };
  kind.storeInBundle = [](auto& money, auto& bundle) {
    auto record = RewardRecords::ForCurrency(money.Root(), money);
    record->Source = bundle.source;
    return record;
  };
  kind.isValid = [](auto& money) { return money.Currency() != nullptr; };
  kind.amount = [](auto& money) { return money.Amount; };
  kind.entryKey = [](auto& money) { return money.Currency(); };
  return kind;
}

static RewardKind Song() {
  RewardKindOf<BeatmapRewardTemplate> kind;
  kind.give = [](auto& song, RewardSystem& rules, auto& grant) {
    rules.AddBeatmap(song.Beatmap(), RewardSystem::GetBeatmapRewardSource(grant.source), grant);
  };
  kind.store = [](auto& song, auto&) { return RewardRecords::ForBeatmap(song.Root(), song); };
  kind.storeInBundle = [](auto& song, auto& bundle) {
    auto record = RewardRecords::ForBeatmap(song.Root(), song);
    record->RewardedSource = bundle.songSource;
    record->Source = bundle.source;
    return record;
  };
  kind.hasContent = [](auto& song, RewardSystem& rules) { return rules.IsNewSong(song.Beatmap()); };
  kind.addSongs = [](auto& song, auto& songs) { songs.AddBeatmap(song.Beatmap()); };
  return kind;
}

static void AddCuratedSongs(const BeatmapPickerTemplate* picker, BeatmapUsageData& songs) {
  if (!picker) return;
  for (auto& group : picker->SelectionGroups)
    for (BeatmapTemplate* song : group.CuratedSongs()) songs.AddBeatmap(song);
}

static RewardKind Box() {
  using Extensions = BaseRewardTemplateExtensions;
  RewardKindOf<GachaBoxRewardTemplate> kind;
  kind.name = "GachaBox Reward";
  kind.give = [](auto& box, RewardSystem& rules, auto& grant) { rules.AddGachaBox(box.GachaBox(), grant); };
  kind.store = [](auto& box, RewardSystem& rules) {
    auto record = New<model::GachaBoxRewardTO>(box.Root());
    if (box.GachaBox()) record->GachaBox = rules.Ask<GachaBoxSystem>().GenerateGachaBox(*box.GachaBox());
    return record;
  };
  kind.storeInBundle = [](auto& box, auto& bundle) {
    auto record = New<model::GachaBoxRewardTO>(box.Root());
    record->GachaBox = bundle.bundles.GenerateGachaBoxFromGachaBox(bundle.bundleId, box.GachaBox(), bundle.index);
    return record;
  };
  kind.hasContent = [](auto& box, RewardSystem& rules) {
    return box.GachaBox() && rules.Ask<GachaBoxSystem>().HasSongToGiveFromGachaBox(*box.GachaBox());
  };
  kind.replace = [](auto& box, RewardSystem& rules) -> Ptr<Reward> {
    if (auto otherCards = rules.Ask<CardGachaBoxSystem>().TryCreateReplacementRewardTemplate(box)) return otherCards;
    return rules.Ask<GachaBoxSystem>().TryCreateReplacementRewardTemplate(box);
  };
  kind.isValid = [](auto& box) { return box.GachaBox() != nullptr; };
  kind.amount = [](auto& box) {
    const model::CardAndCountTO* cards = Extensions::TryExtractFixedCards(box);
    return cards ? cards->count : 1;
  };
  kind.entryKey = [](auto& box) -> const void* {
    if (const model::CardAndCountTO* cards = Extensions::TryExtractFixedCards(box)) return cards->card();
    return box.GachaBox();
  };
  kind.addSongs = [](auto& box, auto& songs) {
    if (box.GachaBox()) AddCuratedSongs(box.GachaBox()->BeatmapPicker.get(), songs);
  };
  return kind;
}

static RewardKind Cards() {
  RewardKindOf<CardRewardTemplate> kind;
  kind.name = "Card Reward";
  kind.give = [](auto& cards, RewardSystem& rules, auto& grant) {
    rules.AddCardGachaBox(cards.card(), cards.amount, grant);
  };
  kind.storeInBundle = [](auto& cards, auto&) { return RewardRecords::ForCards(cards.Root(), cards); };
  kind.hasContent = [](auto& cards, RewardSystem& rules) {
    return rules.Ask<CasesSystem>().CanGetMoreCardsOfType(cards.card());
  };
  kind.replace = [](auto& cards, RewardSystem& rules) {
    return rules.Ask<CardGachaBoxSystem>().TryCreateReplacementRewardTemplate(cards.card(), cards.amount);
  };
  kind.isValid = [](auto& cards) { return cards.card() && cards.amount > 0; };
  kind.amount = [](auto& cards) { return cards.amount; };
  return kind;
}

// Its song is drawn when it is stored, so only its record can be given.
static RewardKind FeaturedSong() {
  RewardKindOf<FeaturedSongRewardTemplate> kind;
  kind.store = [](auto& featured, RewardSystem& rules) {
    auto record = New<model::FeaturedSongRewardTO>(featured.Root());
    auto evaluator = rules.Create<FeaturedSongBeatmapRatingEvaluator>();
    record->BeatmapPicker = featured.BeatmapPicker;
    record->BeatmapSelection = rules.Ask<BeatmapPickerSystem>().Evaluate(featured.BeatmapPicker.get(), evaluator.get());
    return record;
  };
  kind.addSongs = [](auto& featured, auto& songs) { AddCuratedSongs(featured.BeatmapPicker.get(), songs); };
  return kind;
}

static RewardKind Venue() {
  RewardKindOf<VenueRewardTemplate> kind;
  kind.give = [](auto& venue, RewardSystem& rules, auto& grant) {
    if (venue.Venue())
      rules.Ask<UserStarMilestones>().OnVenueRewardClaimed(
          *venue.Venue(), &grant.transaction, grant.parentStep, grant.source);
  };
  return kind;
}

static RewardKind HardGatePass() {
  RewardKindOf<HardGatePassRewardTemplate> kind;
  kind.give = [](auto& pass, RewardSystem& rules, auto& grant) {
    rules.Ask<HardGates>().Cmd_ConsumeHardGatePassReward(pass, grant.transaction, grant.parentStep);
  };
  kind.storeInBundle = [](auto& pass, auto& bundle) {
    auto record = RewardRecords::ForTemplate(pass.Root(), pass);
    record->Source = bundle.source;
    return record;
  };
  kind.amount = [](auto& pass) { return int(pass.durationMsecs / 1000); };
  kind.entryKey = [](auto&) { return &HardGatePassRewardTemplate::info; };
  kind.entryAddsUp = false;
  return kind;
}

static RewardKind SeasonSong() {
  RewardKindOf<SeasonSongRewardTemplate> kind;
  kind.give = [](auto&, RewardSystem& rules, auto& grant) {
    rules.Ask<SeasonCmds>().Cmd_ClaimSeasonSongReward(&grant.transaction, grant.parentStep);
  };
  kind.hasContent = [](auto&, RewardSystem& rules) { return rules.Ask<SeasonCmds>().HasSeasonSongToGive(); };
  kind.entryKey = [](auto&) { return &SeasonSongRewardTemplate::info; };
  return kind;
}

static RewardKind SeasonLevels() {
  RewardKindOf<SeasonLevelRewardTemplate> kind;
  kind.give = [](auto& levels, RewardSystem& rules, auto& grant) {
    rules.Ask<SeasonCmds>().Cmd_AddSeasonLevels(levels.NumLevels, &grant.transaction, grant.parentStep);
  };
  return kind;
}

static RewardKind SeasonPass() {
  RewardKindOf<SeasonPremiumPassRewardTemplate> kind;
  kind.give = [](auto& pass, RewardSystem& rules, auto& grant) {
    rules.Ask<SeasonCmds>().Cmd_ClaimPremiumPass(pass, &grant.transaction, grant.parentStep, grant.source);
  };
  return kind;
}

static RewardKind LiveOpsBundle() {
  RewardKindOf<LiveOpsBundleRewardTemplate> kind;
  kind.give = [](auto& bundle, RewardSystem& rules, auto& grant) { rules.AddLiveOpsBundle(bundle, grant); };
  return kind;
}

static RewardKind CosmeticBox() {
  RewardKindOf<CosmeticGachaBoxRewardTemplate> kind;
  kind.name = "Cosmetic Reward";
  kind.isCosmetic = true;
  kind.give = [](auto& box, RewardSystem& rules, auto& grant) {
    rules.Ask<CosmeticRewardsSystem>().Cmd_UnlockCosmetic(box, &grant.transaction, grant.parentStep, grant.source);
  };
  const auto store = [](auto& box, auto&) {
    auto record = New<model::CosmeticGachaBoxRewardTO>(box.Root());
    record->cosmeticGachaBoxTemplate = &box;
    record->Source = RewardSource::IAP;
    return record;
  };
  kind.store = store;
  kind.storeInBundle = store;
  kind.hasContent = [](auto& box, RewardSystem& rules) {
    return rules.Ask<CosmeticRewardsSystem>().HasContentToBeRewarded(box);
  };
  return kind;
}

// An item that a player can own only once.
template <class TReward, class TRecord, class TItem>
static RewardKind CosmeticItem(const char* name, CosmeticType type, std::function<std::uint32_t(const TReward&)> idOf,
                               TItem* (TReward::*item)() const, void (TRecord::*setItem)(TItem*)) {
  RewardKindOf<TReward> kind;
  kind.name = name;
  kind.isCosmetic = true;
  kind.give = [=](auto& reward, RewardSystem& rules, auto& grant) { rules.AddCosmetic(type, idOf(reward), grant); };
  const auto store = [=](auto& reward, auto&) {
    auto record = New<TRecord>(reward.Root());
    std::invoke(setItem, *record, std::invoke(item, reward));
    record->Source = RewardSource::IAP;
    return record;
  };
  kind.store = store;
  kind.storeInBundle = store;
  kind.hasContent = [=](auto& reward, RewardSystem& rules) { return rules.IsNewCosmetic(type, idOf(reward)); };
  kind.replace = [=](auto& reward, RewardSystem& rules) { return rules.FindOtherCosmetics(type, idOf(reward)); };
  return kind;
}

static RewardKind Emoji() {
  const auto idOf = [](const EmojiRewardTemplate& reward) {
    const auto* emojis = reward.Root().GetDb<liveopsemojiconfig::LiveOpsEmojiConfig>();
    const auto* emoji = LiveOpsConfigExtensions::ResolveEmojiFromEmojiRewardTemplate(emojis, &reward);
    return emoji ? emoji->id : 0;
  };
  return CosmeticItem<EmojiRewardTemplate>(
      "Emoji Reward", CosmeticType::Emoji, idOf, &EmojiRewardTemplate::emoji, &model::EmojiRewardTO::set_emojiTemplate);
}

static RewardKind ProfileIcon() {
  using T = ProfileIconRewardTemplate;
  return CosmeticItem<T>("Profile Icon Reward", CosmeticType::ProfileIcon, &T::profileIcon_id, &T::profileIcon,
                         &model::ProfileIconRewardTO::set_profileIconTemplate);
}

static RewardKind CallingCard() {
  using T = CallingCardRewardTemplate;
  return CosmeticItem<T>("Calling Card Reward", CosmeticType::CallingCard, &T::callingCard_id, &T::callingCard,
                         &model::CallingCardRewardTO::set_callingCardTemplate);
}

static RewardKind TrackSkin() {
  using T = TrackSkinRewardTemplate;
  return CosmeticItem<T>("Track Skin Reward", CosmeticType::TrackSkin, &T::trackSkin_id, &T::trackSkin,
                         &model::TrackSkinRewardTO::set_trackSkinTemplate);
}

const RewardKind* RewardKind::Find(const TypeInfo& type) {
  static const std::vector<RewardKind> kinds{
      Money(),        Song(),        Box(),          Cards(),      FeaturedSong(),  Venue(),
      HardGatePass(), SeasonSong(),  SeasonLevels(), SeasonPass(), LiveOpsBundle(), CosmeticBox(),
      Emoji(),        ProfileIcon(), CallingCard(),  TrackSkin()};
  for (const RewardKind& kind : kinds)
    if (kind.type == &type) return &kind;
  return nullptr;
}

const RewardKind& RewardKind::Of(const Reward& reward) {
  static const RewardKind unknown;
  const RewardKind* kind = Find(reward.Type());
  return kind ? *kind : unknown;
}

}  // namespace lumaro::logic
