/*
 * Checks the stripping of one edition's content and the bookkeeping of used and removed songs. The
 * fixture builds a small catalogue in a root of its own, and Process sets the environment
 * variable, runs the stripper over each database and returns what it printed. The tests then
 * compare the ids left in the tables and the printed lines. Two of them add texts or a chart
 * first, because the catalogue holds just what they share.
 */
#include <gtest/gtest.h>

#include "logic/editions/ClientBeatmapUsageData.h"
#include "logic/editions/VantorContentStripper.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/musickitconfig.h"
#include "model/sharedlang.h"
#include "model/songconfig.h"

namespace lumaro::logic {

namespace {

// A catalogue for two editions. Each song has one beatmap with the same number.
class Editions : public testing::Test {
 protected:
  // The game is set to edition 1. Song 10 is the plain case that stays. Song 11 belongs to edition
  // 2, 12 serves calibration only, 13 is not available, and 14 is announced but legally still in
  // development.
  Editions() {
    game->SongConfigSettings = New<config::SongConfigSettings>(root);
    game->SongConfigSettings->gameSku_id = 1;
    for (std::uint32_t id : {1, 2}) songs->GameSKUs.Add(Row<config::GameSKU>(id));
    AddSong(10, 1, config::BeatmapAvailability::InCampaign, "meta");
    AddSong(11, 2, config::BeatmapAvailability::InCampaign, "meta");
    AddSong(12, 1, config::BeatmapAvailability::Calibration, "");
    AddSong(13, 1, config::BeatmapAvailability::NotAvailable, "");
    AddSong(14, 1, config::BeatmapAvailability::ComingSoon, "")->LegalState = config::LegalState::Development;
  }
  // The environment belongs to the whole process, so a value left behind would reach later tests.
  ~Editions() override { unsetenv(VantorContentStripper::ENV_STRIPPING_ENABLED_FLAG_STR); }

  template <class T> Ptr<T> Row(std::uint32_t id) {
    auto row = New<T>(root);
    row->id = id;
    row->idLabel = Concat("n", id);
    return row;
  }
  Ptr<config::SongTemplate> AddSong(std::uint32_t id, std::uint32_t edition, config::BeatmapAvailability availability,
                                    const char* artist) {
    auto song = Row<config::SongTemplate>(id);
    song->sku_id = edition;
    song->LegalState = config::LegalState::Approved;
    // Filled in so that a test can see it being cleared.
    song->LegalAttribution = "paid until May";
    song->SongTitleLoc_id = Concat("title-", id);
    // All songs share this artist text, but its translation is not added here. A test that needs
    // it adds it.
    song->SongArtistLoc_id = "artist";
    song->artist_id = artist;
    songs->Songs.Add(song);
    auto beatmap = Row<BeatmapTemplate>(id);
    beatmap->Song_id = id;
    beatmap->availability = availability;
    songs->Beatmaps.Add(beatmap);
    AddText(song->SongTitleLoc_id);
    return song;
  }
  void AddText(const std::string& id) {
    auto text = New<sharedlang::Translation>(root);
    text->id = id;
    texts->translations.Add(text);
  }
  // Joins the ids in table order, so a comparison also notices rows that changed places.
  template <class T> static std::string Ids(const Table<T>& table) {
    std::string ids;
    for (const T& row : table) ids += Concat(ids.empty() ? "" : " ", row.id);
    return ids;
  }
  std::string Process(const char* enabled) {
    // The 1 makes setenv replace a value that is already there.
    setenv(VantorContentStripper::ENV_STRIPPING_ENABLED_FLAG_STR, enabled, 1);
    testing::internal::CaptureStdout();
    // Loops over a copy of the list, so the loop does not depend on the root's own list while
    // content is removed.
    for (auto& database : std::vector(root.GetDbs())) VantorContentStripper().Process(*database);
    return testing::internal::GetCapturedStdout();
  }

