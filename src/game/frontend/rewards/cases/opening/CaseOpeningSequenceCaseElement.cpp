#include "game/frontend/rewards/cases/opening/CaseOpeningSequenceCaseElement.h"

#include "engine/tween/Tweens.h"
#include "game/app/GameObjectUtils.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/rewardinfo/effects/PaperFlakes.h"
#include "game/frontend/rewards/cases/CaseElement.h"
#include "game/text/Lang.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/ProgressBar.h"
#include "logic/campaign/boxes/UserCases.h"

namespace lumaro {

static constexpr float kFullSeconds = 0.6f;

void CaseOpeningSequenceCaseElement::Setup(config::CaseTemplate& which, int potentialGain) {
  Setup(which, userCases->GetLastSeenCardCountForCase(&which), 0, potentialGain);
}

void CaseOpeningSequenceCaseElement::Setup(
    config::CaseTemplate& which, int startingCount, int currentRequired, int potentialGain) {
  caseTemplate = &which;
  required = currentRequired > 0 ? currentRequired : userCases->GetLastSeenCardCountRequiredToOpenCase(&which);
  animationStepCount = startingCount;
  stepEndCount = startingCount + potentialGain;
  boxFilledCount = 0;
  isShownFull = false;
  SetActiveIfExists(boxFilledCountTxt, false);
  ShowWhereItWillEnd();
  if (!caseElement) return;
  caseElement->Setup(which, startingCount);
  caseElement->SetCount(startingCount, required, /*animateBar=*/false);
}

void CaseOpeningSequenceCaseElement::OnCardLandedInside(int cardsGained) {
  animationStepCount += cardsGained;
  const int filledBefore = boxFilledCount, requiredBefore = required;
  for (; required > 0 && animationStepCount >= required; ++boxFilledCount) {
    animationStepCount -= required;
    stepEndCount -= required;
    required = logic::UserCases::GetCardCountRequiredToOpenCase(caseTemplate.get(), required, 1);
  }
  const bool filled = boxFilledCount > filledBefore;
  const float swell = filled ? 1.45f : 1.14f;
  Tweens::KillAll(cardTarget);
  ScaleTo(*cardTarget, {1, 1, 1}, filled ? 0.5f : 0.2f).From(Vec3(swell, swell, 1)).Ease(EaseKind::OutBack);
  if (!filled) {
    if (!isShownFull && caseElement) caseElement->SetCount(animationStepCount, required, /*animateBar=*/true);
    return;
  }

  if (caseElement) caseElement->SetCount(requiredBefore, requiredBefore, /*animateBar=*/true);
  if (!std::exchange(isShownFull, true)) StartCoroutine(EmptySoon());
  if (boxFilledCountTxt) {
    boxFilledCountTxt->Owner()->SetActive(true);
    boxFilledCountTxt->SetText(Lang::Number(boxFilledCount).ToString());
  }
  if (flakes) flakes->Burst(40);
  if (audio) audio->PostEvent("CaseFilled");
}

// The player sees the full case before it is empty again.
Task<> CaseOpeningSequenceCaseElement::EmptySoon() {
  co_await Wait(kFullSeconds);
  isShownFull = false;
  if (caseElement) caseElement->SetCount(animationStepCount, required, /*animateBar=*/true);
  ShowWhereItWillEnd();
}

void CaseOpeningSequenceCaseElement::ShowWhereItWillEnd() {
  if (!preFillBar) return;
  preFillBar->SetValue(
      required > 0 ? std::min(1.0f, static_cast<float>(stepEndCount) / static_cast<float>(required)) : 0);
}

}  // namespace lumaro
