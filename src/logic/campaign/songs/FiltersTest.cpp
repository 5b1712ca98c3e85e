#include "logic/RulesForTests.h"
#include "logic/campaign/songs/BeatmapFilterSystem.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro::logic {

namespace {

// Song 1 is easy, song 2 is hard, and song 3 has no difficulty. Players with 10 gems can win hard songs.
class FiltersTest : public PlayerTest {
 protected:
  enum Difficulties : std::uint32_t { None = 0, Easy = 1, Hard = 2 };
  FiltersTest() {
    game->AddRecordBoxes();
    Add<config::SongDifficulty>(game->songs->SongDifficulties, Hard);
    for (std::uint32_t song : {2, 3}) {
      Add<config::BeatmapVariant>(game->songs->BeatmapVariants, song)->Difficulty_id = song == 2 ? Hard : None;
      game->songs->Beatmaps.ById(song)->BeatmapVariantReference_id = song;
    }
    auto rich = New<config::RequireCurrency>(game->root);
    rich->currency_id = game->gems->id;
    rich->comparer = config::ComparisonOperator::GreaterThanOrEqual;
    rich->value = 10;
    Add<config::RequirementTemplate>(game->config->SharedRequirements, "rich")->requirements.Add(rich);
    for (std::uint32_t difficulty : {Easy, Hard})
      Add<config::SongDifficultyGameTemplate>(game->config->SongDifficulty, difficulty)->difficultyTag_id = difficulty;
    game->config->SongDifficulty[1].campaignUnlockRequirement_id = "rich";
  }
  template <class TRow> Ptr<TRow> Add(auto& table, auto id) {
    auto row = New<TRow>(game->root);
    row->id = id;
    table.Add(row);
    return row;
  }
  std::string Found(std::vector<std::uint32_t> difficulties, config::YesNoAny unlocked) {
    auto filter = New<config::DifficultyBeatmapFilter>(game->root);
    filter->difficilities_id = std::move(difficulties);
    filter->unlockedOnly = unlocked;
    std::string ids;
    for (std::uint32_t song : {1, 2, 3})
      if (Ask<BeatmapFilterSystem>().Matches(*filter, *game->songs->GetBeatmapById(song))) ids += Concat(song, " ");
    return ids;
  }
};

TEST_F(FiltersTest, SongsAreFoundByTheirDifficulty) {
  using enum config::YesNoAny;
  EXPECT_EQ(Found({}, Any), "1 2 3 ");
  EXPECT_EQ(Found({Hard}, Any), "2 ");
  EXPECT_EQ(Found({}, Yes), "1 ");
  EXPECT_EQ(Found({}, No), "2 ");
  GiveGems(10);
  EXPECT_EQ(Found({}, Yes), "1 2 ");
  EXPECT_EQ(Found({Easy}, No), "");
}

}  // namespace

}  // namespace lumaro::logic
