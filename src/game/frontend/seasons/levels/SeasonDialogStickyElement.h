#pragma once
#include "game/ui/UIElement.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro {

class Face;
class FlowTransition;
class RewardElement;
class Season_LevelsFiller;
class UIButton;

// Below the list of levels: the next special reward that is not visible yet. A tap scrolls to it.
class SeasonDialogStickyElement final : public UIElement {
 public:
  void UpdateNextInterestingLevel();
  void Clear();
  void OnInjected() override;

 private:
  std::optional<logic::UserSeasons::LevelRewardPointer> FindNext() const;

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<logic::UserSeasons> userSeasons;
  Ref<Season_LevelsFiller> levelsFiller;
  Ref<RewardElement> rewardElement;
  Ref<Face> tierLabel;
  Ref<UIButton> button;
  Ref<FlowTransition> transition;
  int shownLevelIndex = -1;

 public:
  using Self = SeasonDialogStickyElement;
  using Authored =
      Fields<UIElement, &Self::levelsFiller, &Self::rewardElement, &Self::tierLabel, &Self::button, &Self::transition>;
};

}  // namespace lumaro
