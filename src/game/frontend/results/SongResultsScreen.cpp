#include "game/frontend/results/SongResultsScreen.h"

#include "engine/assets/Resources.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/config/values/SongExtensions.h"
#include "game/config/values/VantorGameConfigExtensions.h"
#include "game/frontend/boxslots/dialogs/CampaignBoxesFullHardGateDialog.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenHelperGame.h"
#include "game/frontend/results/ResultsScoreSequenceElement.h"
#include "game/frontend/results/events/SongLeaderboardEvent_ResultElement.h"
#include "game/frontend/results/nextsong/PlayNextSongScreen.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/rhythmgame/soundscape/ResultsScreenMusicIdleTimeoutMonitor.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/features/FeatureFlags.h"
#include "logic/features/ShopFlags.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/song/GameSetup.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/songs.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro {

using config::VideoAdsResultsTiming;

void SongResultsScreen::OnInjected() {
  UIScreen::OnInjected();
  idleTimeoutMonitor = injector->CreateInstance<ResultsScreenMusicIdleTimeoutMonitor>();
  for (auto& button : continueButtons)
    if (button) button->AddListener({this, &SongResultsScreen::OnContinuePressed});
  for (auto& button : retryButtons)
    if (button) button->AddListener({this, &SongResultsScreen::OnRetryButtonPressed});
  for (auto& button : leaderboardButtons)
    if (button) button->AddListener({this, &SongResultsScreen::OnLeaderboardPressed});
  if (shareButton)
    shareButton->AddListener({this, [this] {
                                if (CanLeave() && onShare) onShare();
                              }});
  auto give = [this](const Ref<CoroutineChainStep>& step, auto task) {
    if (step) step->ActionCall = {this, task};
  };
  give(afterBeatCoinsWaitForFtueChainStep,
       [this] { return LetTutorialSpeak(FtueTriggerEventType::OnAfterBeatCoinsOnResultFlow); });
  give(beforeEndWaitForFtueChainStep,
       [this] { return LetTutorialSpeak(FtueTriggerEventType::OnBeforeContinueButtonOnResultFlow); });
  give(preResultsAdChainStep, [this] { return ShowAd(VideoAdsResultsTiming::PreResultsShow); });
  give(postResultsAdChainStep, [this] { return ShowAd(VideoAdsResultsTiming::PostResultsShow); });
}

void SongResultsScreen::OnUpdate() { idleTimeoutMonitor->Update(); }

// ---- Setting up a play

void SongResultsScreen::Setup(const Ref<GameResultPlayerData>& newResult, Callback<> whenContinued,
                              Callback<> whenRetried, Callback<> whenShared) {
  result = newResult;
  onContinue = std::move(whenContinued);
  onRetry = std::move(whenRetried);
  onShare = std::move(whenShared);
  continueClicked = false;
  waitingForRetryLogic = false;
  transitionOutStyle = TransitionOutStyle::Normal;

  for (auto& chain : chainsToReset)
    if (chain) chain->Reset();
  SetAllActive(result->Setup().CanRetry(), retryButtons);
  SetAllActive(leaderboardHelper && leaderboardHelper->HasBoard(*result->GameResult->Beatmap), leaderboardButtons);
  const Gradient gradient = SongExtensions::GetColorGradient(result->Beatmap().Song());
  for (const Ref<GradientCore>& background : backgroundGradients)
    if (background) background->SetGradient(gradient);
  for (auto& info : songInfoElements)
    if (info) info->Setup(result->Beatmap());
  if (scoreSequence) scoreSequence->Setup(result);
  if (reachedStageInSongLabel)
    reachedStageInSongLabel->SetLoc(RhythmGameHUDUtils::GetCheckpointSongResultNameLoc(
        result->GameResult->CheckpointReached, &result->Beatmap(), *gameConfig));
  SetupOptionalSteps();
  if (cashRewardElement) cashRewardElement->Setup(*result);
  const bool lacksPlayNext = playNextRoot && playNextRoot->ChildCount() == 0;  // after a retry it already exists
  if (lacksPlayNext && MayLeadToNextSong() && featureFlags->ShufflePlayResultsFlowPlayNextEnabled()) {
    playNextRoot->Owner()->SetActive(true);
    SceneObject* playNext =
        engineFactory->InstantiateFromPrefab(Resources::Load<SceneObject>("Managed/song/PlayNext"), playNextRoot);
    addons.push_back(playNext->GetComponent<ResultsBaseAddonElement>());
  }
  for (auto& addon : addons)
    if (addon) addon->Setup(*this, *result);
  if (songLeaderboardEventRewardElement) songLeaderboardEventRewardElement->Setup(*result);
}

