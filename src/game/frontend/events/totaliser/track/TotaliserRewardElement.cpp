#include "game/frontend/events/totaliser/track/TotaliserRewardElement.h"

#include "game/audio/NoxAudio.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/rewardinfo/texts/RewardElementTexts.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/ProgressBar.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/TotaliserProgress.h"
#include "model/config/events.h"

namespace lumaro {

using CollectionState = logic::TotaliserProgress::CollectionState;

static constexpr int kNoSuchReward = 3053;

static float Share(int points, int from, int to) {
  if (to <= from) return points >= to ? 1.0f : 0.0f;
  return std::clamp(float(points - from) / float(to - from), 0.0f, 1.0f);
}

void TotaliserRewardElement::Setup(logic::LiveOpsTotaliserEvent& event, int index, int points) {
  const config::TotaliserReward* tier = event.Progress().GetTotaliserAtIndex(index);
  if (!tier)
    return Logger::ErrorCh(
        "TotaliserEvent", kNoSuchReward,
        Concat("TotaliserRewardElement rewardIndex_ ", index,
               " is out of range. numRewards: ", event.Template().rewards.size()));
  if (totaliserEvent.get() != &event || rewardIndex != index) {
    totaliserEvent = &event;
    rewardIndex = index;
    if (eventIcon) eventIcon->Setup(event);
    if (countTxt) countTxt->SetLoc(tier->countRequired);
    if (state) state->SetStateActive("hasNextLevel", event.Progress().GetTotaliserAtIndex(index + 1) != nullptr);
  }
  // A song that the player has won meanwhile can change what they get.
  const Ptr<config::BaseRewardTemplate> reward = event.Progress().FindRewardToGive(index);
  if (rewardElement) rewardElement->Setup(reward.get());
  if (rewardNameTxt) rewardNameTxt->SetLocalisedText(rewardElementTexts->GetShortText(reward.get()));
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
  const bool hadEnough =
      std::exchange(hasEnoughPoints, points >= progress.GetTotaliserAtIndex(rewardIndex)->countRequired);
  if (hasEnoughPoints && !hadEnough && source == CurrencyTotaliserSource::FromAnimation)
    PlayReached(/*isLast=*/!progress.GetTotaliserAtIndex(rewardIndex + 1));
  ShowProgress(points);
  const CollectionState reached = hasEnoughPoints ? progress.GetStateAtIndex(rewardIndex) : CollectionState::NotReached;
  Color colour = notReachedColor;
  if (reached == CollectionState::Collectable) colour = claimableColor;
  if (reached == CollectionState::Collected) colour = claimedColor;
  for (const Ref<Graphic>& thing : thingsToColor) thing->SetTint(colour);
  if (!state) return;
  const bool waits = reached == CollectionState::Collectable && progress.MustWait(rewardIndex);
  state->SetStateActive("notReached", reached == CollectionState::NotReached);
  state->SetStateActive("collectable", reached == CollectionState::Collectable && !waits);
  state->SetStateActive("waiting", waits);
  state->SetStateActive("collected", reached == CollectionState::Collected);
}

void TotaliserRewardElement::PlayReached(bool isLast) {
  const std::string& sound = isLast ? audioFinalRewardReached : audioRewardReached;
  if (!sound.empty()) audio->PostEvent(sound);
}

void TotaliserRewardElement::ShowProgress(int points) {
  const logic::TotaliserProgress& progress = totaliserEvent->Progress();
  const int required = progress.GetTotaliserAtIndex(rewardIndex)->countRequired;
  const config::TotaliserReward* before = progress.GetTotaliserAtIndex(rewardIndex - 1);
  const config::TotaliserReward* next = progress.GetTotaliserAtIndex(rewardIndex + 1);
  const int start = before ? before->countRequired : 0;
  // A reward whose turn has not come yet has an empty bar.
  const int countedFrom = showFullPoints && points >= start ? 0 : start;
  if (progressImg) progressImg->SetValue(Share(points, countedFrom, required));
  if (nextLvlProgressImg && next) nextLvlProgressImg->SetValue(Share(points, required, next->countRequired));
  if (!progressTxt) return;
  const int span = std::max(0, required - start);
  progressTxt->SetLoc(
      SwayLang::GetTranslator("countOfTotal")
          .Bind("count", showFullPoints ? points : std::clamp(points - start, 0, span))
          .Bind("total", showFullPoints ? required : span));
}

}  // namespace lumaro
