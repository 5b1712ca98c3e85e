#include "logic/RulesForTests.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/LocalisedCampaignSystem.h"

namespace lumaro::logic {

namespace {

// Nine songs. Songs 2 and 5 are calm, which players without a taste prefer.
class SongOrderTest : public PlayerTest {
 protected:
  SongOrderTest() {
    game->AddRecordBoxes();
    auto tag = New<config::SongWeightingTag>(game->root);
    tag->id = 1;
    tag->idLabel = "calm";
    game->songs->SongWeightingTags.Add(tag);
    auto settings = game->config->CampaignSongsConfig = New<config::CampaignSongsConfig>(game->root);
    settings->globalTagWeights.Add(Calm(2000));
    settings->defaultGenreWeight3dp = 100;
    game->songs->Songs[1].weightingTags.Add(Calm(900));
    game->songs->Songs[4].weightingTags.Add(Calm(500));
  }
  Ptr<config::SongWeightingScore> Calm(int weight) {
    auto score = New<config::SongWeightingScore>(game->root);
    score->tag_id = 1;
    score->weight3dp = weight;
    return score;
  }
  std::string OrderOf(config::BeatmapAvailability availability) {
    return Ids(
        BeatmapWeightingProcessor::FindAllBeatmapsOrderedForFallbackPlayer(*game->config, *game->songs, availability));
  }
  static std::string Ids(const std::vector<BeatmapTemplate*>& songs) {
    std::string ids;
    for (const BeatmapTemplate* song : songs) ids += Concat(ids.empty() ? "" : " ", song->id);
    return ids;
  }
};

TEST_F(SongOrderTest, APlayerWithoutATasteGetsTheUsualOne) {
  using enum config::BeatmapAvailability;
  game->songs->Beatmaps[2].availability = OutsideCampaign;
  EXPECT_EQ(OrderOf(InCampaign), "2 5 1 4 6 7 8 9");
  EXPECT_EQ(OrderOf(OutsideCampaign), "3");
  game->config->CampaignSongsConfig->fallbackProfileTagWeights.Add(Calm(-1000));
  game->config->CampaignSongsConfig->scoreCutOff3dp = -500;
  EXPECT_EQ(OrderOf(InCampaign), "1 4 6 7 8 9 5") << "in place of the global weights; song 2 is below the limit";
}

// Songs 1, 7 and 8 are hard. The first venue has four songs, and none of them may be hard.
TEST_F(SongOrderTest, HardSongsWaitForAVenueThatAllowsThem) {
  auto hard = New<config::SongDifficulty>(game->root);
  auto chart = New<config::BeatmapVariant>(game->root);
  hard->id = chart->id = chart->Difficulty_id = 2;
  game->songs->SongDifficulties.Add(hard);
  game->songs->BeatmapVariants.Add(chart);
  for (const std::uint32_t song : {1, 7, 8}) game->songs->Beatmaps.ById(song)->BeatmapVariantReference_id = 2;
  config::VenueTemplate &club = game->config->Venues[0], &arena = game->config->Venues[1];
  club.numCampaignSongs = 4;
  const auto allow = [&](config::VenueTemplate& venue, float count) {
    auto most = New<config::DifficultyAndFloat>(game->root);
    most->Difficulty_id = 2;
    most->Value = count;
    venue.maxDifficultyCounts.Clear();
    venue.maxDifficultyCounts.Add(most);
  };
  allow(club, 0);
  EXPECT_EQ(OrderOf(config::BeatmapAvailability::InCampaign), "2 5 3 4 1 6 7 8 9");
  const struct {
    float hardInArena;
    const char* order;
  } cases[] = {{0, "2 5 3 4 6 9 1 7 8"}, {1, "2 5 3 4 1 6 9 7 8"}, {2, "2 5 3 4 1 6 9 7 8"}};
  for (const auto& each : cases) {
    allow(arena, each.hardInArena);
    EXPECT_EQ(OrderOf(config::BeatmapAvailability::InCampaign), each.order) << each.hardInArena;
  }
}

TEST_F(SongOrderTest, DevelopersSeeWhereAScoreComesFrom) {
  auto genre = New<config::SongGenreTemplate>(game->root);
  genre->GenreTag_id = 4;
  game->config->SongGenres.Add(genre);
  game->songs->Songs[4].GenreTags_id = {4};
  const BeatmapWeightingProcessor processor(*game->config);
  const BeatmapWeightingProcessor::Profile taste{{{.tag = 1, .weight3dp = 2000}}};
  EXPECT_EQ(processor.GetDebugScoreBreakdown(taste, game->songs->Beatmaps[4]),
            "Song Tags:\n   calm:  0.5 *  2.0 =  1.0\nGenre Tags:\n   (default)  0.1\nTotal:  1.1 => 1100");
}

TEST_F(SongOrderTest, ABanTakesASongAwayOrDisablesIt) {
  for (auto [id, removal] : {std::pair("gone", config::SongRemovalType::FullRemoval),
                             std::pair("disabled", config::SongRemovalType::Disable)}) {
    auto ban = New<config::SongBanGroup>(game->root);
    ban->id = id;
    ban->blanketBanned = true;
    ban->removalType = removal;
    game->songs->BanGroups.Add(ban);
  }
  game->songs->Songs[1].banGroup_id = "gone";
  game->songs->Songs[2].banGroup_id = "disabled";
  auto& campaign = Ask<CampaignSongsSystem>();
  EXPECT_EQ(Ids(campaign.AllRemovedBeatmaps().Beatmaps()), "2");
  EXPECT_EQ(Ids(campaign.AllDisabledBeatmaps().Beatmaps()), "3");
  EXPECT_EQ(
      Ids(BeatmapWeightingProcessor::GetAllPlayableOrDisabledBeatmaps(*game->config, *game->songs, /*baseLocation=*/"")
              .Beatmaps()),
      "1 3 4 5 6 7 8 9");
  EXPECT_EQ(campaign.NumCampaignSongsInGame(), 7) << "the last venue would open nine";
}

TEST_F(SongOrderTest, TheChartsOfASongFindEachOther) {
  auto deluxe = New<config::BeatmapVariant>(game->root);
  deluxe->id = 2;
  deluxe->BeatmapType = config::BeatmapVariantType::Promode;
  game->songs->BeatmapVariants.Add(deluxe);
  auto meta = New<config::SongMetaTemplate>(game->root);
  meta->id = 1;
  game->songs->SongMetas.Add(meta);
  BeatmapTemplate &usual = game->songs->Beatmaps[3], &harder = game->songs->Beatmaps[6];
  usual.Song()->SongMeta_id = harder.Song()->SongMeta_id = 1;
  harder.BeatmapVariantReference_id = 2;
  harder.availability = config::BeatmapAvailability::OutsideCampaign;
  auto& charts = Ask<DeluxeBeatmaps>();
  EXPECT_EQ(charts.GetCompanionVersion(&usual), &harder);
  EXPECT_EQ(charts.GetCompanionVersion(&harder), &usual);
  EXPECT_EQ(charts.GetCompanionVersion(&game->songs->Beatmaps[0]), nullptr);
}

TEST_F(SongOrderTest, ACampaignIsToldInOneLine) {
  EXPECT_EQ(DebugString(nullptr), "[NULL]");
  auto campaign = New<model::LocalisedCampaignDataTO>(game->root);
  EXPECT_EQ(DebugString(campaign.get()), "[BaseLocation:EMPTY ActiveLocation:EMPTY Campaign:NULL]");
  campaign->baseLocation = "gb";
  campaign->activeLocation = "de";
  campaign->localisedCampaign_id = "default";
  EXPECT_EQ(DebugString(campaign.get()), "[BaseLocation:gb ActiveLocation:de Campaign:default]");
  campaign->localisedCampaign_id = "old";
  EXPECT_EQ(DebugString(campaign.get()), "[BaseLocation:gb ActiveLocation:de Campaign:old (NULL)]");
}

}  // namespace

}  // namespace lumaro::logic
