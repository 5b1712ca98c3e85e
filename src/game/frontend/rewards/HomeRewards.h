#pragma once
#include "core/tasks/TaskRunner.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class UserVideoAds;
class Transaction;
}  // namespace lumaro::logic

namespace lumaro {

class CampaignGachaBoxOpener;
class GenericRewardProcess;
class PostTransitionPopups;
class TransactionStepRewarderHelper;

// Presents all rewards on the home screen that no other screen has presented, including those of earlier sessions. New
// venues and the season pass have their own screens.
class HomeRewards final : public Object {
 public:
  void OnInjected() override;

 private:
  void CleanUpSongEnds();
  bool ShowUnclaimedGachaBoxes(Callback<> next);
  void UpdateEventTotaliserVideoAds();
  void MarkExternalCurrencyStepsSeen();
  bool ShowRewards(Callback<> next);
  bool ShowRewards(const Ref<logic::Transaction>& transaction, const Callback<>& next);

  Inject<GenericRewardProcess> rewardProcess;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PostTransitionPopups> popups;
  Inject<TransactionStepRewarderHelper> rewarder;
  Inject<logic::CampaignGachaBoxesSystem> boxes;
  Inject<logic::UserTransactions> transactions;
  Inject<CampaignGachaBoxOpener> campaignGachaBoxOpener;
  Inject<config::GameConfig> gameConfig;

  Inject<logic::UserVideoAds> videoAds;
  Inject<logic::VexorLegacyClient> vexorClient;

  std::vector<Ref<logic::Transaction>> transactionsShownAgain;  // each transaction is shown again only once
};

}  // namespace lumaro
