/*
 * Tests the shop's offers through the commands that a player's actions run. Each test fills the
 * configuration, switches on the flags it needs, and then checks error codes, gems, songs and
 * passes. For real money it takes the purchase data that the shops list for the store, and
 * delivers it unchanged, late or altered. The configuration must be complete before the shops are
 * first asked, because some of them keep the items they have built.
 */
#include "data/ProtoInput.h"
#include "logic/RulesForTests.h"
#include "logic/liveevents/LeaderboardEventBundleBoxSystem.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "logic/shop/offers/EventShops.h"
#include "logic/shop/offers/FeaturedSongSystem.h"
#include "logic/shop/offers/SeasonPassShops.h"
#include "logic/shop/offers/ThemedBoxesShopSystem.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "model/config/flags.h"
#include "model/vantor.commands/seasons.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

namespace {

// Nine songs. The player owns the first one. Offers change every day.
class OffersTest : public PlayerTest {
 protected:
  OffersTest() {
    game->AddRecordBoxes();
    game->config->ShopSettings = New<config::ShopSettings>(game->root);
    daily = New<config::TimeCycleTemplate>(game->root);
    daily->set_duration(TimeSpan::FromHours(24));
  }
  int NumSongs() { return int(Ask<UserBeatmaps>().Songs().size()); }
  // The wait is 1440 minutes, exactly one duration of the daily cycle, so the rotation moves on by
  // one wherever in the cycle the test stands. Time alone does not change the stored offer, so the
  // update command has to follow.
  void NextDay() {
    Wait(24 * 60);
    EXPECT_EQ(Run(New<commands::UpdateShopSystems_VexorAudit>(game->root)), 0);
  }
  // Delivers a paid purchase that cannot be given, and returns what the support learns about it.
  template <class TEvent> TEvent Lose(const Ptr<model::IAPPurchaseData>& purchase) {
    // The cast is to a reference, so another kind of dispatcher throws here instead of giving
    // null. Capturing must begin before the delivery, because the event is sent during it.
    auto& events = dynamic_cast<VexorEventDispatcher&>(Ask<IVexorEventDispatcher>());
    events.SetCapturing(EventCapture::Of<TEvent>());
    // A purchase that cannot be given still ends with code 0. The loss shows only in the captured
    // event, so checking the code alone would prove nothing.
    EXPECT_EQ(Deliver(purchase), 0);
    const std::any report = events.CapturedEvent();
    EXPECT_TRUE(report.has_value()) << purchase->id;
    // Without a report the check above has already failed, and an empty event lets the caller's
    // remaining checks run. A cast of an empty report would throw.
    return report.has_value() ? std::any_cast<TEvent>(report) : TEvent();
  }
  Ptr<config::TimeCycleTemplate> daily;
};

TEST_F(OffersTest, AnotherSongEveryDay) {
  auto settings = game->config->ShopSettings->FeaturedSongSettings = New<config::ShopFeaturedSongSettings>(game->root);
  settings->cycleSettings = daily;
  settings->pricePoint_id = game->AddPrice(10);
  settings->beatmapPicker = game->config->GachaBoxTemplates[0].BeatmapPicker;
  game->SwitchOn(&config::FeatureFlagsConfig::FeaturedSongEnabled_id);
  // Enough for two songs at 10 each. So the later refusals cannot come from a lack of gems.
  GiveGems(20);
  auto& featured = Ask<FeaturedSongSystem>();
  NextDay();
  auto yesterdays = featured.GetActiveShopItem();
  EXPECT_EQ(yesterdays->GameCurrencyCost()->amount, 10);
  EXPECT_EQ(Buy(*yesterdays), 0);
  EXPECT_TRUE(Ask<UserBeatmaps>().IsOwned(yesterdays->Beatmap.get()));
  NextDay();
  auto todays = featured.GetActiveShopItem();
  EXPECT_FALSE(Ask<UserBeatmaps>().IsOwned(todays->Beatmap.get()));
  // This item was kept from the cycle before, and its song is owned by now. The balance after it
  // is 20 - 10 = 10, so the refused attempt cost nothing.
  EXPECT_NE(Buy(*yesterdays), 0);
  EXPECT_EQ(Gems(), 10);

  // An open payment for the offered song hides the offer. The item fetched before that is refused
  // too, or the player could pay for the same song with gems and with money.
  BeginToPayFor(todays->Beatmap->id);
  EXPECT_FALSE(featured.GetActiveShopItem());
  EXPECT_NE(Buy(*todays), 0);
}

TEST_F(OffersTest, BoxesWithSongsOfOneKind) {
  auto settings = game->config->ShopSettings->ThemeBoxSettings = New<config::ShopThemeBoxSettings>(game->root);
  settings->cycleSettings = daily;
  settings->pickCount = 1;
  auto box = New<config::ShopThemedBoxTemplate>(game->root);
  box->id = 1;
  // The box needs five songs that the player can still get. At first there are eight, because one
  // of the nine is owned.
  box->pickCount = 5;
  box->songPool = config::BeatmapPoolType::Everything;
  box->cost = CurrencyAmounts::Create(*game->gems, 10);
  game->config->ShopThemedBoxes.Add(box);
  game->SwitchOn(&config::FeatureFlagsConfig::ThemedBoxesEnabled_id);
  auto buy = [&] {
    auto audit = New<commands::BuyShopThemedBox_VexorAudit>(game->root);
    audit->themeBox_id = 1;
    return Run(audit);
  };
  // The player has no gems yet. That the code is about the price, and not about a missing offer,
  // shows that the box is on sale.
  EXPECT_EQ(buy(), ErrorCodes::ShopThemedBoxes_CanNotAfford);
  GiveGems(20);
  std::vector<Ptr<model::IAPPurchaseData>> purchases;
  // Songs that are being paid for do not count as available. Four of the eight are taken here, and
  // the remaining four are fewer than the five needed.
  for (std::uint32_t song : {2, 3, 4, 5}) purchases.push_back(BeginToPayFor(song));
  EXPECT_TRUE(Ask<ThemedBoxesShopSystem>().GetShopItemsNow().empty()) << "the other songs do not fill the box";
  // Cancelling the payments frees the four songs again, so the next purchase finds eight. It gives
  // five, and with the first song the player then has six.
  for (const auto& cancelled : purchases) Ask<UserPurchasingV2>().Cmd_UntrackPurchase(cancelled->id);
  EXPECT_EQ(buy(), 0);
  EXPECT_EQ(NumSongs(), 6);
  // Only three songs are left, so the box is not worth its price.
  EXPECT_EQ(buy(), ErrorCodes::ShopThemedBoxes_NotOffered);
  // Only the first box was charged: 20 - 10 = 10. The rest would have paid for another box, so the
  // refusal was about the songs.
  EXPECT_EQ(Gems(), 10);
}

// The profile no longer knows the purchase, for example because the store needed weeks.
TEST_F(OffersTest, WhatWasPaidForArrivesAfterItsOfferHasEnded) {
  for (auto flag :
       {&config::FeatureFlagsConfig::LiveOpsEventsEnabled_id, &config::FeatureFlagsConfig::LiveOpsTotaliserEvent_id})
    game->SwitchOn(flag);
  auto event = New<liveopseventconfig::LiveOpsTotaliserEventTemplate>(game->root);
  event->id = 9;
  event->set_startTime(clock->Now());
  event->set_endTime(clock->Now() + TimeSpan::FromHours(1));
  event->boosterShopPricePoint_id = game->AddStorePrice("boosts");
  event->boosterShopRewards.Add(game->Money(7));
  game->root.GetDb<liveopseventconfig::LiveOpsEventConfig>()->LiveOpsEvents.Add(event);

  game->AddSeason();
  auto& seasons = game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons;
  seasons[0].premiumPassPricePoint_id = game->AddStorePrice("pass");
  // The copy is made after the price was set, so the second season is sold as well. That makes
  // three products: the boosts and one pass for each season.
  auto next = DeepCopy(seasons[0]);
  next->id = 8;
  next->seasonNumber = 1;
  next->set_startTime(clock->Now() + TimeSpan::FromHours(24));
  next->set_endTime(clock->Now() + TimeSpan::FromHours(72));
  seasons.Add(next);
  const auto changeSeason = [&] { return Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)); };
  ASSERT_EQ(changeSeason(), 0);

  auto sold = Ask<PurchasingSystemV2>().GetAllPossibleIAPPurchaseDataForSession();
  ASSERT_EQ(sold.size(), 3u);
  const Ptr<model::IAPPurchaseData> boosts = sold[0], pass = sold[1];
  // Two hours are one more than the event lasts. The first purchase therefore arrives after the
  // end of its offer.
  Wait(2 * 60);
  RestartRules();
  EXPECT_EQ(Ask<PurchasingSystemV2>().GetAllPossibleIAPPurchaseDataForSession().size(), 3u)
      << "the store must still know all of them";

  // The altered purchase is a copy, because the original must stay as it was sold for the
  // successful delivery further down.
  auto greedy = DeepCopy(*boosts);
  Cast<model::TotaliserEventBoosterPurchaseDataPayload>(greedy->data.get())->rewards.Add(game->Money(1000));
  game->SwitchOn(&config::FeatureFlagsConfig::SendFailedToRecoverPurchaseAudit_id);
  const auto lost = Lose<TotaliserEvtBoosterShopSystem_PurchaseFailedToRecoverEvent>(greedy);
  EXPECT_EQ(Gems(), 0) << "more than was on offer";
  EXPECT_EQ(lost.EventId, 9u);
  EXPECT_EQ(lost.PricePoint.get(), event->boosterShopPricePoint());

  // No season has the id 99, so no item sells this payload. The report keeps the number from the
  // payload, but has no season to go with it.
  auto ofNoSeason = DeepCopy(*pass);
  Cast<model::PremiumSeasonPassPurchaseDataPayload>(ofNoSeason->data.get())->season_id = 99;
  const auto lostPass = Lose<PremiumSeasonPassShopSystem_PurchaseFailedToRecoverEvent>(ofNoSeason);
  EXPECT_EQ(lostPass.SeasonId, 99u);
  EXPECT_FALSE(lostPass.NullableSeasonTemplate);

  EXPECT_EQ(Deliver(boosts), 0);
  EXPECT_EQ(Gems(), 7);

  // The next season starts only 24 hours after the beginning, and now it is hour 2. Without an
  // active season the reward names the season in the payload, which is 7.
  ASSERT_EQ(changeSeason(), 0);
  EXPECT_EQ(Deliver(pass), 0);
  EXPECT_EQ(profile->seasons->unclaimablePremiumPassSeasons_id, std::vector{7u}) << "for the support";
  // It is now hour 26, and the second season runs from hour 24 to 72. The same purchase for season
  // 7 now unlocks season 8, because an active season takes precedence over the bought one.
  Wait(24 * 60);
  ASSERT_EQ(changeSeason(), 0);
  EXPECT_EQ(Deliver(pass), 0);
  EXPECT_TRUE(Ask<UserSeasons>().PremiumPassActive()) << "the pass of the current season";
}

