#include <filesystem>
#include <fstream>

#include "engine/app/Application.h"
#include "engine/assets/Resources.h"
#include "engine/scene/SceneObject.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/shop/ShopGameForTests.h"
#include "game/frontend/shop/buying/ShopSystemUpdater.h"
#include "game/frontend/shop/dialogs/BuyGemsDialog.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/robot/OtherContent.h"
#include "game/services/payments/stores/EnginePaymentsPlatform.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/shop/UserShopItems.h"
#include "model/config/boxes.h"
#include "model/config/events.h"
#include "model/config/onboarding.h"
#include "model/config/promos.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/vantor.commands/cheats.h"
#include "model/vantor.commands/shop.h"

namespace lumaro {

namespace {

class ShopDialogs : public ShopTest {
 protected:
  void ShowDetails(assets::EngineAsset* dialogTemplate, Ref<logic::IShopItem> item) {
    auto& factory = Ask<EngineFactory>();
    factory.InstantiateUIDialog<ShopItemDetailsDialog>(
        dialogTemplate, {&factory, [item](ShopItemDetailsDialog* dialog) {
                           dialog->Populate(item, {});
                           dialog->Enter();
                         }});
    Wait(3);
  }
};

TEST_F(ShopDialogs, TheBarOffersGemsAndSoDoesAFailedSong) {
  Ask<config::GameConfig>().FtueConfig->freeGemSkipRequirement_id = "never";  // as after the first songs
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

TEST_F(ShopDialogs, AnOfferThatEndsLeavesItsDialogAndItsShelf) {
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

static Static<Completion<bool>> paid;
static Task<bool> PayLater(payments::SkuDetails) { co_return co_await *paid; }

TEST_F(ShopDialogs, AnOfferThatEndsWhileThePlayerPaysKeepsItsDialogUntilThen) {
  Item("gems_80").set_ShowEndTime(Now() + TimeSpan::FromMinutes(30));
  Ask<logic::UserShopItems>().GetItems().Clear();
  Ask<logic::VexorLegacyClient>().Execute(New<vantor::commands::ShopSystemRefresh_VexorAudit>(Config().Root()));
  Tap("Tabs/Shop", 2);
  ShowDetails(Item("lucky_dip").ItemVisual()->PreviewDialogAsset(),
              Find("Pack", "$0.99")->GetComponent<BaseShopItemElement>()->BaseShopItem());
  Picture("gems-details");
  *payments::EnginePaymentsPlatform::AskPlayer = &PayLater;
  Tap("Buttons/Buy", 2);
  Cheat(vantor::commands::CheatType::SkipTime, 0, 60);
  Wait(3);
  EXPECT_TRUE(Shown<ShopItemDetailsDialog>());
  paid->Set(true);
  Wait(5);
  EXPECT_FALSE(Shown<ShopItemDetailsDialog>());
  EXPECT_EQ(Gems(), 80);
}

TEST_F(ShopDialogs, ABoxForAWishLeadsToTheWishesAndBack) {
  auto& dip = *As<config::InGameCurrencyPurchasableTemplate>(Item("lucky_dip").PurchasableTemplate());
  for (config::GachaBoxTemplate& box : Config().GachaBoxTemplates)
    if (box.idLabel == "wish") Cast<config::GachaBoxRewardTemplate>(&dip.Rewards->Rewards[0])->set_GachaBox(&box);
  Ask<logic::UserShopItems>().GetItems().Clear();
  Ask<logic::VexorLegacyClient>().Execute(New<vantor::commands::ShopSystemRefresh_VexorAudit>(Config().Root()));
  Tap("Tabs/Shop", 2);
  Tap("Item/Image/Details", 2);
  Picture("wish-box");
  EXPECT_EQ(FindAll("Row/Wish").size(), 3u);
  Tap("Row/Wish", 2);
  Tap("Song/Heart", 2);
  Picture("wishing");
  PressBack();
  Picture("wish-box-again");
  EXPECT_TRUE(Shown<ShopItemDetailsDialog>());
  EXPECT_EQ(FindAll("Row/Wish").size(), 2u);
  EXPECT_NE(Ask<AppMusicSelector>().SongTemplate()->idLabel, "kites") << "the box's song, and not the home screen's";
  Tap("Song/Like");
  EXPECT_EQ(Ask<logic::LikedBeatmapsSystem>().GetTotalNumLikedAndUnownedBeatmaps(), 0);
}

TEST_F(ShopDialogs, APassThatIsNoLongerForSaleCanBeSeenButNotBought) {
  ShowDetails(Config().SeasonSettings->premiumPassShopPreviewDialogAsset(), nullptr);
  Picture("pass");
  EXPECT_TRUE(Shown<ShopItemDetailsDialog>());
  EXPECT_FALSE(CanTap("Buttons/Buy"));
  Tap("Buttons/Close", 2);
  EXPECT_FALSE(Shown<ShopItemDetailsDialog>());
}

TEST_F(ShopDialogs, OtherContentMayLeaveOutSomeParts) {
  LeaveOut("Managed/shop/ShopScreen", "ShopScreen", {"shopScreenAudioController"});
  LeaveOut("Managed/shop/ShopScreen", "ShopScreenDynamicContentElement", {"closedNotice"});
  for (const char* section : {"Managed/shop/ListSection", "Managed/shop/GridSection"})
    LeaveOut(section, "ShopScreenDynamicSectionElement", {"sectionTitle", "sectionSubTitle"});
  LeaveOut("Managed/BuyGemsFrontendDialog", "BuyGemsFrontendDialog", {"gemsCount", "gemsRequiredLabel"});
  LeaveOut("Managed/shop/SeasonPassDetails", "SeasonPremiumPassShopItemDetailsDialog",
           {"tourPassRewardHilightElementPrefab", "seasonSongsArea", "rewardsArea", "rewardElementPrefab"});
  Restart();
  Tap("Tabs/Shop", 2);
  Picture("parts-left-out");
  Tap("ThemedBox/Details");
  Tap("Buttons/Buy");
  Tap("BuyThis", 6);
  EXPECT_EQ(Gems(), 450);
  PressBack();
  ShowDetails(Config().SeasonSettings->premiumPassShopPreviewDialogAsset(), nullptr);
  EXPECT_TRUE(Shown<ShopItemDetailsDialog>());
}

TEST_F(ShopDialogs, ADetailsDialogCanContainTheElementOfTheShelf) {
  const std::string folder = Application::PersistentDataPath() + "/templates", file = "/Managed/shop/ItemDetails.json";
  std::filesystem::create_directories(folder + "/Managed/shop");
  std::ofstream(folder + file) << R"({ "name": "ItemDetails", "use": "Managed/shop/BoxDialog",
    "set": { "ShopItemDetailsDialog": { "shopItemPrefabSpawnTarget": "@Sheet/Content/Place" } },
    "children": [{ "at": "Sheet/Content", "children": [
      { "name": "Place", "rect": {}, "components": [{ "type": "LayoutElement", "fields": { "preferredWidth": 800, "preferredHeight": 300 } }] }] }] })";
  Resources::AddFolder(folder);
  Tap("Tabs/Shop", 2);
  Tap("Item/Image/Details", 3);
  Picture("item-in-its-details");
  Resources::AddFolder(Application::DataPath() + "/resources");
  const SceneObject* element = Find("Place/Item", "Lucky dip");
  ASSERT_TRUE(element);
  EXPECT_EQ(element->GetComponent<RectTransform>()->Rect().Size(),
            As<RectTransform>(element->GetComponent<RectTransform>()->Parent())->Rect().Size());
  EXPECT_FALSE(FindAll("Row/Song").empty()) << "the songs that the box can give";
}

}  // namespace

}  // namespace lumaro
