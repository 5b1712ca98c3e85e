#include "logic/RulesForTests.h"
#include "logic/ads/AdRewards.h"
#include "logic/ads/commands/AdCommands.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserShopIAPState.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/shop/ShopOwnedSongRefundsSystem.h"
#include "logic/shop/ShopRoosters.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/UserShopItems.h"
#include "logic/shop/commands/ShopCommands.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "model/payment.config.h"
#include "model/vantor.commands/seasons.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

namespace {

// A shelf with coins for gems, twice; a free item every day; and a box for real money.
class ShopTest : public PlayerTest {
 protected:
  enum Items : std::uint32_t { Coins = 1, Gift = 2, Vinyl = 3 };
  ShopTest() {
    game->AddRecordBoxes();
    auto shelf = New<config::ShopItemCollection>(game->root);
    shelf->ShopCategories_id = {1};
    game->config->ShopSettings = New<config::ShopSettings>(game->root);
    game->config->ShopSettings->ShopItemCollections.Add(shelf);
    auto category = New<config::ShopCategoryTemplate>(game->root);
    category->id = 1;
    game->config->ShopCategories.Add(category);

    auto coins = New<config::InGameCurrencyPurchasableTemplate>(game->root);
    coins->Cost = CurrencyAmounts::Create(*game->gems, 10);
    coins->Rewards = Money(2, 100);
    AddItem(Coins, coins)->MaximumPurchaseCount = 2;
    auto gift = New<config::InGameCurrencyPurchasableTemplate>(game->root);
    gift->Rewards = Money(1, 5);
    auto daily = AddItem(Gift, gift);
    daily->MaximumPurchaseCount = 1;
    daily->repeatsDaily = true;

    auto product = New<config::IAPTemplate>(game->root);
    product->id = "vinyl.for.money";
    product->rewards = New<config::BaseRewardCollectionTemplate>(game->root);
    auto box = New<config::GachaBoxRewardTemplate>(game->root);
    box->GachaBox_id = 1;
    product->rewards->Rewards.Add(box);
    game->config->IAPTemplates.Add(product);
    auto vinyl = New<config::IAPPurchasableTemplate>(game->root);
    vinyl->IAPTemplate_id = product->id;
    AddItem(Vinyl, vinyl);
  }
  Ptr<config::BaseRewardCollectionTemplate> Money(std::uint32_t currency, int amount) {
    auto reward = New<config::CurrencyRewardTemplate>(game->root);
    reward->Currency_id = currency;
    reward->Amount = amount;
    auto rewards = New<config::BaseRewardCollectionTemplate>(game->root);
    rewards->Rewards.Add(reward);
    return rewards;
  }
  Ptr<config::ShopItemTemplate> AddItem(std::uint32_t id, Ptr<config::BasePurchasableTemplate> purchasable) {
    purchasable->id = id;
    game->config->Purchasables.Add(purchasable);
    auto item = New<config::ShopItemTemplate>(game->root);
    item->id = id;
    item->ShopCategory_id = 1;
    item->PurchasableTemplate_id = id;
    item->set_ShowBeginTime(clock->Now());
    item->set_ShowEndTime(clock->Now() + TimeSpan::FromHours(30));
    game->config->ShopItems.Add(item);
    return item;
  }
  int Buy(std::uint32_t item, const char* purchase = nullptr) {
    auto audit = New<commands::BuyShopItem_VexorAudit>(game->root);
    audit->ToBuy_id = item;
    if (purchase) {
      audit->IAPPurchasesProduct = New<payment::model::PurchasedProductTO>(game->root);
      audit->IAPPurchasesProduct->purchaseId = purchase;
      audit->IAPPurchasesProduct->productId = "vinyl.for.money";
    }
    return Run(audit);
  }
  int Refresh() { return Run(New<commands::ShopSystemRefresh_VexorAudit>(game->root)); }
  int CoinsNow() { return Ask<UserCurrencies>().ActualSoftCurrencyAmount(); }
};

TEST_F(ShopTest, WhatIsThereCanBeBought) {
  GiveGems(25);
  const struct {
    const char* what;
    std::function<int()> act;
    int expected, gems, coins, songs;
  } steps[] = {
      {"the shop opens", [&] { return Refresh(); }, 0, 25, 0, 1},
      {"coins", [&] { return Buy(Coins); }, 0, 15, 100, 1},
      {"coins again", [&] { return Buy(Coins); }, 0, 5, 200, 1},
      {"but only twice", [&] { return Buy(Coins); }, ErrorCodes::ShopItem_CantBePurchased, 5, 200, 1},
      {"today's gift", [&] { return Buy(Gift); }, 0, 10, 200, 1},
      {"once a day", [&] { return Buy(Gift); }, ErrorCodes::ShopItem_CantBePurchased, 10, 200, 1},
      {"tomorrow's",
       [&] {
         Wait(24 * 60);
         Refresh();
         return Buy(Gift);
       },
       0, 15, 200, 1},
      {"a vinyl that nobody paid for", [&] { return Buy(Vinyl); }, ErrorCodes::IAP_NoProduct, 15, 200, 1},
      {"a vinyl", [&] { return Buy(Vinyl, "receipt 1"); }, 0, 15, 200, 2},
      {"too late",
       [&] {
         Wait(24 * 60);
         Refresh();
         return Buy(Coins);
       },
       ErrorCodes::ShopItem_NotInShop, 15, 200, 2}};
  for (auto& step : steps) {
    Bytes before = Saved();
    ASSERT_EQ(step.act(), step.expected) << step.what;
    if (step.expected && step.expected != ErrorCodes::ShopItem_NotInShop) EXPECT_EQ(Saved(), before) << step.what;
    EXPECT_EQ(Gems(), step.gems) << step.what;
    EXPECT_EQ(CoinsNow(), step.coins) << step.what;
    EXPECT_EQ(int(profile->beatmaps->beatmaps.size()), step.songs) << step.what;
  }
}

TEST_F(ShopTest, TheShopChangesWhenTodaysGiftReturns) {
  const DateTime tomorrow = clock->Now() + TimeSpan::FromHours(24);
  Refresh();
  EXPECT_EQ(Ask<ShopSystem>().GetNextNewShopItemDisplayTime(), tomorrow);
}

TEST_F(ShopTest, WhatAnInterruptedAdPromisedIsGivenAlsoIfItHasLeftTheShop) {
  Refresh();
  auto ad = New<commands::StartAdWatch_VexorAudit>(game->root);
  ad->AdInProgress = New<model::VideoAdInProgressTO>(game->root);
  ad->AdInProgress->WatchType = VideoAdInProgressType::DailyFreeGems;
  ad->AdInProgress->FreeGemsShopItemTemplate_id = Coins;
  ASSERT_EQ(Run(ad), 0);
  Wait(48 * 60);
  Refresh();
  ASSERT_EQ(Buy(Coins), ErrorCodes::ShopItem_NotInShop);
  Ask<AdRewards>().Cmd_RecoverAdOfLastSession();
  EXPECT_EQ(CoinsNow(), 100);
}

TEST_F(ShopTest, ABoxWhoseLastSongIsWonLeavesTheShopWithItsBadge) {
  auto info = New<config::ShopItemCollectionInfo>(game->root);
  info->ContributesToShopRooster = true;
  game->config->ShopSettings->ShopItemCollections[0].CollectionInfo = info;
  Refresh();
  const auto badges = [&] { return Ask<LegacyShopSystemRoosters>().GetRoosterCountForNewItems(); };
  ASSERT_EQ(badges(), 3);
  for (config::BeatmapTemplate& song : game->songs->Beatmaps)
    Ask<UnlockSongProcess>().Cmd_UnlockSong(song, config::BeatmapRewardSource::NA, nullptr, nullptr);
  EXPECT_FALSE(Ask<ShopSystem>().GetShopItemForTemplate(&game->config->ShopItems[2]));
  EXPECT_EQ(badges(), 2);
}

TEST_F(ShopTest, PaymentsThatNeverEndedAreForgottenAfterTheirTimeTheOldestFirst) {
  game->SwitchOn(&config::FeatureFlagsConfig::SanitisePendingIAPsOnSessionStart_id);
  game->config->ShopSettings->set_TimeToKeepPendingIAPStateInProfile(TimeSpan::FromHours(2));
  auto& pending = Ask<UserShopIAPState>();
  for (int hours : {4, 1, 3}) {
    auto payment = New<model::ShopIAPStateItemTO>(game->root);
    payment->IAPProductId = Concat(hours, " hours old");
    payment->IAPPurchasingShopItem_id = Vinyl;
    payment->set_DateCreated(clock->Now() - TimeSpan::FromHours(hours));
    profile->iapState->stateItems.Add(payment);
  }
  Wait(0);
  std::string forgotten;
  dynamic_cast<VexorEventDispatcher&>(Ask<IVexorEventDispatcher>())
      .SetCapturing(EventCapture::Of<ShopIAPStateSanitisedEvent>(
          {&pending, [&](const LogicEvent& event) {
             forgotten += std::any_cast<ShopIAPStateSanitisedEvent>(event.Keep()).ItemRemoved->IAPProductId + ", ";
           }}));
  pending.Cmd_SanitisePendingIAPs();
  EXPECT_EQ(forgotten, "4 hours old, 3 hours old, ");
  EXPECT_TRUE(pending.GetForIAPPurchaseProduct("1 hours old"));
}

// The player gets what was shown when the payment started. Meanwhile, nothing else may give that song.
TEST_F(ShopTest, APaidSongIsKeptForItsBuyer) {
  auto sku = New<payment::config::IAPSkuTemplate>(game->root);
  sku->id = "small";
  game->config->IAPSkus.Add(sku);
  game->config->IAPTemplates[0].iapSku_id = sku->id;
  game->AddSeason();
  Refresh();
  auto pay = New<commands::UpdateShopIAPState_VexorAudit>(game->root);
  pay->ForShopItem_id = Vinyl;
  ASSERT_EQ(Run(pay), 0);
  std::vector<BeatmapTemplate*> promised = Ask<UserPurchasingV2>().GetAllTrackedBeatmaps();
  ASSERT_EQ(promised.size(), 1u);
  EXPECT_TRUE(Ask<UserShopIAPState>().GetForSkuTemplate(&game->config->IAPSkus[0]));
  EXPECT_FALSE(Ask<UserShopIAPState>().GetForSkuTemplate(nullptr));
  game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons[0].beatmaps_id = {promised[0]->id};
  Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root));
  EXPECT_FALSE(Ask<SeasonCmds>().HasSeasonSongToGive());
  Play(30);  // fills boxes
  for (const auto& slot : profile->campaignGachaBoxSlots->slots)
    if (slot.gachaBox && slot.gachaBox->beatmapSelection)
      EXPECT_NE(slot.gachaBox->beatmapSelection->beatmaps_id, std::vector{promised[0]->id});
  Wait(48 * 60);
  Refresh();
  ASSERT_EQ(Buy(Vinyl, "receipt 1"), 0) << "the item is gone, the payment is good";
  EXPECT_TRUE(Ask<UserBeatmaps>().IsOwned(promised[0]));
  EXPECT_TRUE(Ask<UserPurchasingV2>().GetAllTrackedBeatmaps().empty());
}