TEST_F(OffersTest, OnlyWhatWasNeverOnOfferOrIsOfNoUseAnyMoreIsLost) {
  using Flags = config::FeatureFlagsConfig;
  for (auto flag : {&Flags::SendFailedToRecoverPurchaseAudit_id, &Flags::LiveOpsBundlesEnabled_id,
                    &Flags::LiveOpsEventsEnabled_id, &Flags::LeaderboardEventsShop_id})
    game->SwitchOn(flag);
  auto bundle = New<liveopsbundleconfig::CuratedLiveOpsBundleTemplate>(game->root);
  bundle->id = 5;
  bundle->pricePoint_id = game->AddStorePrice("bundle");
  bundle->rewards.Add(game->Money(3));
  game->root.GetDb<LiveOpsBundleConfig>()->LiveOpsBundles.Add(bundle);
  auto contest = New<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(game->root);
  contest->id = 9;
  contest->shopEnabled = true;
  contest->shopPricePoint_id = game->AddStorePrice("tickets");
  contest->shopRewards.Add(game->Money(7));
  // The copy has the same price and rewards. So only the switched-off shop can be the reason why
  // it adds no product.
  auto contestWithoutShop = DeepCopy(*contest);
  contestWithoutShop->id = 10;
  contestWithoutShop->shopEnabled = false;
  for (const auto& event : {contest, contestWithoutShop})
    game->root.GetDb<liveopseventconfig::LiveOpsEventConfig>()->LiveOpsEvents.Add(event);
  game->AddSeason();
  auto booster = New<config::TourPassBoosterTemplate>(game->root);
  booster->pricePoint_id = game->AddStorePrice("booster");
  game->config->TourPassBoosterTemplates.Add(booster);
  // This is a reference to the configuration's own field. Assigning null to it at the end of the
  // test removes the settings for the shop too.
  auto& names = game->config->ShopSettings->PlayerNameChangeSettings;
  names = New<config::PlayerNameChangeSettings>(game->root);
  names->pricePoint_id = game->AddStorePrice("name");
  names->currency_id = game->gems->id;
  names->amount = 1;
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);

  const auto sold = Ask<PurchasingSystemV2>().GetAllPossibleIAPPurchaseDataForSession();
  // These are the bundle, the contest with a shop, the booster and the name change. The season's
  // plain pass adds no store product here, so the third one is the pass with levels.
  ASSERT_EQ(sold.size(), 4u);
  const Ptr<model::IAPPurchaseData> ofBundle = sold[0], ofContest = sold[1], ofPass = sold[2], ofName = sold[3];
  EXPECT_EQ(Deliver(ofBundle), 0);
  EXPECT_EQ(Gems(), 3) << "although the bundle can no longer be sold, because it has no song";
  EXPECT_EQ(Deliver(ofName), 0);
  EXPECT_EQ(Gems(), 4) << "although names cannot be changed now";
  EXPECT_EQ(Deliver(ofPass), 0);
  EXPECT_TRUE(Ask<UserSeasons>().PremiumPassActive());

  // The pass is already active, so the booster cannot be given again. Its shop reports the loss
  // with the same event as the plain pass, and with the season from the payload.
  EXPECT_EQ(Lose<PremiumSeasonPassShopSystem_PurchaseFailedToRecoverEvent>(ofPass).SeasonId, 7u) << "a second pass";
  // The payload now claims the price of the name change for the contents of the bundle. That
  // combination was never on offer, and the report shows the claimed price and not the real one.
  auto cheaper = New<config::LiveOpsDynamicGachaBundleDataSet>(game->root);
  cheaper->price_id = names->pricePoint_id;
  auto dishonest = DeepCopy(*ofBundle);
  Cast<model::LiveOpsBundlePurchaseDataPayload>(dishonest->data.get())->liveOpsDynamicGachaBundleDataSet = cheaper;
  const auto lostBundle = Lose<PurchaseFailedToRecoverEvent>(dishonest);
  EXPECT_EQ(lostBundle.LiveOpsBundleId, 5u);
  EXPECT_EQ(lostBundle.IAPSkuId, "name");
  auto greedy = DeepCopy(*ofContest);
  Cast<model::LeaderboardEventShopPurchaseDataPayload>(greedy->data.get())->rewards.Add(game->Money(1000));
  const auto lostTickets = Lose<LeaderboardEventShopSystem_PurchaseFailedToRecoverEvent>(greedy);
  EXPECT_EQ(lostTickets.LeaderboardEventId, 9u);
  // The report lists the rewards of the delivered payload, 7 and the added 1000, and not those in
  // the configuration.
  EXPECT_EQ(lostTickets.Rewards.size(), 2u);
  // Without settings the name change has neither rewards nor a price. The restart is needed
  // because the shop keeps its offer, and that it was available, once it has built them.
  names = nullptr;
  RestartRules();
  Lose<PremiumSeasonPassShopSystem_PurchaseFailedToRecoverEvent>(ofName);
  EXPECT_EQ(Gems(), 4);
}

