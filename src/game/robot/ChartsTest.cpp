#include <gtest/gtest.h>

#include "data/ProtoInput.h"
#include "game/config/Config.h"
#include "game/devtools/authoring/score/MaxScoreCalculator.h"
#include "game/rhythmgame/play/WholeSongForTests.h"
#include "game/robot/BuiltContentForTests.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/beatmapsconfig.h"
#include "model/config/gameplay.h"
#include "model/songconfig.h"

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
    music->BPM = shipped.Song()->BPM;
    chart->InteractionData = shipped.BeatmapVariantReference()->InteractionsReference()->InteractionData;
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
  for (const config::BeatmapTemplate& each : Config::SongConfig().Beatmaps) {
    if (each.idLabel != label) continue;
    config::BeatmapVariant& variant = *each.BeatmapVariantReference();
    const std::string notes = files.BakedResource("Managed/" + variant.InteractionsAsset_id).value();
    variant.set_InteractionsReference(
        FromBytes<beatmapsconfig::BeatmapInteractionsTemplate>(Bytes(notes.begin(), notes.end())).get());
    return each;
  }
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
      {"kites", {36440, 112, 112, 0, 0}, {10530, 11, 102, 0, 10}, {6880, 3, 43, 31, 38}},
      {"kites_pro", {114870, 308, 308, 0, 0}, {28840, 12, 280, 0, 28}, {18740, 5, 111, 94, 103}},
      {"moths", {36480, 112, 112, 0, 0}, {10460, 11, 102, 0, 10}, {6850, 4, 41, 33, 38}},
      {"moths_pro", {108450, 292, 292, 0, 0}, {27240, 11, 266, 0, 26}, {17930, 5, 110, 85, 97}},
      {"volcano", {43670, 130, 130, 0, 0}, {12240, 11, 118, 0, 12}, {7820, 3, 45, 41, 44}},
      {"volcano_pro", {128570, 342, 342, 0, 0}, {31855, 11, 310, 0, 31}, {20680, 5, 117, 109, 114}},
      {"ferry", {45230, 134, 134, 0, 0}, {12530, 11, 122, 0, 12}, {8150, 3, 50, 39, 45}},
      {"ferry_pro", {114790, 308, 308, 0, 0}, {28890, 11, 280, 0, 28}, {18590, 5, 113, 90, 103}},
      {"orchard", {50510, 147, 147, 0, 0}, {13800, 11, 134, 0, 13}, {9070, 3, 55, 43, 49}},
      {"orchard_pro", {129340, 344, 344, 0, 0}, {32410, 12, 313, 0, 31}, {20850, 6, 119, 110, 115}},
      {"postcard", {42490, 127, 127, 0, 0}, {11890, 11, 116, 0, 11}, {7720, 3, 45, 39, 43}},
      {"postcard_pro", {115670, 310, 310, 0, 0}, {28970, 11, 282, 0, 28}, {18800, 5, 111, 95, 104}},
      {"tram", {63230, 179, 179, 0, 0}, {16910, 12, 162, 0, 16}, {10830, 4, 66, 52, 58}},
      {"tram_pro", {166430, 437, 437, 0, 0}, {41130, 12, 398, 0, 39}, {26340, 6, 155, 134, 145}},
      {"comet", {71500, 199, 199, 0, 0}, {18980, 11, 181, 0, 18}, {12250, 4, 72, 60, 67}},
      {"comet_pro", {181840, 475, 475, 0, 0}, {45130, 12, 431, 0, 42}, {28905, 7, 172, 142, 156}},
      {"minnows", {79330, 219, 219, 0, 0}, {21110, 12, 198, 0, 19}, {13480, 4, 81, 65, 71}},
      {"minnows_pro", {204750, 533, 533, 0, 0}, {50775, 12, 483, 0, 48}, {31875, 7, 181, 170, 177}},
      {"moon", {46870, 138, 138, 0, 0}, {12770, 10, 126, 0, 12}, {8530, 3, 52, 40, 46}},
      {"moon_pro", {122510, 327, 327, 0, 0}, {31110, 12, 298, 0, 29}, {19760, 5, 112, 105, 107}},
      {"windows", {42540, 127, 127, 0, 0}, {12110, 11, 116, 0, 11}, {7770, 3, 46, 38, 43}},
      {"windows_pro", {112460, 302, 302, 0, 0}, {28410, 12, 275, 0, 27}, {18305, 5, 109, 91, 101}},
      {"umbrellas", {76590, 212, 212, 0, 0}, {20060, 12, 193, 0, 19}, {13040, 4, 76, 65, 71}},
      {"umbrellas_pro", {178820, 468, 468, 0, 0}, {44920, 13, 426, 0, 42}, {28470, 6, 172, 140, 156}},
      {"overdue", {83300, 229, 229, 0, 0}, {21370, 11, 208, 0, 21}, {13980, 4, 84, 68, 77}},
      {"overdue_pro", {171920, 451, 451, 0, 0}, {42220, 12, 410, 0, 41}, {27140, 6, 157, 143, 151}},
      {"comb", {99250, 268, 268, 0, 0}, {25480, 13, 244, 0, 24}, {16510, 5, 96, 82, 90}},
      {"comb_pro", {195510, 510, 510, 0, 0}, {47810, 12, 464, 0, 46}, {30710, 6, 175, 165, 170}},
      {"carousel", {39810, 120, 120, 0, 0}, {11170, 10, 109, 0, 11}, {7450, 3, 44, 36, 40}},
      {"carousel_pro", {107540, 289, 289, 0, 0}, {27250, 11, 263, 0, 26}, {17670, 5, 106, 86, 97}},
      {"rooftop", {46020, 136, 136, 0, 0}, {12600, 11, 124, 0, 12}, {8280, 4, 51, 39, 46}},
      {"rooftop_pro", {114920, 308, 308, 0, 0}, {29410, 12, 280, 0, 28}, {18760, 6, 110, 95, 103}},
      {"heron", {39710, 120, 120, 0, 0}, {11200, 11, 109, 0, 11}, {7420, 3, 44, 36, 40}},
      {"heron_pro", {108890, 293, 293, 0, 0}, {27570, 12, 267, 0, 26}, {17850, 5, 106, 89, 98}},
      {"bicycle", {65150, 183, 183, 0, 0}, {17720, 12, 167, 0, 16}, {11390, 4, 65, 57, 61}},
      {"bicycle_pro", {150200, 396, 396, 0, 0}, {37160, 13, 360, 0, 35}, {24120, 5, 140, 124, 131}},
      {"crab", {79940, 221, 221, 0, 0}, {20830, 12, 201, 0, 20}, {13400, 5, 80, 67, 74}},
      {"crab_pro", {189530, 495, 495, 0, 0}, {46330, 12, 450, 0, 45}, {29840, 5, 172, 158, 165}},
      {"lightning", {78470, 217, 217, 0, 0}, {20550, 12, 198, 0, 19}, {13170, 6, 78, 66, 73}},
      {"lightning_pro", {194470, 507, 507, 0, 0}, {47940, 12, 461, 0, 46}, {30660, 5, 175, 163, 169}},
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
