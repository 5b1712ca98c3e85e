#pragma once
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

// A reward with a button, which shows details. Template: Managed/rewards/RewardButton.
class RewardWithButtonElement final : public UIElement {
 public:
  void Setup(const logic::RewardTemplateWrapper& rewards) { rewardElement->Setup(rewards); }
  UIButton* Button() const { return button.get(); }

 private:
  Ref<RewardElement> rewardElement;
  Ref<UIButton> button;

 public:
  using Authored = Fields<UIElement, &RewardWithButtonElement::rewardElement, &RewardWithButtonElement::button>;
};

}  // namespace lumaro
