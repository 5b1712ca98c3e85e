#pragma once
#include "engine/scene/Component.h"
#include "model/config/shop.h"

namespace lumaro {

namespace logic {
class CampaignGachaBoxesSystem;
class LiveOpsTotaliserEvent;
class UserTransactions;
}  // namespace logic
class CurrencyCollector;
class LiveOpsEventsFrontEnd;
class ScreenManager;
class SeasonGainElement;
class TotaliserEvent_SongListElement;
class TransactionStepRewarderHelper;

// After a song, in the main dialog: its points fly into the counter, its coins into the box slots, its stars are
// counted. All of them are seen afterwards, so that the home screen does not show them again.
class TotaliserEvent_MainDialog_RewardSeq final : public Component {
 public:
  Task<> PlayPostSongRewardFlow(Ref<logic::LiveOpsTotaliserEvent> totaliserEvent);

 private:
  RectTransform* GetCurrencyRewardSource() const;
  Task<> ShowPoints(Ptr<config::CurrencyDefinition> points);
  Task<> ShowRecordBoxes();
  void SetCampaignGachaBoxCurrencyStepsToSeen();

  Inject<CurrencyCollector> currencyCollector;
  Inject<LiveOpsEventsFrontEnd> liveOpsEventsFrontEnd;
  Inject<ScreenManager> screenManager;
  Inject<TransactionStepRewarderHelper> transactionStepHelper;
  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxesSystem;
  Inject<logic::UserTransactions> userTransactions;
  Ref<TotaliserEvent_SongListElement> songListElement;
  Ref<CanvasGroup> campaignBoxesHolder;  // borrows the slots of the home screen
  Ref<SeasonGainElement> seasonGain;

 public:
  using Self = TotaliserEvent_MainDialog_RewardSeq;
  using Authored = Fields<Component, &Self::songListElement, &Self::campaignBoxesHolder, &Self::seasonGain>;
};

}  // namespace lumaro
