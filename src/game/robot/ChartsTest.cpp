#include <gtest/gtest.h>

#include "game/config/Config.h"
#include "game/devtools/authoring/score/MaxScoreCalculator.h"
#include "game/rhythmgame/play/WholeSongForTests.h"
#include "game/robot/BuiltContentForTests.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro {

namespace {

// The beatmaps that ship with the game, played on the test board.
class ShippedChart : public WholeSongForTests {
 public:
  explicit ShippedChart(const config::BeatmapTemplate& shipped) {
    const config::GameConfig& rules = Config::GameConfig();
    for (const auto& streaks : rules.TopOfFunnelConfig->StreakMilestones)
      if (streaks.Difficulty() == logic::GetDifficulty(&shipped))
        game->TopOfFunnelConfig->StreakMilestones[0].ScoringStreakMilestones = streaks.ScoringStreakMilestones;
    using Flags = config::FeatureFlagsConfig;
    for (auto flag : {&Flags::set_HoldScoreFix, &Flags::set_HoldScoreLenientEndFix,
                      &Flags::set_HoldScoreGiveAllAtEndFix, &Flags::set_DiagonalSwipeInteractionEnabled})
      Switch(flag);
    song->BPM = shipped.Song()->BPM;
    charts->beatmapInteractions[0].InteractionData =
        shipped.BeatmapVariantReference()->InteractionsReference()->InteractionData;
  }
  int PointsOfAPerfectPlay() {
    StartSong();
    finger->PlaySong({});
    PlayUntil(controller->SongCompleteTime(), {0.25f});
    return scoring->InteractionScore();
  }
  int PointsByCalculation() {
    container.Create<MaxScoreCalculator>()->Calculate();
    return scoring->InteractionScore();
  }
};

}  // namespace

// The packer counts the points of each beatmap, and the score of a perfect game is based on that number.
TEST(Charts, APerfectPlayEarnsWhatThePackerHasCounted) {
  static BuiltContent files;
  AppFiles::Install(&files);
  for (const char* label : {"volcano", "volcano_pro", "moths_pro"}) {
    const config::BeatmapTemplate* shipped = nullptr;
    for (const config::BeatmapTemplate& each : Config::SongConfig().Beatmaps)
      if (each.idLabel == label) shipped = &each;
    ASSERT_TRUE(shipped) << label;
    Config::BeatmapsConfig();  // loads the database with the notes
    const int packed = shipped->BeatmapVariantReference()->MaxScore;
    {
      ShippedChart song(*shipped);
      EXPECT_EQ(song.PointsOfAPerfectPlay(), packed) << label;
      EXPECT_EQ(song.PointsByCalculation(), packed) << label;
    }
    FrameLoop::Quit();
  }
}

}  // namespace lumaro
