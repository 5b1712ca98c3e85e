#include <filesystem>
#include <fstream>

#include "engine/app/Application.h"
#include "engine/assets/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/ScrollView.h"
#include "game/frontend/shop/LeaderboardEventBundleClientSystem.h"
#include "game/frontend/shop/ShopForTests.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/shop/buying/ShopSystemUpdater.h"
#include "game/frontend/shop/dialogs/ShopBundleFullscreenDialog.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/robot/Finger.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/promos.h"
#include "model/config/shop.h"
#include "model/liveopsbundleconfig.h"
#include "model/liveopseventconfig.h"
#include "model/vantor.commands.h"

namespace lumaro {

namespace {

// Tests offers that the content can add to the shop.
class OffersTest : public ShopTest {
 protected:
  config::GameConfig& Config() { return Ask<config::GameConfig>(); }
  template <class T> Ptr<T> Record() { return New<T>(Config().Root()); }
  config::ShopItemTemplate& Item(std::string_view label) {
    for (config::ShopItemTemplate& item : Config().ShopItems)
      if (item.idLabel == label) return item;
    throw Error(Concat("The shop has no '", label, "'"));
  }
  void ComeHome() {
    Tap("Tabs/Shop", 2);
    Tap("Tabs/Play", 4);
  }
  void ShowDetails(assets::EngineAsset* dialogTemplate, Ref<logic::IShopItem> item) {
    auto& factory = Ask<EngineFactory>();
    factory.InstantiateUIDialog<ShopItemDetailsDialog>(
        dialogTemplate, {&factory, [item](ShopItemDetailsDialog* dialog) {
                           dialog->Populate(item, {});
                           dialog->Enter();
                         }});
    Wait(3);
  }
  DateTime Now() { return Ask<logic::VantorTime>().Timestamp(); }
  const TimeSpan kWeek = TimeSpan::FromHours(24 * 7);
};

TEST_F(OffersTest, HomeOffersWhatIsNewOneAtATimeAndOnce) {
  ComeHome();
  EXPECT_FALSE(Shown<ShopBundleFullscreenDialog>()) << "not to a beginner";
  Config().ShopSettings->mainMenuPopupsRequirement_id = {};
  Item("gems_450").showOnHomescreenDialog = true;
  Item("gems_6000").showOnHomescreenBubble = true;
  ComeHome();
  Picture("1-bundle");
  EXPECT_EQ(Read("Content/Title"), "Lantern bundle");
  Tap("Buttons/Close", 2);
  Picture("2-item");
  EXPECT_EQ(Read("Buttons/Buy"), "$4.99");
  Tap("Buttons/Close", 2);
  Picture("3-bubble");
  Tap("Frame/Bubble", 4);
  Picture("4-led-there");
  ASSERT_TRUE(Shown<ShopScreen>());
  EXPECT_EQ(Finger::WhatHinders(*Find("Buy", "$49.99")), "") << "it is the last of all";

  Tap("Tabs/Play", 4);
  EXPECT_TRUE(CanTouch("Page/Play")) << "all have been seen";
}

TEST_F(OffersTest, AnOfferThatEndsLeavesItsDialogAndItsShelf) {
  config::ShopItemTemplate& box = Item("lucky_dip");
  box.set_ShowEndTime(Now() + TimeSpan::FromMinutes(30));
  Ask<ShopSystemUpdater>().MarkDirtyToCheckRefresh();
  Tap("Tabs/Shop", 2);
  Tap("Item/Image/Details");
  ASSERT_TRUE(Shown<ShopItemDetailsDialog>());
  Picture("lucky-dip");
  Cheat(vantor::commands::CheatType::SkipTime, 0, 60);
  Wait(3);
  EXPECT_FALSE(Shown<ShopItemDetailsDialog>());
  EXPECT_FALSE(Find("Item", "Lucky dip"));
  EXPECT_TRUE(Find("Pack", "A pinch"));
}

TEST_F(OffersTest, ATapOnAnOfferThatHasJustEndedDoesNothing) {
  Tap("Tabs/Shop", 2);
  const int gems = Gems();
  auto& bundles = Ask<liveopsbundleconfig::LiveOpsBundleConfig>().LiveOpsBundles;
  for (auto& bundle : bundles) bundle.sharedRequirements_id = {"never"};
  Buy("$3.99");
  EXPECT_EQ(Gems(), gems);
  EXPECT_TRUE(CanTouch("Tabs/Shop"));
  for (auto& bundle : bundles) bundle.sharedRequirements_id = {};
  Buy("$3.99");
  TakeGoods();
  EXPECT_EQ(Gems(), gems + 400);
}

TEST_F(OffersTest, APassThatIsNoLongerForSaleCanBeSeenButNotBought) {
  ShowDetails(Config().SeasonSettings->premiumPassShopPreviewDialogAsset(), nullptr);
  Picture("pass");
  EXPECT_TRUE(Shown<ShopItemDetailsDialog>());
  EXPECT_FALSE(CanTouch("Buttons/Buy"));
  Tap("Buttons/Close", 2);
  EXPECT_FALSE(Shown<ShopItemDetailsDialog>());
}

TEST_F(OffersTest, ADetailsDialogCanContainTheElementOfTheShelf) {
  const std::string folder = Application::PersistentDataPath() + "/templates",
                    file = "/Managed/shop/BundleDetails.json";
  std::filesystem::create_directories(folder + "/Managed/shop");
  std::ofstream(folder + file) << R"({ "name": "BundleDetails", "use": "Managed/shop/BoxDialog",
    "set": { "ShopItemDetailsDialog": { "shopItemPrefabSpawnTarget": "@Sheet/Content" } } })";
  Resources::AddFolder(folder);
  OpenAllVenuesSongs();
  Tap("Tabs/Shop", 2);
  const SceneObject* onShelf = Find("Bundle", "Night ride");
  ASSERT_TRUE(onShelf);
  ShowDetails(Config().LiveOpsBundleSettings->curatedBundleDetailsPrefab(),
              onShelf->GetComponent<BaseShopItemElement>()->BaseShopItem());
  Picture("bundle");
  Resources::AddFolder(Application::DataPath() + "/resources");
  EXPECT_TRUE(Find("Content/Bundle", "Night ride"));
}

