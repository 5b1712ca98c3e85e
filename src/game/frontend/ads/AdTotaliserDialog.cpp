#include "game/frontend/ads/AdTotaliserDialog.h"

#include "core/collections/ListQueries.h"
#include "game/frontend/ads/AdTotaliserElement.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/services/ads/AdTotaliserClient.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/lists/Scrolling.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/rewards/StoredRewardKind.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/beatmaps.h"
#include "model/config/boxes.h"
#include "model/config/rewards.h"
#include "model/config/songs.h"
#include "model/vantor.model/boxes.h"

namespace lumaro {

using TotaliserState = logic::AdTotaliserSystem::AdTotaliserState;

static constexpr const char* kAdTotaliserLock = "AdTotaliserDialog";
static constexpr int kTooManyRewards = 9054;  // the id of this error in the log

void AdTotaliserDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  watchAdButton->AddListener({this, [this] { RunToTheEnd(WatchAd()); }});
  adTotaliserUpdated->Add(this, &AdTotaliserDialog::OnAdTotaliserUpdated);
}

bool AdTotaliserDialog::IsActive() const { return totaliser->GetAdTotaliserState() == TotaliserState::Active; }

std::string AdTotaliserDialog::AnalayticsTrackingName() const {
  return IsActive() && !totaliser->IsAdOnCooldown() ? "AdTotaliserActive" : "AdTotaliserCooldown";
}

// ---- Opening and closing

Task<> AdTotaliserDialog::TransitionIn() {
  hasWonSong = false;
  SetupTotaliser();
  Refresh();
  ReportOffer();
  RunWhileOpen(ScrollToStep(totaliser->NumberOfAdsWatchedInCurrentTotaliser() + 1));
  // In the pause after an ad, the dialog counts as both pages.
  if (IsActive() && totaliser->IsAdOnCooldown()) TrackAppView("AdTotaliserActive");
  return UIDialog::TransitionIn();
}

// Continues the music of the home screen's song, except when the player has just won a song: that one keeps playing.
Task<> AdTotaliserDialog::TransitionOut() {
  const Ptr<config::BeatmapTemplate>& beatmap = playSongScreenModel->CurrentBeatmapTemplate();
  if (beatmap && !hasWonSong) appMusicSelector->SelectMusic(beatmap->Song());
  TrackAppView("PlaySongScreen");
  return UIDialog::TransitionOut();
}

void AdTotaliserDialog::ReportOffer() {
  if (!adTotaliserClient->IsAdAvailable() || !totaliser->CurrentTotaliser()) return;
  DynamicEvent offer = ads->Offer(VideoAdInProgressType::AdTotaliser);
  const auto* next = totaliser->GetNextLevelReward();
  const auto* box = next ? As<const vantor::model::GachaBoxRewardTO>(next->reward.get()) : nullptr;
  if (box && box->GachaBox && box->GachaBox->box()) offer.Add("ad_reward", box->GachaBox->box()->idLabel);
  offer.Add("ad_totaliser_id", totaliser->CurrentTotaliser()->id)
      .Add("ad_totaliser_level", totaliser->NumberOfAdsWatchedInCurrentTotaliser());
  if (const config::BeatmapTemplate* song = totaliser->TopRewardBeatmap())
    offer.Add("ad_totaliser_beatmap_id", song->id);
  ads->ReportOffer(offer);
}

// ---- The steps

// The rewards alternate between the left and the right side. The last step's song is drawn above all steps. The steps
// show the rewards of the profile, which the player will really get, even if the configuration has changed since.
void AdTotaliserDialog::SetupTotaliser() {
  for (const auto& element : std::exchange(totaliserElements, {})) Destroy(element->Owner());
  const bool hasSongOnTop = totaliser->TopRewardBeatmap();
  bool isLeft = true;
  for (int required = totaliser->TotalAdCountRequired(); required > 0; --required) {
    auto* element =
        engineFactory->InstantiateFromPrefab(totaliserElementPrefab, totaliserElementPrefab->Placement()->Parent());
    element->Owner()->SetActive(true);
    element->Setup(required);
    for (const vantor::model::TotaliserRewardTO& tier : totaliser->Data()->currentTotaliserRewards) {
      const bool isOnTop = totaliserElements.empty() && hasSongOnTop;
      if (tier.countRequired != required || isOnTop || !tier.reward) continue;
      const auto reward = logic::StoredRewardKind::Of(*tier.reward).toTemplate(*tier.reward);
      if (reward) element->SetupReward(isLeft = !isLeft, reward.get());
    }
    totaliserElements.push_back(element);
  }
}

