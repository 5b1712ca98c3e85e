#include "game/frontend/events/totaliser/TotaliserEvent_MainDialog.h"

#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/frontend/events/totaliser/TotaliserEvent_MainDialog_RewardSeq.h"
#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongListElement.h"
#include "game/frontend/events/totaliser/track/TotaliserEvent_CurrencyTotaliser.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/liveevents/TotaliserEvent.h"

namespace lumaro {

using MainDialog = TotaliserEvent_MainDialog;

static constexpr const char* kBoostLock = "totaliserBoostAnim";

logic::LiveOpsTotaliserEvent& MainDialog::Totaliser() const { return EventAs<logic::LiveOpsTotaliserEvent>(); }

void MainDialog::OnInjected() {
  EventDialog::OnInjected();
  backButton->AddListener({this, &MainDialog::Leave});
  infoBtn->AddListener({this, [this] { totaliserEventsFrontEnd->ShowInfoDialog(Totaliser()); }});
  buyBoostButton->AddListener({this, [this] { RunToTheEnd(BuyBoosts()); }});
  AutoSignalDetach::Add(
      *hardGateStartedListener,
      {this,
       [this](const logic::HardGatePassTimeAddedEvent&) {
         if (CanClose()) songListElement->RefreshElements();
       }},
      *this);
}

void MainDialog::Setup(logic::LiveOpsTotaliserEvent& event, bool postResults, bool hasRewardsToShow,
                       Callback<> onLeft) {
  SetEvent(event);
  isAfterSong = postResults;
  hasRewards = hasRewardsToShow;
  closeBtnCallback = std::move(onLeft);
  totaliserEventsFrontEnd->TryRefreshSongsIfRequired(event);
  rewardsListElement->Setup(event, {this, [this](int rewardIndex) { RunToTheEnd(Claim(rewardIndex)); }});
  songListElement->Setup(event);
  RefreshBoosts();
}

void MainDialog::AddLastPlayedSongToAnimate(const config::BeatmapTemplate& beatmap) {
  songListElement->AddLastPlayedSong(beatmap);
}

void MainDialog::RefreshBoosts() {
  const int boosts = Totaliser().NumberBoostersLeft();
  const float multiplier = Totaliser().Settings().boosterPointsMultiplier;
  const auto say = [&](const char* id) {
    return SwayLang::GetTranslator(id)
        .Bind("count", boosts)
        .Bind("Multiplier", Lang::Number(multiplier).ToString())
        .ToString();
  };
  boostBanner->Owner()->SetActive(boosts > 0);
  boostBanner->SetText(say("totaliser-boosts-owned"));
  buyBoostButton->Owner()->SetActive(boosts == 0 && totaliserEventsFrontEnd->CanBuyBoosts(Totaliser()));
  buyBoostButton->GetComponent<Face>()->SetText(say("totaliser-boosts-buy"));
}

Task<> MainDialog::TransitionIn() {
  rewardsListElement->RegisterCurrency();
  co_await EventDialog::TransitionIn();
  if (!isAfterSong) co_return;
  if (hasRewards) co_await rewardSeq->PlayPostSongRewardFlow(&Totaliser());
  else co_await rewardSeq->PlayPostSongFlowNoRewards();
}

Task<> MainDialog::TransitionOut() {
  rewardsListElement->UnregisterCurrency();
  return EventDialog::TransitionOut();
}

void MainDialog::Leave() {
  if (!CanClose()) return;
  Close();
  closeBtnCallback();
}

BackKey MainDialog::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  Leave();
  return BackKey::Done;
}

void MainDialog::OnUpdate() {
  if (!CanClose() || interactionLocker->Locked()) return;
  if (Totaliser().CanEndEventNow()) return Leave();
  if (totaliserEventsFrontEnd->TryRefreshSongsIfRequired(Totaliser())) songListElement->RefreshElements();
  rewardsListElement->UpdateMilestoneIfRequired();
}

Task<> MainDialog::Claim(int rewardIndex) {
  co_await totaliserEventsFrontEnd->ClaimTotaliserReward(&Totaliser(), rewardIndex);
  RefreshBoosts();
  if (ftueRewardingCompleteId.empty()) co_return;
  FtueTriggerEvent shown(FtueTriggerEventType::OnTriggerableEntered, /*requiresOutputResult=*/true);
  shown.TriggerId = ftueRewardingCompleteId;
  ftueTrigger->Dispatch(shown);
}

Task<> MainDialog::BuyBoosts() {
  const bool hadBoosts = Totaliser().NumberBoostersLeft() > 0;
  co_await totaliserEventsFrontEnd->ShowBoostBundle(&Totaliser(), /*backAvailable=*/true);
  RefreshBoosts();
  if (hadBoosts || Totaliser().NumberBoostersLeft() == 0) co_return;
  boostPurchasedAnim->PlayFromStart();
  noxAudio->PostEvent(boostPurchasedAudioEvent);
}

// The event must not end during the animation, because the song needs a running event.
Task<bool> MainDialog::DisplayAnimationsWhenEventSongSelected() {
  if (std::exchange(isDoingPreSongAnimation, true)) co_return false;
  const InteractionLock lock(*eventBus, kBoostLock);
  if (Totaliser().NumberBoostersLeft() > 0) {
    liveOpsEventsFrontEnd->SuspendEndingOfEventsWhileGoingIntoRhythmGame();
    co_await boostUsedAnim->PlayCoroutine();
    liveOpsEventsFrontEnd->ResetEndingOfEventsWhileGoingIntoRhythmGame();
  }
  isDoingPreSongAnimation = false;
  co_return true;
}

}  // namespace lumaro
