#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/shop/ShopForTests.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/shop/buying/ShopItemPurchaseHandlerV2.h"
#include "game/frontend/shop/buying/ShopSystemUpdater.h"
#include "game/frontend/shop/dialogs/BuyGemsDialog.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/testmode/PaymentsTestSettings.h"
#include "game/text/Lang.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

using payments::PaymentsTestSettings;

TEST_F(ShopTest, APlayerWithoutGemsEndsUpWithASong) {
  EXPECT_EQ(Read("Tabs/Shop"), "Shop | 2") << "the day's gems, and the same for an ad";
  Tap("Tabs/Shop", 2);
  Picture("1-shelves");
  Buy("Free");
  EXPECT_EQ(Read("Top/Gems"), "10");
  EXPECT_TRUE(Read("DailyGems").starts_with("Daily gift | 2 × 10 gems | 4"))
      << "minutes until it comes once more, for an ad";

  Tap("ThemedBox/Details");
  Picture("2-box");
  Tap("Buttons/Buy");
  Picture("3-more-gems");
  EXPECT_EQ(Read("Content/Needed"), "You need 70 more.");
  EXPECT_EQ(Read("BuyThis"), "$0.99");
  Tap("BuyThis", 6);
  EXPECT_FALSE(Shown<BuyGemsDialog>());
  EXPECT_EQ(Gems(), 90) << "the box wants a tap of its own";
  EXPECT_EQ(Read("Sheet/Gems"), "90");

  const int songs = Songs();
  Tap("Buttons/Buy", 4);
  Picture("4-bought");
  TakeGoods();
  EXPECT_FALSE(Shown<ShopItemDetailsDialog>());
  EXPECT_TRUE(Shown<PlaySongScreen>()) << "where it can be played";
  EXPECT_EQ(Songs(), songs + 1);
  EXPECT_EQ(Read("Money/Gems"), "10");
  EXPECT_EQ(Read("Tabs/Shop"), "Shop");
}

TEST_F(ShopTest, EverythingOnTheShelvesIsPaidGivenAndShown) {
  OpenAllVenuesSongs();  // the first venue has too few songs for all items
  struct Purchase {
    const char* price;
    int gems, songs;
  };
  for (auto [price, gems, songs] :
       {Purchase{"$9.99", 1000, 0}, {"120", -120, 1}, {"60", -60, 1}, {"45", -45, 0}, {"$3.99", 400, 1}}) {
    SCOPED_TRACE(price);
    Tap("Tabs/Shop", 2);
    const int gemsBefore = Gems(), songsBefore = Songs();
    Buy(price);
    Picture(price);
    EXPECT_EQ(CanTouch("Tabs/Shop"), gems == 1000) << "all but money has a screen of its own";
    TakeGoods();
    EXPECT_EQ(Gems() - gemsBefore, gems);
    EXPECT_GE(Songs() - songsBefore, songs);
    EXPECT_EQ(Read(Shown<ShopScreen>() ? "Top/Gems" : "Money/Gems"), Lang::Number(Gems()).ToString());
    if (!Shown<PlaySongScreen>()) Tap("Tabs/Play", 3);
    TakeGoods();
  }
  Tap("Tabs/Shop", 2);
  EXPECT_FALSE(Find("Buy", "$3.99")) << "a bundle is sold once";
}

TEST_F(ShopTest, ADoubleTapOpensOneDialogAndBuysOnce) {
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
  EXPECT_EQ(Gems(), 440);
  EXPECT_EQ(Songs(), songs + 1);
  EXPECT_TRUE(CanTouch("Tabs/Shop"));
}

