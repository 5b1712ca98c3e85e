#include "game/frontend/results/ResultsRadialElements.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/GameObjectUtils.h"
#include "game/text/SwayText.h"
#include "game/ui/theme/Face.h"

namespace lumaro {

static constexpr float kFlight = 0.5f;  // seconds

// ---- Grades

void ResultsScoreRadialGradeElement::Setup(
    const Display& display, Callback<ResultsScoreRadialGradeElement*> targetReached) {
  shown = display;
  targetReachedCallback = std::move(targetReached);
  if (gradeElement) gradeElement->Setup(shown.Grade, shown.Difficulty, shown.IsPerfectScore);
  SetAllActive(shown.IsDeluxe, deluxeUnlockElements);
  if (shown.Type == GradeAchievedType::New) return;
  if (isMedal) Owner()->SetActive(false);
  else if (shown.Destination) MoveIntoDestination();
}

void ResultsScoreRadialGradeElement::ProgressHit() {
  if (shown.IsDeluxe && deluxeGradeAchievedAnim) deluxeGradeAchievedAnim->PlayFromStart();
  if (shown.Type != GradeAchievedType::New) return;
  const Ref<FlowMotion>& achieved = shown.Destination ? gradeAchievedWithDestAnim : gradeAchievedAnim;
  if (achieved) achieved->PlayFromStart();
  if (shown.Destination) StartCoroutine(FlyToDestination());
}

Task<> ResultsScoreRadialGradeElement::FlyToDestination() {
  Tween flight = engine::MoveTo(*Owner()->Transform(), shown.Destination->Position(), kFlight);
  flight.Ease(EaseKind::InOutQuad);
  co_await flight.Wait();
  MoveIntoDestination();
  if (reachedTargetAnim) reachedTargetAnim->PlayFromStart();
  if (targetReachedCallback) targetReachedCallback(this);
}

void ResultsScoreRadialGradeElement::MoveIntoDestination() {
  Owner()->Transform()->SetParent(shown.Destination);
  Owner()->Transform()->SetLocalPosition({});
}

// ---- Season points

void ResultsScoreRadialCurrencyGroupElement::Setup(int amount, bool hideUntilCollected) {
  currencyAmount = amount;
  if (amountLabel) amountLabel->SetText(Concat("+", Lang::Number(amount).ToString()));
  if (visuals) visuals->SetAlpha(hideUntilCollected ? 0 : 1);
}

void ResultsScoreRadialCurrencyGroupElement::ProgressHit() {
  if (visuals) visuals->SetAlpha(1);
  if (currencyGainedElement) currencyGainedElement->AddCurrency(currencyAmount);
  if (collectedAnim) collectedAnim->PlayFromStart();
}

// ---- Scores

void ResultsBestScoreMarkerElement::Setup(int score) {
  if (reachedAni) reachedAni->Clean();
  for (auto& label : labels)
    if (label) label->SetLoc(SwayLang::GetTranslator("songresults-previous-best").Bind("score", score));
}

void ResultsNextScoreRequiredElement::SetupForScore(int score) {
  if (scoreLabel) scoreLabel->SetLoc(score);
}

}  // namespace lumaro