void SongResultsScreen::SetupOptionalSteps() {
  if (preResultsAdProxyChain)
    preResultsAdProxyChain->SetProxyStep(
        MayShowAd(VideoAdsResultsTiming::PreResultsShow) ? preResultsAdProxyHookupChain : nullptr);
  if (postResultsAdProxyChain)
    postResultsAdProxyChain->SetProxyStep(
        MayShowAd(VideoAdsResultsTiming::PostResultsShow) ? postResultsAdProxyHookupChain : nullptr);
  const bool hasDeluxe = result->DeluxeSongNowAvailableInGachaBox && featureFlags->DeluxeModeEnabled();
  SetActiveIfExists(deluxeAddToBoxRoot, hasDeluxe);
  if (deluxeAddToBoxProxyChain) deluxeAddToBoxProxyChain->SetProxyStep(hasDeluxe ? deluxeAddToBoxHookupChain : nullptr);
  if (hideDeluxeToasterProxyChain)
    hideDeluxeToasterProxyChain->SetProxyStep(hasDeluxe ? deluxeHideToasterHookupChain : nullptr);
}

Task<> SongResultsScreen::TransitionIn() {
  co_await masterChainSeqWithoutQuests->PlayCoroutine();
  idleTimeoutMonitor->StartMonitoring();
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnRhythmGameResultFinished));
}

// ---- Ads and tutorials

bool SongResultsScreen::MayShowAd(VideoAdsResultsTiming timing) const {
  const auto* settings = videoAds->Settings(&logic::UserVideoAds::Profile::resultsSettings);
  return ads && settings && settings->enabled && settings->timing == timing &&
         logic::ShopFlags(*featureFlags).VideoAdsEnabled() && videoAds->CanShowPostResultsAd();
}

Task<> SongResultsScreen::ShowAd(VideoAdsResultsTiming timing) {
  if (MayShowAd(timing)) co_await ads->ShowVideoAdFor(VideoAdInProgressType::Results);
}

// The tutorial may need a tap, so it lifts the interaction lock of the results.
Task<> SongResultsScreen::LetTutorialSpeak(FtueTriggerEventType moment) {
  FtueTriggerEvent event(moment, /*requiresOutputResult=*/true);
  ftueTrigger->Dispatch(event);
  if (!event.ResultOutput->ActionRan) co_return;
  const LiftedInteractionLock lifted(interactionLocker);
  co_await event.ResultOutput->ActionCoroutine();
}

// ---- Leaving

void SongResultsScreen::OnContinuePressed() {
  if (!CanLeave()) return;
  continueClicked = true;
  if (ShouldOfferNextSong()) OfferNextSong();
  else ReturnToMainMenu();
}

Task<> SongResultsScreen::ReturnToMainMenuCoroutine() {
  audioState->FrontendLoading();
  co_await loadingScreenController->ShowCoroutine(
      LoadingScreenType::Default, LoadingScreenDataProvider::CreateForBeatmap(result->GameResult->Beatmap));
  co_await CloseNextSongScreen();
  co_await CloseCoroutine({});
  if (onContinue) onContinue();
}

// ---- Another song

// Plays with their own flow listener are not recorded in the profile. So they cannot lead to a next song, which is
// recorded.
bool SongResultsScreen::MayLeadToNextSong() const { return !result->Setup().GameOverFlowType; }

bool SongResultsScreen::ShouldOfferNextSong() {
  auto allows = [this](const char* id) {
    config::RequirementTemplate* requirement = gameConfig->SharedRequirements.ById(id);
    return requirement && requirements->IsRequirementsMet(requirement);
  };
  return MayLeadToNextSong() &&
         VantorGameConfigExtensions::GetExtension_UIScreen_PlayNextSongScreen(gameConfig.get()) &&
         allows("playnextsongscreen-enabled") && !allows("playnextsongscreen-disableforftue") &&
         !hardGates->IsUserHardGated() && transactions->GetUnseenSteps<logic::VenueUnlockedTransactionStep>().empty() &&
         !result->Setup().AssociatedLiveOpsEvent;
}

