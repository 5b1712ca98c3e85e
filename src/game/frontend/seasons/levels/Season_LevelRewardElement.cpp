#include "game/frontend/seasons/levels/Season_LevelRewardElement.h"

#include "game/frontend/players/looks/CallingCardElement.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/vantor.model/cosmetics.h"
namespace lumaro {

using logic::UserSeasons;

void Season_LevelRewardElement::OnCreated() {
  card->Button().AddListener({this, [this] { OnClicked(this); }});
}

void Season_LevelRewardElement::Setup(const Pointer& pointer, bool isLit) {
  levelRewardPointer = pointer;
  shownReward = userSeasons->FindRewardToGive(pointer);
  Owner()->SetActive(shownReward != nullptr);
  const bool needsPass = pointer.RewardType == UserSeasons::RewardType::Premium && !userSeasons->PremiumPassActive();
  if (!shownReward) return;
  card->Setup(shownReward.get(), isLit ? State() : RewardCard::State::NotReached, needsPass || !isLit);
  card->Reward().UpdateCallingCardLevel(userSeasons->LevelIndex() + 1);
}

void Season_LevelRewardElement::UpdateCallingCardLevel(int levelIndex) {
  auto* banner = logic::BaseRewardTemplateExtensions::GetCallingCardRewarded(shownReward.get());
  auto* shown = banner ? GetComponentInChildren<CallingCardElement>(/*includeInactive=*/true) : nullptr;
  if (!shown) return;
  const auto record = New<vantor::model::CallingCardTO>(banner->Root());
  record->seasonLevel = levelIndex;
  shown->Setup(banner, record);
}

void Season_LevelRewardElement::PlayUnlockedAnimation(float speed) {
  if (ActiveInHierarchy() && State() == RewardCard::State::Claimable) unlockedAnimation->PlayFromStart(speed);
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
