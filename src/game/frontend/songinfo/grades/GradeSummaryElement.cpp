#include "game/frontend/songinfo/grades/GradeSummaryElement.h"

#include "game/app/GameObjectUtils.h"
#include "game/frontend/songinfo/grades/ScoreToMedalsBreakdownInfoDialog.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/features/FeatureFlags.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/scoring.h"

namespace lumaro {

void GradeSummaryEntry::SetupCount(int count) {
  if (countDisplay) countDisplay->SetLoc(count);
}

void GradeSummaryEntry::Setup(const Ptr<config::Grade>& grade, int count) {
  SetupCount(count);
  if (gradeDisplay) gradeDisplay->Setup(grade);
}

void GradeSummaryEntry::SetupPerfectScoreGrade(config::BeatmapVariantType beatmapVariantType, int count) {
  SetupCount(count);
  const config::FrontEndConfigTemplate& look = *gameConfig->FrontEndConfig;
  const bool isDeluxe = beatmapVariantType == config::BeatmapVariantType::Promode;
  if (gradeDisplay)
    gradeDisplay->Setup(
        isDeluxe ? look.perfectDeluxeGradeBase() : look.perfectGradeBase(), {}, /*isPerfectScore=*/true);
}

void GradeSummaryElement::OnStarted() {
  if (autoSetupOnStart) Setup();
  if (medalBreakdownsInfoBtn)
    medalBreakdownsInfoBtn->AddListener(
        {this,
         [this] { ScoreToMedalsBreakdownInfoDialog::Open(*screenManager, config::BeatmapVariantType::Regular); }});
  if (gradeCountsChanged) gradeCountsChanged->Add(this, &GradeSummaryElement::OnGradeCountsChanged);
}

// Creates one entry for each medal, the best first. Medals for deluxe beatmaps go into their own group, if the template
// has one.
void GradeSummaryElement::PrepareEntries() {
  if (!medalEntries.empty() || !standardMedalPrefab || !deluxeMedalPrefab) return;
  standardMedalPrefab->Show(false);
  deluxeMedalPrefab->Show(false);
  std::vector<Ptr<config::Grade>> medals;
  for (config::Grade& grade : gameConfig->Grades)
    if (grading->IsMedalGrade(&grade)) medals.push_back(&grade);
  std::ranges::sort(medals, std::greater(), [](const Ptr<config::Grade>& grade) { return grade->rank; });
  for (const Ptr<config::Grade>& grade : medals) {
    const bool isDeluxe = deluxeMedalParent && BelongsTo(*grade, config::BeatmapVariantType::Promode);
    medalEntries.push_back(engineFactory->InstantiateFromPrefab(
        isDeluxe ? deluxeMedalPrefab : standardMedalPrefab, isDeluxe ? deluxeMedalParent : standardMedalParent));
    medalEntries.back()->Setup(grade, 0);
  }
}

void GradeSummaryElement::UpdateCounts() {
  SetupFor({&userGrades->HighestGrades(), userGrades->GetNumPerfectStandardScores(),
            userGrades->GetNumPerfectDeluxeScores()});
}

void GradeSummaryElement::SetupFor(const Counts& counts) {
  if (!standardMedalParent) return;
  PrepareEntries();
  for (auto& entry : medalEntries) {
    int count = 0;
    for (const vantor::model::GradeCountTO& each : *counts.HighestGrades)
      if (each.grade() == entry->GetGrade()) count = each.count;
    entry->SetupCount(count);
    entry->Show(count > 0);
  }
  SetupMedals(counts);
}

void GradeSummaryElement::SetupMedals(const Counts& counts) {
  const bool any = userGrades->HasAnyMedalsIn(*counts.HighestGrades, /*deluxeOnly=*/false);
  const bool anyDeluxe = userGrades->HasAnyMedalsIn(*counts.HighestGrades, /*deluxeOnly=*/true);
  const auto& standard = anyDeluxe ? perfectMedalStandardEntry : perfectMedalStandardNoDeluxeEntry;
  if (standard) standard->SetupPerfectScoreGrade(config::BeatmapVariantType::Regular, counts.PerfectStandardScores);
  if (perfectMedalDeluxeEntry)
    perfectMedalDeluxeEntry->SetupPerfectScoreGrade(config::BeatmapVariantType::Promode, counts.PerfectDeluxeScores);
  if (!state) return;
  state->Setup();
  const bool deluxeOn = featureFlags->DeluxeModeEnabled();
  state->SetStateActive("HasNoMedals", !any);
  state->SetStateActive("HasMedals", any);
  state->SetStateActive("HasPerfectStandardMedalsWithDeluxe", anyDeluxe && counts.PerfectStandardScores > 0);
  state->SetStateActive("HasPerfectStandardMedalsNoDeluxe", !anyDeluxe && counts.PerfectStandardScores > 0);
  state->SetStateActive("HasPerfectDeluxeMedals", deluxeOn && counts.PerfectDeluxeScores > 0);
  state->SetStateActive("HasDeluxeMedals", anyDeluxe && deluxeOn);
  state->SetStateActive("DeluxeRank", deluxeOn);
}

}  // namespace lumaro
