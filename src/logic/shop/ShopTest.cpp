#include "logic/RulesForTests.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/purchases/PurchasingSystemV2.h"
#include "logic/purchases/UserPurchasingV2.h"
#include "logic/shop/commands/ShopCommands.h"

namespace lumaro::logic {

namespace {

// A shelf with coins for gems, twice; a gift that is there every day; and a vinyl for real money.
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

// The player goes to pay. What was on the label is what they get, and nobody else gives it away meanwhile.
TEST_F(ShopTest, APaidSongIsKeptForItsBuyer) {
  Refresh();
  auto pay = New<commands::UpdateShopIAPState_VexorAudit>(game->root);
  pay->ForShopItem_id = Vinyl;
  ASSERT_EQ(Run(pay), 0);
  std::vector<BeatmapTemplate*> promised = Ask<UserPurchasingV2>().GetAllTrackedBeatmaps();
  ASSERT_EQ(promised.size(), 1u);
  Play(30);  // boxes fill
  for (const auto& slot : profile->campaignGachaBoxSlots->slots)
    if (slot.gachaBox && slot.gachaBox->beatmapSelection)
      EXPECT_NE(slot.gachaBox->beatmapSelection->beatmaps_id, std::vector{promised[0]->id});
  Wait(48 * 60);
  Refresh();
  ASSERT_EQ(Buy(Vinyl, "receipt 1"), 0) << "the item is gone, the payment is good";
  EXPECT_TRUE(Ask<UserBeatmaps>().IsOwned(promised[0]));
  EXPECT_TRUE(Ask<UserPurchasingV2>().GetAllTrackedBeatmaps().empty());
}

// Otherwise the store would deliver it again at every start.
TEST_F(ShopTest, APaidProductIsClaimedAlthoughItGivesNothing) {
  game->config->IAPSettings = New<config::IAPSettings>(game->root);
  game->config->IAPSettings->recentIAPHistorySize = 5;
  config::IAPTemplate& product = game->config->IAPTemplates[0];
  Cast<config::GachaBoxRewardTemplate>(&product.rewards->Rewards[0])->GachaBox_id = 99;  // no such box
  auto claim = New<commands::ClaimIAP_VexorAudit>(game->root);
  claim->IAPTemplate_id = product.id;
  claim->PurchasesProduct = New<payment::model::PurchasedProductTO>(game->root);
  claim->PurchasesProduct->productId = product.id;
  const DateTime lastPurchase = Ask<UserIAPs>().LastPurchaseTime();
  EXPECT_EQ(Run(claim), 0);
  EXPECT_EQ(profile->recentIAPs.size(), 1u);
  EXPECT_EQ(Ask<UserIAPs>().LastPurchaseTime(), lastPurchase) << "a claim is no purchase";
}

}  // namespace

}  // namespace lumaro::logic
