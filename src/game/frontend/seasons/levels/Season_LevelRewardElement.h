#pragma once
#include "engine/scene/RectTransform.h"
#include "game/frontend/rewards/elements/RewardCard.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro {

class FlowMotion;

// One reward of one level. Hidden where the level has none.
class Season_LevelRewardElement final : public UIElement {
 public:
  using Pointer = logic::UserSeasons::LevelRewardPointer;

  void Setup(const Pointer& pointer);
  const Pointer& LevelRewardPointer() const { return levelRewardPointer; }
  void UpdateCallingCardLevel(int levelIndex);  // a calling card that shows the season level shows this one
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

 public:
  using Authored = Fields<UIElement, &Season_LevelRewardElement::card, &Season_LevelRewardElement::unlockedAnimation>;
};

}  // namespace lumaro
