#pragma once
#include "engine/scene/RectTransform.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/seasons/commands/SeasonCommands.h"

namespace lumaro::logic {
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class BuyingHelper;
class EngineFactory;
class GenericRewardProcess;
class ScreenManager;

// What every season screen does to the rules, and the presentation of what they gave for it.
class SeasonsFrontEnd final : public Object {
 public:
  using LevelRewardPointer = logic::UserSeasons::LevelRewardPointer;
  struct Season_ShowSeasonStartedSequenceEvent {
    Ptr<logic::LiveOpsSeasonTemplate> NewSeason;
  };

  // False: no change is due, or it has left the player without a season. Nobody is called back then.
  bool TryStartSeasonChangeSequenceIfRequired(Callback<> onCompleteCallback = {});
  void UpdateSeasonAndShowRewards();

  // until it has been presented
  Task<> ClaimLevel(LevelRewardPointer levelReward, Ref<RectTransform> currencySource = {});
  Task<> ClaimAllRewardsTask();
  Task<bool> BuyLevel();  // false: the player lacks the money, and has been told so

  bool TryMarkSeenExpiringSoonAlert();  // true once for a season that is about to end
  int LastSessionPoints = 0;            // what the season's dialog takes as seen when it first opens

  void OnInjected() override { LastSessionPoints = userSeasons->SeasonPoints(); }

 private:
  Task<> ShowSeasonStart(Ref<logic::Transaction> transaction);

  Inject<BuyingHelper> buyingHelper;
  Inject<EngineFactory> engineFactory;
  Inject<GenericRewardProcess> rewardProcess;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<ScreenManager> screenManager;
  Inject<Signal<Season_ShowSeasonStartedSequenceEvent>> seasonStarted;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserSeasons> userSeasons;
  Inject<logic::VexorLegacyClient> vexorClient;
  bool seenExpirySoonAlert = false;
};

}  // namespace lumaro