TEST_F(OffersTest, NobodyPaysForTwoPassesAtOnce) {
  game->AddSeason();
  auto& seasons = game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons;
  seasons[0].premiumPassPricePoint_id = game->AddStorePrice("pass");
  auto booster = New<config::TourPassBoosterTemplate>(game->root);
  booster->pricePoint_id = game->AddStorePrice("booster");
  game->config->TourPassBoosterTemplates.Add(booster);
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);

  const auto sold = Ask<PurchasingSystemV2>().GetAllPossibleIAPPurchaseDataForSession();
  // The plain pass comes first and the booster second. The rest of the test relies on this order.
  ASSERT_EQ(sold.size(), 2u);
  const auto begin = [&](const Ptr<model::IAPPurchaseData>& purchase) {
    auto audit = New<commands::StartIAPPurchase_VexorAudit>(game->root);
    audit->purchaseData = purchase;
    return Run(audit);
  };
  EXPECT_EQ(begin(sold[0]), 0);
  EXPECT_EQ(begin(sold[1]), ErrorCodes::StartPurchase_NotAllowed);
  // Only the id differs. The payload is still the one that the plain pass sells, so the check for
  // another pass does not object, and yet a second start is refused.
  const auto renamed = DeepCopy(*sold[0]);
  renamed->id = "another name";
  EXPECT_EQ(begin(renamed), ErrorCodes::StartPurchase_NotAllowed);
  Ask<UserPurchasingV2>().Cmd_UntrackPurchase(sold[0]->id);
  EXPECT_EQ(begin(sold[1]), 0) << "the other purchase was cancelled";
  // Now the booster is being paid for, so the plain pass is hidden in turn. The rule works in both
  // directions.
  EXPECT_FALSE(Ask<PremiumSeasonPassShopSystem>().GetActiveShopItem());
}

