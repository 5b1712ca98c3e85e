#pragma once
#include "core/tasks/TaskRunner.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class Transaction;
}

namespace lumaro {

class GenericRewardProcess;
class PostTransitionPopups;
class TransactionStepRewarderHelper;

// Nothing that the player was given stays unseen: what no other screen has shown, also in an earlier session, is shown
// when he comes home. New venues and the season's pass are left to their own features.
class HomeRewards final : public Object {
 public:
  void OnInjected() override;

 private:
  void CleanUpSongEnds();
  void MarkExternalCurrencyStepsSeen();
  bool ShowRewards(Callback<> next);
  bool ShowRewards(const Ref<logic::Transaction>& transaction, const Callback<>& next);

  Inject<GenericRewardProcess> rewardProcess;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PostTransitionPopups> popups;
  Inject<TransactionStepRewarderHelper> rewarder;
  Inject<logic::CampaignGachaBoxesSystem> boxes;
  Inject<logic::UserTransactions> transactions;
};

}  // namespace lumaro