void SongResultsScreen::OfferNextSong() {
  engineFactory->InstantiateUIScreen<PlayNextSongScreen>(
      VantorGameConfigExtensions::GetExtension_UIScreen_PlayNextSongScreen(gameConfig.get()),
      engineFactory->GetLayer(ScreenLayer::Top),
      {this, [this](PlayNextSongScreen* screen) {
         if (!screen) {
           ReturnToMainMenu();
           return;
         }
         playNextSongScreen = screen;
         screen->Setup(
             result->Beatmap(), {this, &SongResultsScreen::PlayNewSong}, {this, &SongResultsScreen::ReturnToMainMenu});
         screen->Enter();
       }});
}

bool SongResultsScreen::LeaveForSong(config::BeatmapTemplate* beatmap) {
  if (!CanLeave()) return false;
  continueClicked = true;
  PlayNewSong(beatmap);
  return true;
}

Task<> SongResultsScreen::CloseNextSongScreen() {
  if (playNextSongScreen) co_await std::exchange(playNextSongScreen, nullptr)->CloseCoroutine({});
}

void SongResultsScreen::PlayNewSong(config::BeatmapTemplate* beatmap) {
  Ref<logic::GameSetup> next =
      logic::GameSetup::CreateSimple(beatmap, gameConfig->Gameplay->activeBeatmapOverride(), featureFlags.get());
  next->BeatmapTO = userBeatmaps->GetOwnedBeatmap(beatmap);
  next->SongSelectSource = vantor::model::SongSelectSourceType::SongCollection;
  // The next song starts in the same mode: normal, without intro, or completed at once.
  next->Behaviour = result->Setup().Behaviour;
  JoinEventOfSong(*liveOpsEvents, *next);
  gotoRhythmGame->Dispatch(
      {next, eGotoRhythmGameType::SwitchSongToSong, {this, [this, next] { return CloseBeforeSong(next); }}});
}

Task<> SongResultsScreen::CloseBeforeSong(Ref<logic::GameSetup> next) {
  co_await CloseNextSongScreen();
  co_await CloseCoroutine({});
  auto selected = New<vantor::commands::SetSelectedSong_VexorAudit>(next->BeatMap->Root());
  selected->set_song(next->BeatMap.get());
  selected->songSelectionSourceType = next->SongSelectSource;
  client->Execute(selected);
}

void SongResultsScreen::OnRetryButtonPressed() {
  if (CanLeave()) RetryIfNotGated({});
}

void SongResultsScreen::RetryIfNotGated(Callback<> onSuccess) {
  idleTimeoutMonitor->StopMonitoring();
  if (hardGates->IsUserHardGated()) RunToTheEnd(ShowHardGateDialog(std::move(onSuccess)));
  else OnRetryPressed(std::move(onSuccess));
}

Task<> SongResultsScreen::ShowHardGateDialog(Callback<> onSuccess) {
  waitingForRetryLogic = true;
  if (const auto dialog = co_await screenManager->GetScreen<CampaignBoxesFullHardGateDialogRhythmGame>()) {
    dialog->Setup({this, [this, onSuccess] { OnRetryPressed(onSuccess); }});
    co_await ShowUntilClosed(dialog);
  }
  waitingForRetryLogic = false;
}

void SongResultsScreen::OnLeaderboardPressed() {
  if (!CanLeave()) return;
  Callback<Callback<>> retry;
  if (result->Setup().CanRetry()) retry = {this, &SongResultsScreen::RetryIfNotGated};
  leaderboardHelper->ShowBeatmapFriendLeaderboard(result->GameResult->Beatmap, retry);
}

void SongResultsScreen::OnRetryPressed(Callback<> onSuccess) {
  waitingForRetryLogic = false;
  if (!CanClose()) return;
  transitionOutStyle = TransitionOutStyle::Retry;
  if (onSuccess) onSuccess();
  if (onRetry) onRetry();
  Close();
}

Task<> SongResultsScreen::TransitionOut() {
  idleTimeoutMonitor->StopMonitoring();
  const Ref<AnimSequencer>& leaving =
      transitionOutStyle == TransitionOutStyle::Retry ? retryTransitionOut : transitionOut;
  if (leaving) co_await leaving->PlayCoroutine();
}

}  // namespace lumaro
