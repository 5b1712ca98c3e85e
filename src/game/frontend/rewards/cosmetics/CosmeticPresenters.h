#pragma once
#include "game/frontend/rewards/cosmetics/Cosmetic.h"

namespace lumaro {

class GenericRewardProcess;
class ScreenManager;
class TransactionStepRewarderHelper;

// Tells the reward process which dialog shows which cosmetic.
class CosmeticPresenters final : public Object {
 public:
  void OnInjected() override;

 private:
  // Out of a bundle it is shown by TDialog, otherwise by TUnlockedDialog.
  template <class TStep, class TDialog, class TUnlockedDialog = TDialog> void Add(Cosmetic (*wonBy)(const TStep&));
  template <class TDialog, class TShown> void Show(TShown shown, Callback<> onComplete);

  Inject<GenericRewardProcess> rewardProcess;
  Inject<TransactionStepRewarderHelper> rewarderHelper;
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
