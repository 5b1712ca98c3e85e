#include "game/frontend/results/ResultsRadialElements.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/GameObjectUtils.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/players/looks/ProfileElement.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyElement.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/GradeLight.h"
#include "logic/campaign/grades/GradingSystem.h"

namespace lumaro {

// ---- Grades

void ResultsScoreRadialGradeElement::Setup(
    const Display& display, Callback<ResultsScoreRadialGradeElement*> targetReached) {
  shown = display;
  targetReachedCallback = std::move(targetReached);
  if (gradeElement) gradeElement->Setup(shown.Grade, shown.Difficulty, shown.IsPerfectScore);
  SetAllActive(shown.DeluxeSong != nullptr, deluxeUnlockElements);
  if (shown.DeluxeSong) ShowDeluxeSong();
  if (shown.Type == GradeAchievedType::New) {
    if (light) light->ShowUnlit(shown.Grade->rank);
  } else if (light) light->SetGrade(static_cast<float>(shown.Grade->rank));
  else if (shown.Destination) MoveIntoDestination();
  else if (isMedal) Owner()->SetActive(false);
}

void ResultsScoreRadialGradeElement::ShowDeluxeSong() {
  for (const Ref<SceneObject>& element : deluxeUnlockElements) {
    element->Transform()->SetParent(Placement()->Parent());
    element->Transform()->SetSiblingIndex(Placement()->SiblingIndex());  // behind the grade
  }
  if (songArtwork) songArtwork->Setup(shown.DeluxeSong);
}

void ResultsScoreRadialGradeElement::Destroy() {
  if (shown.DeluxeSong)
    for (const Ref<SceneObject>& element : deluxeUnlockElements) engine::Destroy(element);
  ResultsRadialElement::Destroy();
}

void ResultsScoreRadialGradeElement::ProgressHit() {
  if (shown.DeluxeSong && deluxeGradeAchievedAnim) deluxeGradeAchievedAnim->PlayFromStart();
  if (shown.Type == GradeAchievedType::New) {
    if (light) {
      light->SetGrade(static_cast<float>(shown.Grade->rank));
      light->Flare(1.6f);
    }
    const Ref<FlowMotion>& achieved = shown.Destination ? gradeAchievedWithDestAnim : gradeAchievedAnim;
    if (achieved) achieved->PlayFromStart();
  }
  if (WillFly()) FlyToDestination();
  else if (targetReachedCallback) targetReachedCallback(this);
}

void ResultsScoreRadialGradeElement::FlyToDestination() {
  if (!flyingCurrencies) {
    Land();
    return;
  }
  flyingCurrencies->AnimateCurrency(
      {.FlyingCurrencyDefinition = shown.Grade->flyingCurrenciesToHolder(),
       .Source = As<RectTransform>(Placement()),
       .Destination = shown.Destination,
       .OnElementFlightStarted = {this, [this](int, float) { SetActiveIfExists(visualRoot, false); }},
       .OnComplete = {this, &ResultsScoreRadialGradeElement::Land}});
}

void ResultsScoreRadialGradeElement::Land() {
  if (!light) MoveIntoDestination();
  if (reachedTargetAnim) reachedTargetAnim->PlayForward();
  if (targetReachedCallback) targetReachedCallback(this);
}

void ResultsScoreRadialGradeElement::MoveIntoDestination() {
  Owner()->Transform()->SetParent(shown.Destination);
  Owner()->Transform()->SetLocalPosition({});
  visualRoot->SetActive(true);
}

// ---- Season points

void ResultsScoreRadialCurrencyElement::Setup(const Ptr<config::CurrencyDefinition>& currency) {
  shownCurrency = currency;
  currencyElement->Setup(currency.get());
}

void ResultsScoreRadialCurrencyElement::AnimCallback_OnAchievedAnimStart() {
  if (auto* sound = shownCurrency->AudioOnResultsRadialCollect()) eventBus->Fire(PostAudioTrigger{sound});
}

void ResultsScoreRadialCurrencyGroupElement::Setup(
    const Ptr<config::CurrencyDefinition>& currency, int amount, bool hideUntilCollected) {
  currencyAmount = amount;
  amountLabel->SetText(Concat("+", Lang::Number(amount).ToString()));
  visuals->SetAlpha(hideUntilCollected ? 0 : 1);
  fadeInWhenCollectedProxy->SetProxyStep(hideUntilCollected ? fadeInWhenCollectedStep : nullptr);
  for (const auto& icon : std::exchange(currencyElements, {})) engine::Destroy(icon->Owner());
  onAchievedElementChain->steps.clear();
  for (int i = 0; i < amount; ++i) {
    Ref<ResultsScoreRadialCurrencyElement> icon =
        engineFactory->InstantiateFromPrefab(currencyElementPrefab, currencyElementPrefab->Placement()->Parent());
    icon->Owner()->SetActive(true);
    icon->Setup(currency);
    onAchievedElementChain->steps.push_back(icon->OnAchievedAnim());
    currencyElements.push_back(icon);
  }
}

void ResultsScoreRadialCurrencyGroupElement::ProgressHit() {
  visuals->SetAlpha(1);
  if (currencyGainedElement) currencyGainedElement->AddCurrency(currencyAmount);
  onAchievedChain->Play();
}

// ---- Scores

void ResultsBestScoreMarkerElement::Setup(bool left, int score) {
  reachedAni->Clean();
  for (auto& label : labels) label->SetLoc(SwayLang::GetTranslator("songresults-previous-best").Bind("score", score));
  if (state) state->ShowOnly(left ? "Left" : "Right");
}

void ResultsPlayerMarkerElement::Setup(const Ref<SocialPlayer>& player, int) { profileElement->Setup(player); }

void ResultsNextScoreRequiredElement::SetupForGrade(
    const config::Grade& grade, const config::SongDifficulty* difficulty) {
  SetupForScore(grading->GetRequiredScoreForGrade(&grade, difficulty).absoluteScore);
}

void ResultsNextScoreRequiredElement::SetupForScore(int score) {
  scoreLabel->SetLoc(SwayLang::GetTranslator("songresults-next-grade").Bind("score", score));
}

void ResultsNextScoreRequiredElement::SetShown(bool shown) {
  Owner()->SetActive(shown);
  scoreLabel->Owner()->SetActive(shown);
}

}  // namespace lumaro
