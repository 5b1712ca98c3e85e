#include "logic/campaign/grades/UserGrades.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/profile/BeatmapTOExtensions.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/utilities/Queries.h"
#include "model/config/interface.h"

namespace lumaro::logic {

static bool IsDeluxe(const config::Grade& grade) { return Contains(grade.beatmapTypes, BeatmapVariantType::Promode); }

int UserGrades::TotalStarsEarned() const { return currencies->ActualStarCurrencyAmount(); }
int UserGrades::GetHighestGradeCount(const config::Grade* grade) const {
  return BeatmapTOExtensions::GetGradeCount(HighestGrades(), grade);
}

bool UserGrades::HasAnyMedalsIn(const Grades& grades, bool deluxeOnly) const {
  return AnyOf(gameConfig->FrontEndConfig->MedalGrades(), [&](const config::Grade* medal) {
    return medal && (!deluxeOnly || IsDeluxe(*medal)) && BeatmapTOExtensions::GetGradeCount(grades, medal) != 0;
  });
}

bool UserGrades::IsPerfect(const model::BeatmapTO& song) {
  return song.HighestScore && song.HighestScore->normalizedScore >= 1;
}

static int CountPerfect(const List<model::BeatmapTO>& songs, BeatmapVariantType type) {
  return CountIf(songs, [&](const model::BeatmapTO& song) {
    return UserGrades::IsPerfect(song) && GetBeatmapType(song.template_()) == type;
  });
}

int UserGrades::GetNumPerfectScoresIn(const List<model::BeatmapTO>& songs) { return CountIf(songs, IsPerfect); }

int UserGrades::GetNumPerfectStandardScoresIn(const List<model::BeatmapTO>& songs) {
  return CountPerfect(songs, BeatmapVariantType::Regular);
}

int UserGrades::GetNumPerfectDeluxeScoresIn(const List<model::BeatmapTO>& songs) {
  return CountPerfect(songs, BeatmapVariantType::Promode);
}

int UserGrades::GetNumPerfectScores() const { return GetNumPerfectScoresIn(beatmaps->Songs()); }
int UserGrades::GetNumPerfectStandardScores() const { return GetNumPerfectStandardScoresIn(beatmaps->Songs()); }
int UserGrades::GetNumPerfectDeluxeScores() const { return GetNumPerfectDeluxeScoresIn(beatmaps->Songs()); }

void UserGrades::Recalculate(Transaction* transaction) {
  GradingSystem::Totals totals =
      grading->CalculateTotalStarsAndMedalsFromSongs({&beatmaps->Songs(), &beatmaps->DisabledSongs()});
  data->highestGrades.Clear();
  for (auto& [grade, count] : totals.Medals) {
    auto entry = New<model::GradeCountTO>(data->Root());
    entry->grade_id = grade->id;
    entry->count = count;
    data->highestGrades.Add(entry);
  }
  bool isLess = totals.Stars < TotalStarsEarned();
  currencies->Set(currencies->StarCurrencyDefinition(), totals.Stars, transaction);
  if (isLess) starMilestones->Cmd_RecalculateMilesStonesDueToStarLoss();
  events->Dispatch(GradeCountsChangedEvent{});
}

void UserGrades::Cmd_RestoreLostGrades() {
  bool hasChanged = false;
  for (const auto* songs : {&beatmaps->Songs(), &beatmaps->DisabledSongs(), &beatmaps->RemovedSongs()})
    for (model::BeatmapTO& song : *songs) {
      if (song.HighestGrade_id == 0 || song.HighestGrade() || !song.template_()) continue;
      song.set_HighestGrade(grading->CalculateGradeFromScore(song.HighestScore.get(), *song.template_()));
      hasChanged = true;
    }
  if (hasChanged) Recalculate(nullptr);
}

void UserGrades::PopulateTotalMedalAnalytics(VexorAnalyticEvent& event) const {
  int medals = 0, deluxeMedals = 0;
  for (const config::Grade* grade : gameConfig->FrontEndConfig->MedalGrades()) {
    if (!grade) continue;
    int count = GetHighestGradeCount(grade);
    (IsDeluxe(*grade) ? deluxeMedals : medals) += count;
    event.Add(Concat(grade->idLabel, "_total"), count);
  }
  event.Add(AnalyticsNames::MedalTotal, medals)
      .Add(AnalyticsNames::DeluxeMedalTotal, deluxeMedals)
      .Add(AnalyticsNames::MedalPerfectScoreTotal, GetNumPerfectScores());
}

}  // namespace lumaro::logic
