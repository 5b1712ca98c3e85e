#include "game/assets/streaming/GameAssetPreloader.h"
#include "game/assets/streaming/StreamingForTests.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/offers/ThemedBoxesShopSystem.h"
#include "logic/testing/SmallGame.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/boxes.h"
#include "model/config/interface.h"
#include "model/config/shop.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

class GameAssetPreloaderTest : public StreamingTest {
 protected:
  GameAssetPreloaderTest() {
    // No download starts, so the test can read the queue.
    settings->Debug_ForceNotEnoughSpaceToDownloadBundle.SetValue(true);
    rules->config->Venues[0].numCampaignSongs = 1;  // the second song belongs to the next venue
    for (config::SongTemplate& song : rules->songs->Songs) {
      song.set_audioAsset(Asset(song.idLabel + "-music"));
      song.set_CoverArtAsset(Asset(song.idLabel + "-cover"));
    }
    Give<logic::UserBeatmaps>();
    Give<logic::FrontendStateData>();
    Give<logic::CampaignSongsSystem>();
    Give<logic::FeatureFlags>();
    Give<logic::ShopSystem>();
    Give<logic::ThemedBoxesShopSystem>();
    Give<logic::UserLiveOpsEvents>();
    Give<logic::UserSeasons>();
    Give<logic::VantorTime>();
    session.Bind<Signal<GameAssetPreloader::SongAddedEvent>>();
    session.Bind<Signal<logic::VenueUnlockedEvent>>();
    session.Bind<Signal<logic::Season_SeasonChangedEvent>>();
    session.Bind<GameAssetPreloader>();
    session.Initialize();
  }
  void TearDown() override {
    session.Destroy();
    StreamingTest::TearDown();
  }
  template <class T> void Give() { session.Bind<T>().FromInstance(player->DiContainer()->template Resolve<T>()); }
  assets::EngineAsset* Asset(const std::string& name) {
    kept.push_back(AddAsset(name, AddBundle(name)->id));
    return kept.back().get();
  }

  const DateTime now = DateTime::FromUnixMilliseconds(1'700'000'000'000);
  std::vector<Ptr<assets::EngineAsset>> kept;
  Ref<logic::SmallGame> rules = New<logic::SmallGame>(New<FixedClock>(now));
  Ptr<logic::MyProfileTO> profile = rules->NewProfile();
  Ref<logic::VexorContext> player = rules->NewContext(profile);
  DiContainer session{&container};
};

TEST_F(GameAssetPreloaderTest, AsksForWhatThePlayerWillWantNext) {
  auto* preloader = session.Resolve<GameAssetPreloader>();
  preloader->RefreshPreloadingIfNeverStarted();
  EXPECT_EQ(Queue(), "") << "a new player is still in the tutorial";

  profile->beatmaps->totalPlayedCount = 1;
  preloader->RefreshPreloadingIfNeverStarted();
  EXPECT_EQ(Queue(), "kites-cover1200 kites-music1100 moths-cover900 moths-music200");

  // A season starts tomorrow. It contains the second song.
  auto season = New<logic::LiveOpsSeasonTemplate>(rules->root);
  rules->SwitchOn(&config::FeatureFlagsConfig::SeasonsEnabled_id);
  season->id = 1;
  season->enabled = true;
  season->set_startTime(now + TimeSpan::FromSeconds(86'400));
  season->set_endTime(now + TimeSpan::FromSeconds(10 * 86'400));
  season->beatmaps_id = {2};
  rules->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons.Add(season);
  preloader->RefreshPreloading();
  EXPECT_EQ(Queue(), "kites-cover1200 kites-music1100 moths-cover900 moths-music200");
  game->SeasonSettings = New<config::SeasonSettingsTemplate>(root);
  game->SeasonSettings->set_predownloadSongsBeforeSeasonStart(TimeSpan::FromSeconds(2 * 86'400));
  preloader->RefreshPreloading();
  EXPECT_EQ(Queue(), "kites-cover1200 kites-music1100 moths-cover900 moths-music700");

  session.Resolve<logic::FrontendStateData>()->SetSelectedBeatmap(&rules->songs->Beatmaps[1]);
  preloader->RefreshPreloading();
  EXPECT_EQ(Queue(), "moths-music3000 moths-cover1900 kites-cover1200 kites-music1100");
}

TEST_F(GameAssetPreloaderTest, AsksForTheSongsOfARunningEvent) {
  profile->beatmaps->totalPlayedCount = 1;
  for (auto flag : {&config::FeatureFlagsConfig::LiveOpsEventsEnabled_id,
                    &config::FeatureFlagsConfig::SongLeaderboardLiveOpsEvent_id})
    rules->SwitchOn(flag);
  auto event = New<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(rules->root);
  event->id = 9;
  auto segment = New<liveopseventconfig::LiveOpsLeaderboardEventSegement>(rules->root);
  segment->beatmaps.Add(New<liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet>(rules->root));
  segment->beatmaps[0].beatmap_id = 2;
  event->segments.Add(segment);
  rules->root.GetDb<liveopseventconfig::LiveOpsEventConfig>()->LiveOpsEvents.Add(event);
  auto joined = New<vantor::model::LiveOpsLeaderboardEventTO>(rules->root);
  joined->game_id = 9;
  session.Resolve<logic::UserLiveOpsEvents>()->Cmd_Add(joined);
  session.Resolve<GameAssetPreloader>()->RefreshPreloading();
  EXPECT_EQ(Queue(), "kites-cover1200 kites-music1100 moths-cover900 moths-music600");
}

TEST_F(GameAssetPreloaderTest, AsksForThePicturesOfTheBoxesOnSale) {
  profile->beatmaps->totalPlayedCount = 1;
  auto visual = New<config::GachaBoxVisual>(rules->root);
  visual->id = 1;
  visual->OpeningVisual = New<config::BoxOpeningVisual>(rules->root);
  auto decal = New<config::EngineAssetImageAsset>(rules->root);
  decal->set_TextureAsset(Asset("leaves"));
  visual->OpeningVisual->Decal = decal;
  game->GachaBoxVisuals.Add(visual);

  auto settings = New<config::ShopThemeBoxSettings>(rules->root);
  settings->cycleSettings = New<config::TimeCycleTemplate>(rules->root);
  settings->cycleSettings->set_duration(TimeSpan::FromHours(24));
  settings->pickCount = 1;
  rules->config->ShopSettings = New<config::ShopSettings>(rules->root);
  rules->config->ShopSettings->ThemeBoxSettings = settings;
  auto box = New<config::ShopThemedBoxTemplate>(rules->root);
  box->id = 1;
  box->pickCount = 1;
  box->songPool = config::BeatmapPoolType::Everything;
  box->set_shopImage(Asset("autumn"));
  rules->config->ShopThemedBoxes.Add(box);

  auto* preloader = session.Resolve<GameAssetPreloader>();
  preloader->RefreshPreloading();
  EXPECT_EQ(Queue(), "kites-cover1200 kites-music1100 moths-cover900 moths-music200");
  rules->SwitchOn(&config::FeatureFlagsConfig::ThemedBoxesEnabled_id);
  preloader->RefreshPreloading();
  EXPECT_EQ(Queue(), "autumn1250 leaves1225 kites-cover1200 kites-music1100 moths-cover900 moths-music200");
}

}  // namespace lumaro