TEST_F(ShopTest, EveryKindOfBundleIsOnTheShelves) {
  OpenAllVenuesSongs();
  Tap("Tabs/Shop", 2);
  for (const char* title : {"Lantern bundle", "Night ride", "Surprise box", "Pop pack"})
    EXPECT_TRUE(Find("Bundle", title)) << title;
  for (const char* language : {"en", "de"}) {
    Lang::SetLanguage(language);
    Ask<Signal<ShopContentsRequiresRefreshEvent>>().Dispatch({});
    Wait(1);
    for (int page = 0; page < 5; ++page) {
      FindAll("Page/Shelves")[0]->GetComponent<ScrollView>()->SetNormalizedPosition(
          {0, 1 - static_cast<float>(page) / 4});
      Wait(0.2f);
      Picture(Concat(language, "-", page));
    }
  }
}

TEST_F(ShopTest, APurchaseOutlivesTheShelfFromWhichItWasBegun) {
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

TEST_F(ShopTest, NoSongIsForSaleToWhoeverHasThemAll) {
  Cheat(vantor::commands::CheatType::UnlockAllSongs, 0);
  Ask<ShopSystemUpdater>().MarkDirtyToCheckRefresh();
  Tap("Tabs/Shop", 2);
  Picture("all-songs");
  EXPECT_EQ(Read("FeaturedSong/Texts/Last"), "Yours");
  EXPECT_TRUE(FindAll("ThemedBox").empty());
  EXPECT_FALSE(Find("Item", "Lucky dip"));
  EXPECT_FALSE(Find("Bundle", "cards"));
}

TEST_F(ShopTest, WhatWasPaidForComesOnceHoweverThePurchaseEnded) {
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
        {"$2.99", &PaymentsTestSettings::PurchaseFailure, "That did not work", 0},
        {"$2.99", &PaymentsTestSettings::ConsumePurchaseFailure, "That did not work", 250},
        {"$4.99", &PaymentsTestSettings::PurchaseDeferred, "Waiting for the store", 450},
        {"$3.99", &PaymentsTestSettings::ConsumePurchaseFailure, "That did not work", 400}}) {
    SCOPED_TRACE(Concat(price, " ", told));
    const int before = Gems();
    Ask<PaymentsTestSettings>().*what = true;  // applies until the end of the session
    Tap("Tabs/Shop", 2);
    Buy(price);
    EXPECT_EQ(Read("Content/Title"), told);
    EXPECT_EQ(Gems(), before);

    Restart();
    Picture(Concat("recovered-", gems));
    EXPECT_EQ(CanTouch("Buttons/A"), gems > 0) << "the player is told";
    TakeGoods();
    EXPECT_EQ(Gems(), before + gems);
    EXPECT_EQ(Read("Money/Gems"), Lang::Number(Gems()).ToString());
  }
  const int all = Gems();
  Restart();
  EXPECT_EQ(Gems(), all);
}

TEST_F(ShopTest, TheBarOffersGemsAndSoDoesAFailedSong) {
  GiveGems(5);
  Tap("Money/Gems");
  EXPECT_TRUE(Shown<BuyGemsDialog>());
  PressBack();

  Tap("Page/Play");
  Wait(10);
  RhythmGameContinueScreen* offer = nullptr;
  Ask<ScreenManager>().RequestScreen<RhythmGameContinueScreen>(
      {&Ask<ScreenManager>(), [&](RhythmGameContinueScreen* made) { offer = made; }});
  ASSERT_TRUE(Until([&] { return offer != nullptr; }));
  std::optional<RhythmGameContinueScreenResult> answer;
  offer->Setup(
      {offer, [&](const RhythmGameContinueScreenResult& result) { answer = result; }}, /*stars=*/1, /*finishCount=*/1,
      /*blockExit=*/false);
  offer->Enter();
  Wait(1);
  Tap("Buttons/Continue");
  Picture("continue");
  EXPECT_EQ(Read("Content/Gems"), "5");
  Tap("MoreGems/Packs");
  Picture("continue-packs");
  EXPECT_EQ(Read("Content/Needed"), "You need 5 more.");
  Tap("Buttons/Close");
  EXPECT_FALSE(answer);
  Tap("BuyThis", 6);
  ASSERT_TRUE(answer);
  EXPECT_EQ(answer->AmountSpent, 10);
  EXPECT_EQ(Gems(), 85);
}

}  // namespace lumaro
