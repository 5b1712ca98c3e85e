#include "game/frontend/seasons/levels/Season_LevelRewardElement.h"

#include "game/ui/buttons/UIButton.h"

namespace lumaro {

using logic::UserSeasons;

void Season_LevelRewardElement::OnCreated() {
  card->Button().AddListener({this, [this] { OnClicked(this); }});
}

void Season_LevelRewardElement::Setup(const Pointer& pointer) {
  levelRewardPointer = pointer;
  Owner()->SetActive(pointer.GetReward() != nullptr);
  const bool needsPass = pointer.RewardType == UserSeasons::RewardType::Premium && !userSeasons->PremiumPassActive();
  if (pointer.GetReward()) card->Setup(pointer.GetReward(), State(), needsPass);
}

RewardCard::State Season_LevelRewardElement::State() const {
  using enum RewardCard::State;
  const UserSeasons::LevelStatus status = userSeasons->GetPassLevelStatus(levelRewardPointer);
  if (status == UserSeasons::LevelStatus::Claimed) return Claimed;
  if (!userSeasons->CanClaimReward(*levelRewardPointer.GetReward(), /*includeReplacement=*/true)) return NotAvailable;
  const bool isYetToBeWatched = userSeasons->GetIsNewLevel(levelRewardPointer.LevelIndex);
  return status == UserSeasons::LevelStatus::CanClaim && !isYetToBeWatched ? Claimable : NotReached;
}

}  // namespace lumaro
