#pragma once
#include "engine/scene/Component.h"
#include "model/config/shop.h"

namespace lumaro {

namespace logic {
class CampaignGachaBoxesSystem;
class LiveOpsTotaliserEvent;
class UserTransactions;
}  // namespace logic
class BaseChainStep;
class CurrencyCollector;
class LiveOpsEventsFrontEnd;
class ScreenManager;
class SeasonGainElement;
class TotaliserEvent_SongListElement;
class TransactionStepRewarderHelper;

// Presents a song's rewards in the main dialog. At the same time, the points fly into the counter, the coins into the
// box slots, and the stars are counted. All are then marked as seen, so that the home screen does not show them again.
class TotaliserEvent_MainDialog_RewardSeq final : public Component {
 public:
  Task<> PlayPostSongRewardFlow(Ref<logic::LiveOpsTotaliserEvent> totaliserEvent);
  Task<> PlayPostSongFlowNoRewards();  // for a song that gave nothing

 private:
  RectTransform* GetCurrencyRewardSource() const;
  Task<> ShowPoints(Ptr<config::CurrencyDefinition> points);
  Task<> ShowRecordBoxes();
  Task<> ShowSeasonGain();
  void SetCampaignGachaBoxCurrencyStepsToSeen();

  Inject<config::GameConfig> gameConfig;
  Inject<CurrencyCollector> currencyCollector;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<ScreenManager> screenManager;
  Inject<TransactionStepRewarderHelper> transactionStepHelper;
  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxesSystem;
  Inject<logic::UserTransactions> userTransactions;
  Ref<TotaliserEvent_SongListElement> songListElement;
  Ref<CanvasGroup> campaignBoxesHolder;  // while it is shown, it contains the box slots of the home screen
  Ref<SeasonGainElement> seasonGain;
  Ref<BaseChainStep> postResultsChainNoRewards;  // can be null

 public:
  using Self = TotaliserEvent_MainDialog_RewardSeq;
  using Authored = Fields<Component, &Self::songListElement, &Self::campaignBoxesHolder, &Self::seasonGain,
                          &Self::postResultsChainNoRewards>;
};

}  // namespace lumaro
