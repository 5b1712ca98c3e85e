#include "game/frontend/playsong/SongBestScoreElement.h"

#include "engine/ui/Label.h"
#include "game/text/SwayLang.h"
#include "game/ui/theme/GradeRings.h"
#include "model/config/gameplay.h"

namespace lumaro {

void SongBestScoreElement::SetBeatmap(int score, const config::Grade* grade) {
  rings->SetGrade(grade ? static_cast<float>(grade->rank) : 0);
  gradeName->SetText(grade ? Lang::Tran(grade->nameLoc()) : Lang::Tran("playsongscreen-no-score-for-song"));
  bestScoreText->Owner()->SetActive(score > 0);
  if (score > 0) bestScoreText->SetText(SwayLang::GetTranslator("best-score").Bind("score", Lang::Number(score).ToString()).ToString());
}

}  // namespace lumaro
