#include "logic/RulesForTests.h"
#include "logic/campaign/grades/SkillRatingCalculator.h"

namespace lumaro::logic {

namespace {

TEST_F(RulesTest, SkillIsAPointOfTheSortedScores) {
  auto game = New<SmallGame>(clock);
  auto profile = game->NewProfile();
  auto context = game->NewContext(profile);
  auto& rating = *context->DiContainer()->Resolve<SkillRatingCalculator>();
  const config::SongDifficulty* difficulty = &game->songs->SongDifficulties[0];
  EXPECT_EQ(rating.CalculateSkillRatingQuartile(0.5f, difficulty, -1), -1) << "nothing was played";

  profile->beatmaps->beatmaps.Clear();
  for (double score : {0.95, 0.2, 0.9, 0.5}) {
    auto song = New<model::BeatmapTO>(game->root);
    song->template_id = 1;
    song->PlayedCount = 1;
    song->HighestScore = New<config::BeatmapScore>(game->root);
    song->HighestScore->normalizedScore = score;
    profile->beatmaps->beatmaps.Add(song);
  }
  const struct {
    float point;
    double expected;
  } cases[] = {{-1, 0.2}, {0, 0.2}, {0.6f, 0.925}, {0.75f, 0.95}, {1, 0.95}};
  for (auto& c : cases)
    EXPECT_NEAR(rating.CalculateSkillRatingQuartile(c.point, difficulty, -1), c.expected, 1e-9) << c.point;

  // Contests choose the player's rivals by it.
  auto contests = game->config->LiveOpsLeaderboardEventSettings =
      New<config::LiveOpsLeaderboardEventSettings>(game->root);
  contests->skillRatingQuartile = 1;
  contests->skillRatingUnplayedSongMultiplier = 0.5f;
  contests->skillRatingUnknownDifficultyMultiplier = 0.25f;
  const auto inContestWith = [&](std::uint32_t song) {
    return rating.CalculateSkillRatingQuartileForSongLeaderboardEvent3dp(game->songs->Beatmaps.ById(song), nullptr);
  };
  EXPECT_EQ(inContestWith(1), 950);
  EXPECT_EQ(inContestWith(2), 475) << "never played";
  const auto never = New<config::SongDifficulty>(game->root);
  EXPECT_EQ(rating.CalculateSkillRatingQuartileForSongLeaderboardEvent3dp(nullptr, never.get()), 237);
}

}  // namespace

}  // namespace lumaro::logic
