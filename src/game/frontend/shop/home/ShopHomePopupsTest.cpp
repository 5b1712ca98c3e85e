#include "game/frontend/shop/ShopGameForTests.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/shop/dialogs/ShopBundleFullscreenDialog.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/robot/Finger.h"
#include "model/config/shop.h"

namespace lumaro {

namespace {

class ShopHomePopupsTest : public ShopTest {
 protected:
  void ComeHome() {
    Tap("Tabs/Shop", 2);
    Tap("Tabs/Play", 4);
  }
  std::string SongHeard() { return Ask<AppMusicSelector>().SongTemplate()->idLabel; }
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
  EXPECT_EQ(SongHeard(), "ferry") << "a song of the bundle";
  Tap("Buttons/Close", 2);
  EXPECT_EQ(SongHeard(), "kites");
  EXPECT_FALSE(Shown<ShopBundleFullscreenDialog>()) << "the next offer waits for the next visit";
  ComeHome();
  Picture("2-item");
  EXPECT_EQ(Read("Buttons/Buy"), "$4.99");
  Item("gems_6000").showOnHomescreenBubble = true;
  Tap("Buttons/Close", 2);
  Picture("3-bubble");
  EXPECT_TRUE(CanTap("Page/Play")) << "the bubble is not in the way";
  Tap("Frame/Bubble", 4);
  Picture("4-led-there");
  ASSERT_TRUE(Shown<ShopScreen>());
  EXPECT_EQ(Finger::WhatHinders(*Find("Buy", "$49.99")), "") << "it is the last of all";

  Tap("Tabs/Play", 4);
  EXPECT_TRUE(CanTap("Page/Play")) << "all have been seen";
}

}  // namespace

}  // namespace lumaro
