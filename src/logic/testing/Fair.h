#pragma once
#include "logic/testing/SmallGame.h"
#include "model/config/ads.h"
#include "model/config/cosmetics.h"
#include "model/config/promos.h"
#include "model/config/rewards.fwd.h"

namespace lumaro::logic {

// Adds all other content to the small test game, valid for the next weeks: events, offers, ads and presents.
class Fair {
 public:
  explicit Fair(SmallGame& game) : game(game), config(*game.config), root(game.root) {
    game.AddRecordBoxes();
    game.AddSeason();
    config.ShopSettings = New<config::ShopSettings>(root);
    for (auto feature :
         {&Features::LiveOpsEventsEnabled_id, &Features::LiveOpsTotaliserEvent_id,
          &Features::SongLeaderboardLiveOpsEvent_id, &Features::AdTotaliserEnabled_id, &Features::VideoAdsEnabled_id,
          &Features::LiveOpsBundlesEnabled_id, &Features::FeaturedSongEnabled_id, &Features::ThemedBoxesEnabled_id})
      game.SwitchOn(feature);
    AddShopItems();
    AddOffers();
    AddBundles();
    AddEvents();
    AddAds();
    AddCosmetics();
    AddLink();
  }

 private:
  using Features = config::FeatureFlagsConfig;
  template <class TRow> Ptr<TRow> Add(auto& table, auto id) {
    auto row = New<TRow>(root);
    row->id = id;
    table.Add(row);
    return row;
  }
  template <class TRecord> void ForTheNextWeeks(TRecord& record) {
    record.set_startTime(game.clock->Now());
    record.set_endTime(game.clock->Now() + TimeSpan::FromHours(24 * 20));
  }
  Ptr<config::BaseRewardCollectionTemplate> Rewards(std::initializer_list<Ptr<config::BaseRewardTemplate>> rewards) {
    auto collection = New<config::BaseRewardCollectionTemplate>(root);
    for (auto& reward : rewards) collection->Rewards.Add(reward);
    return collection;
  }
  Ptr<config::GachaBoxRewardTemplate> Vinyl() {
    auto box = New<config::GachaBoxRewardTemplate>(root);
    box->GachaBox_id = 1;
    return box;
  }

