#pragma once
#include "logic/Systems.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro::logic {
class Transaction;
}  // namespace lumaro::logic

namespace lumaro {

class BuyingHelper;
class GenericRewardProcess;
class LiveOpsEventsFrontEnd;
class RewardDetails;
class ScreenManager;
class SwayLangTranslator;

// The season screens' one way to the rules: it claims rewards, buys a level and changes the season, and presents what
// the rules gave for it.
class SeasonsFrontEnd final : public Object {
 public:
  using LevelRewardPointer = logic::UserSeasons::LevelRewardPointer;
  struct Season_ShowSeasonStartedSequenceEvent {
    Ptr<logic::LiveOpsSeasonTemplate> NewSeason;
  };

  // False: no change is due, or the change has left no season active. The callback is not called then.
  bool TryStartSeasonChangeSequenceIfRequired(Callback<> onCompleteCallback = {});
  void UpdateSeasonAndShowRewards();

  // Each ends when its rewards have been presented. Only ClaimLevel tells the player of a replaced reward.
  Task<> ClaimLevel(LevelRewardPointer levelReward, Ref<RectTransform> currencySource = {});
  Task<> ClaimAllRewardsTask();
  bool CanClaimReward(
      config::BaseRewardTemplate& rewardTemplate) const;  // it, or its replacement, has something to give

  Task<> ShowBuyLevelDialog();  // ends when the dialog has closed
  Task<bool> BuyLevel();        // false: the player lacks the currency, and has been told so

  bool TryMarkSeenExpiringSoonAlert();  // true once for a season that is about to end
  SwayLangTranslator& CreateSeasonTranslator(const Translation* translation) const;  // with "seasonNum" and "numSongs"
  static void OpenCustomSupport(DiContainer& container, Callback<> onCloseCallback);

  int LastSessionPoints = 0;  // the points that the season dialog takes as seen when it first opens

  void OnInjected() override { LastSessionPoints = userSeasons->SeasonPoints(); }

 private:
  Task<> ClaimLevelAndWait(LevelRewardPointer levelReward);
  Task<> ShowForUnseenTransactionAndSeasonStartTask(Ref<logic::Transaction> transaction);
  void UpdateCurrencyCount(config::CurrencyDefinition* currency);
  void UpdateEventStartsAndEnds();

  Inject<BuyingHelper> buyingHelper;
  Inject<GenericRewardProcess> rewardProcess;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<RewardDetails> rewardDetails;
  Inject<ScreenManager> screenManager;
  Inject<Signal<Season_ShowSeasonStartedSequenceEvent>> seasonStarted;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserSeasons> userSeasons;
  Inject<logic::VexorLegacyClient> vexorClient;

  bool seenExpirySoonAlert = false;
};

}  // namespace lumaro
