#pragma once
#include "game/frontend/rewards/screens/BaseRewardScreen.h"

namespace lumaro {

class SwayText;

// Tells of steps in words, a line for each.
class GenericRewardScreen final : public BaseRewardScreen {
  void ShowSteps() override;

  Ref<SwayText> rewardText;

 public:
  using Authored = Fields<BaseRewardScreen, &GenericRewardScreen::rewardText>;
};

}  // namespace lumaro
