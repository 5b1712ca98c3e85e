#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/shop/ShopGameForTests.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/shop/dialogs/BuyGemsDialog.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/text/Lang.h"
#include "game/ui/currency/CostElement.h"

namespace lumaro {

TEST_F(ShopTest, ANewDaysGiftAppearsWhileTheGameRuns) {
  Tap("Tabs/Shop", 2);
  Buy("Free");
  ASSERT_EQ(Gems(), 10);
  Tap("Tabs/Play", 2);
  Cheat(vantor::commands::CheatType::SkipTime, 0, 24 * 60);
  Wait(3);
  Tap("Tabs/Shop", 3);
  Buy("Free");
  EXPECT_EQ(Gems(), 20);
}

TEST_F(ShopTest, APlayerWithoutGemsEndsUpWithASong) {
  EXPECT_EQ(Read("Tabs/Shop"), "Shop | 2") << "the day's gems, and the same for an ad";
  Tap("Tabs/Shop", 2);
  Picture("1-shelves");
  Buy("Free");
  EXPECT_EQ(Read("Top/Gems"), "10");
  EXPECT_TRUE(Read("DailyGems").starts_with("Daily gift | 10 gems, twice a day | 4"))
      << "minutes until it comes once more, for an ad";

  Tap("ThemedBox/Details");
  Picture("2-box");
  Tap("Buttons/Buy");
  Picture("3-more-gems");
  EXPECT_EQ(Read("Content/Needed"), "You need 270 more.");
  EXPECT_EQ(Read("BuyThis"), "$4.99");
  Tap("BuyThis", 6);
  EXPECT_FALSE(Shown<BuyGemsDialog>());
  EXPECT_EQ(Gems(), 460) << "the box wants a tap of its own";
  EXPECT_EQ(Read("Sheet/Gems"), "460");

  const int songs = Songs();
  const std::string songsInBox = Read("Content/Songs");
  Tap("Buttons/Buy", 0.1f);
  EXPECT_EQ(Read("Content/Songs"), songsInBox) << "while the dialog closes, it does not tell which song was drawn";
  EXPECT_FALSE(FindAll("Buttons/Buy")[0]->GetComponent<CostElement>()->CantAfford()) << "the price has been paid";
  Wait(4);
  Picture("4-bought");
  TakeGoods();
  EXPECT_FALSE(Shown<ShopItemDetailsDialog>());
  EXPECT_TRUE(Shown<PlaySongScreen>()) << "where it can be played";
  EXPECT_EQ(Songs(), songs + 1);
  EXPECT_EQ(Read("Money/Gems"), "180");
  EXPECT_EQ(Read("Tabs/Shop"), "Shop");
}

TEST_F(ShopTest, EverythingOnTheShelvesIsPaidGivenAndShown) {
  OpenAllVenuesSongs();  // the first venue has too few songs for all items
  struct Purchase {
    const char* price;
    int gems, songs;
  };
  for (auto [price, gems, songs] :
       {Purchase{"$9.99", 1000, 0}, {"300", -300, 1}, {"250", -250, 1}, {"70", -70, 0}, {"$3.99", 400, 1}}) {
    SCOPED_TRACE(price);
    Tap("Tabs/Shop", 2);
    const int gemsBefore = Gems(), songsBefore = Songs();
    Buy(price);
    Picture(price);
    EXPECT_EQ(CanTap("Tabs/Shop"), gems == 1000) << "all but money has a screen of its own";
    if (gems == -70) EXPECT_FALSE(Find("Buy", price)) << "the shelf changes behind the rewards";
    TakeGoods();
    EXPECT_EQ(Shown<PlaySongScreen>() != nullptr, songs > 0) << "a song leads to where it can be played";
    EXPECT_EQ(Gems() - gemsBefore, gems);
    EXPECT_GE(Songs() - songsBefore, songs);
    EXPECT_EQ(Read(Shown<ShopScreen>() ? "Top/Gems" : "Money/Gems"), Lang::Number(Gems()).ToString());
    if (!Shown<PlaySongScreen>()) Tap("Tabs/Play", 3);
    TakeGoods();
  }
  Tap("Tabs/Shop", 2);
  EXPECT_FALSE(Find("Buy", "$3.99")) << "a bundle is sold once";
}

TEST_F(ShopTest, WhatWasBoughtRightBeforeTheEndIsShownAtTheNextStart) {
  OpenAllVenuesSongs();
  GiveGems(1000);
  for (const auto& [price, songs] : {std::pair("300", 1), {"250", 1}, {"70", 0}}) {
    SCOPED_TRACE(price);
    Tap("Tabs/Shop", 2);
    const int gems = Gems(), owned = Songs();
    Buy(price, 0.1f);
    ASSERT_EQ(Gems(), gems - std::stoi(price));
    Restart();
    Picture(Concat("next-start-", price));
    EXPECT_FALSE(CanTap("Tabs/Shop"));
    TakeGoods();
    EXPECT_GE(Songs(), owned + songs);
    Restart();
    EXPECT_TRUE(CanTap("Tabs/Shop")) << "it is shown once";
  }
}

}  // namespace lumaro
