#include "game/frontend/playsong/SongBestScoreElement.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "game/text/SwayLang.h"
#include "game/ui/theme/GradeRings.h"
#include "game/ui/theme/Theme.h"
#include "model/config/gameplay.h"

namespace lumaro {

static void Flare(Transform& shown, float size) {
  shown.SetLocalScale({size, size, 1});
  ScaleTo(shown, {1, 1, 1}, Motion::kLampOn.seconds).Ease(Motion::kLampOn.ease);
}

void SongBestScoreElement::SetBeatmap(int score, const config::Grade* grade) {
  hasScore = score > 0;
  bestScoreText->Owner()->SetActive(hasScore);
  if (hasScore)
    bestScoreText->SetText(
        SwayLang::GetTranslator("best-score").Bind("score", Lang::Number(score).ToString()).ToString());
  SetMedal(grade);
}

void SongBestScoreElement::SetMedal(const config::Grade* grade) {
  rings->SetGrade(grade ? static_cast<float>(grade->rank) : 0);
  gradeName->SetText(grade ? Lang::Tran(grade->nameLoc())
                           : Lang::Tran(hasScore ? "playsongscreen-no-grade" : "playsongscreen-no-score-for-song"));
}

void SongBestScoreElement::TemporarilyShowStarCount(int starCount) {
  rings->SetGrade(static_cast<float>(starCount));
  Flare(*rings->Placement(), 1.3f);
}

void SongBestScoreElement::Award(const config::Grade* grade) {
  SetMedal(grade);
  Flare(*rings->Placement(), 1.6f);
}

Ref<RectTransform> SongBestScoreElement::StarSource() const { return As<RectTransform>(rings->Placement()); }

}  // namespace lumaro
