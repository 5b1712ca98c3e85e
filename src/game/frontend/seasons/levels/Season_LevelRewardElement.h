#pragma once
#include "engine/scene/RectTransform.h"
#include "game/frontend/rewardinfo/elements/RewardCard.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro {

class FlowMotion;

// One reward of a season level. Hidden if the level has no such reward.
class Season_LevelRewardElement final : public UIElement {
 public:
  using Pointer = logic::UserSeasons::LevelRewardPointer;

  void Setup(const Pointer& pointer, bool isLit = true);  // not lit: it looks as if it could not be claimed yet
  const Pointer& LevelRewardPointer() const { return levelRewardPointer; }
  // May differ from the reward of the level, if the player owns that already.
  config::BaseRewardTemplate& ShownReward() const { return *shownReward; }
  void UpdateCallingCardLevel(int levelIndex);  // sets the level that a calling card shows
  void PlayUnlockedAnimation(float speed);
  RewardCard::State State() const;
  RectTransform* Area() const { return As<RectTransform>(Placement()); }
  Callback<Season_LevelRewardElement*> OnClicked;

  void OnCreated() override;

 private:
  Inject<logic::UserSeasons> userSeasons;
  Ref<RewardCard> card;
  Ref<FlowMotion> unlockedAnimation;
  Pointer levelRewardPointer;
  Ptr<config::BaseRewardTemplate> shownReward;

 public:
  using Authored = Fields<UIElement, &Season_LevelRewardElement::card, &Season_LevelRewardElement::unlockedAnimation>;
};

}  // namespace lumaro
