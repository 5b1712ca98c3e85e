#include "game/frontend/ads/AdTotaliserDialog.h"

#include "game/frontend/ads/AdTotaliserElement.h"
#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/services/ads/AdTotaliserClient.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/time/TimeElement.h"
#include "logic/ads/AdTotaliserSystem.h"
#include "logic/transactions/UserTransactions.h"
#include "model/config/beatmaps.h"
#include "model/config/boxes.h"
#include "model/config/songs.h"

namespace lumaro {

using TotaliserState = logic::AdTotaliserSystem::AdTotaliserState;

static constexpr const char* kLock = "AdTotaliserDialog";

void AdTotaliserDialog::OnInjected() {
  UIDialog::OnInjected();
  closeButton->AddListener({this, [this] { Close(); }});
  watchAdButton->AddListener({this, [this] { coroutineRunner->StartCoroutine(WatchAd()); }});
  adTotaliserUpdated->Add(this, &AdTotaliserDialog::OnAdTotaliserUpdated);
}

bool AdTotaliserDialog::IsActive() const { return totaliser->GetAdTotaliserState() == TotaliserState::Active; }

std::string AdTotaliserDialog::AnalayticsTrackingName() const {
  return IsActive() && !totaliser->IsAdOnCooldown() ? "AdTotaliserActive" : "AdTotaliserCooldown";
}

// ---- Coming and going

Task<> AdTotaliserDialog::TransitionIn() {
  SetupTotaliser();
  Refresh();
  ReportOffer();
  StartCoroutine(ScrollToNextStep());
  return UIDialog::TransitionIn();
}

Task<> AdTotaliserDialog::TransitionOut() {
  if (const auto& beatmap = playSongScreenModel->CurrentBeatmapTemplate())
    appMusicSelector->SelectMusic(beatmap->Song());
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

// ---- The ladder

// Rewards stand right and left by turns. The song of the last step stands above them all.
void AdTotaliserDialog::SetupTotaliser() {
  for (const auto& element : std::exchange(totaliserElements, {})) Destroy(element->Owner());
  bool isLeft = true;
  for (int required = totaliser->TotalAdCountRequired(); required > 0; --required) {
    auto* element =
        engineFactory->InstantiateFromPrefab(totaliserElementPrefab, totaliserElementPrefab->Placement()->Parent());
    element->Owner()->SetActive(true);
    element->Setup(required);
    for (const config::TotaliserReward& tier : totaliser->CurrentTotaliser()->rewards)
      if (tier.countRequired == required && !totaliserElements.empty())
        element->SetupReward(isLeft = !isLeft, tier.reward.get());
    totaliserElements.push_back(element);
  }
}

void AdTotaliserDialog::Refresh() {
  RefreshStates();
  cooldownTimeElement->InitialiseWithDebugOffset(
      IsActive() || !totaliser->Data() ? totaliser->GetAdCooldownEndTime() : totaliser->Data()->totaliserStartTime());
  numberOfAdsRequiredLabel->SetLoc(
      SwayLang::GetTranslator("ad-totaliser-about").Bind("count", totaliser->TotalAdCountRequired()));
  for (const auto& element : totaliserElements)
    element->SetAdsWatched(totaliser->NumberOfAdsWatchedInCurrentTotaliser());
  if (const config::BeatmapTemplate* song = totaliser->TopRewardBeatmap()) {
    songInfoElement->Setup(*song);
    appMusicSelector->SelectMusic(song->Song());
  }
}

void AdTotaliserDialog::RefreshStates() {
  const bool mayWatch = IsActive() && !totaliser->IsAdOnCooldown(), hasAd = adTotaliserClient->IsAdAvailable();
  states->Setup();
  states->SetStateActive("full-cooldown", !IsActive());
  states->SetStateActive("ad-cooldown", !mayWatch);
  states->SetStateActive("no-ad-fill", mayWatch && !hasAd);
  states->SetStateActive("show-watch-button", mayWatch && hasAd);
}

// An ad may arrive at any moment.
void AdTotaliserDialog::OnUpdate() {
  if (State() == ScreenState::Active && !isBusy) RefreshStates();
}

void AdTotaliserDialog::OnAdTotaliserUpdated(const logic::AdTotaliserUpdatedEvent&) {
  if (State() != ScreenState::Active || isBusy) return;
  if (!totaliser->ShouldShowAdTotaliser()) return Close();
  if (totaliser->NumberOfAdsWatchedInCurrentTotaliser() == 0) SetupTotaliser();  // it may be the next one
  Refresh();
}

Task<> AdTotaliserDialog::ScrollToNextStep() {
  co_await NextFrame();  // the steps have their places
  const int lastStep = std::max(1, totaliser->TotalAdCountRequired() - 1);
  scrollRect->SetNormalizedPosition(
      {0, static_cast<float>(totaliser->NumberOfAdsWatchedInCurrentTotaliser()) / static_cast<float>(lastStep)});
}

// ---- An ad

Task<> AdTotaliserDialog::WatchAd() {
  if (isBusy || !totaliser->WhyNoAd().empty()) co_return;
  isBusy = true;
  const int step = totaliser->NumberOfAdsWatchedInCurrentTotaliser() + 1;
  const bool isLast = step == totaliser->TotalAdCountRequired();
  appMusicSelector->StopMusic();
  const bool hasCounted = co_await adTotaliserClient->ShowAdTotaliserAd();
  if (hasCounted) {
    InteractionLock lock(*eventBus, kLock);
    for (const auto& element : std::vector(totaliserElements))
      if (element->AdsRequiredCount() == step) co_await element->PlayFillAnimation();
    lock.End();
    co_await ShowRewards();
  }
  isBusy = false;
  if (State() != ScreenState::Active) co_return;
  if (hasCounted && isLast) co_return Close();
  Refresh();
  co_await ScrollToNextStep();
}

Task<> AdTotaliserDialog::ShowRewards() {
  for (const Ref<logic::Transaction>& transaction : std::vector(userTransactions->UnSeenTransactions())) {
    if (transaction->Source() != logic::RewardSource::AdTotaliserReward) continue;
    co_await rewardProcess->ShowRewardsProcess({.Transaction = transaction, .HandleCurrencyRewardAsPopup = true});
  }
}

}  // namespace lumaro
