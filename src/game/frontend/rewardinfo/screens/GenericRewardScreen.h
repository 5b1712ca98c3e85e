#pragma once
#include "game/frontend/rewardinfo/screens/BaseRewardScreen.h"

namespace lumaro {

class SwayText;

// Describes steps as text, one line for each step.
class GenericRewardScreen final : public BaseRewardScreen {
  void ShowSteps() override;

  Ref<SwayText> rewardText;

 public:
  using Authored = Fields<BaseRewardScreen, &GenericRewardScreen::rewardText>;
};

}  // namespace lumaro
