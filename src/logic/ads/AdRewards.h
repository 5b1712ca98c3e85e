#pragma once
#include "logic/platform/VexorResult.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro::logic {

class AdTotaliserSystem;
class BonusCardsSystem;
class CampaignGachaBoxesSystem;
class CardGachaBoxSystem;
class HardGates;
class IRewardSystem;
class IVexorEventDispatcher;
class ShopSystem;
class UserCurrencies;
class UserLiveOpsEvents;
class UserTransactions;

// Gives the rewards for an ad that was watched to its end. The reward depends on the place where the ad was offered.
class AdRewards final : public Object {
 public:
  Ref<Transaction> Cmd_Give();        // null if there is nothing to show
  void Cmd_RecoverAdOfLastSession();  // for when the game was closed during the ad
  VexorResult Cmd_OpenBonusCards(int choiceIndex);

 private:
  bool ProcessVideoAdRewards();  // gives the reward of the interrupted ad; false: the reward is lost
  bool RecoverBoxSpeedup();
  bool SpeedUpBox();
  bool GiveExtraLeaderboardTurn();
  Ref<Transaction> BoostTotaliserSong();
  bool RecoverFreeGems();
  Ref<Transaction> GivePrizeTokens();
  void SwapTotaliserSong();

  Inject<AdTotaliserSystem> totaliser;
  Inject<BonusCardsSystem> bonusCards;
  Inject<CampaignGachaBoxesSystem> boxes;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<DiContainer> container;
  Inject<GameConfig> gameConfig;
  Inject<HardGates> hardGates;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<ShopSystem> shop;
  Inject<UserCurrencies> currencies;
  Inject<UserLiveOpsEvents> events;
  Inject<UserTransactions> transactions;
  Inject<UserVideoAds> ads;
  Inject<VantorTime> time;
};

}  // namespace lumaro::logic