TEST_F(OffersTest, AnEventsBoxIsOfferedUntilItHasGivenTheSongThatWasWanted) {
  auto event = Record<liveopseventconfig::LiveOpsLeaderboardEventTemplate>();
  event->id = 4711;
  event->nameTxt = "Night race";
  event->set_endTime(Now() + kWeek);
  event->playlistBundleGemCost = 30;
  event->segments.Add(Record<liveopseventconfig::LiveOpsLeaderboardEventSegement>());
  for (const char* song : {"tram", "comet", "ferry"}) {
    auto set = Record<liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet>();
    set->set_beatmap(Beatmap(song));
    set->canBuy = true;
    event->segments[0].beatmaps.Add(set);
  }
  Ask<liveopseventconfig::LiveOpsEventConfig>().LiveOpsEvents.Add(event);
  // With this flag, the first box would be free.
  Ask<config::GameConfig>().LiveOpsLeaderboardEventSettings->set_ftureFirstFreeSongGivenFlag(nullptr);
  GiveGems(100);
  const int songs = Songs();
  Ask<LeaderboardEventBundleClientSystem>().ShowBox(event, Beatmap("comet"), {});
  Wait(2);
  Picture("event-box");
  for (int boxes = 0; boxes < 3 && !Ask<logic::UserBeatmaps>().IsOwned(Beatmap("comet")); ++boxes) {
    Tap("Buttons/Buy", 4);
    TakeGoods("Buttons/Buy");
  }
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(Beatmap("comet")));
  EXPECT_EQ(Gems(), 100 - 30 * (Songs() - songs));
  EXPECT_FALSE(Shown<ShopItemDetailsDialog>());
  EXPECT_FALSE(Ask<LeaderboardEventBundleClientSystem>().IntendedBeatmap());
}

}  // namespace

}  // namespace lumaro
