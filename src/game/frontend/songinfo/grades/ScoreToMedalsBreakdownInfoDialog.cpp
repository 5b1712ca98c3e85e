#include "game/frontend/songinfo/grades/ScoreToMedalsBreakdownInfoDialog.h"

#include "core/collections/ListQueries.h"
#include "game/frontend/songinfo/SongDifficultyElement.h"
#include "game/frontend/songinfo/grades/GradeElement.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/songs.h"

namespace lumaro {

void ScoreToMedalsBreakdownInfoDialog::Open(
    ScreenManager& screens, config::BeatmapVariantType type, const Ptr<config::SongDifficulty>& difficulty) {
  screens.RequestScreen<ScoreToMedalsBreakdownInfoDialog>(
      {&screens, [=](ScoreToMedalsBreakdownInfoDialog* dialog) {
         if (!dialog || !dialog->CanEnter()) return;
         dialog->Setup(type, difficulty);
         dialog->Enter();
       }});
}

void ScoreToMedalsBreakdownInfoDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeBtns);
}

void ScoreToMedalsBreakdownInfoDialog::Setup(config::BeatmapVariantType type, Ptr<config::SongDifficulty> difficulty) {
  if (!difficulty) difficulty = gameConfig->CommonDefines->NormalDifficulty();
  difficultyUi->Setup(difficulty.get(), /*forceShow=*/false);
  const std::vector<config::Grade*>& ascending = gradingSystem->GetSortedGradesAscending(type);
  for (int place = static_cast<int>(ascending.size()); const Ref<GradeElement>& element : gradePtElements) {
    config::Grade* grade = GetSafe(ascending, --place);
    element->Owner()->SetActive(grade != nullptr);
    if (grade) element->Setup(grade, difficulty);
  }
}

}  // namespace lumaro