TEST_F(OffersTest, AnEventSellsTheSongsThatThePlayerLacks) {
  auto event = New<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(game->root);
  event->segments.Add(New<liveopseventconfig::LiveOpsLeaderboardEventSegement>(game->root));
  for (std::uint32_t song : {1, 2, 3}) {
    auto set = New<liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet>(game->root);
    set->beatmap_id = song;
    set->canBuy = song != 3;
    event->segments[0].beatmaps.Add(set);
  }
  // The system is asked for anew in each call, so the lambda keeps no reference to it across the
  // restart below.
  const auto canBuy = [&](std::uint32_t song) {
    return Ask<LeaderboardEventBundleBoxSystem>().CanPotentiallyBuyBeatmap(*event, game->songs->GetBeatmapById(song));
  };
  // Song 2 is not owned and is marked for sale, and the same question succeeds below. So only the
  // flag can be the reason here.
  EXPECT_FALSE(canBuy(2)) << "such sales are off";
  game->SwitchOn(&config::FeatureFlagsConfig::LeaderboardEventGachaPurchaseFlowEnabled_id);
  RestartRules();
  EXPECT_FALSE(canBuy(1)) << "it is owned";
  EXPECT_TRUE(canBuy(2));
  EXPECT_FALSE(canBuy(3)) << "it is not for sale";
  // No cost has been set yet, and that counts as free. The change to 20 is seen without another
  // restart.
  EXPECT_TRUE(Ask<LeaderboardEventBundleBoxSystem>().IsFree(*event));
  event->playlistBundleGemCost = 20;
  EXPECT_FALSE(Ask<LeaderboardEventBundleBoxSystem>().IsFree(*event));
}

}  // namespace

}  // namespace lumaro::logic