TEST_F(ShopTest, APaidBoxForWishesArrivesAlthoughTheWishesAreGone) {
  game->FillVinylWithWishes();
  const BeatmapTemplate& wish = *game->songs->GetBeatmapById(3);
  auto& wishes = Ask<LikedBeatmapsSystem>();
  ASSERT_EQ(Run(wishes.GetAuditLikeBeatmap(wish)), 0);
  Refresh();
  auto pay = New<commands::UpdateShopIAPState_VexorAudit>(game->root);
  pay->ForShopItem_id = Vinyl;
  ASSERT_EQ(Run(pay), 0);
  ASSERT_EQ(Run(wishes.GetAuditRemoveLikedBeatmap(wish)), 0);
  EXPECT_EQ(Buy(Vinyl, "receipt 1"), 0);
  EXPECT_TRUE(Ask<UserBeatmaps>().IsOwned(&wish));
}

TEST_F(ShopTest, ASealedBoxIsFilledWhenItIsBought) {
  game->SwitchOn(&config::FeatureFlagsConfig::RewardSystemDontAddEmptyGachaStepsFixEnabled_id);
  game->config->GachaBoxTemplates[0].PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
  auto price = New<config::InGameCurrencyPurchasableTemplate>(game->root);
  price->Cost = CurrencyAmounts::Create(*game->gems, 10);
  price->Rewards = game->config->IAPTemplates[0].rewards;
  AddItem(4, price)->MaximumPurchaseCount = 2;
  GiveGems(20);
  Refresh();
  EXPECT_FALSE(Ask<ShopSystem>().GetShopItemForTemplate(&game->config->ShopItems[2])) << "for real money";
  for (int songs : {2, 3}) {
    EXPECT_EQ(Buy(4), 0);
    EXPECT_EQ(int(profile->beatmaps->beatmaps.size()), songs);
  }
}

