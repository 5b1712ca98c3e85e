#include "game/frontend/seasons/levels/Season_LevelsFiller_LevelRowItem.h"

#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Face.h"

namespace lumaro {

using logic::UserSeasons;

void Season_LevelsFiller_LevelRowItem::OnCreated() {
  for (const Ref<Season_LevelRewardElement>& reward : {freeReward, premiumReward})
    reward->OnClicked = {
        this, [this](Season_LevelRewardElement* clicked) { Config().Controller->OnRewardClicked(*clicked); }};
}

void Season_LevelsFiller_LevelRowItem::Refresh() {
  const Data& data = Config();
  if (!data.Controller) return;
  const Shown shown = data.IsBonusLevel ? TryPreProcessForBonusLevelRow() : Shown{data.LevelIndex, data.LevelIndex};
  const bool isReached = shown.rewardsOf <= data.Controller->LastSeenLevelIndex();

  levelTxt->SetText(Concat(shown.label + 1));
  levelTxt->Paint(isReached ? Ink::Dark : Ink::Soft);
  numRewardsTxt->SetText(Concat(shown.waiting));
  numRewardsTxt->Owner()->SetActive(shown.waiting > 0);
  state->SetStateActive("pastLevel", isReached);
  state->SetStateActive("currentLevel", shown.label == data.Controller->LastSeenLevelIndex());
  state->SetStateActive("futureLevel", !isReached);
  freeReward->Setup(userSeasons->CreateRewardPointer(shown.rewardsOf, UserSeasons::RewardType::Free));
  premiumReward->Setup(userSeasons->CreateRewardPointer(shown.rewardsOf, UserSeasons::RewardType::Premium),
                       data.Controller->IsLitByPass(shown.rewardsOf));
  UpdateCallingCardLevel(std::max(shown.rewardsOf, data.Controller->LastSeenLevelIndex()));
}

void Season_LevelsFiller_LevelRowItem::UpdateCallingCardLevel(int newLevel) {
  freeReward->UpdateCallingCardLevel(newLevel);
  premiumReward->UpdateCallingCardLevel(newLevel);
}

Season_LevelsFiller_LevelRowItem::Shown Season_LevelsFiller_LevelRowItem::TryPreProcessForBonusLevelRow() const {
  const int first = Config().LevelIndex;
  const int last = userSeasons->NumLevels() - 1;
  const int reached = std::min(last, userSeasons->LevelIndex());
  Shown shown{.label = reached};
  for (int level = reached; level >= first; --level) {
    const auto reward = userSeasons->CreateRewardPointer(level, UserSeasons::RewardType::Premium);
    if (userSeasons->GetPassLevelStatus(reward) != UserSeasons::LevelStatus::CanClaim) continue;
    shown.rewardsOf = level;
    ++shown.waiting;
  }
  if (shown.waiting == 0) shown.rewardsOf = shown.label = std::clamp(reached + 1, first, last);
  return shown;
}

Task<> Season_LevelsFiller_LevelRowItem::PlayLevelComplete(float speed) {
  freeReward->PlayUnlockedAnimation(speed);
  premiumReward->PlayUnlockedAnimation(speed);
  return levelCompletedAni->PlayCoroutine(SequenceEventActions::PlayFromStart, speed);
}

}  // namespace lumaro
