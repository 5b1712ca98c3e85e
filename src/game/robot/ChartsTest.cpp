#include <gtest/gtest.h>

#include "game/config/Config.h"
#include "game/devtools/authoring/score/MaxScoreCalculator.h"
#include "game/rhythmgame/play/WholeSongForTests.h"
#include "game/robot/BuiltContentForTests.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro {

namespace {

struct PlayResult {
  int points, streak, perfectPlus, perfect, missed;
  friend bool operator==(const PlayResult&, const PlayResult&) = default;
  friend std::ostream& operator<<(std::ostream& out, const PlayResult& result) {
    return out << Concat("{", result.points, ", ", result.streak, ", ", result.perfectPlus, ", ", result.perfect, ", ",
                         result.missed, "}");
  }
};

// The beatmaps that ship with the game, played on the test board.
class ShippedChart : public WholeSongForTests {
 public:
  explicit ShippedChart(const config::BeatmapTemplate& shipped) {
    const config::GameConfig& rules = Config::GameConfig();
    for (const auto& streaks : rules.TopOfFunnelConfig->StreakMilestones)
      if (streaks.Difficulty() == logic::GetDifficulty(&shipped))
        game->TopOfFunnelConfig->StreakMilestones[0].ScoringStreakMilestones = streaks.ScoringStreakMilestones;
    game->TopOfFunnelConfig->ScoreForScores = rules.TopOfFunnelConfig->ScoreForScores;
    game->TopOfFunnelConfig->ScoreForHoldIntermediateBeat = rules.TopOfFunnelConfig->ScoreForHoldIntermediateBeat;
    game->TopOfFunnelConfig->ScoreForSwitchholdIntermediateScores =
        rules.TopOfFunnelConfig->ScoreForSwitchholdIntermediateScores;
    game->TopOfFunnelConfig->DefaultHoldScoringBeatType = rules.TopOfFunnelConfig->DefaultHoldScoringBeatType;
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
  PlayResult PlayWithAccuracy(double accuracy) {
    StartSong();
    finger->PlaySong(ScriptedFinger::Skill::OfPlayer(accuracy, /*seed=*/3));
    PlayUntil(controller->SongCompleteTime(), {0.05f});
    const auto& counts = scoring->ScoreTypeCounts();
    return {scoring->TotalScore(), scoring->MaxScoringStreak(), counts.at(ScoreType::APLUS), counts.at(ScoreType::A),
            counts.at(ScoreType::Miss)};
  }
};

const config::BeatmapTemplate& FindShipped(std::string_view label) {
  static BuiltContent files;
  AppFiles::Install(&files);
  Config::BeatmapsConfig();  // loads the database with the notes
  for (const config::BeatmapTemplate& each : Config::SongConfig().Beatmaps)
    if (each.idLabel == label) return each;
  throw Error(Concat("The content has no beatmap ", label));
}

}  // namespace

// The packer counts the points of each beatmap, and the score of a perfect game is based on that number.
TEST(Charts, APerfectPlayEarnsWhatThePackerHasCounted) {
  for (const char* label : {"volcano", "volcano_pro", "moths_pro"}) {
    const config::BeatmapTemplate& shipped = FindShipped(label);
    const int packed = shipped.BeatmapVariantReference()->MaxScore;
    {
      ShippedChart song(shipped);
      EXPECT_EQ(song.PointsOfAPerfectPlay(), packed) << label;
      EXPECT_EQ(song.PointsByCalculation(), packed) << label;
    }
    FrameLoop::Quit();
  }
}

// The same touches must always give the same result, because players compare their scores. If you change a beatmap,
// copy its new numbers from the failure.
TEST(Charts, TheSameTouchesGiveTheSameResult) {
  const struct {
    const char* label;
    PlayResult withAccuracy1, withAccuracy09, withAccuracy05;
  } charts[] = {
      {"kites", {56910, 163, 163, 0, 0}, {15590, 12, 148, 0, 15}, {9970, 4, 59, 49, 55}},
      {"kites_pro", {89850, 245, 245, 0, 0}, {23240, 12, 223, 0, 22}, {15090, 5, 92, 71, 81}},
      {"moths", {36100, 111, 111, 0, 0}, {10380, 11, 101, 0, 10}, {6860, 3, 41, 33, 37}},
      {"moths_pro", {102470, 277, 277, 0, 0}, {25950, 11, 252, 0, 25}, {16900, 5, 103, 81, 92}},
      {"volcano", {59260, 169, 169, 0, 0}, {16020, 11, 154, 0, 15}, {10240, 3, 58, 54, 57}},
      {"volcano_pro", {104500, 281, 281, 0, 0}, {27340, 13, 256, 0, 25}, {17620, 5, 110, 77, 94}},
      {"ferry", {35710, 110, 110, 0, 0}, {10210, 10, 100, 0, 10}, {6770, 2, 40, 33, 37}},
      {"ferry_pro", {61870, 175, 175, 0, 0}, {16620, 11, 159, 0, 16}, {10790, 4, 63, 53, 59}},
      {"orchard", {39740, 120, 120, 0, 0}, {11430, 11, 109, 0, 11}, {7490, 3, 44, 36, 40}},
      {"orchard_pro", {79050, 217, 217, 0, 0}, {20700, 11, 198, 0, 19}, {13550, 5, 76, 68, 73}},
      {"postcard", {33530, 105, 105, 0, 0}, {9620, 10, 96, 0, 9}, {6400, 3, 39, 31, 35}},
      {"postcard_pro", {60890, 173, 173, 0, 0}, {16250, 11, 158, 0, 15}, {10550, 4, 61, 54, 58}},
      {"tram", {63230, 179, 179, 0, 0}, {16910, 12, 162, 0, 16}, {10830, 4, 66, 52, 58}},
      {"tram_pro", {160030, 421, 421, 0, 0}, {40310, 12, 383, 0, 38}, {25460, 6, 146, 134, 140}},
      {"comet", {71500, 199, 199, 0, 0}, {18980, 11, 181, 0, 18}, {12250, 4, 72, 60, 67}},
      {"comet_pro", {180630, 472, 472, 0, 0}, {44850, 12, 429, 0, 42}, {28565, 6, 164, 146, 155}},
      {"minnows", {79330, 219, 219, 0, 0}, {20730, 12, 198, 0, 19}, {13500, 4, 77, 70, 71}},
      {"minnows_pro", {204750, 533, 533, 0, 0}, {50950, 12, 485, 0, 48}, {31840, 7, 182, 168, 177}},
  };
  for (const auto& chart : charts)
    for (auto [accuracy, expected] :
         {std::pair(1.0, chart.withAccuracy1), {0.9, chart.withAccuracy09}, {0.5, chart.withAccuracy05}}) {
      EXPECT_EQ(ShippedChart(FindShipped(chart.label)).PlayWithAccuracy(accuracy), expected)
          << chart.label << " with accuracy " << accuracy;
      FrameLoop::Quit();
    }
}

}  // namespace lumaro
