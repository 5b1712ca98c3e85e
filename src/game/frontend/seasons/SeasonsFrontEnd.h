#pragma once
#include "game/frontend/events/RewardClaims.h"
#include "logic/Systems.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro::logic {
class IShopItem;
class Transaction;
class UserTransactions;
}  // namespace lumaro::logic

namespace lumaro {

class BuyingHelper;
class GenericRewardProcess;
class LiveOpsEventsFrontEnd;
class ScreenManager;
class SwayLangTranslator;
class TransactionStepRewarderHelper;
class UIScreen;
class VantorGamePayments;

// Actions of the season screens: claims rewards, buys levels, changes the season, and presents the results.
class SeasonsFrontEnd final : public Object {
 public:
  using LevelRewardPointer = logic::UserSeasons::LevelRewardPointer;
  struct Season_ShowSeasonStartedSequenceEvent {
    Ptr<logic::LiveOpsSeasonTemplate> NewSeason;
  };

  // Returns false if no change is due, or if there is no active season afterwards. Then the callback is not called.
  bool TryStartSeasonChangeSequenceIfRequired(Callback<> onCompleteCallback = {});
  // Ends when the season has changed. Then the new season's rewards are presented. If a screen is given, it closes
  // before that.
  Task<> UpdateSeasonAndShowRewards(Ref<UIScreen> toClose = {});

  Task<> ClaimLevel(LevelRewardPointer levelReward, Ref<RectTransform> currencySource = {});
  struct PromisedReward {
    LevelRewardPointer Level;
    Ptr<config::BaseRewardTemplate> Reward;  // the level's own reward, or what replaces it
  };
  Task<> ClaimAllRewardsTask(std::vector<PromisedReward> promises);
  // Whether the reward or its replacement has something to give.
  bool CanClaimReward(config::BaseRewardTemplate& rewardTemplate) const;

  Task<> ShowBuyLevelDialog();  // ends when the dialog has closed
  Task<bool> BuyLevel();        // false: the player has too little currency, and has been told so

  // "Get the pass · $5.99". The price is missing until the store has told it.
  std::string TextOfPassOffer(logic::IShopItem& pass) const;

  bool TryMarkSeenExpiringSoonAlert();  // returns true once for a season that ends soon
  SwayLangTranslator& CreateSeasonTranslator(const Translation* translation) const;  // binds "seasonNum" and "numSongs"
  static void OpenCustomSupport(DiContainer& container, Callback<> onCloseCallback);

  int LastSessionPoints = 0;  // the points that the player had seen before this session

  void OnInjected() override { LastSessionPoints = userSeasons->SeasonPoints(); }

 private:
  Task<> UpdateSeasonAndComplete(Callback<> onComplete);
  Task<> ClaimLateRewards();
  RewardClaims::Claim ClaimOf(const PromisedReward& promise);
  Task<> ShowForUnseenTransactionAndSeasonStartTask(Ref<logic::Transaction> transaction);
  void UpdateCurrencyCount(config::CurrencyDefinition* currency);
  void UpdateEventStartsAndEnds();

  Inject<BuyingHelper> buyingHelper;
  Inject<GenericRewardProcess> rewardProcess;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<RewardClaims> rewardClaims;
  Inject<ScreenManager> screenManager;
  Inject<TransactionStepRewarderHelper> rewarder;
  Inject<VantorGamePayments> payments;
  Inject<Signal<Season_ShowSeasonStartedSequenceEvent>> seasonStarted;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserSeasons> userSeasons;
  Inject<logic::UserTransactions> transactions;
  Inject<logic::VexorLegacyClient> vexorClient;

  bool seenExpirySoonAlert = false;
};

}  // namespace lumaro
