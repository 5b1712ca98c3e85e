#pragma once
// A small game for testing the rules: real rules, a little content, and a clock that tests move. Client and server each
// have their own.
#include "core/time/Clock.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/ServerExecutorUtils.h"
#include "logic/platform/VexorErrorCodes.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/SongEvents.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/rules/StubExternalLogicInstaller.h"
#include "logic/rules/VexorGameSetup.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "logic/song/commands/ContinueRhythmGame_VexorAuditCmd.h"
#include "logic/song/commands/RhythmGameEnded_VexorAuditCmd.h"
#include "logic/song/commands/RhythmGameIntro_VexorAuditCmd.h"
#include "model/config/boxes.h"
#include "model/config/campaign.h"
#include "model/config/common.h"
#include "model/config/events.h"
#include "model/config/features.h"
#include "model/config/flags.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/interface.h"
#include "model/config/milestones.h"
#include "model/config/onboarding.h"
#include "model/config/requirements.fwd.h"
#include "model/config/rewards.h"
#include "model/config/scoring.h"
#include "model/config/shop.h"
#include "model/config/tracks.h"
#include "model/liveopsbundleconfig.h"
#include "model/liveopsdeeplinkrewardconfig.h"
#include "model/liveopsemojiconfig.h"
#include "model/liveopseventconfig.h"
#include "model/liveopsprofileiconconfig.h"
#include "model/liveopstrackskinconfig.h"
#include "model/payment.config.h"
#include "model/songconfig.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.commands/song.fwd.h"
#include "model/vantor.liveopscallingcardsconfig.h"
#include "model/vantor.liveopsseasonsconfig.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

// A command whose result only the server knows: the player's place in a battle. The player gets as many gems as the
// number of the place.
using EndBattleRequest = commands::EndShowdown_VexorRpcReq;
using EndBattleResponse = commands::EndShowdown_VexorRpcResp;
class EndBattleCommand final : public RpcCommandWithContext<VexorContext, EndBattleRequest, EndBattleResponse> {
 public:
  static inline Static<ResponseCallback*> waiting;  // if set, keeps the answer until the test sends it
  static inline Static<bool> broken;

  VexorResult ExecuteRequestOnBoth(VexorContext&, const EndBattleRequest&) override { return {}; }
  void GenerateResponseOnServer(VexorContext&, const EndBattleRequest& request, ResponseCallback callback) override {
    if (*broken) throw Error("broken content");
    if (*waiting) {
      **waiting = callback;
      return;
    }
    auto response = New<EndBattleResponse>(request.Root());
    response->playerPosition = 5;
    callback(VexorResponseResult::CreateResponse(response));
  }
  VexorResult ExecuteResponseOnBoth(VexorContext& context, const EndBattleRequest&,
                                    const EndBattleResponse& response) override {
    auto transaction = context.DiContainer()->Create<Transaction>();
    currencies->Increase(currencies->HardCurrencyDefinition(), response.playerPosition, transaction.get());
    transaction->Complete();
    return {};
  }

 private:
  Inject<UserCurrencies> currencies;
};

// The real rules with a little content. New players get 1,000 gems and the song "kites".
class SmallGame final : public VexorGameSetup {
 public:
  explicit SmallGame(Ref<FixedClock> clock) : VexorGameSetup({}, clock), clock(clock) {
    AddDatabases();
    AddCurrencies();
    AddSongs();
    AddGrades();
    AddRetryPrices();
    AddCampaign();
    cmdsRegistry.Register<EndBattleRequest, EndBattleResponse, EndBattleCommand>();
  }

  template <class... T> void AddCommand() { cmdsRegistry.Register<T...>(); }

