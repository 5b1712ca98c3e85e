#include "game/rhythmgame/results/SongResultsScreen.h"

#include "game/app/GameObjectUtils.h"
#include "game/frontend/tutorials/FtueTriggerEvent.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/rhythmgame/results/ISongAds.h"
#include "game/rhythmgame/results/ResultsScoreSequenceElement.h"
#include "game/rhythmgame/soundscape/ResultsScreenMusicIdleTimeoutMonitor.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/text/SwayText.h"
#include "game/ui/InteractionLocker.h"
#include "game/ui/UIButton.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "logic/ads/UserVideoAds.h"
#include "logic/features/FeatureFlags.h"
#include "logic/gates/HardGates.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro {

using config::VideoAdsResultsTiming;

void SongResultsScreen::OnInjected() {
  UIScreen::OnInjected();
  idleTimeoutMonitor = injector->CreateInstance<ResultsScreenMusicIdleTimeoutMonitor>();
  for (auto& button : continueButtons)
    if (button) button->AddListener({this, &SongResultsScreen::OnContinuePressed});
  for (auto& button : retryButtons)
    if (button) button->AddListener({this, &SongResultsScreen::OnRetryButtonPressed});

  auto give = [this](const Ref<CoroutineChainStep>& step, auto task) { if (step) step->ActionCall = {this, task}; };
  give(afterBeatCoinsWaitForFtueChainStep, [this] { return LetTutorialSpeak(FtueTriggerEventType::OnAfterBeatCoinsOnResultFlow); });
  give(beforeEndWaitForFtueChainStep, [this] { return LetTutorialSpeak(FtueTriggerEventType::OnBeforeContinueButtonOnResultFlow); });
  give(preResultsAdChainStep, [this] { return ShowAd(VideoAdsResultsTiming::PreResultsShow); });
  give(postResultsAdChainStep, [this] { return ShowAd(VideoAdsResultsTiming::PostResultsShow); });
}

void SongResultsScreen::OnUpdate() { idleTimeoutMonitor->Update(); }

// ---- A play

void SongResultsScreen::Setup(const Ref<GameResultPlayerData>& newResult, Callback<> whenContinued, Callback<> whenRetried) {
  result = newResult;
  onContinue = std::move(whenContinued);
  onRetry = std::move(whenRetried);
  continueClicked = false;
  transitionOutStyle = TransitionOutStyle::Normal;

  for (auto& chain : chainsToReset)
    if (chain) chain->Reset();
  SetAllActive(result->Setup().CanRetry() && !hardGates->IsUserHardGated(), retryButtons);
  if (songTitle) songTitle->SetLoc(result->Beatmap().Song()->SongTitleLoc());
  if (scoreSequence) scoreSequence->Setup(result);
  if (reachedStageInSongLabel)
    reachedStageInSongLabel->SetLoc(RhythmGameHUDUtils::GetCheckpointSongResultNameLoc(result->GameResult->CheckpointReached, &result->Beatmap(), *gameConfig));
  SetupOptionalSteps();
  if (cashRewardElement) cashRewardElement->Setup(*result);
  for (auto& addon : addons)
    if (addon) addon->Setup(*this, *result);
}

void SongResultsScreen::SetupOptionalSteps() {
  const bool hasDeluxe = result->DeluxeSongNowAvailableInGachaBox && featureFlags->DeluxeModeEnabled();
  SetActiveIfExists(deluxeAddToBoxRoot, hasDeluxe);
  if (deluxeAddToBoxProxyChain) deluxeAddToBoxProxyChain->SetProxyStep(hasDeluxe ? deluxeAddToBoxHookupChain : nullptr);
}

Task<> SongResultsScreen::TransitionIn() {
  co_await masterChainSeqWithoutQuests->PlayCoroutine();
  idleTimeoutMonitor->StartMonitoring();
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnRhythmGameResultFinished));
}

// ---- Turns of others

bool SongResultsScreen::MayShowAd(VideoAdsResultsTiming timing) const {
  const auto* settings = videoAds->Settings(&logic::UserVideoAds::Profile::resultsSettings);
  return ads && settings && settings->enabled && settings->timing == timing && featureFlags->VideoAdsEnabled() && videoAds->CanShowPostResultsAd();
}

Task<> SongResultsScreen::ShowAd(VideoAdsResultsTiming timing) {
  if (MayShowAd(timing)) co_await ads->ShowForResults();
}

// It may ask for a tap, while the results themselves still hold the player's input.
Task<> SongResultsScreen::LetTutorialSpeak(FtueTriggerEventType moment) {
  FtueTriggerEvent event(moment, /*requiresOutputResult=*/true);
  ftueTrigger->Dispatch(event);
  if (!event.ResultOutput->ActionRan) co_return;
  interactionLocker->ForceUnlock();
  co_await event.ResultOutput->ActionCoroutine();
  interactionLocker->ResumeLock();
}

// ---- Away

void SongResultsScreen::OnContinuePressed() {
  if (!CanLeave()) return;
  continueClicked = true;
  coroutineRunner->StartCoroutine(ReturnToMainMenu());
}

Task<> SongResultsScreen::ReturnToMainMenu() {
  audioState->FrontendLoading();
  co_await loadingScreenController->ShowCoroutine(LoadingScreenType::Default, LoadingScreenDataProvider::CreateForBeatmap(result->GameResult->Beatmap));
  co_await CloseCoroutine({});
  if (onContinue) onContinue();
}

void SongResultsScreen::OnRetryButtonPressed() {
  if (CanLeave()) OnRetryPressed();
}

void SongResultsScreen::OnRetryPressed(Callback<> onSuccess) {
  if (!CanClose()) return;
  transitionOutStyle = TransitionOutStyle::Retry;
  if (onSuccess) onSuccess();
  if (onRetry) onRetry();
  Close();
}

Task<> SongResultsScreen::TransitionOut() {
  idleTimeoutMonitor->StopMonitoring();
  const Ref<AnimSequencer>& leaving = transitionOutStyle == TransitionOutStyle::Retry ? retryTransitionOut : transitionOut;
  if (leaving) co_await leaving->PlayCoroutine();
}

}  // namespace lumaro
