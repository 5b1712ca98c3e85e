#include "engine/scene/SceneObject.h"
#include "game/frontend/shop/ShopGameForTests.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/ShopClientCache.h"
#include "game/frontend/shop/buying/ShopItemPurchaseHandlerV2.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/robot/Finger.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/stores/EnginePaymentsPlatform.h"
#include "game/services/payments/stores/StandInStoreCard.h"
#include "game/services/payments/testmode/PaymentsTestSettings.h"
#include "game/text/Lang.h"
#include "logic/shop/ShopItem.h"
#include "model/config/rewards.h"
#include "model/liveopsbundleconfig.h"

namespace lumaro {

namespace {

using payments::PaymentsTestSettings;
using Purchases = ShopTest;

TEST_F(Purchases, WhatWasPaidForComesOnceHoweverThePurchaseEnded) {
  struct Trouble {
    const char* price;
    bool PaymentsTestSettings::* what;
    const char* told;
    int gems;
  };
  Ask<PaymentsTestSettings>().SetIsTestEnabled(true);
  Restart();
  for (auto [price, what, told, gems] :
       {Trouble{"$3.99", &PaymentsTestSettings::CancelPurchase, "(not there)", 0},
        {"$2.99", &PaymentsTestSettings::PurchaseFailure, "That didn’t work", 0},
        {"$2.99", &PaymentsTestSettings::ConsumePurchaseFailure, "That didn’t work", 250},
        {"$4.99", &PaymentsTestSettings::PurchaseDeferred, "Waiting for the store", 450},
        {"$3.99", &PaymentsTestSettings::ConsumePurchaseFailure, "That didn’t work", 400}}) {
    SCOPED_TRACE(Concat(price, " ", told));
    const int before = Gems();
    Ask<PaymentsTestSettings>().*what = true;  // applies until the end of the session
    Tap("Tabs/Shop", 2);
    Buy(price);
    EXPECT_EQ(Read("Content/Title"), told);
    EXPECT_EQ(Gems(), before);

    Restart();
    Picture(Concat("recovered-", gems));
    EXPECT_EQ(CanTap("Buttons/A"), gems > 0) << "the player is told";
    TakeGoods();
    EXPECT_EQ(Gems(), before + gems);
    EXPECT_EQ(Read("Money/Gems"), Lang::Number(Gems()).ToString());
  }
  const int all = Gems();
  Restart();
  EXPECT_EQ(Gems(), all);
}

TEST_F(Purchases, OffersForGemsDoNotNeedTheStore) {
  Ask<PaymentsTestSettings>().ConnectFailure = true;
  Ask<PaymentsTestSettings>().Save();
  Ask<PaymentsTestSettings>().SetIsTestEnabled(true);
  Restart();
  EXPECT_FALSE(Ask<payments::PaymentSystem>().IsReady());
  GiveGems(300);
  Tap("Tabs/Shop", 2);
  const int songs = Songs();
  Buy("300");
  EXPECT_EQ(Songs(), songs + 1);
  EXPECT_EQ(Gems(), 0);
}

TEST_F(Purchases, AFailedSongOffersItsOwnPackAlsoWhileNoOtherIsForSale) {
  Config().ShopSettings->shopItemsToConsiderAsGemProviders_id = {1};
  const auto& packs = Ask<ShopClientCache>();
  EXPECT_FALSE(packs.HasGemProvidersInShop());
  ASSERT_TRUE(packs.FindForContinue(50));
  EXPECT_EQ(packs.FindForContinue(50)->GetTemplate()->idLabel, "gems_80");
}

TEST_F(Purchases, ThePlayerAsksTheStoreForWhatIsMissing) {
  Ask<PaymentsTestSettings>().SetIsTestEnabled(true);
  Restart();
  auto& store = Ask<PaymentsTestSettings>();
  const auto ask = [&] {
    Tap("Page/Restore", 4);
    Picture(Concat("restore-", Read("Content/Title").substr(0, 4)));
    const std::string answer = Read("Content/Title");
    if (CanTap("Buttons/A")) Tap("Buttons/A", 2);
    return answer;
  };
  Tap("Options");
  Tap("Buttons/Support", 2);
  EXPECT_EQ(ask(), "All here");
  store.StartRestorePurchaseFailure = true;
  EXPECT_EQ(ask(), "No answer");
  store.StartRestorePurchaseFailure = false;
  PressBack();
  PressBack();

  store.ConsumePurchaseFailure = true;
  Tap("Tabs/Shop", 2);
  Buy("$2.99");
  Tap("Buttons/A");
  EXPECT_EQ(Gems(), 0);
  store.ConsumePurchaseFailure = false;
  auto& prefs = Ask<IPrefsStorage>();
  const std::string receipt = prefs.GetString(payments::EnginePaymentsPlatform::PREF_KEY, "");
  Tap("Tabs/Play", 2);
  Tap("Options");
  Tap("Buttons/Support", 2);
  EXPECT_EQ(ask(), "Your purchase has arrived");
  TakeGoods();
  EXPECT_EQ(Gems(), 250);
  EXPECT_EQ(Read("Money/Gems"), "250");

  prefs.SetString(payments::EnginePaymentsPlatform::PREF_KEY, receipt);  // the store lists it once more
  EXPECT_EQ(ask(), "All here");
  EXPECT_EQ(Gems(), 250);
  PressBack();
  PressBack();

  store.PurchaseDeferred = true;
  Tap("Tabs/Shop", 2);
  Buy("$2.99");
  Tap("Buttons/A");
  Tap("Tabs/Play", 2);
  Tap("Options");
  Tap("Buttons/Support", 2);
  store.PurchaseDeferred = false;
  Ask<payments::PaymentSystem>().TriggerAsyncPurchasesUpdated();
  ASSERT_TRUE(Until([&] { return Gems() == 500; }));
  EXPECT_EQ(ask(), "Your purchase has arrived") << "it was waiting for the player to be free";
  EXPECT_EQ(ask(), "All here");
}

TEST_F(Purchases, TheDesktopsStoreAsksFirstAndChargesNothing) {
  StandInStoreCard::UseForAllPurchases();
  Tap("Tabs/Shop", 2);
  const std::pair<const char*, int> answers[] = {{"Page/Cancel", 0}, {"Page/Buy", 80}};
  for (const auto& [answer, gems] : answers) {
    Buy("$0.99", 0);
    ASSERT_TRUE(Until([this] { return Shown<StandInStoreCard>() != nullptr; }));
    Wait(1);
    Picture("store");
    EXPECT_TRUE(Read("StandInStoreCard").starts_with("80 gems | $0.99 | This is where the store would ask."));
    Tap(answer, 4);
    EXPECT_EQ(Gems(), gems) << answer;
    EXPECT_EQ(Read("Content/Title"), "(not there)") << "no message after a purchase that the player has cancelled";
  }
}

TEST_F(Purchases, APurchaseThatTheServerRefusesIsToldInTheShopAndOnce) {
  StandInStoreCard::UseForAllPurchases();
  Tap("Tabs/Shop", 2);
  PressEntry("QA/Fake dropped purchase");
  Buy("$0.99", 0);
  ASSERT_TRUE(Until([this] { return Shown<StandInStoreCard>() != nullptr; }));
  Wait(1);
  Tap("Page/Cancel", 4);
  EXPECT_EQ(Read("Content/Title"), "That didn’t work");
  Tap("Buttons/A", 2);
  Tap("Tabs/Play", 3);
  EXPECT_EQ(Read("Content/Title"), "(not there)");
}

TEST_F(Purchases, APurchaseOutlivesTheShelfFromWhichItWasBegun) {
  for (const char* price : {"$0.99", "$3.99"}) {
    if (!Shown<ShopScreen>()) Tap("Tabs/Shop", 2);
    const Ref<SceneObject> button = Find("Buy", price);
    const int before = Gems();
    Buy(price, 0);
    Ask<Signal<ShopContentsRequiresRefreshEvent>>().Dispatch({});
    ASSERT_TRUE(Until([&] { return !button; }));
    ASSERT_EQ(Gems(), before) << "the store has not answered yet";
    Wait(4);
    TakeGoods();
    EXPECT_GT(Gems(), before);
    EXPECT_EQ(Read(Shown<ShopScreen>() ? "Top/Gems" : "Money/Gems"), Lang::Number(Gems()).ToString());
  }
}

TEST_F(Purchases, ADoubleTapOpensOneDialogAndBuysOnce) {
  GiveGems(500);
  Tap("Tabs/Shop", 2);
  const auto tapTwice = [this](std::string_view path) {
    const Ref<SceneObject> button = FindAll(path).at(0);
    Tap(*button, 0.02f);
    if (button && Finger::WhatHinders(*button).empty()) Tap(*button, 0.02f);
    Wait(2);
  };
  tapTwice("Item/Image/Details");
  EXPECT_EQ(FindComponents<ShopItemDetailsDialog>().size(), 1u);
  const int songs = Songs();
  tapTwice("Buttons/Buy");
  TakeGoods();
  EXPECT_EQ(Gems(), 250);
  EXPECT_EQ(Songs(), songs + 1);
  EXPECT_TRUE(CanTap("Tabs/Shop"));
}

TEST_F(Purchases, TooLittleOfACurrencyThatIsNotForSaleIsSaid) {
  auto& dip = *As<config::InGameCurrencyPurchasableTemplate>(Item("lucky_dip").PurchasableTemplate());
  for (config::CurrencyDefinition& currency : Config().Currencies)
    if (currency.idLabel == "coins") dip.Cost->set_currency(&currency);
  dip.Cost->amount = 90;
  EXPECT_EQ(Ask<BuyingHelper>().GetCostDisplayString(&dip), "90");
  EXPECT_EQ(Ask<BuyingHelper>().GetCostDisplayString(Item("gems_250").PurchasableTemplate()), "$2.99");
  int started = 0;
  Ask<Signal<BuyShopItemStartEvent>>().Add({&Ask<BuyingHelper>(), [&](BuyShopItemStartEvent) { ++started; }});
  Tap("Tabs/Shop", 2);
  Buy("90", 0.7f);
  Picture("too-few-coins");
  EXPECT_EQ(Read("WarningPopup"), "Coins: you have 0, and need 90 more.");
  EXPECT_EQ(started, 1);
  EXPECT_EQ(Songs(), 3);
}

TEST_F(Purchases, ATapOnAnOfferThatHasJustEndedDoesNothing) {
  Tap("Tabs/Shop", 2);
  const int gems = Gems();
  auto& bundles = Ask<liveopsbundleconfig::LiveOpsBundleConfig>().LiveOpsBundles;
  for (auto& bundle : bundles) bundle.sharedRequirements_id = {"never"};
  Buy("$3.99");
  EXPECT_EQ(Gems(), gems);
  EXPECT_TRUE(CanTap("Tabs/Shop"));
  for (auto& bundle : bundles) bundle.sharedRequirements_id = {};
  Buy("$3.99");
  TakeGoods();
  EXPECT_EQ(Gems(), gems + 400);
}

}  // namespace

}  // namespace lumaro