  // Each song gives 40 coins, and 100 coins fill a slot. The box in it contains one song and opens after an hour. One
  // gem shortens this by a minute. Every third box contains three cards instead, and three cards give a song.
  void AddRecordBoxes() {
    for (std::uint32_t id = 3; id <= 9; ++id) AddSong(id, Concat("song ", id));
    for (config::VenueTemplate& venue : config->Venues) venue.numCampaignSongs = 9;
    auto pay = New<config::CurrencyRewardTemplate>(root);
    pay->Currency_id = 2;
    pay->Amount = 40;
    config->TopOfFunnelConfig->RewardForCheckPointReached.Add(pay);

    auto settings = config->CampaignGachaBoxesSettings = New<config::CampaignGachaBoxesSettings>(root);
    for (std::uint32_t id : {1, 2}) AddRow<config::CampaignGachaBoxSlotTemplate>(config->CampaignGachaBoxSlots, id);
    settings->slots_id = {1, 2};
    settings->boxOpeningSkipCurrency_id = 1;
    auto gemPerMinute = New<config::CurrencyConversionLookup>(root);
    gemPerMinute->multiplier = 1 / 60.f;
    settings->boxOpeningSkipCosts.Add(gemPerMinute);
    auto price = New<config::RequirementAndValue>(root);
    price->value = 100;
    settings->startCountdownAmountList.Add(price);

    auto addBox = [&](std::uint32_t id, const char* label, int everyNth) {
      auto box = AddRow<config::GachaBoxTemplate>(config->GachaBoxTemplates, id);
      box->idLabel = label;
      box->set_CampaignBoxCountdownDuration(TimeSpan::FromMilliseconds(3'600'000));
      auto turn = New<config::CampaignGachaBoxCadenceDefinition>(root);
      turn->Cadence = everyNth - 1;
      box->Cadence.Add(turn);
      return box;
    };
    auto onePerBox = [&](auto box) {
      box->BeatmapPicker = New<config::BeatmapPickerTemplate>(root);
      box->BeatmapPicker->PullCount = 1;
      auto group = New<config::BeatmapPickerSelectionGroupTemplate>(root);
      group->AvailableSongs = true;
      group->BeatmapCount = -1;
      box->BeatmapPicker->SelectionGroups.Add(group);
    };
    onePerBox(addBox(1, "vinyl", 1));
    onePerBox(addBox(3, "jazz case", 1));
    auto cards = addBox(2, "cards", 3);
    cards->DropCards = New<config::CardGachaBoxOptions>(root);
    auto three = New<model::CardAndCountTO>(root);
    three->card_id = 1;
    three->count = 3;
    cards->DropCards->fixedCards.Add(three);
    cards->DropCards->fixedOptions_id = {AddRow<config::CardPickerTemplate>(config->CardPickers, 1u)->id};
    AddRow<config::CardTemplate>(config->Cards, 1u)->difficulty_id = 1;
    auto jazz = AddRow<config::CaseTemplate>(config->CardBoxes, 1u);
    jazz->card_id = 1;
    jazz->gachaBoxToGenerate_id = 3;
    jazz->countRequiredToOpenCase = {3};
    config->CaseSettings = New<config::CaseSettings>(root);
    config->CaseSettings->allCardBoxes_id = {1};
    config->GachaBoxSettings = New<config::GachaBoxSettings>(root);
    config->GachaBoxSettings->GachaBoxPriority_id = {2, 1};
    config->GachaBoxSettings->OpenedGachaBoxHistorySize = 20;
  }

  // Lets the first of these boxes choose a wished song when it is opened. One wish is enough.
  void FillVinylWithWishes() {
    config->WishlistSettings = New<config::WishlistSettings>(root);
    config->WishlistSettings->minimumNumLikedBeatmapsToOpenWishlistBox = 1;
    config::GachaBoxTemplate& vinyl = config->GachaBoxTemplates[0];
    vinyl.PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
    vinyl.BeatmapPicker->SelectionGroups[0].AvailableSongs = false;
    vinyl.BeatmapPicker->SelectionGroups[0].LikedSongs = true;
  }

