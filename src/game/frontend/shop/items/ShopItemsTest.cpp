#include <fstream>

#include "engine/assets/ObjectTemplate.h"
#include "engine/ui/ScrollView.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "game/frontend/shop/ShopGameForTests.h"
#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/ShopItemPurchaseHandlerV2.h"
#include "game/frontend/shop/buying/ShopSystemUpdater.h"
#include "game/frontend/songinfo/carousel/SongCarouselView.h"
#include "game/text/Lang.h"
#include "logic/shop/offers/FeaturedSongSystem.h"
#include "logic/shop/offers/ThemedBoxesShopSystem.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro {

namespace {

class ShopItems : public ShopTest {
 protected:
  // Changes a template of the shop, as an author could.
  static void Author(std::string_view name, std::initializer_list<std::pair<std::string, std::string>> changes) {
    std::ifstream file(Concat("content/resources/Managed/shop/", name, ".json"));
    std::string text(std::istreambuf_iterator<char>(file), {});
    for (const auto& [old, now] : changes) {
      ASSERT_NE(text.find(old), std::string::npos) << old;
      text.replace(text.find(old), old.size(), now);
    }
    ObjectTemplate::Provide(Concat("Managed/shop/", name), text);
  }
};

TEST_F(ShopItems, EveryKindOfBundleIsOnTheShelves) {
  OpenAllVenuesSongs();
  Tap("Tabs/Shop", 2);
  const std::pair<const char*, const char*> songsOfBundles[] = {
      {"Lantern bundle", "| In the box: 1 song from this list |"},
      {"Night ride", "| 1 song | Comet in a Jar |"},
      {"Surprise box", "| In the box: 1 song from this list |"},
      {"Pop pack", ""},
      {"A hand of cards", "| Pop cards"}};
  for (const auto& [title, songs] : songsOfBundles) {
    const SceneObject* bundle = Find("Bundle", title);
    ASSERT_TRUE(bundle) << title;
    EXPECT_NE(Read(*bundle).find(songs), std::string::npos) << Read(*bundle);
  }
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

TEST_F(ShopItems, TheSeasonPassIsChosenFromItsShelf) {
  Tap("Tabs/Shop", 2);
  auto* shelves = FindAll("Page/Shelves")[0]->GetComponent<ScrollView>();
  for (float place = 1; !CanTap("SeasonPass/Last/Get") && place >= 0; place -= 0.1f) {
    shelves->SetNormalizedPosition({0, place});
    Wait(0.1f);
  }
  Picture("pass-on-shelf");
  EXPECT_EQ(Read("SeasonPass/Last/Get"), "From $5.99");
  Tap("SeasonPass/Last/Get", 2);
  Tap("Booster/Buy", 6);
  EXPECT_EQ(Read("Sheet/Title"), "The pass is yours");
  Tap("Buttons/Continue", 2);
  EXPECT_TRUE(Shown<SeasonDialog>());
}

TEST_F(ShopItems, TemplatesCanLetThemAppearOneAfterAnother) {
  Author(
      "ShopScreen",
      {{R"("visuals":)", R"("initialiseElementsFlowChain": "@.", "initialiseElementsChainStep": "@.", "visuals":)"},
       {R"({ "type": "AudioFocusAreaController")",
        R"({ "type": "FlowChain", "fields": { "steps": ["@."] } }, { "type": "ParallelChainStep", "fields": { "staggerDelay": 1 } },
              { "type": "AudioFocusAreaController")"}});
  Author("Tile", {{R"("components": [)", R"("components": [{ "type": "CoroutineChainStep" }, )"}});
  for (const char* tile : {"ItemTile", "ThemedBoxTile"})
    Author(tile, {{R"("state": "@.")", R"("state": "@.", "initialiseChainStep": "@.")"}});
  Restart();
  const auto waiting = [] { return FindAll("Image/Loading").size(); };
  Tap("Tabs/Shop", 2);
  const std::size_t atFirst = waiting();
  EXPECT_GT(atFirst, 1u);
  Wait(1);
  EXPECT_EQ(waiting(), atFirst - 1);
  Ask<Signal<ShopContentsRequiresRefreshEvent>>().Dispatch({});  // while the others still wait
  Wait(20);
  EXPECT_EQ(waiting(), 0u);
}

TEST_F(ShopItems, TheSeasonsBannerIsHeardOnlyWhileThePassIsInView) {
  Author("SeasonPass", {{R"("songCarousel": "@Carousel")", R"("seasonPremiumPassElement": "@Banner")"},
                        {R"("children": [)", R"("children": [
             { "name": "Banner", "use": "Managed/seasons/AssetPlace",
               "components": [{ "type": "Season_PremiumPassElement", "fields": { "container": ".", "states": "." } }] },)"}});
  Restart();
  Tap("Tabs/Shop", 4);
  const auto isHeard = [] {
    return FindAll("Banner/PassVisuals/Songs").at(0)->GetComponent<SongCarouselView>()->PreviewActiveSongs();
  };
  EXPECT_FALSE(isHeard());
  auto* shelves = FindAll("Page/Shelves")[0]->GetComponent<ScrollView>();
  const auto scroll = [&](float place) {
    shelves->SetNormalizedPosition({0, place});
    Wait(0.2f);
  };
  float place = 1;
  for (; !isHeard() && place >= 0; place -= 0.05f) scroll(place);
  Picture("banner");
  EXPECT_TRUE(isHeard());
  scroll(1);
  EXPECT_FALSE(isHeard());
  Ask<Signal<BuyShopItemStartEvent>>().Dispatch({});
  scroll(place + 0.05f);
  EXPECT_FALSE(isHeard()) << "after a purchase, no item changes the music";
}

TEST_F(ShopItems, TheLastSongIsForSaleOnce) {
  OpenAllVenuesSongs();
  auto& boxes = Ask<logic::ThemedBoxesShopSystem>();
  const Ptr<config::BeatmapTemplate> last = Ask<logic::FeaturedSongSystem>().GetActiveShopItem()->Beatmap;
  for (const config::ShopThemedBoxTemplate& box : Config().ShopThemedBoxes)
    for (const config::BeatmapTemplate* song : boxes.GetEligibleBeatmapsInBundle(box))
      if (song != last.get()) Cheat(vantor::commands::CheatType::UnlockSong, song->id);
  ASSERT_FALSE(boxes.GetShopItemsNow().empty()) << "the day's boxes stay until the next day";
  Tap("Tabs/Shop", 2);
  Picture("last-song");
  EXPECT_EQ(Read("FeaturedSong/Texts/Last"), "300");
  EXPECT_TRUE(FindAll("ThemedBox").empty());
  EXPECT_FALSE(Find("Item", "Lucky dip"));
}

TEST_F(ShopItems, TheNextDayHasAnotherFeaturedSong) {
  OpenAllVenuesSongs();
  const auto offer = [this] { return Ask<logic::FeaturedSongSystem>().GetActiveShopItem()->UniqueShopId(); };
  const std::string today = offer();
  Cheat(vantor::commands::CheatType::SkipTime, 0, 24 * 60);
  Tap("Tabs/Shop", 2);
  EXPECT_NE(offer(), today);
  EXPECT_EQ(Read("FeaturedSong/Texts/Last"), "300");
}

TEST_F(ShopItems, NoSongIsForSaleToWhoeverHasThemAll) {
  Cheat(vantor::commands::CheatType::UnlockAllSongs, 0);
  Ask<ShopSystemUpdater>().MarkDirtyToCheckRefresh();
  Tap("Tabs/Shop", 2);
  Picture("all-songs");
  EXPECT_EQ(Read("FeaturedSong/Texts/Last"), "Yours");
  EXPECT_TRUE(FindAll("ThemedBox").empty());
  EXPECT_FALSE(Find("Item", "Lucky dip"));
  for (const char* title : {"Lantern bundle", "Night ride", "Surprise box", "Pop pack"})
    EXPECT_FALSE(Find("Bundle", title)) << title;
}

}  // namespace

}  // namespace lumaro
