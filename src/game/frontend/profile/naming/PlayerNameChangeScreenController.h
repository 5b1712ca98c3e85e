#pragma once
#include "core/tasks/TaskRunner.h"
#include "logic/RuleRecords.h"
#include "model/config.fwd.h"

namespace lumaro::logic {
class IVexorEventDispatcher;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class GenericRewardProcess;
class ScreenManager;
class TransactionStepRewarderHelper;

// Lets the player change the name, for the profile, the shop, and the reward process when a name change was given.
class PlayerNameChangeScreenController final : public Object {
 public:
  // Ends when the dialogs have closed, whether the name has changed or not. Then it calls onComplete, once.
  // The step, if there is one, counts as seen from the start.
  Task<> ShowCoroutine(Ref<logic::TransactionStep> transactionStep = {}, Callback<> onComplete = {});
  // false: the server refuses the name
  void ProfileSetupComplete(const std::string& username, Callback<bool> successCallback);

  void OnInjected() override;

 private:
  Task<> ShowDialogs(Ref<logic::TransactionStep> transactionStep);

  Inject<GenericRewardProcess> rewardProcess;
  Inject<ICoroutineRunner> runner;
  Inject<ScreenManager> screenManager;
  Inject<TransactionStepRewarderHelper> rewardHelper;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::IVexorEventDispatcher> events;
  Inject<logic::MyProfileTO> profileTO;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
