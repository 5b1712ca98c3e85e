#pragma once
#include "engine/scene/Authored.h"
#include "game/frontend/results/grades/GradeElement.h"
#include "game/ui/UIElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "logic/Systems.h"

namespace lumaro {

class EngineFactory;
class RhythmGameResult;

// All grades of a regular chart in a row, from the lowest. Those that a result has not reached are dimmed.
// Template: Managed/tutorial/Grades.
class FtueMedalDescriptionElement final : public UIElement {
 public:
  void Setup(const RhythmGameResult* results, const config::BeatmapScore* score);  // without both, none is dimmed

  void OnInjected() override { grades = {engineFactory.get(), gradePrefab}; }
  void OnStarted() override;

 private:
  Inject<EngineFactory> engineFactory;
  Inject<logic::GradingSystem> gradingSystem;

  Ref<GradeElement> gradePrefab;  // with a CanvasGroup on what is dimmed
  bool autoPopulateGeneric = false;

  LocalPrefabPool<GradeElement> grades;

 public:
  using Self = FtueMedalDescriptionElement;
  using Authored = Fields<UIElement, &Self::gradePrefab, &Self::autoPopulateGeneric>;
};

}  // namespace lumaro
