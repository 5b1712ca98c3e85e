#pragma once
#include "core/tasks/TaskRunner.h"
#include "data/Ptr.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class TransactionStep;
}

namespace lumaro {

class CurrencyCollector;
class GenericRewardProcess;
class ScreenManager;
class TransactionStepRewarderHelper;

// Licences for songs can end and begin again. Tells the player which of their songs were removed, disabled or enabled
// again, and presents the compensation: another song, or time to play without limits.
class SongAvailabilityNews final : public Object {
 public:
  void OnInjected() override;

 private:
  template <class TDialog, class TStep> void Present();
  template <class TDialog, class TStep> Task<> Show(Ref<TStep> step, Callback<> onComplete);

  Inject<CurrencyCollector> currencyCollector;
  Inject<GenericRewardProcess> rewardProcess;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<ScreenManager> screenManager;
  Inject<TransactionStepRewarderHelper> rewarder;
  Inject<logic::VexorLegacyClient> client;
};

}  // namespace lumaro
