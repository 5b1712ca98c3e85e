#include <gtest/gtest.h>

#include "game/devtools/authoring/songlist/BeatmappingContentUtils.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/songs.h"

namespace lumaro {

namespace {

// Songs with one variant each. A song and its variant have the same name.
class AuthorsCatalogue : public testing::Test {
 protected:
  void SetUp() override {
    for (DrovikDatabase* database : std::initializer_list<DrovikDatabase*>{game.get(), songs.get(), assets.get()})
      root.Register(*database);
    auto music = New<assets::EngineAsset>(root);
    music->id = "music";
    assets->assets.Add(music);
  }

  config::BeatmapVariant& Add(const char* label, const char* bibleId, bool isComplete, bool hasMusic = true) {
    auto song = New<config::SongTemplate>(root);
    song->id = static_cast<std::uint32_t>(songs->Songs.size() + 1);
    song->idLabel = label;
    song->BibleId = bibleId;
    song->audioAsset_id = hasMusic ? "music" : "gone";
    songs->Songs.Add(song);
    auto variant = New<config::BeatmapVariant>(root);
    variant->id = song->id;
    variant->idLabel = label;
    variant->IsComplete = isComplete;
    variant->set_Song(song.get());
    songs->BeatmapVariants.Add(variant);
    auto beatmap = New<config::BeatmapTemplate>(root);
    beatmap->id = song->id;
    beatmap->set_Song(song.get());
    beatmap->set_BeatmapVariantReference(variant.get());
    songs->Beatmaps.Add(beatmap);
    return *variant;
  }
  static std::string Labels(const std::vector<config::BeatmapVariant*>& variants) {
    std::string labels;
    for (const config::BeatmapVariant* variant : variants) labels += variant->idLabel + " ";
    return labels;
  }

  DrovikRoot root;
  Ptr<config::GameConfig> game = New<config::GameConfig>(root);
  Ptr<songconfig::SongConfig> songs = New<songconfig::SongConfig>(root);
  Ptr<assets::AssetsConfig> assets = New<assets::AssetsConfig>(root);
};

TEST_F(AuthorsCatalogue, TellsWorkInProgressFromCompleteBeatmaps) {
  Add("new", "tst_new", /*isComplete=*/false);
  Add("old", "old_TST", /*isComplete=*/true);
  Add("both", "MST1", /*isComplete=*/true);
  Add("silent", "TST_silent", /*isComplete=*/false, /*hasMusic=*/false);

  using Utils = BeatmappingContentUtils;
  EXPECT_EQ(Labels(Utils::GetAllWIPBeatmapVariants(*songs, *game)), "new both ");
  EXPECT_EQ(Labels(Utils::GetAllBeatmapperCompletedVariants(*songs)), "old both ");
  EXPECT_EQ(Utils::GetAllWIPSongs(*songs).size(), 2u);
  EXPECT_EQ(Utils::GetAllWIPBeatmaps(*songs).size(), 2u);
  EXPECT_EQ(Utils::GetAllBeatmapperCompletedBeatmapSongs(*songs).at(0)->idLabel, "old");

  game->BeatmapConfig = New<config::BeatmapConfigTemplate>(root);
  game->BeatmapConfig->set_BeatmapDebugList({&songs->BeatmapVariants[1]});
  EXPECT_EQ(Labels(Utils::GetAllWIPBeatmapVariants(*songs, *game)), "old ");
}

}  // namespace

}  // namespace lumaro
