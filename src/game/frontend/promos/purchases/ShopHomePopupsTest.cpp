#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/rewardinfo/iPurchaseResultsHandler.h"
#include "game/frontend/rewards/boxes/opening/OpenCaseFlow.h"
#include "game/frontend/shop/ShopGameForTests.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/shop/dialogs/ShopBundleFullscreenDialog.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/robot/Finger.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/session/RestoredIAPQueue.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "game/services/payments/stores/EnginePaymentsPlatform.h"
#include "game/ui/screens/GameCanvas.h"
#include "logic/rewards/IRewardSystem.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/liveopsbundleconfig.h"
#include "model/liveopseventconfig.h"
#include "model/vantor.liveopsseasonsconfig.h"
#include "model/vantor.model/purchases.h"

namespace lumaro {

namespace {

class ShopHomePopupsTest : public ShopTest {
 protected:
  void ComeHome() {
    Tap("Tabs/Shop", 2);
    Tap("Tabs/Play", 4);
  }
  std::string SongHeard() { return Ask<AppMusicSelector>().SongTemplate()->idLabel; }

  // Pays for the first offer of this kind. The game ends before it has received the goods, and the profile knows
  // nothing of the purchase, as if the store had needed weeks.
  template <class TPayload> bool PayFor(std::string_view productId = "") {
    auto& payments = Ask<payments::PaymentSystem>();
    for (const Ref<payments::IGameProduct>& product : Ask<VantorGamePayments>().GetGameProducts()->GameProducts) {
      if (!As<const TPayload>(Cast<IAPProduct>(product)->Data->data.get()) ||
          product->GameProductId().find(productId) == std::string::npos)
        continue;
      payments.Purchase(product, "Shop", New<Response<payments::PurchaseResult>>());
      auto& prefs = Ask<IPrefsStorage>();
      const bool isPaid =
          Until([&] { return prefs.GetString(payments::EnginePaymentsPlatform::PREF_KEY, "[]") != "[]"; });
      payments.Dispose();
      return isPaid;
    }
    return false;
  }
  // Returns what the player reads at the next start.
  std::string StartAgain(const std::string& picture) {
    Restart();
    Picture(picture);
    const std::string told = Read("Content/Title");
    if (told == "(not there)") return told;
    PressBack();
    EXPECT_EQ(Read("Content/Title"), told) << "the home screen waits for the message's own button";
    TakeGoods();
    return told;
  }
  static constexpr const char* kHere = "Your purchase has arrived";
  static constexpr const char* kStuck = "A purchase is stuck";
};

TEST_F(ShopHomePopupsTest, HomeOffersWhatIsNewOneAtATimeAndOnce) {
  ComeHome();
  EXPECT_FALSE(Shown<ShopBundleFullscreenDialog>()) << "not to a beginner";
  Config().ShopSettings->mainMenuPopupsRequirement_id = {};
  Item("gems_450").showOnHomescreenDialog = true;
  Item("lucky_dip").showOnHomescreenBubble = false;  // the bubble shows only one item
  ComeHome();
  Picture("1-bundle");
  EXPECT_EQ(Read("Content/Title"), "Lantern bundle");
  EXPECT_NE(SongHeard(), "kites") << "a song of the bundle";
  Tap("Buttons/Close", 2);
  Picture("2-item");
  EXPECT_EQ(Read("Buttons/Buy"), "$4.99");
  Item("gems_6000").showOnHomescreenBubble = true;
  Tap("Buttons/Close", 2);
  Picture("3-bubble");
  EXPECT_TRUE(CanTap("Page/Play")) << "the bubble is not in the way";
  EXPECT_FALSE(Ask<GameCanvas>().ShowingDialogs()) << "and holds back no present, event or box";
  Tap("Frame/Bubble", 4);
  Picture("4-led-there");
  ASSERT_TRUE(Shown<ShopScreen>());
  EXPECT_EQ(Finger::WhatHinders(*Find("Buy", "$49.99")), "") << "it is the last of all";

  Tap("Tabs/Play", 4);
  EXPECT_TRUE(CanTap("Page/Play")) << "all have been seen";
}

TEST_F(ShopHomePopupsTest, WhatWasPaidForWeeksAgoArrivesOrThePlayerLearnsWhyNot) {
  using namespace vantor::model;
  const auto owned = [this](std::string_view label) {
    for (const config::CurrencyDefinition& currency : Config().Currencies)
      if (currency.idLabel == label) return Ask<logic::UserCurrencies>().GetActualValue(&currency);
    return -1;
  };
  // The shipped content sells tickets, boosts and this bundle for gems.
  const std::uint32_t price =
      Ask<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>().Seasons[0].premiumPassPricePoint_id;
  for (auto& event : Ask<liveopseventconfig::LiveOpsEventConfig>().LiveOpsEvents) {
    if (auto* contest = As<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(&event))
      contest->shopPricePoint_id = price;
    if (auto* totaliser = As<liveopseventconfig::LiveOpsTotaliserEventTemplate>(&event))
      totaliser->boosterShopPricePoint_id = price;
  }
  for (auto& bundle : Ask<liveopsbundleconfig::LiveOpsBundleConfig>().LiveOpsBundles)
    if (bundle.idLabel == "night") bundle.pricePoint_id = price;
  Restart();
  ASSERT_TRUE(PayFor<LeaderboardEventShopPurchaseDataPayload>());
  EXPECT_EQ(StartAgain("late-tickets"), kHere) << "its contest is long over";
  EXPECT_EQ(owned("tickets"), 30);
  ASSERT_TRUE(PayFor<TotaliserEventBoosterPurchaseDataPayload>());
  EXPECT_EQ(StartAgain("late-boosts"), kHere);
  EXPECT_EQ(owned("boosts"), 5);
  ASSERT_TRUE(PayFor<PlayerNameChangePurchaseDataPayload>());
  EXPECT_EQ(StartAgain("late-name"), kHere) << "although the player has no name yet";
  EXPECT_EQ(owned("name_changes"), 1);
  ASSERT_TRUE(PayFor<PremiumSeasonPassPurchaseDataPayload>());
  EXPECT_EQ(StartAgain("late-pass"), kHere);
  int gems = Gems();
  ASSERT_TRUE(PayFor<PremiumSeasonPassPurchaseDataPayload>());
  Restart();
  Tap("Buttons/A", 3);
  Tap("Continue", 3);  // after the gems
  Picture("second-pass");
  EXPECT_TRUE(Read("Content/Text").starts_with("You already had this season’s pass")) << Read("Content/Text");
  TakeGoods();
  ASSERT_TRUE(PayFor<PremiumSeasonPassBoosterPurchaseDataPayload>());
  EXPECT_EQ(StartAgain("second-pass-with-levels"), kHere);
  EXPECT_EQ(Gems(), gems + 2 * 540) << "the player has the pass already";

  gems = Gems();
  Beatmap("comet")->Song()->LegalState = config::LegalState::Internal;
  ASSERT_TRUE(PayFor<LiveOpsBundlePurchaseDataPayload>("night"));
  EXPECT_EQ(StartAgain("late-bundle"), kHere);
  EXPECT_EQ(Gems(), gems + 250) << "gems for the song that has left the game";
}

TEST_F(ShopHomePopupsTest, APurchaseThatArrivesDuringABoxWaitsUntilTheBoxIsEmpty) {
  auto& payments = Ask<payments::PaymentSystem>();
  auto& prefs = Ask<IPrefsStorage>();
  const char* const receipts = payments::EnginePaymentsPlatform::PREF_KEY;
  Config().ShopSettings->mainMenuPopupsRequirement_id = {};
  ComeHome();
  Tap("Buttons/Buy", 0);
  ASSERT_TRUE(Until([&] { return prefs.GetString(receipts, "[]") != "[]"; }));
  const std::string receipt = prefs.GetString(receipts, "");
  ASSERT_TRUE(Until([this] { return Shown<OpenCaseFlow>() != nullptr; }));

  // The store lists the bundle once more, and a pack of gems that was paid for earlier.
  const int gems = Gems();
  prefs.SetString(receipts, receipt);
  payments.TriggerAsyncPurchasesUpdated();
  Wait(2);
  EXPECT_FALSE(Ask<PostTransitionPopups>().IsShowingPostTransitionPopup()) << "home would open the same box again";
  for (const Ref<payments::IGameProduct>& product : Ask<VantorGamePayments>().GetGameProducts()->GameProducts)
    if (product->USDReportingCents() == 99) {
      payments.Purchase(product, "Shop", New<Response<payments::PurchaseResult>>());
      break;
    }
  Wait(2);
  payments.TriggerAsyncPurchasesUpdated();
  ASSERT_TRUE(Until([&] { return Gems() == gems + 80; }));
  Wait(2);
  Picture("box-still-open");
  EXPECT_EQ(Read("Content/Title"), "(not there)");
  EXPECT_TRUE(Shown<OpenCaseFlow>());
  TakeGoods(/*orUntil=*/"Buttons/A");
  Picture("arrived-after-the-box");
  EXPECT_EQ(Read("Content/Title"), kHere);
  TakeGoods();
  EXPECT_TRUE(CanTap("Page/Play"));
  EXPECT_EQ(Read("Money/Gems"), Concat(gems + 80));
}

TEST_F(ShopHomePopupsTest, APurchaseThatArrivesLateIsAnnouncedInTheShop) {
  auto& payments = Ask<payments::PaymentSystem>();
  for (const int cents : {99, 399}) {  // gems, and an offer that has songs, too
    Tap("Tabs/Shop", 2);
    const auto& products = Ask<VantorGamePayments>().GetGameProducts()->GameProducts;
    const auto wanted =
        std::ranges::find_if(products, [&](const auto& product) { return product->USDReportingCents() == cents; });
    ASSERT_NE(wanted, products.end()) << cents;
    payments.Purchase(*wanted, "Shop", New<Response<payments::PurchaseResult>>());
    Wait(2);
    payments.TriggerAsyncPurchasesUpdated();
    ASSERT_TRUE(Until([] { return CanTap("Buttons/A"); })) << cents;
    Wait(1);
    Picture(Concat("arrived-in-shop-", cents));
    EXPECT_EQ(Read("Content/Title"), kHere);
    Tap("Buttons/A", 3);
    TakeGoods();
    Picture(Concat("claimed-", cents));
    EXPECT_EQ(Read("Money/Gems"), Concat(Gems()));
    EXPECT_EQ(CanTap("Page/Play"), cents == 399) << "a song leads to where it can be played";
  }
}

TEST_F(ShopHomePopupsTest, APurchaseThatArrivesLateWaitsUntilThePlayerIsFree) {
  const struct {
    const char* what;
    std::function<void()> open;
    const char* stays;  // a control that can still be tapped
  } places[] = {{"the settings", [&] { Tap("Options"); }, "Buttons/Settings"},
                {"the profile", [&] { Tap("Player/Avatar", 2); }, "Customise"},
                {"the song list", [&] { Tap("Tabs/Songs", 2); }, "ShowWishes"}};
  auto& restored = Ask<RestoredIAPQueue>();
  for (const auto& place : places) {
    SCOPED_TRACE(place.what);
    place.open();
    Picture(Concat("busy-in-", place.what));
    restored.QueuedRestoredIAPs.push_back(
        {Ask<logic::IRewardSystem>().CreateTransaction(logic::RewardSource::LiveOpsBundle),
         logic::CompleteIAPPurchaseStatus::Success});
    restored.Changed.Dispatch();
    Wait(3);
    EXPECT_TRUE(CanTap(place.stays));
    EXPECT_EQ(Read("Content/Title"), "(not there)");
    PressBack();
    ASSERT_TRUE(Until([] { return CanTap("Buttons/A"); }));
    EXPECT_EQ(Read("Content/Title"), kHere);
    Tap("Buttons/A", 3);
  }
}

TEST_F(ShopHomePopupsTest, TheShopAlsoTellsWhatCameAfterAStuckPurchase) {
  Tap("Tabs/Shop", 2);
  auto& restored = Ask<RestoredIAPQueue>();
  for (const auto status :
       {logic::CompleteIAPPurchaseStatus::FailedCouldNotDetermineRewards, logic::CompleteIAPPurchaseStatus::Success})
    restored.QueuedRestoredIAPs.push_back(
        {Ask<logic::IRewardSystem>().CreateTransaction(logic::RewardSource::LiveOpsBundle), status});
  restored.Changed.Dispatch();
  for (const char* title : {kStuck, kHere}) {
    ASSERT_TRUE(Until([] { return CanTap("Buttons/A"); })) << title;
    Wait(1);
    EXPECT_EQ(Read("Content/Title"), title);
    Tap("Buttons/A", 2);
  }
}

TEST_F(ShopHomePopupsTest, TheShopPresentsOneLatePurchaseBeforeItTellsOfTheNext) {
  Tap("Tabs/Shop", 2);
  const auto cards = New<config::CardRewardTemplate>(Config().Root());
  cards->set_card(&Config().Cards[0]);
  cards->amount = 3;
  for (int purchase = 0; purchase < 2; ++purchase) {
    auto& rewards = Ask<logic::IRewardSystem>();
    const Ref<logic::Transaction> bought = rewards.CreateTransaction(logic::RewardSource::LiveOpsBundle);
    rewards.AddRewardFromTemplate(cards.get(), bought.get(), nullptr);
    bought->Complete();
    Ask<RestoredIAPQueue>().QueuedRestoredIAPs.push_back({bought, logic::CompleteIAPPurchaseStatus::Success});
    Ask<RestoredIAPQueue>().Changed.Dispatch();
    ASSERT_TRUE(Until([] { return CanTap("Buttons/A"); }));
    Wait(1);
  }
  for (int purchase = 0; purchase < 2; ++purchase) {
    ASSERT_TRUE(Until([] { return CanTap("Buttons/A"); })) << purchase;
    Tap("Buttons/A", 1);
    EXPECT_EQ(Read("Content/Title"), "(not there)") << "the cards of this purchase come first";
    TakeGoods(/*orUntil=*/"Buttons/A");
  }
  EXPECT_TRUE(Shown<ShopScreen>());
}

TEST_F(ShopHomePopupsTest, TutorialsBeginWhenAPassThatWasBoughtAloneHasAddedItsTime) {
  Tap("Tabs/Shop", 2);
  const auto pass = New<config::HardGatePassRewardTemplate>(Config().Root());
  pass->set_duration(TimeSpan::FromMinutes(30));
  auto& rewards = Ask<logic::IRewardSystem>();
  const Ref<logic::Transaction> bought = rewards.CreateTransaction(logic::RewardSource::ShopItemList);
  rewards.AddRewardFromTemplate(pass.get(), bought.get(), nullptr);
  bought->Complete();
  bool haveTutorialsBegun = false;
  Ask<Signal<FtueTriggerEvent>>().Add(
      {&Ask<PostTransitionPopups>(), [&](const FtueTriggerEvent& event) {
         haveTutorialsBegun |= event.EventType == FtueTriggerEventType::OnMainMenuActive;
       }});
  Ask<ICoroutineRunner>().StartCoroutine(Ask<iPurchaseResultsHandler>().ShowRewardsTask(nullptr, nullptr, {}));
  ASSERT_TRUE(Until([] { return Read("Bought") == "+30 min"; }));
  Wait(0.3f);
  Picture("pass-bought-alone");
  EXPECT_FALSE(haveTutorialsBegun);
  EXPECT_TRUE(Until([&] { return haveTutorialsBegun; }));
  EXPECT_EQ(Read("Bought"), "(not there)");
  EXPECT_TRUE(CanTap("Page/Play"));
}

TEST_F(ShopHomePopupsTest, APaidOfferThatTheGameNoLongerKnowsWaitsUntilItIsBack) {
  auto& bundles = Ask<liveopsbundleconfig::LiveOpsBundleConfig>().LiveOpsBundles;
  const Ptr<liveopsbundleconfig::BaseLiveOpsBundleTemplate> lantern = &bundles[0];
  ASSERT_TRUE(PayFor<vantor::model::LiveOpsBundlePurchaseDataPayload>("lantern"));
  const int gems = Gems();
  bundles.RemoveAt(0);
  for (const char* start : {"first", "second"}) {
    EXPECT_EQ(StartAgain("unknown-offer"), kStuck) << start;
    EXPECT_FALSE(Ask<PostTransitionPopups>().IsShowingPostTransitionPopup()) << start;
  }
  EXPECT_EQ(Gems(), gems);
  bundles.Add(lantern);
  EXPECT_EQ(StartAgain("known-again"), kHere);
  EXPECT_EQ(Gems(), gems + 400);
  EXPECT_EQ(StartAgain("given"), "(not there)") << "once";
  EXPECT_EQ(Gems(), gems + 400);
}

}  // namespace

}  // namespace lumaro
