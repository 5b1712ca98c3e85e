#include "logic/campaign/CampaignKinds.h"
#include "logic/campaign/CampaignRewards.h"
#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/rewards/RewardRecords.h"
#include "logic/rewards/RewardSystem.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/config/boxes.h"

namespace lumaro::logic {

using namespace config;

static RewardKind Money() {
  RewardKindOf<CurrencyRewardTemplate> kind;
  kind.name = "Currency Reward";
  kind.give = [](auto& money, RewardSystem& rules, auto& grant) {
    rules.Ask<CampaignRewards>().AddCurrency(money.Currency(), money.Amount, grant);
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

static RewardKind NamedSong() {
  RewardKindOf<BeatmapRewardTemplate> kind;
  kind.give = [](auto& song, RewardSystem& rules, auto& grant) {
    rules.Ask<CampaignRewards>().AddBeatmap(song.Beatmap(), RewardSystem::GetBeatmapRewardSource(grant.source), grant);
  };
  kind.store = [](auto& song, auto&) { return RewardRecords::ForBeatmap(song.Root(), song); };
  kind.storeInBundle = [](auto& song, auto& bundle) {
    auto record = RewardRecords::ForBeatmap(song.Root(), song);
    record->RewardedSource = bundle.songSource;
    record->Source = bundle.source;
    return record;
  };
  kind.hasContent = [](auto& song, RewardSystem& rules) {
    return rules.Ask<CampaignRewards>().IsNewSong(song.Beatmap());
  };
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
  kind.give = [](auto& box, RewardSystem& rules, auto& grant) {
    rules.Ask<CampaignRewards>().AddGachaBox(box.GachaBox(), grant);
  };
  kind.store = [](auto& box, RewardSystem& rules) {
    auto record = New<model::GachaBoxRewardTO>(box.Root());
    if (box.GachaBox()) record->GachaBox = rules.Ask<GachaBoxSystem>().GenerateGachaBox(*box.GachaBox());
    return record;
  };
  kind.storeInBundle = [](auto& box, auto& bundle) {
    auto record = New<model::GachaBoxRewardTO>(box.Root());
    record->GachaBox = bundle.fillBox(box.GachaBox());
    return record;
  };
  kind.hasContent = [](auto& box, RewardSystem& rules) {
    return box.GachaBox() && rules.Ask<GachaBoxSystem>().HasSongToGiveFromGachaBox(*box.GachaBox());
  };
  kind.replace = [](auto& box, RewardSystem& rules) -> Ptr<BaseRewardTemplate> {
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
    rules.Ask<CampaignRewards>().AddCardGachaBox(cards.card(), cards.amount, grant);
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

std::vector<RewardKind> CampaignRewardKinds() {
  return {Money(), NamedSong(), Box(), Cards(), FeaturedSong(), Venue(), HardGatePass()};
}

// ---- The stored ones

using namespace model;

static StoredRewardKind StoredMoney() {
  StoredRewardKindOf<CurrencyRewardTO> kind;
  kind.give = [](auto& money, RewardSystem& rules, auto& grant) {
    if (money.Currency)
      rules.Ask<CampaignRewards>().AddCurrency(money.Currency->currency(), money.Currency->amount, grant);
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
    rules.Ask<CampaignRewards>().AddBeatmap(
        song.Beatmap(), hasOwnSource ? song.RewardedSource : RewardSystem::GetBeatmapRewardSource(grant.source), grant);
  };
  kind.hasContent = [](auto& song, RewardSystem& rules) {
    return rules.Ask<CampaignRewards>().IsNewSong(song.Beatmap());
  };
  kind.toTemplate = [](auto& song) {
    auto shown = New<config::BeatmapRewardTemplate>(song.Root());
    shown->Beatmap_id = song.Beatmap_id;
    return shown;
  };
  return kind;
}

static StoredRewardKind StoredBox() {
  StoredRewardKindOf<GachaBoxRewardTO> kind;
  kind.give = [](auto& box, RewardSystem& rules, auto& grant) {
    rules.Ask<CampaignRewards>().AddGachaBoxRewardFromTO(box, grant);
  };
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
    rules.Ask<CampaignRewards>().AddCardGachaBox(cards.Card(), cards.amount, grant);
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
  kind.give = [](auto& featured, RewardSystem& rules, auto& grant) {
    rules.Ask<CampaignRewards>().AddFeaturedSong(featured, grant);
  };
  kind.toTemplate = [](auto& featured) {
    auto shown = New<config::FeaturedSongRewardTemplate>(featured.Root());
    shown->BeatmapPicker = featured.BeatmapPicker;
    return shown;
  };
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

std::vector<StoredRewardKind> StoredCampaignRewardKinds() {
  return {StoredMoney(), StoredSong(), StoredBox(), StoredCards(), StoredFeaturedSong(), StoredUnlimitedPlay()};
}

}  // namespace lumaro::logic
