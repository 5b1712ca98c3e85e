#include "game/frontend/results/ResultsScoreSequenceElement.h"

#include "game/app/GameObjectUtils.h"
#include "game/frontend/songinfo/grades/FtueMedalDescriptionElement.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/custom/NumberCustomActions.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/UserBasicInfo.h"

namespace lumaro {

void ResultsScoreSequenceElement::OnInjected() {
  auto listen = [this](const std::vector<Ref<UIButton>>& buttons, void (ResultsScoreSequenceElement::*action)()) {
    for (auto& button : buttons)
      if (button) button->AddListener({this, action});
  };
  listen(scoreBreakdownToggleButtons, &ResultsScoreSequenceElement::ToggleScoreBreakdown);
  listen(scoreBreakdownOpenButtons, &ResultsScoreSequenceElement::EnableScoreBreakdown);
  listen(scoreBreakdownCloseButtons, &ResultsScoreSequenceElement::DisableScoreBreakdown);
}

void ResultsScoreSequenceElement::Setup(const Ref<GameResultPlayerData>& result) {
  for (auto& gained : gains)
    if (gained) gained->Setup(*result);
  if (gradeAchievedElement) gradeAchievedElement->Setup(*result);
  if (radialScore) radialScore->Setup(result);
  if (scoreInterpolateAction) scoreInterpolateAction->Setup(0, static_cast<float>(result->Score->absoluteScore));
  if (newBestElement) newBestElement->Setup(result->IsNewHighScore(), result->IsPerfect());
  if (scoreTypes) scoreTypes->Setup(*result);
  if (ftueMedalDescription) ftueMedalDescription->Setup(result->GameResult.get(), result->Score.get());
  DisableScoreBreakdown();
  if (stages) stages->SetLit(result->GameResult->CheckpointReached);
  isHardGated = hardGates->IsUserHardGated();
  using enum logic::CampaignGachaBoxesSystem::CanContributeState;
  const auto boxes = campaignGachaBoxes->CanContributeToSlotsState();
  casesFull = boxes != CanContribute;
  const logic::LiveOpsEvent* event = liveOpsEvents->Find(result->Setup().AssociatedLiveOpsEvent.get());
  const bool givesCoins = !event || event->CanReceiveCheckpointRewards();
  waitForOpening = givesCoins && boxes == CantContributeSlotsFull;
  hasRetry = result->Setup().CanRetry();
  SetActiveIfExists(playerBanner, !userBasicInfo->Name().empty());
  if (playerName) playerName->SetLocalisedText(userBasicInfo->Name());
  RefreshState();
}

void ResultsScoreSequenceElement::RefreshState() {
  if (!state) return;
  state->Setup();
  state->SetStateActive("HasStars", true);
  state->SetStateActive("IsShowdown", false);
  state->SetStateActive("AllowPlayNext", !isHardGated);
  state->SetStateActive("CanRetry", !casesFull && hasRetry);
  state->SetStateActive("CasesFull", casesFull);
  state->SetStateActive("CasesFullRetry", casesFull && hasRetry);
  state->SetStateActive("BoxesWait", waitForOpening);
}

bool ResultsScoreSequenceElement::ScoreBreakdownVisible() const {
  return state && state->GetStateActive(SCORE_BREAKDOWN_KEY);
}

void ResultsScoreSequenceElement::ShowScoreBreakdown(bool shown) {
  if (state) state->SetStateActive(SCORE_BREAKDOWN_KEY, shown);
}

}  // namespace lumaro
