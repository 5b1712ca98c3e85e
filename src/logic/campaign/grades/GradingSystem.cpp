/*
 * Turns raw play results into scores, scores into grades, and grades into star and medal totals. A
 * score has an absolute value, on the scale that DisplayScoresForDifficulty sets for the
 * difficulty, and a normalized value, which is a fraction of that maximum. Grades store their
 * requirements as fractions per difficulty, which are converted to absolute scores before they are
 * compared with a play. The grade lists are filtered and sorted once per beatmap type and then
 * kept in ascending and descending.
 */
#include "logic/campaign/grades/GradingSystem.h"

#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/UserRoosters.h"
#include "logic/random/VexorMath.h"
#include "logic/utilities/Queries.h"
#include "model/config/gameplay.h"
#include "model/config/interface.h"
#include "model/config/scoring.h"

namespace lumaro::logic {

static constexpr const char* kGradingChannel = "GradingSystem";

// If one score is null, the other is returned, and two nulls give null. On equal scores a wins,
// here and in Min.
const config::BeatmapScore* BeatmapScoreExtensions::Max(const config::BeatmapScore* a, const config::BeatmapScore* b) {
  if (!a || !b) return a ? a : b;
  return a->absoluteScore < b->absoluteScore ? b : a;
}

const config::BeatmapScore* BeatmapScoreExtensions::Min(const config::BeatmapScore* a, const config::BeatmapScore* b) {
  if (!a || !b) return a ? a : b;
  return b->absoluteScore < a->absoluteScore ? b : a;
}

static const config::DisplayScoreMaxValueForDifficulty* FindDisplayRow(
    const GameConfig& gameConfig, const config::SongDifficulty* difficulty) {
  // A null difficulty matches no row, so callers get null for it just as for a difficulty that is
  // not configured.
  for (auto& row : gameConfig.TopOfFunnelConfig->DisplayScoresForDifficulty)
    if (difficulty && row.Difficulty_id == difficulty->id) return &row;
  return nullptr;
}

// Without a row, every required score would be 0, and every play would get the highest grade.
static int RequireDisplayMaximum(const GameConfig& gameConfig, const config::SongDifficulty* difficulty) {
  if (const auto* row = FindDisplayRow(gameConfig, difficulty)) return row->MaxScore;
  throw InvalidOperationError(
      Concat("DisplayScoresForDifficulty has no row for ", difficulty ? difficulty->idLabel : "NULL"));
}

Ptr<config::BeatmapScore> BeatmapScoreExtensions::CreateFromAbsoluteScore(
    int absoluteScore, const config::SongDifficulty* difficulty, const GameConfig& gameConfig) {
  const int most = RequireDisplayMaximum(gameConfig, difficulty);
  auto score = New<config::BeatmapScore>(gameConfig.Root());
  score->absoluteScore = absoluteScore;
  // The cast keeps the fraction, which integer division would drop: 45000 of 60000 gives 0.75. The
  // result is not limited to 1, and a maximum of 0 gives 0 instead of a division by zero.
  score->normalizedScore = most == 0 ? 0 : double(absoluteScore) / most;
  return score;
}

// The reverse of CreateFromAbsoluteScore, rounded to a whole number: 0.5 at a maximum of 60000
// gives 30000. It throws if the difficulty has no row.
int BeatmapScoreExtensions::ConvertNormalizedScoreToAbsoluteScore(
    double normalizedScore, const config::SongDifficulty* difficulty, const GameConfig& gameConfig) {
  return VexorMath::RoundToInt(float(RequireDisplayMaximum(gameConfig, difficulty) * normalizedScore));
}

int GradingSystem::GetAbsoluteMaxScoreForDifficulty(
    const config::GameConfig& gameConfig, const config::SongDifficulty* difficulty) {
  const auto* row = FindDisplayRow(gameConfig, difficulty);
  // A missing row gives 0 here instead of an exception, so CalculateBeatmapScoreFromNormalized can
  // handle it without stopping the game.
  return row ? row->MaxScore : 0;
}

GradingSystem::BeatmapScoreStruct GradingSystem::CalculateBeatmapScoreStruct(
    int scoreForInteractions, int absoluteScoreForStages, int absoluteMaxScoreForStages,
    const config::BeatmapTemplate* beatmap, bool forHud) const {
  const config::BeatmapVariant* variant = beatmap ? beatmap->BeatmapVariantReference() : nullptr;
  const int most = variant ? variant->MaxScore : 0;
  // The score from the tiles is measured against the variant's own maximum, not the display
  // maximum. Without a usable maximum the fraction is 0, and only the stage points can count.
  const double fraction = most < 1 ? 0 : double(scoreForInteractions) / most;
  if (beatmap && most < 1 && !forHud)
    Logger::ErrorCh(kGradingChannel, ErrorCodes::GradingSystemMaxScoreInvalid,
                    "Beatmap has an invalid maxScore (less than or equal to 0):", most, ", beatmap id:", beatmap->id);
  // A score above the maximum means that the config does not fit the beatmap. It is logged with
  // the last interaction to help find the cause, and the fraction is then cut to 1. With forHud
  // set, these messages are left out.
  if (fraction > 1 && !forHud) {
    Logger::LogCh(
        kGradingChannel, "GameScoring, lastInteractionScoreAdded:", debug_lastInteractionScoreAdded,
        ", debug_lastInteractionScoreValue:", debug_lastInteractionScoreValue,
        ", absoluteScoreForStages:", absoluteScoreForStages, ", absoluteMaxScoreForStages:", absoluteMaxScoreForStages);
    Logger::ErrorCh(
        kGradingChannel, ErrorCodes::GradingSystemMaxScoreInvalid,
        "Beatmap has a maxScore that is less than the score you get from the tiles (run the max score generation again).",
        "score:", scoreForInteractions, ", max score: ", most, ", beatmap id:", beatmap->id);
  }
  return CalculateBeatmapScoreFromNormalized(
      std::min(fraction, 1.0), absoluteScoreForStages, absoluteMaxScoreForStages, beatmap, forHud);
}

GradingSystem::BeatmapScoreStruct GradingSystem::CalculateBeatmapScoreFromNormalized(
    double normalizedScoreForInteractions, int absoluteScoreForStages, int absoluteMaxScoreForStages,
    const config::BeatmapTemplate* beatmap, bool forHud) const {
  if (!beatmap) {
    Logger::ErrorCh(
        kGradingChannel, ErrorCodes::GradingSystemNullInput, "No beatmap passed in to calculate normalized score.");
    return {};
  }
  const int configured = GetAbsoluteMaxScoreForDifficulty(*gameConfig, GetDifficulty(beatmap));
  const int shown = std::max(0, configured);
  // The stage points are part of the display maximum, so they must fit into it. Otherwise the
  // share left for the notes would be negative.
  if (shown < absoluteMaxScoreForStages) {
    if (!forHud)
      Logger::ErrorCh(kGradingChannel, ErrorCodes::GradingSystemMaxScoreInvalid, "The ScoringStarMilestones (",
                      absoluteMaxScoreForStages, ")", " are over the DisplayScoresForDifficulty (", configured, ")");
    return {};
  }
  // The notes share what the stages leave over. With a display maximum of 60000, a stage maximum
  // of 10000, a fraction of 0.8 and 5000 stage points, the notes give 40000, the total is 45000
  // and the normalized score is 0.75.
  const int forNotes =
      VexorMath::RoundToInt(float((shown - absoluteMaxScoreForStages) * normalizedScoreForInteractions));
  // Stage points are capped at their own maximum, and the sum at the display maximum, because a
  // fraction above 1 can be passed in directly.
  const int absolute = std::min(forNotes + std::min(absoluteScoreForStages, absoluteMaxScoreForStages), shown);
  // With a display maximum of 0 there is nothing to divide by, so the given fraction is passed
  // through.
  return {shown < 1 ? normalizedScoreForInteractions : double(absolute) / shown, absolute};
}

// Does the same calculation with full logging and puts the result into a new score object that can
// be stored.
Ptr<config::BeatmapScore> GradingSystem::CalculateBeatmapScore(
    int scoreForInteractions, int absoluteScoreForStages, int absoluteMaxScoreForStages,
    const config::BeatmapTemplate& beatmap) const {
  auto value = CalculateBeatmapScoreStruct(
      scoreForInteractions, absoluteScoreForStages, absoluteMaxScoreForStages, &beatmap, /*forHud=*/false);
  auto score = New<config::BeatmapScore>(gameConfig->Root());
  score->normalizedScore = value.normalizedScore;
  score->absoluteScore = value.absoluteScore;
  return score;
}

// An empty result means that no requirement is known. Null input is logged here, but a difficulty
// missing from the grade's list is not, so callers decide how to treat it.
std::optional<float> GradingSystem::RequiredScoreFraction(
    const config::Grade* grade, const config::SongDifficulty* difficulty) const {
  if (!grade || !difficulty) {
    Logger::ErrorCh(
        kGradingChannel, ErrorCodes::GradingSystemNullInput,
        grade ? "No song difficulty passed in to calculate normalized score."
              : "No grade passed in to calculate normalized score.");
    return {};
  }
  for (auto& required : grade->requiredScoreFractions)
    if (required.Difficulty_id == difficulty->id) return required.RequiredScoreFraction;
  return {};
}

GradingSystem::BeatmapScoreStruct GradingSystem::GetRequiredScoreForGrade(
    const config::Grade* grade, const config::SongDifficulty* difficulty) const {
  std::optional<float> fraction = RequiredScoreFraction(grade, difficulty);
  if (!fraction) {
    Logger::ErrorCh(
        kGradingChannel, ErrorCodes::GradingSystemNoRequiredScoreFractionResult,
        "No required score fraction for Grade:", grade ? grade->idLabel : "",
        ", SongDifficulty:", difficulty ? difficulty->idLabel : "");
    return {};
  }
  // The stored fraction is returned as it is, while the absolute score is rounded. The conversion
  // throws if the difficulty has no display row.
  return {*fraction, BeatmapScoreExtensions::ConvertNormalizedScoreToAbsoluteScore(*fraction, difficulty, *gameConfig)};
}

GradingSystem::Grades GradingSystem::GetFilteredGrade(config::BeatmapVariantType type) const {
  if (type != BeatmapVariantType::Regular && type != BeatmapVariantType::Promode)
    throw InvalidOperationError(Concat("Unsupported beatmaptype ", int(type)));
  Grades grades;
  // A grade without beatmap types fits both supported types. The result points into
  // gameConfig->Grades, so the grades must outlive the list.
  for (config::Grade& grade : gameConfig->Grades)
    if (grade.beatmapTypes.empty() || Contains(grade.beatmapTypes, type)) grades.push_back(&grade);
  return grades;
}

const GradingSystem::Grades& GradingSystem::GetSortedGradesAscending(config::BeatmapVariantType type) {
  // The first call for a type builds the list, and later calls return the stored one without
  // reading the config again.
  if (auto known = ascending.find(type); known != ascending.end()) return known->second;
  Grades grades = GetFilteredGrade(type);
  SortStable(grades, [](const config::Grade* a, const config::Grade* b) { return a->rank <=> b->rank; });
  return ascending[type] = std::move(grades);
}

const GradingSystem::Grades& GradingSystem::GetSortedGradesDescending(config::BeatmapVariantType type) {
  if (auto known = descending.find(type); known != descending.end()) return known->second;
  Grades grades = GetFilteredGrade(type);
  // The operands are swapped, which puts the highest rank first.
  SortStable(grades, [](const config::Grade* a, const config::Grade* b) { return b->rank <=> a->rank; });
  return descending[type] = std::move(grades);
}

GradingSystem::GradeData GradingSystem::GetGradeData(
    const config::BeatmapScore& score, const config::BeatmapTemplate& beatmap) {
  GradeData data{.SongDifficulty = GetDifficulty(&beatmap)};
  // Going up by rank, each reached grade replaces the one before, while the first unreached grade
  // is kept as the next one. With requirements of 10000, 30000 and 50000, a score of 35000 gives
  // the second grade as current and the third as next.
  for (config::Grade* grade : GetSortedGradesAscending(GetBeatmapType(&beatmap))) {
    bool reached = GetRequiredScoreForGrade(grade, data.SongDifficulty).absoluteScore <= score.absoluteScore;
    if (reached) data.CurrentGrade = grade;
    else if (!data.NextGrade) data.NextGrade = grade;
  }
  return data;
}

// Returns the highest grade that was reached.
config::Grade* GradingSystem::CalculateGradeFromScore(
    const config::BeatmapScore* score, const config::BeatmapTemplate& beatmap) {
  const config::SongDifficulty* difficulty = GetDifficulty(&beatmap);
  config::Grade* best = nullptr;
  float hardest = 0;
  if (!score) return nullptr;
  for (config::Grade* grade : GetSortedGradesAscending(GetBeatmapType(&beatmap))) {
    if (GetRequiredScoreForGrade(grade, difficulty).absoluteScore > score->absoluteScore) continue;
    float required = RequiredScoreFraction(grade, difficulty).value_or(0);
    // The highest required fraction decides, not the rank, and on a tie the grade with the earlier
    // place in the list stays. The check on best lets a grade that requires 0 be picked first.
    if (best && required <= hardest) continue;
    best = grade;
    hardest = required;
  }
  return best;
}

float GradingSystem::GetFractionToNextGrade(const GradeData& gradeData, const config::BeatmapScore& score) const {
  auto required = [&](const config::Grade* grade) {
    return grade ? RequiredScoreFraction(grade, gradeData.SongDifficulty).value_or(0) : 0.0f;
  };
  // Missing grades count as 0, so progress to the first grade starts from zero. Between
  // requirements of 0.5 and 0.75, a normalized score of 0.625 gives 0.5.
  float from = required(gradeData.CurrentGrade), distance = required(gradeData.NextGrade) - from;
  if (distance == 0) return 0;
  // Without a next grade the distance is negative: from 0.8 with a score of 0.9, the division
  // gives -0.125, which is raised to 0.
  return float(std::max(0.0, std::min((score.normalizedScore - from) / distance, 1.0)));
}

config::Grade* GradingSystem::FindHighestStarGrade(config::BeatmapVariantType type) {
  // The list starts with the highest rank, so the first grade that is not a medal is the answer.
  for (config::Grade* grade : GetSortedGradesDescending(type))
    if (!IsMedalGrade(grade)) return grade;
  return nullptr;
}

int GradingSystem::CalculateTotalStarsFromSongs(const List<model::BeatmapTO>& songs) {
  int stars = 0;
  for (const model::BeatmapTO& song : songs)
    if (const config::Grade* grade = song.HighestGrade()) stars += grade->starsForAchievingGrade;
  return stars;
}

// Disabled songs keep their stars in this total. Stars of removed songs are added only in
// CalculateTotalEverStars.
int GradingSystem::CalculateTotalStarsFromSongs() const {
  return CalculateTotalStarsFromSongs(beatmaps->Songs()) + CalculateTotalStarsFromSongs(beatmaps->DisabledSongs());
}

int GradingSystem::CalculateTotalEverStars() const {
  return CalculateTotalStarsFromSongs() + CalculateTotalStarsFromSongs(beatmaps->RemovedSongs());
}

bool GradingSystem::CanGetGradesFromSong(const model::BeatmapTO& song) {
  return song.template_() && !IsTutorial(song.template_());
}

// Each beatmap has its own key, made of the shared prefix and its id.
RoosterQuery GradingSystem::GetRoosterQueryForNewGrade(const config::BeatmapTemplate& beatmap) {
  return {Concat(UserRoosters::NewGrade_Prefix, beatmap.id)};
}

GradingSystem::Totals GradingSystem::CalculateTotalStarsAndMedalsFromSongs(
    std::initializer_list<const List<model::BeatmapTO>*> songs) const {
  Totals totals;
  for (const auto* list : songs) {
    for (const model::BeatmapTO& song : *list) {
      // Tutorials and songs without a template add neither stars nor medals here.
      const config::Grade* grade = CanGetGradesFromSong(song) ? song.HighestGrade() : nullptr;
      if (!grade) continue;
      totals.Stars += grade->starsForAchievingGrade;
      // The stars are added before this check, so a medal grade counts in both totals.
      if (!IsMedalGrade(grade)) continue;
      auto medal =
          std::find_if(totals.Medals.begin(), totals.Medals.end(), [&](auto& entry) { return entry.first == grade; });
      if (medal == totals.Medals.end()) totals.Medals.emplace_back(grade, 1);
      else ++medal->second;
    }
  }
  // Medals were collected in the order of the songs. Sorting by grade id makes the order
  // independent of that.
  SortStable(totals.Medals, [](auto& a, auto& b) { return a.first->id <=> b.first->id; });
  return totals;
}

bool GradingSystem::IsMedalGrade(const config::Grade* grade) const {
  return grade && Contains(gameConfig->FrontEndConfig->MedalGrades_id, grade->id);
}

}  // namespace lumaro::logic