  // Levels at 0, 100 and 200 points. Each gives 5 gems, and 50 more with the pass, which costs 20. A play with at least
  // one star gives 60 points.
  void AddSeason() {
    auto points = AddRow<config::CurrencyDefinition>(config->Currencies, 4u);
    points->idLabel = "Points";
    auto settings = config->SeasonSettings = New<config::SeasonSettingsTemplate>(root);
    settings->pointsCurrency_id = 4;
    settings->skipLevelCost = CurrencyAmounts::Create(*gems, 30);
    auto pay = New<config::DifficultyGradeAndValue>(root);
    pay->Difficulty_id = pay->Grade_id = 1;
    pay->Value = 60;
    settings->pointsMapping.Add(pay);
    SwitchOn(&config::FeatureFlagsConfig::SeasonsEnabled_id);

    auto season = AddRow<vantor::liveopsseasonsconfig::LiveOpsSeasonTemplate>(
        root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons, 7u);
    season->enabled = true;
    season->premiumPassPricePoint_id = AddPrice(20);
    season->endTimeMsecs = clock->Now().UnixMilliseconds() + 1'000'000;
    for (int level = 0; level < 3; ++level) {
      auto rung = New<vantor::liveopsseasonsconfig::LiveOpsSeasonLevel>(root);
      rung->pointsRequired = 100 * level;
      rung->freeReward = Money(5);
      rung->premiumReward = Money(50);
      season->levels.Add(rung);
    }
  }
  Ptr<config::CurrencyRewardTemplate> Money(int amount, std::uint32_t currency = 1) {
    auto reward = New<config::CurrencyRewardTemplate>(root);
    reward->Currency_id = currency;
    reward->Amount = amount;
    return reward;
  }
  std::uint32_t AddPrice(int amount) {  // in gems
    auto price =
        AddRow<config::SkuMappingGameCurrency>(config->SkuMapping, std::uint32_t(config->SkuMapping.size()) + 1);
    price->currency = CurrencyAmounts::Create(*gems, amount);
    return price->id;
  }
  std::uint32_t AddStorePrice(std::string sku) {  // in real money
    AddRow<payment::config::IAPSkuTemplate>(config->IAPSkus, sku);
    auto price = AddRow<config::SkuMappingIAP>(config->SkuMapping, std::uint32_t(config->SkuMapping.size()) + 1);
    price->defaultIAPSku_id = std::move(sku);
    return price->id;
  }
  void SwitchOn(std::string config::FeatureFlagsConfig::* feature) { (*config->FeatureFlags).*feature = "everywhere"; }

  // Returns a player without a running session, who owns "kites".
  Ptr<MyProfileTO> NewProfile() {
    auto profile = New<MyProfileTO>(root);
    profile->beatmaps = New<model::BeatmapsTO>(root);
    auto owned = New<model::BeatmapTO>(root);
    owned->template_id = 1;
    owned->Version = 1;
    profile->beatmaps->beatmaps.Add(owned);
    return profile;
  }

  Ptr<StartSessionRequest> NewSession() {
    auto request = New<commands::StartVexorSessionRequest>(root);
    request->clide = "mia";
    request->session = New<model::PlayerSessionTO>(root);
    return request;
  }

  // Creates the rules for a profile, without a session.
  Ref<VexorContext> NewContext(Ptr<MyProfileTO> profile, Ref<IVexorEventDispatcher> events = {}) {
    auto context = New<VexorContext>(this, profile, events);
    context->SetupDiContainer(external.get());
    context->DiContainer()->Initialize();
    context->Time().SetExecutionTimestamp(clock->Now());
    return context;
  }

  DrovikRoot root;  // must live longer than the records below
  Ref<FixedClock> clock;
  Ptr<GameConfig> config;
  Ptr<SongConfig> songs;
  Ptr<config::CurrencyDefinition> gems, coins, stars;
  Ref<StubExternalLogicInstaller> external = New<StubExternalLogicInstaller>("test");

 private:
  template <class TDatabase> Ptr<TDatabase> AddDatabase() {
    databases.push_back(New<TDatabase>(root));
    return Ptr<TDatabase>(static_cast<TDatabase*>(databases.back().get()));
  }
  template <class Row, class Rows, class Id> Ptr<Row> AddRow(Rows& rows, Id id) {
    auto row = New<Row>(root);
    row->id = id;
    rows.Add(row);
    return row;
  }

