#pragma once
#include "engine/scene/Authored.h"
#include "game/frontend/songinfo/grades/GradeElement.h"
#include "game/ui/UIElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "logic/Systems.h"

namespace lumaro {

class EngineFactory;
class RhythmGameResult;

// Shows all grades of a standard beatmap in a row, the lowest first. Grades that the result has not reached are dimmed.
// Template: Managed/tutorial/Grades.
class FtueMedalDescriptionElement final : public UIElement {
 public:
  // If both are null, no grade is dimmed.
  void Setup(const RhythmGameResult* results, const config::BeatmapScore* score);

  void OnInjected() override { grades = {engineFactory.get(), gradePrefab}; }
  void OnStarted() override;

 private:
  Inject<EngineFactory> engineFactory;
  Inject<logic::GradingSystem> gradingSystem;

  Ref<GradeElement> gradePrefab;  // needs a CanvasGroup on the parts that are dimmed
  bool autoPopulateGeneric = false;

  LocalPrefabPool<GradeElement> grades;

 public:
  using Self = FtueMedalDescriptionElement;
  using Authored = Fields<UIElement, &Self::gradePrefab, &Self::autoPopulateGeneric>;
};

}  // namespace lumaro