  void AddShopItems() {
    auto shelf = New<config::ShopItemCollection>(root);
    shelf->ShopCategories_id = {1};
    shelf->CollectionInfo = New<config::ShopItemCollectionInfo>(root);
    shelf->CollectionInfo->ContributesToShopRooster = true;
    config.ShopSettings->ShopItemCollections.Add(shelf);
    Add<config::ShopCategoryTemplate>(config.ShopCategories, 1u);
    for (std::uint32_t id : {1, 2, 3}) {
      auto purchasable = Add<config::InGameCurrencyPurchasableTemplate>(config.Purchasables, id);
      if (id != 2) purchasable->Cost = CurrencyAmounts::Create(*game.gems, 10);
      purchasable->Rewards =
          id == 1   ? Rewards({game.Money(100, 2)})
          : id == 2 ? Rewards({game.Money(5)})
                    : Rewards({Vinyl()});
      auto item = Add<config::ShopItemTemplate>(config.ShopItems, id);
      item->ShopCategory_id = 1;
      item->PurchasableTemplate_id = id;
      item->MaximumPurchaseCount = int(id);
      item->repeatsDaily = true;
      item->set_ShowBeginTime(game.clock->Now());
      item->set_ShowEndTime(game.clock->Now() + TimeSpan::FromHours(24 * 10 * id));
    }
  }
  void AddOffers() {
    auto daily = New<config::TimeCycleTemplate>(root);
    daily->set_duration(TimeSpan::FromHours(24));
    auto featured = config.ShopSettings->FeaturedSongSettings = New<config::ShopFeaturedSongSettings>(root);
    featured->cycleSettings = daily;
    featured->pricePoint_id = game.AddPrice(10);
    featured->beatmapPicker = config.GachaBoxTemplates[0].BeatmapPicker;
    auto themed = config.ShopSettings->ThemeBoxSettings = New<config::ShopThemeBoxSettings>(root);
    themed->cycleSettings = daily;
    themed->pickCount = 1;
    auto box = Add<config::ShopThemedBoxTemplate>(config.ShopThemedBoxes, 1u);
    box->pickCount = 2;
    box->songPool = config::BeatmapPoolType::Everything;
    box->cost = CurrencyAmounts::Create(*game.gems, 10);
  }
  void AddBundles() {
    auto& bundles = *root.GetDb<liveopsbundleconfig::LiveOpsBundleConfig>();
    auto group = Add<liveopsbundleconfig::LiveOpsBundleGroupTemplate>(bundles.LiveOpsBundleGroups, 1u);
    group->startTimeMsecs = game.clock->Now().UnixMilliseconds();
    for (std::uint32_t id : {1, 2}) {
      auto bundle = Add<liveopsbundleconfig::GenericLiveOpsBundleTemplate>(bundles.LiveOpsBundles, id);
      bundle->pricePoint_id = game.AddPrice(10);
      bundle->allowInBundleGroup = true;
      bundle->rewards.Add(game.Money(id == 1 ? 3 : 5));
      auto turn = New<liveopsbundleconfig::BundleByDuration>(root);
      turn->bundle_id = id;
      turn->durationMsecs = 86'400'000;
      group->bundles.Add(turn);
    }
    bundles.settings = New<liveopsbundleconfig::LiveOpsBundlesSettings>(root);
    bundles.settings->bundleGroupsToUse_id = {1};
  }
  void AddEvents() {
    for (std::uint32_t id : {5, 6}) Add<config::CurrencyDefinition>(config.Currencies, id);
    auto& events = root.GetDb<liveopseventconfig::LiveOpsEventConfig>()->LiveOpsEvents;
    auto shuffle = Add<liveopseventconfig::LiveOpsSongShuffleEventTemplate>(events, 1u);
    ForTheNextWeeks(*shuffle);
    shuffle->numSongs = 3;
    shuffle->numPlays = 50;

    Add<config::LiveOpsEventSongSelectionGroup>(config.LiveOpsEventSongSelectionGroups, 1u);
    auto groups = Add<config::LiveOpsEventSongSelectionGroupSet>(config.LiveOpsEventSongSelectionGroupSets, 1u);
    groups->selections.Add(New<config::EventSongSelectionGrouping>(root));
    groups->selections[0].selectionGroup_id = 1;
    config.LiveOpsTotaliserEventSettings = New<config::LiveOpsTotaliserEventSettings>(root);
    config.LiveOpsTotaliserEventSettings->pointsCurrency_id = 5;
    auto totaliser = Add<liveopseventconfig::LiveOpsTotaliserEventTemplate>(events, 2u);
    ForTheNextWeeks(*totaliser);
    totaliser->songSelectionCriteria = New<liveopseventconfig::EventSongSelectionCriteria>(root);
    totaliser->songSelectionCriteria->selectionGroupSet_id = 1;
    totaliser->songSelectionCriteria->numSongs = 3;
    totaliser->refreshAllSongsGemCost = 2;
    for (int points : {10, 25, 500}) {
      auto reward = New<config::TotaliserReward>(root);
      reward->countRequired = points;
      reward->reward = points == 25 ? Ptr<config::BaseRewardTemplate>(Vinyl()) : game.Money(points / 10);
      totaliser->rewards.Add(reward);
    }

    config.LiveOpsLeaderboardEventSettings = New<config::LiveOpsLeaderboardEventSettings>(root);
    auto room = Add<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(events, 3u);
    ForTheNextWeeks(*room);
    room->numAttempts = 3;
    room->playActiveDurationMsecs = 3'600'000;
    room->spinTicketCost = CurrencyAmounts::Create(*config.GetCurrencyById(6), 1);
    room->segments.Add(New<liveopseventconfig::LiveOpsLeaderboardEventSegement>(root));
    room->segments[0].beatmaps.Add(New<liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet>(root));
    room->segments[0].beatmaps[0].beatmap_id = 1;
    room->gachaRewards = New<config::TieredGachaRewardsSet>(root);
    room->gachaRewards->repeatableTiers.Add(New<config::TieredGachaRewardTier>(root));
    room->gachaRewards->repeatableTiers[0].weight = 1;
    room->gachaRewards->repeatableTiers[0].rewards.Add(game.Money(7));
  }
  void AddAds() {
    config.VideoAdsSettings = New<config::VideoAdsConfigTemplate>(root);
    config.VideoAdsSettings->numberOfDaysToSaveWatchedAdData = 7;
    auto place = Add<config::VideoAdsProfileTemplate>(config.VideoAdsProfiles, "everybody");
    auto picker = New<config::VideoAdsProfilePickerTemplate>(root);
    picker->profile_id = place->id;
    picker->enabled = true;
    config.VideoAdsProfilePickers.Add(picker);
    place->continueGameplaySettings = New<config::VideoAdsContinueGameplaySettings>(root);
    for (auto& entry : config.TopOfFunnelConfig->RetryGameplayOptions[0].Entries) entry.CanUseVideoAd = true;
    auto ladder = Add<config::TotaliserTemplate>(config.TotaliserTemplates, 1u);
    ladder->totalCountRequired = 2;
    for (int count : {2, 1}) {
      auto reward = New<config::TotaliserReward>(root);
      reward->countRequired = count;
      reward->reward = count == 2 ? Ptr<config::BaseRewardTemplate>(Vinyl()) : game.Money(5);
      ladder->rewards.Add(reward);
    }
    place->AdTotaliserSettings = New<config::VideoAdsAdTotaliserSettings>(root);
    place->AdTotaliserSettings->enabled = true;
    place->AdTotaliserSettings->totalisers_id = {1};
    config.AdvertTotaliserSettings = New<config::AdTotaliserSettings>(root);
    config.AdvertTotaliserSettings->adViewCooldownDurationMsecs = 60'000;
    config.AdvertTotaliserSettings->totaliserDurationMsecs = 86'400'000;
  }
  void AddCosmetics() {
    for (std::uint32_t id : {1, 2, 3}) {
      Add<config::CallingCardTemplate>(
          root.GetDb<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>()->CallingCards, id);
      Add<liveopsprofileiconconfig::LiveOpsProfileIconTemplate>(
          root.GetDb<liveopsprofileiconconfig::LiveOpsProfileIconConfig>()->LiveOpsProfileIcons, id);
      Add<liveopstrackskinconfig::LiveOpsTrackSkinTemplate>(
          root.GetDb<liveopstrackskinconfig::LiveOpsTrackSkinConfig>()->LiveOpsTrackSkins, id);
      Add<liveopsemojiconfig::LiveOpsEmojiTemplate>(
          root.GetDb<liveopsemojiconfig::LiveOpsEmojiConfig>()->LiveOpsEmojis, id);
    }
  }
  void AddLink() {
    auto link = Add<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardTemplate>(
        root.GetDb<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig>()->LiveOpsDeeplinkRewards, "1");
    link->idLabel = "Hello";
    link->viewerStatus = liveopsdeeplinkrewardconfig::DeeplinkViewerStatus::Live;
    ForTheNextWeeks(*link);
    link->rewards = Rewards({game.Money(5)});
  }

  SmallGame& game;
  config::GameConfig& config;
  DrovikRoot& root;
};

}  // namespace lumaro::logic
