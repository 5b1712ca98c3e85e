#pragma once
#include "core/tasks/TaskRunner.h"
#include "logic/RuleRecords.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class IVexorEventDispatcher;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class GenericRewardProcess;
class ScreenManager;
class TransactionStepRewarderHelper;

// Opens the dialogs to change the name. The profile, the shop and the reward process use it.
class PlayerNameChangeScreenController final : public Object {
 public:
  // Ends when the dialogs have closed, even if the name has not changed. Then calls `onComplete` once.
  // `transactionStep` can be null. It is marked as seen at the start.
  Task<> ShowCoroutine(Ref<logic::TransactionStep> transactionStep = {}, Callback<> onComplete = {});
  // `successCallback` receives false if the server rejects the name.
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