// Otherwise the store would deliver the product again at every start.
TEST_F(ShopTest, APaidProductIsClaimedAlthoughNothingOfItIsLeft) {
  game->config->IAPSettings = New<config::IAPSettings>(game->root);
  game->config->IAPSettings->recentIAPHistorySize = 5;
  config::IAPTemplate& product = game->config->IAPTemplates[0];
  Cast<config::GachaBoxRewardTemplate>(&product.rewards->Rewards[0])->GachaBox_id = 99;  // there is no such box
  auto song = New<config::BeatmapRewardTemplate>(game->root);
  song->Beatmap_id = 5;
  product.rewards->Rewards.Add(song);
  game->songs->Songs.ById(5u)->LegalState = config::LegalState::Internal;
  auto claim = New<commands::ClaimIAP_VexorAudit>(game->root);
  claim->IAPTemplate_id = product.id;
  claim->PurchasesProduct = New<payment::model::PurchasedProductTO>(game->root);
  claim->PurchasesProduct->productId = product.id;
  const DateTime lastPurchase = Ask<UserIAPs>().LastPurchaseTime();
  EXPECT_EQ(Run(claim), 0);
  EXPECT_EQ(profile->recentIAPs.size(), 1u);
  EXPECT_EQ(Ask<UserTransactions>().GetUnseenSteps<SongRemovedTransactionStep>().size(), 1u)
      << "the player can choose something else for the song";
  EXPECT_EQ(Ask<UserIAPs>().LastPurchaseTime(), lastPurchase) << "a claim is no purchase";
}

