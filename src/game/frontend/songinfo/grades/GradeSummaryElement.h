#pragma once
#include "game/frontend/songinfo/grades/GradeElement.h"
#include "logic/campaign/grades/UserGrades.h"

namespace lumaro {

class EngineFactory;
class FlowMultiToggle;
class ScreenManager;
class UIButton;

// Shows how often the player has reached one grade.
class GradeSummaryEntry final : public Component {
 public:
  void Setup(const Ptr<config::Grade>& grade, int count);
  void SetupCount(int count);
  void SetupPerfectScoreGrade(config::BeatmapVariantType beatmapVariantType, int count);
  config::Grade* GetGrade() const { return gradeDisplay ? gradeDisplay->Grade().get() : nullptr; }
  void Show(bool show) { Owner()->SetActive(show); }

 private:
  Inject<config::GameConfig> gameConfig;
  Ref<SwayText> countDisplay;
  Ref<GradeElement> gradeDisplay;

 public:
  using Authored = Fields<Component, &GradeSummaryEntry::countDisplay, &GradeSummaryEntry::gradeDisplay>;
};

// Shows all medals of a player, the best first, and the number of perfect scores. Players without medals see which
// medals exist.
class GradeSummaryElement final : public Component {
 public:
  // A player's medals. Deluxe medals are shown when the player has at least one.
  struct Counts {
    const logic::UserGrades::Grades* HighestGrades = nullptr;
    int PerfectStandardScores = 0, PerfectDeluxeScores = 0;
  };
  void Setup() { UpdateCounts(); }      // shows the user's medals
  void SetupFor(const Counts& counts);  // shows another player's medals
  void UpdateCounts();
  void OnStarted() override;

 private:
  void PrepareEntries();
  void SetupMedals(const Counts& counts);
  void OnGradeCountsChanged(const logic::GradeCountsChangedEvent&) { UpdateCounts(); }

  Inject<config::GameConfig> gameConfig;
  Inject<logic::GradingSystem> grading;
  Inject<logic::UserGrades> userGrades;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<EngineFactory> engineFactory;
  Inject<ScreenManager> screenManager{optional};
  Inject<Signal<logic::GradeCountsChangedEvent>> gradeCountsChanged{optional};

  bool autoSetupOnStart = false;
  Ref<GradeSummaryEntry> standardMedalPrefab, deluxeMedalPrefab;
  Ref<Transform> standardMedalParent, deluxeMedalParent;
  Ref<GradeSummaryEntry> perfectMedalStandardEntry, perfectMedalStandardNoDeluxeEntry, perfectMedalDeluxeEntry;
  Ref<UIButton> medalBreakdownsInfoBtn;
  Ref<FlowMultiToggle> state;
  std::vector<Ref<GradeSummaryEntry>> medalEntries;

 public:
  using Authored =
      Fields<Component, &GradeSummaryElement::autoSetupOnStart, &GradeSummaryElement::standardMedalPrefab,
             &GradeSummaryElement::deluxeMedalPrefab, &GradeSummaryElement::standardMedalParent,
             &GradeSummaryElement::deluxeMedalParent, &GradeSummaryElement::perfectMedalStandardEntry,
             &GradeSummaryElement::perfectMedalStandardNoDeluxeEntry, &GradeSummaryElement::perfectMedalDeluxeEntry,
             &GradeSummaryElement::state, &GradeSummaryElement::medalBreakdownsInfoBtn>;
};

}  // namespace lumaro