  // Must stay the first member. Members are initialised in the order of their declaration, and
  // those below are created in this root.
  DrovikRoot root;
  Ptr<GameConfig> game = New<GameConfig>(root);
  Ptr<SongConfig> songs = New<SongConfig>(root);
  Ptr<musickitconfig::MusicKitConfig> music = New<musickitconfig::MusicKitConfig>(root);
  Ptr<sharedlang::LangConfig> texts = New<sharedlang::LangConfig>(root);
};

// The five texts try the patterns. "campaign-LoadingTip-7" goes, "LoadingTip-intro" stays for want
// of a number, and "Tavrin-Offer-Title" goes because that pattern ignores case. "tavrin-used" fits
// as well, but the popup refers to it. "hello" fits none.
TEST_F(Editions, WhatOtherEditionsUseGoes) {
  AddText("artist");
  for (auto* id : {"campaign-LoadingTip-7", "LoadingTip-intro", "Tavrin-Offer-Title", "tavrin-used", "hello"})
    AddText(id);
  auto popup = New<config::PopupText>(root);
  popup->TitleLoc_id = "tavrin-used";
  game->PopupText.Add(popup);

  // Spaces around the word and capital letters are accepted.
  std::string told = Process(" TRUE ");
  EXPECT_EQ(Ids(songs->GameSKUs), "1");
  EXPECT_EQ(Ids(songs->Songs), "10 12") << "calibration needs its song, too";
  EXPECT_EQ(Ids(songs->Beatmaps), "10 12");
  // The artist text stays although song 11 used it, because songs 10 and 12 still do.
  EXPECT_EQ(Ids(texts->translations), "title-10 title-12 artist LoadingTip-intro tavrin-used hello");
  EXPECT_EQ(songs->GetSongById(11), nullptr);
  EXPECT_EQ(songs->Songs[0].LegalAttribution, "");
  EXPECT_NE(told.find("Removed SongTemplate: Song [11] n11\n"), std::string::npos) << told;
  // The three are songs 11, 13 and 14.
  EXPECT_NE(told.find("Removed 3 com.kestrun.config.SongTemplate\n"), std::string::npos) << told;
}

TEST_F(Editions, NothingGoesUnlessItIsWanted) {
  // Only the word "true" switches stripping on, so "1" leaves the content alone and is quoted in
  // the message.
  EXPECT_EQ(Process("1"), "Skipped stripping because Environment variable STRIPPING_ENABLED says '1'.\n");
  EXPECT_EQ(songs->Songs.size(), 5);
}

TEST_F(Editions, UsedBeatmapsBringTheirSongsAndSayWhy) {
  auto used = ClientBeatmapUsageData::CreateWithUsage().PopulateWithAllBeatmapsInGame(*game, *songs);
  // Only beatmap 10 counts. Calibration is not part of this collection, which is why the stripper
  // adds it separately.
  ASSERT_EQ(used.BeatmapUsage()->size(), 1);
  EXPECT_EQ(used.BeatmapUsage()->front().Usage, "InCampaign");
  EXPECT_TRUE(used.HasSongId(10));
  // A second reason for a known beatmap lengthens the list of reasons, but not the list of
  // beatmaps.
  used.AddBeatmapUsageDetails(&songs->Beatmaps[0], "again");
  EXPECT_EQ(used.Beatmaps().size(), 1);
  EXPECT_EQ(used.BeatmapUsage()->size(), 2);
}

TEST_F(Editions, RemovalsAreToldInOneLine) {
  SongRemovalResult result;
  EXPECT_EQ(result.ToString(), "SongRemovalResult - Nothing Removed");
  result.RemoveBeatmap(&songs->Beatmaps[0]);
  result.RemoveBeatmap(nullptr);
  result.RemoveSong(nullptr);
  // The ignored nulls leave no trace, and without songs there is no extra space before "Beatmaps".
  EXPECT_EQ(result.ToString(), "SongRemovalResult - Beatmaps Removed:id:10 (n10)");
  result.RemoveSong(&songs->Songs[0]);
  result.RemoveSong(&songs->Songs[1]);
  EXPECT_EQ(
      result.ToString(), "SongRemovalResult - Songs Removed:id:10 (n10),id:11 (n11) Beatmaps Removed:id:10 (n10)");
}

TEST_F(Editions, AUsedBeatmapUsesItsSongAndItsChart) {
  auto chart = Row<config::BeatmapVariant>(7);
  songs->BeatmapVariants.Add(chart);
  songs->Beatmaps[0].BeatmapVariantReference_id = 7;
  ClientBeatmapUsageData used;
  // This one call must also bring in the song and the chart, which the beatmap names by id.
  used.AddBeatmap(&songs->Beatmaps[0]);
  EXPECT_TRUE(used.HasSong(&songs->Songs[0]));
  EXPECT_FALSE(used.HasSong(&songs->Songs[1]));
  EXPECT_FALSE(used.HasSong(nullptr));
  EXPECT_TRUE(used.HasBeatmapVariant(chart.get()));
  EXPECT_FALSE(used.HasBeatmapVariant(nullptr));
}

}  // namespace

}  // namespace lumaro::logic
