#pragma once
#include "core/tasks/TaskRunner.h"
#include "data/Ptr.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class TransactionStep;
}

namespace lumaro {

class GenericRewardProcess;
class ScreenManager;
class TransactionStepRewarderHelper;

// A licence may end, and begin again. The player is told which of his songs have left, rest or are back, and is given
// what makes up for it: another song, or time to play without a limit.
class SongAvailabilityNews final : public Object {
 public:
  void OnInjected() override;

 private:
  template <class TDialog, class TStep> void Present();
  template <class TDialog, class TStep> Task<> Show(Ref<TStep> step, Callback<> onComplete);

  Inject<GenericRewardProcess> rewardProcess;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<ScreenManager> screenManager;
  Inject<TransactionStepRewarderHelper> rewarder;
  Inject<logic::VexorLegacyClient> client;
};

}  // namespace lumaro
