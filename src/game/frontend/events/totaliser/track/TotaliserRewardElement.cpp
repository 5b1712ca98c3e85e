#include "game/frontend/events/totaliser/track/TotaliserRewardElement.h"

#include "game/audio/NoxAudio.h"
#include "game/frontend/rewards/elements/RewardElement.h"
#include "game/frontend/rewards/texts/RewardElementTexts.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/theme/ProgressBar.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/TotaliserProgress.h"
#include "model/config/events.h"

namespace lumaro {

using CollectionState = logic::TotaliserProgress::CollectionState;

void TotaliserRewardElement::Setup(logic::LiveOpsTotaliserEvent& event, int index, int points) {
  const config::TotaliserReward* tier = event.Progress().GetTotaliserAtIndex(index);
  if (!tier) return;
  if (totaliserEvent.get() != &event || rewardIndex != index) {
    totaliserEvent = &event;
    rewardIndex = index;
    if (rewardElement) rewardElement->Setup(tier->reward.get());
    if (rewardNameTxt) rewardNameTxt->SetLocalisedText(rewardElementTexts->GetShortText(tier->reward.get()));
    if (countTxt) countTxt->SetLoc(tier->countRequired);
  }
  UpdateState(points);
}

bool TotaliserRewardElement::ShowNextAt(logic::LiveOpsTotaliserEvent& event, int points) {
  const int before = rewardIndex;
  Setup(event, event.Progress().GetRewardIndexWorkingTowardsAt(points), points);
  return rewardIndex != before;
}

void TotaliserRewardElement::UpdateState(int points, CurrencyTotaliserSource source) {
  if (!totaliserEvent) return;
  const logic::TotaliserProgress& progress = totaliserEvent->Progress();
  const int required = progress.GetTotaliserAtIndex(rewardIndex)->countRequired;
  const int previous = rewardIndex > 0 ? progress.GetTotaliserAtIndex(rewardIndex - 1)->countRequired : 0;
  const bool hadEnough = std::exchange(hasEnoughPoints, points >= required);
  if (hasEnoughPoints && !hadEnough && source == CurrencyTotaliserSource::FromAnimation && !audioRewardReached.empty())
    audio->PostEvent(audioRewardReached);

  const float share =
      required > previous ? float(points - previous) / float(required - previous) : float(hasEnoughPoints);
  if (progressImg) progressImg->SetValue(std::clamp(share, 0.0f, 1.0f));
  if (progressTxt)
    progressTxt->SetLoc(SwayLang::GetTranslator("countOfTotal").Bind("count", points).Bind("total", required));
  if (!state) return;
  const CollectionState reached = hasEnoughPoints ? progress.GetStateAtIndex(rewardIndex) : CollectionState::NotReached;
  state->SetStateActive("notReached", reached == CollectionState::NotReached);
  state->SetStateActive("collectable", reached == CollectionState::Collectable);
  state->SetStateActive("collected", reached == CollectionState::Collected);
}

}  // namespace lumaro
