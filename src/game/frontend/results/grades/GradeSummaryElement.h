#pragma once
#include "game/frontend/results/grades/GradeElement.h"
#include "logic/profile/UserGrades.h"

namespace lumaro {

class EngineFactory;
class FlowMultiToggle;
class ScreenManager;
class UIButton;

// How often the player has earned a grade.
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

// All medals of a player, the best first, and the perfect scores. A player without medals sees what there is to win.
class GradeSummaryElement final : public Component {
 public:
  // Somebody's medals. Deluxe songs are counted by themselves once the player has a medal on one.
  struct Counts {
    const logic::UserGrades::Grades* HighestGrades = nullptr;
    int PerfectStandardScores = 0, PerfectDeluxeScores = 0;
  };
  void Setup() { UpdateCounts(); }      // the player's own
  void SetupFor(const Counts& counts);  // somebody else's
  void UpdateCounts();
  void OnStarted() override;
  void OnDestroyed() override;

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