void AdTotaliserDialog::Refresh() {
  RefreshStates();
  cooldownTimeElement->InitialiseWithDebugOffset(
      IsActive() ? totaliser->GetAdCooldownEndTime() : totaliser->GetAdTotaliserCooldownEndTime());
  for (const auto& element : totaliserElements)
    element->SetAdsWatched(totaliser->NumberOfAdsWatchedInCurrentTotaliser());
  const config::BeatmapTemplate* song = totaliser->TopRewardBeatmap();
  titleLabel->SetLoc(song ? "ad-totaliser-title" : "ad-totaliser-title-all-won");
  if (numberOfAdsRequiredLabel)
    numberOfAdsRequiredLabel->SetLoc(
        SwayLang::GetTranslator(song ? "ad-totaliser-about" : "ad-totaliser-about-all-won")
            .Bind("count", totaliser->TotalAdCountRequired()));
  songInfoElement->Owner()->SetActive(song != nullptr);
  if (song) {
    songInfoElement->Setup(*song);
    appMusicSelector->SelectMusic(song->Song());
  }
}

void AdTotaliserDialog::RefreshStates() {
  const bool isBetweenTotalisers = totaliser->GetAdTotaliserState() == TotaliserState::OnCooldown;
  const bool isBetweenAds = totaliser->IsAdOnCooldown(), hasAd = adTotaliserClient->IsAdAvailable();
  states->Setup();
  states->SetStateActive("full-cooldown", isBetweenTotalisers);
  states->SetStateActive("active", !isBetweenTotalisers);
  states->SetStateActive("ad-cooldown", isBetweenAds);
  states->SetStateActive("no-ad-fill", !hasAd);
  states->SetStateActive("show-watch-button", IsActive() && !isBetweenAds && hasAd);
}

// Checks every frame, because an ad can become available at any moment.
void AdTotaliserDialog::OnUpdate() {
  if (State() == ScreenState::Active && !isBusy) RefreshStates();
}

void AdTotaliserDialog::OnAdTotaliserUpdated(const logic::AdTotaliserUpdatedEvent&) {
  if (State() != ScreenState::Active || isBusy) return;
  if (!totaliser->ShouldShowAdTotaliser()) return Close();
  if (totaliser->NumberOfAdsWatchedInCurrentTotaliser() == 0) {  // a new totaliser may have begun
    SetupTotaliser();
    RunWhileOpen(ScrollToStep(1));
  }
  Refresh();
}

Task<> AdTotaliserDialog::ScrollToStep(int step) {
  co_await NextFrame();  // waits until the steps have been laid out
  if (totaliserElements.empty()) co_return;
  const int steps = static_cast<int>(totaliserElements.size());
  const auto& element = totaliserElements[static_cast<std::size_t>(steps - std::clamp(step, 1, steps))];
  scrollRect->SetNormalizedPosition(GetNormalizedScrollPositionFor(
      *scrollRect, *As<RectTransform>(element->Placement()), {0.5f, elementCentreHotspot}));
}

// ---- An ad

Task<> AdTotaliserDialog::WatchAd() {
  if (isBusy || !totaliser->WhyNoAd().empty()) co_return;
  isBusy = true;
  appMusicSelector->StopMusic();
  if (co_await adTotaliserClient->ShowAdTotaliserAd()) co_return co_await ShowStepReached();
  isBusy = false;
  if (State() == ScreenState::Active) Refresh();
}

void AdTotaliserDialog::Debug_RefreshAfterCheat() { RunToTheEnd(ShowStepReached()); }

Task<> AdTotaliserDialog::ShowStepReached() {
  isBusy = true;
  const int count = totaliser->NumberOfAdsWatchedInCurrentTotaliser(), top = int(totaliserElements.size());
  // A count of 0 means: the last ad was watched, and the next totaliser is ready.
  const int step = count == 0 ? top : count;
  const bool isLast = step == top;
  hasWonSong = Exists(UnseenRewards(), [](const Ref<logic::Transaction>& reward) {
    return !reward->FindStepsForType<logic::SongAddedTransactionStep>().empty();
  });
  {
    const InteractionLock lock(*eventBus, kAdTotaliserLock);
    co_await ScrollToStep(step);
    for (const auto& element : std::vector(totaliserElements))
      if (element->AdsRequiredCount() == step) co_await element->PlayFillAnimation();
    // Without a song on top, the animation would show an empty cover.
    if (isLast && songInfoElement->Owner()->ActiveSelf()) co_await finalRewardUnlockedAnimation->PlayCoroutine();
  }
  co_await ShowRewards();
  isBusy = false;
  if (State() != ScreenState::Active) co_return;
  if (isLast || hasWonSong) co_return Close();
  Refresh();
}

std::vector<Ref<logic::Transaction>> AdTotaliserDialog::UnseenRewards() const {
  return FindAll(userTransactions->UnSeenTransactions(), [](const Ref<logic::Transaction>& transaction) {
    return transaction->Source() == logic::RewardSource::AdTotaliserReward;
  });
}

Task<> AdTotaliserDialog::ShowRewards() {
  const std::vector<Ref<logic::Transaction>> rewards = UnseenRewards();
  if (rewards.size() > 2)
    Logger::ErrorCh(
        "VideoAds", kTooManyRewards,
        "There should be fewer than 3 reward transaction from each ad totaliser step. There are currently:",
        int(rewards.size()));
  for (const Ref<logic::Transaction>& transaction : rewards)
    co_await rewardProcess->ShowRewardsProcess({.Transaction = transaction, .HandleCurrencyRewardAsPopup = true});
}

}  // namespace lumaro
