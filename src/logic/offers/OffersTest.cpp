#include "logic/RulesForTests.h"
#include "logic/offers/FeaturedSongSystem.h"
#include "logic/offers/LeaderboardEventBundleBoxSystem.h"
#include "logic/offers/ThemedBoxesShopSystem.h"
#include "model/config/flags.h"

namespace lumaro::logic {

namespace {

// Nine songs. The player owns the first one. Offers change every day.
class OffersTest : public PlayerTest {
 protected:
  OffersTest() {
    game->AddRecordBoxes();
    game->config->ShopSettings = New<config::ShopSettings>(game->root);
    daily = New<config::TimeCycleTemplate>(game->root);
    daily->set_duration(TimeSpan::FromHours(24));
  }
  int NumSongs() { return int(Ask<UserBeatmaps>().Songs().size()); }
  void NextDay() {
    Wait(24 * 60);
    EXPECT_EQ(Run(New<commands::UpdateShopSystems_VexorAudit>(game->root)), 0);
  }
  Ptr<config::TimeCycleTemplate> daily;
};

TEST_F(OffersTest, AnotherSongEveryDay) {
  auto settings = game->config->ShopSettings->FeaturedSongSettings = New<config::ShopFeaturedSongSettings>(game->root);
  settings->cycleSettings = daily;
  settings->pricePoint_id = game->AddPrice(10);
  settings->beatmapPicker = game->config->GachaBoxTemplates[0].BeatmapPicker;
  game->SwitchOn(&config::FeatureFlagsConfig::FeaturedSongEnabled_id);
  GiveGems(20);
  auto& featured = Ask<FeaturedSongSystem>();
  NextDay();
  auto yesterdays = featured.GetActiveShopItem();
  EXPECT_EQ(yesterdays->GameCurrencyCost()->amount, 10);
  EXPECT_EQ(Buy(*yesterdays), 0);
  EXPECT_TRUE(Ask<UserBeatmaps>().IsOwned(yesterdays->Beatmap.get()));
  NextDay();
  auto todays = featured.GetActiveShopItem();
  EXPECT_FALSE(Ask<UserBeatmaps>().IsOwned(todays->Beatmap.get()));
  EXPECT_NE(Buy(*yesterdays), 0);
  EXPECT_EQ(Gems(), 10);
}

TEST_F(OffersTest, BoxesWithSongsOfOneKind) {
  auto settings = game->config->ShopSettings->ThemeBoxSettings = New<config::ShopThemeBoxSettings>(game->root);
  settings->cycleSettings = daily;
  settings->pickCount = 1;
  auto box = New<config::ShopThemedBoxTemplate>(game->root);
  box->id = 1;
  box->pickCount = 5;
  box->songPool = config::BeatmapPoolType::Everything;
  box->cost = CurrencyAmounts::Create(*game->gems, 10);
  game->config->ShopThemedBoxes.Add(box);
  game->SwitchOn(&config::FeatureFlagsConfig::ThemedBoxesEnabled_id);
  auto buy = [&] {
    auto audit = New<commands::BuyShopThemedBox_VexorAudit>(game->root);
    audit->themeBox_id = 1;
    return Run(audit);
  };
  EXPECT_EQ(buy(), ErrorCodes::ShopThemedBoxes_CanNotAfford);
  GiveGems(20);
  EXPECT_EQ(buy(), 0);
  EXPECT_EQ(NumSongs(), 6);
  // Only three songs are left, so the box is not worth its price.
  EXPECT_EQ(buy(), ErrorCodes::ShopThemedBoxes_NotOffered);
  EXPECT_EQ(Gems(), 10);
}

TEST_F(OffersTest, AnEventSellsTheSongsThatThePlayerLacks) {
  auto event = New<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(game->root);
  event->segments.Add(New<liveopseventconfig::LiveOpsLeaderboardEventSegement>(game->root));
  for (std::uint32_t song : {1, 2, 3}) {
    auto set = New<liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet>(game->root);
    set->beatmap_id = song;
    set->canBuy = song != 3;
    event->segments[0].beatmaps.Add(set);
  }
  const auto canBuy = [&](std::uint32_t song) {
    return Ask<LeaderboardEventBundleBoxSystem>().CanPotentiallyBuyBeatmap(*event, game->songs->GetBeatmapById(song));
  };
  EXPECT_FALSE(canBuy(2)) << "such sales are off";
  game->SwitchOn(&config::FeatureFlagsConfig::LeaderboardEventGachaPurchaseFlowEnabled_id);
  RestartRules();
  EXPECT_FALSE(canBuy(1)) << "it is owned";
  EXPECT_TRUE(canBuy(2));
  EXPECT_FALSE(canBuy(3)) << "it is not for sale";
  EXPECT_TRUE(Ask<LeaderboardEventBundleBoxSystem>().IsFree(*event));
  event->playlistBundleGemCost = 20;
  EXPECT_FALSE(Ask<LeaderboardEventBundleBoxSystem>().IsFree(*event));
}

}  // namespace

}  // namespace lumaro::logic
