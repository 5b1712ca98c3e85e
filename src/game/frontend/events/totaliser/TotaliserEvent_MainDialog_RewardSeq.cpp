#include "game/frontend/events/totaliser/TotaliserEvent_MainDialog_RewardSeq.h"

#include "core/collections/ListQueries.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/Transform.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/boxslots/CampaignGachaBoxesElement.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/SeasonGainElement.h"
#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongElement.h"
#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongListElement.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/motion/chain/BaseChainStep.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Theme.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/game.h"

namespace lumaro {

using RewardSeq = TotaliserEvent_MainDialog_RewardSeq;

static constexpr float kLookAtSlots = 1;  // seconds for which the filled slots stay visible

RectTransform* RewardSeq::GetCurrencyRewardSource() const {
  const Ref<TotaliserEvent_SongElement>& song = songListElement->LastPlayedSongElement();
  return As<RectTransform>(song ? song->Placement() : Placement());
}

Task<> RewardSeq::PlayPostSongRewardFlow(Ref<logic::LiveOpsTotaliserEvent> totaliserEvent) {
  const TaskHandle points = coroutineRunner->StartCoroutine(ShowPoints(totaliserEvent->Settings().pointsCurrency()));
  const TaskHandle boxes = coroutineRunner->StartCoroutine(ShowRecordBoxes());
  co_await ShowSeasonGain();
  co_await boxes;
  co_await points;
  co_await songListElement->AnimateOutLastPlayedSong();
}

Task<> RewardSeq::PlayPostSongFlowNoRewards() {
  if (postResultsChainNoRewards) co_await postResultsChainNoRewards->Play({}, /*speed=*/1);
  co_await songListElement->AnimateOutLastPlayedSong();
}

Task<> RewardSeq::ShowPoints(Ptr<config::CurrencyDefinition> points) {
  CurrencySteps steps = Held(userTransactions->GetUnseenSteps<logic::CurrencyTransactionStep>());
  std::erase_if(
      steps, [&](const Ref<logic::CurrencyTransactionStep>& step) { return step->Currency() != points.get(); });
  for (const Ref<logic::CurrencyTransactionStep>& step : steps)
    co_await currencyCollector->ShowCurrencies(GetCurrencyRewardSource(), {step});
  transactionStepHelper->SendTransactionStepsSeenAudit(steps);
}

Task<> RewardSeq::ShowRecordBoxes() {
  const auto slotSteps =
      Held(userTransactions->GetUnseenSteps<logic::CampaignGachaBoxSlotTransactionStep>(logic::RewardSource::SongEnd));
  const Ref<PlaySongScreen> home = co_await screenManager->GetScreen<PlaySongScreen>();
  const Ref<CampaignGachaBoxesElement> slots =
      home ? home->GetComponentInChildren<CampaignGachaBoxesElement>(/*includeInactive=*/true) : nullptr;
  if (slots && !slotSteps.empty()) {
    const Ref<Transform> ownPlace = slots->Placement()->Parent();
    campaignBoxesHolder->Owner()->SetActive(true);
    slots->Placement()->SetParent(campaignBoxesHolder->Placement(), /*keepWorldPlacement=*/false);
    slots->RefreshValues();
    co_await FadeTo(*campaignBoxesHolder, 1, Motion::kScreenIn.seconds).From(0.0f).Wait();
    co_await slots->ShowCampaignBoxSlotRewards(GetCurrencyRewardSource());
    co_await FadeTo(*campaignBoxesHolder, 0, Motion::kScreenOut.seconds).Delay(kLookAtSlots).Wait();
    slots->Placement()->SetParent(ownPlace, /*keepWorldPlacement=*/false);
    campaignBoxesHolder->Owner()->SetActive(false);
  }
  transactionStepHelper->SendTransactionStepsSeenAudit(slotSteps);
  SetCampaignGachaBoxCurrencyStepsToSeen();
}

// Stars show the season's bar, too, even if the song brought no season points.
Task<> RewardSeq::ShowSeasonGain() {
  const config::CommonCurrencies& common = *gameConfig->CommonCurrencies;
  const bool hasGain = Exists(
      userTransactions->GetUnseenSteps<logic::CurrencyTransactionStep>(logic::RewardSource::SongEnd),
      [&common](const auto* gained) {
        return gained->Currency() == common.TourPassCurrency() || gained->Currency() == common.StarsCurrency();
      });
  if (hasGain) co_await seasonGain->Show();
  co_await liveOpsEventsFrontEnd->AnimateSeasonPassXp(GetCurrencyRewardSource(), seasonGain);
  co_await seasonGain->Hide();
}

// The slots show the coins of all sources, so all coins are marked as seen.
void RewardSeq::SetCampaignGachaBoxCurrencyStepsToSeen() {
  CurrencySteps seen = Held(userTransactions->GetUnseenSteps<logic::CurrencyTransactionStep>());
  std::erase_if(seen, [this](const Ref<logic::CurrencyTransactionStep>& step) {
    return !campaignGachaBoxesSystem->IsCurrencyForCampaignGachaBoxes(step->Currency());
  });
  transactionStepHelper->SendTransactionStepsSeenAudit(seen);
  if (CurrencyHUD* bar = screenManager->Container().GetScreen<CurrencyHUD>())
    bar->UpdateCurrencyToLastSeenValue(campaignGachaBoxesSystem->CurrencyForCampaignGachaBoxes());
}

}  // namespace lumaro
