#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/options/AskForAppReviewDialog.h"
#include "game/frontend/promos/PromoInterstitialController.h"
#include "game/frontend/promos/PromosGameForTests.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/services/language/LocalisationSystem.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/popups/PopupScreen.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/ads.h"
#include "model/config/interface.h"

namespace lumaro {

TEST_F(PromosTest, PromosComeInTheirOrderUntilTheirLimits) {
  ComeHome();
  EXPECT_EQ(Title(), "New every day");
  EXPECT_FALSE(CanTap("Tabs/Shop"));
  Picture("promo");
  Tap("Buttons/Later", 2);
  EXPECT_EQ(Title(), "Play even better");
  Tap("Buttons/Action", 2);
  EXPECT_EQ(Opened(), std::vector<std::string>{"https://example.com/lumaro/en/tips"});
  EXPECT_EQ(lastTurns, 1);

  ComeHome();
  EXPECT_EQ(Title(), "(no promo)") << "one cools down, and the other has reached its limit";

  auto& endless = EnableOnly("daily_shop");
  endless.maxShowCount = -1;
  endless.cooldownMsecs = 0;
  for (int visit = 0; visit < 2; ++visit) {
    ComeHome();
    EXPECT_EQ(Title(), "New every day");
    Tap("Buttons/Later", 2);
    EXPECT_EQ(Title(), "(no promo)") << "the player would be caught";
  }
}

TEST_F(PromosTest, TheShopPromoLeadsToTheShopAndEndsThePopups) {
  Settings().cooldownBetweenInterstitialsMsecs = 3'600'000;
  Cheat(vantor::commands::CheatType::SetBeatmapPlayCount, Beatmap("kites")->id, 15);  // the game then asks for a review
  ComeHome();
  Tap("Buttons/Action", 2);
  EXPECT_TRUE(Shown<ShopScreen>());
  EXPECT_FALSE(Shown<AskForAppReviewDialog>());
  EXPECT_EQ(lastTurns, 0);
  Tap("Tabs/Play", 2);
  EXPECT_EQ(Title(), "(no promo)") << "no promo within the hour";
}

TEST_F(PromosTest, ThePlayerIsNotSentToTheShopAfterAVisit) {
  EnableOnly("daily_shop");
  Ask<FtueTriggersSystem>().Enabled = true;
  Tap("Tabs/Shop", 2);
  ComeHome();
  EXPECT_EQ(Title(), "(no promo)");
}

TEST_F(PromosTest, AForcedPromoHasOnlyItsActionWhichClosesItEvenWithoutAHandle) {
  auto& promo = EnableOnly("help_pages");
  promo.forceCallToAction = true;
  promo.interstitalActionTemplate = New<config::GKIDInterstitialActionTemplate>(promo.Root());
  ComeHome();
  EXPECT_TRUE(FindAll("Buttons/Later").empty());
  PressBack();
  Tap("Buttons/Action", 2);
  EXPECT_EQ(Title(), "(no promo)");
  EXPECT_EQ(lastTurns, 1);
}

TEST_F(PromosTest, APromoThatStaysOpenAfterItsActionReportsOnceAndCanBeLeft) {
  auto& promo = EnableOnly("help_pages");
  promo.dontCloseAfterCTA = promo.forceCallToAction = true;
  ComeHome();
  Tap("Buttons/Action");
  Tap("Buttons/Action");
  EXPECT_EQ(Opened().size(), 2u);
  Tap("Buttons/Later", 2);
  EXPECT_EQ(Title(), "(no promo)");
  EXPECT_EQ(lastTurns, 1);
}

TEST_F(PromosTest, AGermanPlayerGetsGermanDialogsAndLinks) {
  Ask<LocalisationSystem>().SetNewLanguage("de");
  ASSERT_TRUE(Until([] { return !SessionContext::Exists(); }));
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  Wait(2);
  EXPECT_EQ(Title(), "Jeden Tag neu");
  Picture("promo-de");
  PressBack();
  Wait(1);
  EXPECT_EQ(Title(), "Spiel noch besser");
  Tap("Buttons/Action", 2);
  EXPECT_EQ(Opened(), std::vector<std::string>{"https://example.com/lumaro/de/tips"});

  EnableOnly("no_ads");
  ComeHome();
  EXPECT_EQ(Title(), "Keine Werbung mehr");
  Picture("no-ads-de");
  PressBack();

  MakeBundleClaimable();
  ComeHome();
  EXPECT_EQ(Read("Sheet/Title"), "Willkommen zurück");
  Picture("bundle-de");
}

TEST_F(PromosTest, TheDebugQueueHoldsEachPromoOnceWithTheLatestLast) {
  auto& controller = Ask<PromoInterstitialController>();
  const auto promos = controller.PriorityOrderedEnabledInterstitials();
  for (int index : {0, 1, 0}) controller.AddDebugInterstitialToShow(promos.at(index));
  ASSERT_EQ(controller.DebugInterstitialQueue().size(), 2u);
  EXPECT_EQ(controller.DebugInterstitialQueue().back()->idLabel, "daily_shop");
  controller.ClearDebugInterstitials();
  EXPECT_TRUE(controller.DebugInterstitialQueue().empty());
}

TEST_F(PromosTest, ThePlayerCannotLeaveWhileADialogIsLoading) {
  const auto& locker = Ask<InteractionLocker>();
  MakeBundleClaimable();
  ASSERT_FALSE(locker.Locked());
  Ask<ReactivationBundlesController>().ShowReactivationBundleIfNeeded({});
  EXPECT_TRUE(locker.Locked());
  Wait(2);
  Tap("Buttons/Claim", 4);

  ASSERT_FALSE(locker.Locked());
  Ask<PromoInterstitialController>().ShowNextInterstitialIfAvailable({});
  EXPECT_TRUE(locker.Locked());
  Wait(2);
  EXPECT_EQ(Title(), "New every day");
  EXPECT_FALSE(locker.Locked());
}

TEST_F(PromosTest, DialogsThatCannotBeLoadedDoNotHoldThePopupsUp) {
  MakeBundleClaimable();
  // The asset is a picture and not a template.
  Ask<config::GameConfig>().UIConfig->Screens->ReactivationDlg_id = "gems_1";
  Settings().defaultDialogPrefab_id = "gems_1";
  ComeHome();
  EXPECT_EQ(lastTurns, 1);
  EXPECT_TRUE(CanTap("Page/Play"));
  EXPECT_EQ(Ask<PromoInterstitialController>().GetNextInterstitialTemplateToShow()->idLabel, "daily_shop")
      << "it does not count as seen";
}

TEST_F(PromosTest, APurchaseAgainstAdsIsConfirmedAndThenPresented) {
  EnableOnly("no_ads");
  // Index 7 does not exist, so the first group is used.
  Ask<config::GameConfig>().VideoAdsSettings->shopItemGroupIndexToUse = 7;
  Ask<Signal<Ref<logic::VexorAnalyticEvent>>>().Add(
      {&Ask<PromoInterstitialController>(), [this](const Ref<logic::VexorAnalyticEvent>& event) {
         if (event->EventType == "dialog.disable_interstitials")
           trackedActions += std::get<std::string>(*event->Find("disable_interstitials.action"));
       }});
  EXPECT_TRUE(Ask<logic::UserVideoAds>().CanShowPostResultsAd());
  ComeHome();
  Picture("no-ads");
  Tap("Item/Buy", 6);
  ASSERT_TRUE(Shown<PopupScreen>());
  EXPECT_TRUE(Read(*Shown<PopupScreen>()->Owner()).starts_with("Thank you!"));
  EXPECT_EQ(lastTurns, 0);
  Tap("Buttons/A", 2);
  TakeGoods();
  EXPECT_EQ(Gems(), 450);
  EXPECT_EQ(trackedActions, "Purchase");
  EXPECT_FALSE(Ask<logic::UserVideoAds>().CanShowPostResultsAd()) << "that is what the player has paid for";
  EXPECT_TRUE(Ask<logic::UserTransactions>().UnSeenTransactions().empty());
  EXPECT_EQ(lastTurns, 1);
}

TEST_F(PromosTest, ThePassIsPresentedOnlyAfterItsConfirmationAndIsNotOfferedAgain) {
  auto& promo = EnableOnly("no_ads");
  promo.maxShowCount = -1;
  ComeHome();
  Tap("Pass/Buy", 6);
  ASSERT_TRUE(Shown<PopupScreen>());
  EXPECT_FALSE(Shown<SeasonDialog>());
  Tap("Buttons/A", 4);
  EXPECT_TRUE(Shown<SeasonDialog>());
  ASSERT_TRUE(Until([] { return CanTap("Buttons/Continue"); })) << "the thanks for the pass";
  Tap("Buttons/Continue", 2);
  PressBack();
  EXPECT_FALSE(Ask<PostTransitionPopups>().IsShowingPostTransitionPopup()) << "other dialogs may open again";
  EXPECT_FALSE(Ask<logic::UserVideoAds>().CanShowPostResultsAd());
  ComeHome();
  EXPECT_EQ(Title(), "(no promo)") << "there are no more ads to buy off";
  promo.showRequirement = nullptr;
  ComeHome();
  EXPECT_EQ(Title(), "No more ads");
  EXPECT_TRUE(FindAll("Items/Pass").empty());
}

}  // namespace lumaro