TEST_F(ShopTest, ARowTellsWhatItGives) {
  using Rows = ShopItemTemplateExtensions;
  config::ShopItemTemplate &coins = game->config->ShopItems[0], &vinyl = game->config->ShopItems[2];
  EXPECT_EQ(Rows::GetCurrencyRewardAmount(&coins, game->coins.get()), 100);
  EXPECT_EQ(Rows::GetCurrencyRewardAmount(&coins, game->gems.get()), 0) << "they are its price";
  EXPECT_EQ(Rows::GetCurrencyRewardAmount(nullptr, game->gems.get()), 0);

  auto moths = New<config::BeatmapRewardTemplate>(game->root);
  moths->Beatmap_id = 2;
  game->config->IAPTemplates[0].rewards->Rewards.Add(moths);
  BeatmapUsageData kites;
  kites.AddBeatmap(game->songs->GetBeatmapById(1));
  EXPECT_EQ(Rows::CollateBeatmapRewards(vinyl, kites).Beatmaps(),
            (std::vector{game->songs->GetBeatmapById(1), game->songs->GetBeatmapById(2)}));

  EXPECT_FALSE(Rows::IsModeSpendItem(coins));
  coins.ShowRequirements = New<config::RequirementTemplate>(game->root);
  EXPECT_FALSE(Rows::IsModeSpendItem(coins));
  auto forSpenders = New<config::RequirementTemplate>(game->root);
  forSpenders->id = "spenders";
  forSpenders->requirements.Add(New<config::RequireModeSpend>(game->root));
  game->config->SharedRequirements.Add(forSpenders);
  coins.ShowRequirements->sharedRequirement_id = "spenders";
  EXPECT_TRUE(Rows::IsModeSpendItem(coins));
}

