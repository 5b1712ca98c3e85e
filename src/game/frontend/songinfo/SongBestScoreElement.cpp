/*
 * Shows a best result and animates a newly earned grade. SetMedal() sets the rings and the grade's
 * name, and the other methods build on it or change the rings for a while. Award() ends such a
 * sequence with the real grade and a flare.
 */
#include "game/frontend/songinfo/SongBestScoreElement.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "game/text/SwayLang.h"
#include "game/ui/widgets/GradeLight.h"
#include "game/ui/widgets/Theme.h"
#include "model/config/scoring.h"

namespace lumaro {

void SongBestScoreElement::SetBeatmap(int score, const config::Grade* grade, bool isPerfectScore) {
  // Set before SetMedal(), which uses it to choose between the "no grade" and "no score" texts.
  hasScore = score > 0;
  bestScoreText->Owner()->SetActive(hasScore);
  if (hasScore) {
    const std::string number = Lang::Number(score).ToString();
    bestScoreText->SetText(
        onlyNumber ? number : SwayLang::GetTranslator("best-score").Bind("score", number).ToString());
  }
  SetMedal(grade, isPerfectScore);
}

void SongBestScoreElement::SetMedal(const config::Grade* grade, bool isPerfectScore) {
  // A running fade would keep drawing its own values over the new grade.
  starFade.Kill();
  gradeLight->SetGrade(grade ? static_cast<float>(grade->rank) : 0);
  if (!grade)
    return gradeName->SetText(Lang::Tran(hasScore ? "playsongscreen-no-grade" : "playsongscreen-no-score-for-song"));
  const std::string name = Lang::Tran(grade->nameLoc());
  gradeName->SetText(
      isPerfectScore ? SwayLang::GetTranslator("playsongscreen-perfect-grade").Bind("grade", name).ToString() : name);
}

void SongBestScoreElement::AwaitAward(const config::Grade* before) {
  SetMedal(before);
  // SetMedal() writes a "no grade" text for null, which must not show while an award is on its
  // way.
  if (!before) gradeName->SetText("");
}

void SongBestScoreElement::FadeStarsFrom(int previousStars) {
  // The target is what the light shows now, so the song's grade must be set first. With 4 stars
  // after a song with 2, the light goes from 3.05 to 4.
  const float stars = gradeLight->Grade();
  if (stars == float(previousStars) || stars == 0) return;
  // Only the new grade's drawing lights up. Those between the two grades would flicker.
  const float almostUnlit = stars - 0.95f;
  const Func<float> start{this, [almostUnlit] { return almostUnlit; }};
  const Callback<float> draw{gradeLight.get(), &GradeLight::SetGrade};
  gradeLight->SetGrade(almostUnlit);
  starFade = ValueTo(start, draw, stars, Motion::kLampOn.seconds);
}

void SongBestScoreElement::TemporarilyShowStarCount(int starCount) {
  // Only the rings change. The grade's name stays until SetMedal() or Award() is called.
  gradeLight->SetGrade(static_cast<float>(starCount));
  gradeLight->Flare(1.3f);
}

void SongBestScoreElement::Award(const config::Grade* grade, bool isPerfectScore) {
  SetMedal(grade, isPerfectScore);
  gradeLight->Flare(1.6f);
}

Ref<RectTransform> SongBestScoreElement::StarSource() const { return As<RectTransform>(gradeLight->Placement()); }

}  // namespace lumaro
