#include "game/frontend/seasons/levels/SeasonDialogStickyElement.h"

#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/seasons/levels/Season_LevelsFiller.h"
#include "game/text/SwayLang.h"
#include "game/ui/motion/widgets/FlowTransition.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

using logic::UserSeasons;

void SeasonDialogStickyElement::OnInjected() {
  button->AddListener(
      {this, [this] { coroutineRunner->StartCoroutine(levelsFiller->ScrollToLevel(shownLevelIndex)); }});
}

std::optional<UserSeasons::LevelRewardPointer> SeasonDialogStickyElement::FindNext() const {
  const int passed = std::max(levelsFiller->HighestLevelInView(), userSeasons->LevelIndex());
  for (int index = passed + 1; index < userSeasons->NumLevels(); ++index) {
    const logic::LiveOpsSeasonLevel* level = userSeasons->GetLevelAtIndex(index);
    if (level && level->premiumRewardIsInteresting)
      return userSeasons->CreateRewardPointer(index, UserSeasons::RewardType::Premium);
    if (level && level->freeRewardIsInteresting)
      return userSeasons->CreateRewardPointer(index, UserSeasons::RewardType::Free);
  }
  return {};
}

void SeasonDialogStickyElement::Clear() {
  shownLevelIndex = -1;
  rewardElement->Clear();
  Owner()->SetActive(false);
}
void SeasonDialogStickyElement::UpdateNextInterestingLevel() {
  const auto next = FindNext();
  const int levelIndex = next ? next->LevelIndex : -1;
  if (std::exchange(shownLevelIndex, levelIndex) == levelIndex) return;
  if (!next) return transition->SetActive(false);
  transition->TransitionIn();
  rewardElement->Setup(userSeasons->FindRewardToGive(*next).get());
  tierLabel->SetText(SwayLang::GetTranslator("season-level").Bind("level", levelIndex + 1).ToString());
}

}  // namespace lumaro