TEST_F(ShopTest, AnOfferTellsItsSongsAndItsPlace) {
  Refresh();
  const LegacyShopItem& vinyl = *Ask<ShopSystem>().GetShopItemForTemplate(&game->config->ShopItems[2]);
  EXPECT_EQ(vinyl.GetTextureID(), "ShopItem_3");
  EXPECT_FALSE(vinyl.IsBundle());
  game->config->ShopCategories[0].idLabel = "specialOffers";
  EXPECT_TRUE(vinyl.IsBundle());
  EXPECT_TRUE(vinyl.GetFeaturedSongRewardBeatmaps().empty());
  for (std::uint32_t song : {5, 4}) {
    auto featured = New<model::FeaturedSongRewardTO>(game->root);
    featured->BeatmapSelection = New<model::BeatmapSelectionTO>(game->root);
    featured->BeatmapSelection->beatmaps_id = {song};
    vinyl.ItemTO().PreCalculatedRewards->Rewards.Add(featured);
  }
  EXPECT_EQ(vinyl.GetFeaturedSongRewardBeatmaps(),
            (std::vector{game->songs->GetBeatmapById(5), game->songs->GetBeatmapById(4)}));
}

TEST_F(ShopTest, OnlyTheLatestFeaturedSongsAreRemembered) {
  game->config->ShopSettings->PreviouslyFeaturedSongsListSize = 2;
  auto& items = Ask<UserShopItems>();
  for (std::uint32_t song : {4, 5, 6}) items.AddPreviouslyFeaturedSong(song);
  EXPECT_EQ(
      items.PreviouslyFeaturedSongs(), (std::vector{game->songs->GetBeatmapById(5), game->songs->GetBeatmapById(6)}));
}

// The offer keeps a song that the player wins elsewhere, and is marked as owned. A song that leaves the game is
// replaced.
TEST_F(ShopTest, AFeaturedSongIsMarkedOnceThePlayerOwnsIt) {
  auto featured = New<config::FeaturedSongRewardTemplate>(game->root);
  featured->BeatmapPicker = game->config->GachaBoxTemplates[0].BeatmapPicker;
  auto song = New<config::InGameCurrencyPurchasableTemplate>(game->root);
  song->Rewards = New<config::BaseRewardCollectionTemplate>(game->root);
  song->Rewards->Rewards.Add(featured);
  const Ptr<config::ShopItemTemplate> row = AddItem(4, song);
  Refresh();
  const model::ShopItemTO& offer = *Ask<UserShopItems>().GetItem(row.get());
  const auto offered = [&] {
    return Cast<model::FeaturedSongRewardTO>(&offer.PreCalculatedRewards->Rewards[0])->BeatmapSelection->beatmaps()[0];
  };
  BeatmapTemplate* first = offered();
  EXPECT_FALSE(offer.ContentAlreadyOwned);
  Ask<UnlockSongProcess>().Cmd_UnlockSong(*first, config::BeatmapRewardSource::NA, nullptr, nullptr);
  Refresh();
  EXPECT_TRUE(offer.ContentAlreadyOwned);
  EXPECT_EQ(offered(), first);

  first->Song()->LegalState = config::LegalState::Internal;
  RestartRules();
  Refresh();
  EXPECT_NE(offered(), first);
  EXPECT_FALSE(Ask<UserBeatmaps>().IsOwned(offered()));

  // An offer of two songs keeps the one that is left.
  auto& ids = Cast<model::FeaturedSongRewardTO>(&offer.PreCalculatedRewards->Rewards[0])->BeatmapSelection->beatmaps_id;
  const std::uint32_t left = ids[0];
  ids = {999, left};  // the row of the other one is gone
  RestartRules();
  Refresh();
  EXPECT_EQ(ids, std::vector{left});
}

TEST_F(ShopTest, MoneyReplacesSongsThatThePlayerHas) {
  BeatmapTemplate *kites = game->songs->GetBeatmapById(1), *moths = game->songs->GetBeatmapById(2);
  std::vector<BeatmapTemplate*> songs{kites, moths, kites};
  auto& refunds = Ask<ShopOwnedSongRefundsSystem>();
  EXPECT_EQ(refunds.ProcessBeatmapsListForRefund(songs), 0);
  EXPECT_EQ(songs.size(), 3u) << "nothing goes without a refund";
  game->config->ShopSettings->ownedSongCurrencyRefund = CurrencyAmounts::Create(*game->coins, 50);
  EXPECT_EQ(refunds.ProcessBeatmapsListForRefund(songs), 100);
  EXPECT_EQ(songs, std::vector{moths});
}

}  // namespace

}  // namespace lumaro::logic