  void AddDatabases() {
    config = AddDatabase<GameConfig>();
    songs = AddDatabase<SongConfig>();
    AddDatabase<liveopsbundleconfig::LiveOpsBundleConfig>();
    AddDatabase<liveopseventconfig::LiveOpsEventConfig>();
    AddDatabase<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig>();
    AddDatabase<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>();
    AddDatabase<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>();
    AddDatabase<liveopsprofileiconconfig::LiveOpsProfileIconConfig>();
    AddDatabase<liveopstrackskinconfig::LiveOpsTrackSkinConfig>();
    AddDatabase<liveopsemojiconfig::LiveOpsEmojiConfig>();
    config->TopOfFunnelConfig = New<config::TopOfFunnelConfigTemplate>(root);
    config->FrontEndConfig = New<config::FrontEndConfigTemplate>(root);
    config->FtueConfig = New<config::FtueConfig>(root);
    config->FeatureFlags = New<config::FeatureFlagsConfig>(root);
    AddRow<config::FeatureFlagGroup>(config->FeatureFlagGroups, "everywhere")
        ->matches.Add(New<config::DeviceFilter>(root));
    config->Config = New<config::Config>(root);
    config->Config->headerValidationsEnabled = true;
  }

  void AddCurrencies() {
    auto add = [&](std::uint32_t id, const char* label) {
      auto currency = AddRow<config::CurrencyDefinition>(config->Currencies, id);
      currency->idLabel = label;
      return currency;
    };
    gems = add(1, "Gems");
    coins = add(2, "Coins");
    stars = add(3, "Stars");
    config->CommonCurrencies = New<config::CommonCurrencies>(root);
    config->CommonCurrencies->HardCurrency_id = 1;
    config->CommonCurrencies->SoftCurrency_id = 2;
    config->CommonCurrencies->StarsCurrency_id = 3;
    config->FtueConfig->StartingCurrencyRewards = New<config::BaseRewardCollectionTemplate>(root);
    auto gift = New<config::CurrencyRewardTemplate>(root);
    gift->Currency_id = 1;
    gift->Amount = 1000;
    config->FtueConfig->StartingCurrencyRewards->Rewards.Add(gift);
    auto song = New<config::BeatmapRewardTemplate>(root);
    song->Beatmap_id = 1;
    config->FtueConfig->StartingCurrencyRewards->Rewards.Add(song);
  }

  // Adds two songs with 1,000 points and the same chart.
  void AddSongs() {
    AddRow<config::SongDifficulty>(songs->SongDifficulties, 1u);
    auto shown = New<config::DisplayScoreMaxValueForDifficulty>(root);
    shown->Difficulty_id = 1;
    shown->MaxScore = 1000;
    config->TopOfFunnelConfig->DisplayScoresForDifficulty.Add(shown);
    auto variant = AddRow<config::BeatmapVariant>(songs->BeatmapVariants, 1u);
    variant->Difficulty_id = 1;
    variant->MaxScore = 500;
    AddSong(1, "kites");
    AddSong(2, "moths");
  }
  void AddSong(std::uint32_t id, std::string label) {
    auto song = AddRow<config::SongTemplate>(songs->Songs, id);
    song->LegalState = config::LegalState::Approved;
    auto beatmap = AddRow<config::BeatmapTemplate>(songs->Beatmaps, id);
    song->idLabel = beatmap->idLabel = std::move(label);
    beatmap->availability = config::BeatmapAvailability::InCampaign;
    beatmap->Song_id = id;
    beatmap->BeatmapVariantReference_id = 1;
  }

