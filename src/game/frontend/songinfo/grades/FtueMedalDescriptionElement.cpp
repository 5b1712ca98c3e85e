#include "game/frontend/songinfo/grades/FtueMedalDescriptionElement.h"

#include "engine/ui/CanvasGroup.h"
#include "game/rhythmgame/scoring/RhythmGameResult.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/grades/GradingSystem.h"

namespace lumaro {

static constexpr float kUnreachedGradeAlpha = 0.25f;

void FtueMedalDescriptionElement::OnStarted() {
  if (autoPopulateGeneric) Setup(nullptr, nullptr);
}

void FtueMedalDescriptionElement::Setup(const RhythmGameResult* results, const config::BeatmapScore* score) {
  const auto& ascending = gradingSystem->GetSortedGradesAscending(config::BeatmapVariantType::Regular);
  const config::BeatmapTemplate* beatmap = results ? results->Beatmap.get() : nullptr;
  const config::BeatmapVariant* variant = logic::GetBeatmapVariant(beatmap);
  std::ptrdiff_t reachedIndex = std::ssize(ascending);
  if (beatmap && score) {
    const auto reached = std::ranges::find(ascending, gradingSystem->CalculateGradeFromScore(score, *beatmap));
    reachedIndex = reached == ascending.end() ? -1 : reached - ascending.begin();
  }

  grades.HideAll();
  for (std::ptrdiff_t index = 0; index < std::ssize(ascending); ++index) {
    GradeElement* element = grades.GetNext();
    element->Setup(ascending[index], variant ? variant->Difficulty() : nullptr);
    element->GetComponentInChildren<CanvasGroup>(/*includeInactive=*/true)
        ->SetAlpha(index > reachedIndex ? kUnreachedGradeAlpha : 1);
  }
}

}  // namespace lumaro
