#pragma once
#include "game/frontend/rewardinfo/elements/Cosmetic.h"

namespace lumaro {

class GenericRewardProcess;
class ScreenManager;
class TransactionStepRewarderHelper;

// Registers the dialogs for cosmetic items at GenericRewardProcess.
class CosmeticPresenters final : public Object {
 public:
  void OnInjected() override;

 private:
  // Shows items of a bundle with TDialog, and other items with TUnlockedDialog.
  template <class TStep, class TDialog, class TUnlockedDialog = TDialog> void Add(Cosmetic (*wonBy)(const TStep&));
  template <class TDialog, class TShown> void Show(TShown shown, Callback<> onComplete);

  Inject<GenericRewardProcess> rewardProcess;
  Inject<TransactionStepRewarderHelper> rewarderHelper;
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