  // One star at 300 points, two at 600, and the medal at 900.
  void AddGrades() {
    for (int rank : {3, 1, 2}) {
      auto grade = AddRow<config::Grade>(config->Grades, std::uint32_t(rank));
      grade->rank = grade->starsForAchievingGrade = rank;
      auto required = New<config::RequiredScoreFractionForDifficulty>(root);
      required->Difficulty_id = 1;
      required->RequiredScoreFraction = 0.3f * float(rank);
      grade->requiredScoreFractions.Add(required);
    }
    config->FrontEndConfig->MedalGrades_id = {3};
  }

  // Continuing costs 10 gems, then 25, then 50 each time. It is not possible before the first star. Players without
  // gems continue for free.
  void AddRetryPrices() {
    auto retry = New<config::RetryGameplayTemplate>(root);
    retry->StarCountBeforeRetryCost = 1;
    for (int price : {10, 25, 50}) {
      auto entry = New<config::RetryGameplayOptionEntry>(root);
      entry->HardCurrencyCost = price;
      retry->Entries.Add(entry);
    }
    config->TopOfFunnelConfig->RetryGameplayOptions.Add(retry);
    auto beginner = AddRow<config::RequirementTemplate>(config->SharedRequirements, "beginner");
    auto noGems = New<config::RequireCurrency>(root);
    noGems->currency_id = 1;
    noGems->comparer = config::ComparisonOperator::Equal;
    beginner->requirements.Add(noGems);
    config->FtueConfig->freeGemSkipRequirement_id = "beginner";
  }

  // One campaign for all players. The venue "club" has both songs, and "arena" opens with two stars.
  void AddCampaign() {
    AddRow<config::LocalisedCampaignTemplate>(config->LocalisedCampaigns, "default");
    AddRow<config::LocalisedCampaignMapping>(config->LocalisedCampaignMappings, "default")->Campaign_id = "default";
    config->LocalisedCampaignSettings = New<config::LocalisedCampaignSettings>(root);
    config->LocalisedCampaignSettings->DefaultCampaignMapping_id = "default";
    for (std::uint32_t id : {1, 2}) {
      auto venue = AddRow<config::VenueTemplate>(config->Venues, id);
      venue->idLabel = id == 1 ? "club" : "arena";
      venue->numCampaignSongs = 2;
      auto milestone = AddRow<config::StarMilestoneTemplate>(config->StarMilestones, id);
      milestone->idLabel = venue->idLabel;
      milestone->starsRequired = id == 1 ? 0 : 2;
      auto reward = New<config::VenueRewardTemplate>(root);
      reward->Venue_id = id;
      milestone->reward = reward;
    }
  }

  std::vector<Ptr<DrovikDatabase>> databases;
};

inline Ptr<VexorCmdAudit> Continue(SmallGame& game, int starIndex, int retryCount) {
  auto audit = New<commands::ContinueRhythmGame_VexorAudit>(game.root);
  audit->starIndex = starIndex;
  audit->retryCount = retryCount;
  return audit;
}

inline Ptr<VexorCmdAudit> Intro(SmallGame& game, std::uint32_t song) {
  auto audit = New<commands::RhythmGameIntro_VexorAudit>(game.root);
  audit->song_id = song;
  return audit;
}

inline Ptr<VexorCmdAudit> Start(SmallGame& game, std::uint32_t song, const char* playId) {
  auto audit = New<commands::RhythmGameStarted_VexorAudit>(game.root);
  audit->song_id = song;
  audit->uniqueId = playId;
  return audit;
}

// Without a score, the player has left the song.
inline Ptr<VexorCmdAudit> End(SmallGame& game, std::uint32_t song, std::optional<int> score, int streak = 0) {
  auto audit = New<commands::RhythmGameEnded_VexorAudit>(game.root);
  audit->song_id = song;
  audit->maxStreak = streak;
  audit->resultType = score ? commands::SongResultType::TotallyComplete : commands::SongResultType::Quit;
  if (!score) return audit;
  audit->score = New<config::BeatmapScore>(game.root);
  audit->score->absoluteScore = *score;
  audit->score->normalizedScore = *score / 1000.0;
  return audit;
}

}  // namespace lumaro::logic
