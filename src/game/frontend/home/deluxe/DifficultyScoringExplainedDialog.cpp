#include "game/frontend/home/deluxe/DifficultyScoringExplainedDialog.h"

#include "game/text/Lang.h"
#include "game/ui/Widgets.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/LevelBars.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"

namespace lumaro {

void DifficultyScoringExplainedDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, continueButton);
  for (const auto& score : gameConfig->TopOfFunnelConfig->DisplayScoresForDifficulty) {
    const config::SongDifficultyGameTemplate* look = logic::GetGameDifficultyTemplate(score.Difficulty());
    if (!look) continue;
    SceneObject* row = Widgets::Add("Row", rows, Lang::Tran(look->nameLoc()));
    row->GetComponent<Face>()->SetDetail(Lang::Number(score.MaxScore).ToString());
    Widgets::Add("Level", row->Transform())->GetComponent<LevelBars>()->SetLevel(score.Difficulty()->difficulty);
  }
}

}  // namespace lumaro
