#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

class BaseChainStep;
class MultiChainStep;

// Shows one reward of a chest. Adds its two animations to the chain that presents the chest.
class ChestRewardElement final : public UIElement {
 public:
  void AddAnimateInToChain(MultiChainStep& chain) const;
  void AddRewardToChain(MultiChainStep& chain) const;

 private:
  Ref<BaseChainStep> animateInStep, rewardStep;

 public:
  using Authored = Fields<UIElement, &ChestRewardElement::animateInStep, &ChestRewardElement::rewardStep>;
};

}  // namespace lumaro
