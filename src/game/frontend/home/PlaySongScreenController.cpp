#include "game/frontend/home/PlaySongScreenController.h"

#include "engine/input/TouchDevice.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/frontend/home/HardGateStatusElement.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/rhythmgame/play/ManualCalibrationEvents.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/text/SwayLang.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/popups/WarningPopup.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/screens/UIDialogs.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/song/GameSetup.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/songs.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

void PlaySongScreenController::OnInjected() {
  mainMenu->AddTab(MainMenuModel::Tab::Main, *this);
  restartSong->Add(this, &PlaySongScreenController::OnRestartSong);
  if (!featureFlags->HidePlaySongScreenOnStarRoad()) return;
  showMainElementsLocker->StartedLock = {this, [this] { ShowMainElements(false); }};
  showMainElementsLocker->FullyReleased = {this, [this] { ShowMainElements(true); }};
}

// ---- Opening and closing

Task<> PlaySongScreenController::ShowCoroutine(MenuTabRequest request) {
  if (active) {
    Logger::ErrorCh("MainFlow", 0, "PlaySongScreenController.StartFlow() called while previous flow was still active.");
    co_return;
  }
  active = true;
  screen = co_await screenManager->GetScreen<PlaySongScreen>();
  if (!screen) co_return;
  co_await CloseAndWait(screen);  // it may still be closing
  if (!active) co_return;
  screen->SetTransitionInType(request.Home);
  eventBus->Fire(SetMainMenuVisibilityEvent{true});
  if (!std::exchange(mainMenu->ShowSilently, false)) {
    // The song comes from the profile: the player may have played another one from the results screen.
    const Ptr<config::BeatmapTemplate> collected = model->CollectedBeatmapTemplate;
    SetSong(collected ? collected.get() : frontendState->SelectedBeatmap(),
            frontendState->Data().lastSongSelectionSourceType);
  }
  screen->Enter({this, &PlaySongScreenController::ShowQueuedHardGateAnimation});
}

void PlaySongScreenController::End() { active = mainMenu->ShowSilently = false; }

void PlaySongScreenController::Shutdown() {
  End();
  eventBus->Fire(ShowSongCollectionEvent{ShowSongCollectionEvent::Style::WantsHide});
  if (screen) screen->Close();
}

ScreenState PlaySongScreenController::GetScreenState() const {
  return screen ? screen->State() : ScreenState::Inactive;
}

bool PlaySongScreenController::IsActiveAndAnimating() const {
  return active &&
         (GetScreenState() == ScreenState::TransitioningIn || GetScreenState() == ScreenState::TransitioningOut);
}

// ---- Choosing a song

void PlaySongScreenController::SetSong(const Ptr<config::BeatmapTemplate>& beatmap, SongSelectSourceType source,
                                       bool playAudio, bool forceRefreshLeaderboard) {
  const bool isOwned = userBeatmaps->IsOwned(beatmap.get());
  if (!isOwned && userBeatmaps->Songs().empty()) return;
  model->SetSong(isOwned ? beatmap : Ptr<config::BeatmapTemplate>(userBeatmaps->Songs()[0].template_()), source,
                 forceRefreshLeaderboard);
  if (screen) screen->SetSong();
  if (playAudio) PlayCurrentSong();
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnSongSelected));
}

void PlaySongScreenController::TriggerPlaySongScreenCollectedAnimation(const Ptr<config::BeatmapTemplate>& beatmap) {
  model->CollectedBeatmapTemplate = beatmap;
  if (active && screen) screen->PlayBeatmapCollectedAnimation();
}

void PlaySongScreenController::RefreshLeaderboardRank(bool forceRefresh) {
  if (const auto& beatmap = model->CurrentBeatmapTemplate()) setSong->Dispatch({beatmap, forceRefresh});
}

// The calibration has stopped the menu music.
void PlaySongScreenController::OnRestartSong(const ManualCalibrationRestartSongEvent&) {
  if (active) PlayCurrentSong();
}
void PlaySongScreenController::PlayCurrentSong() {
  if (const auto& beatmap = model->CurrentBeatmapTemplate()) appMusicSelector->SelectMusic(beatmap->Song());
}

void PlaySongScreenController::RestoreCurrentSong() {
  if (screen) screen->SetSong();
  PlayCurrentSong();
}

// ---- Starting a song

void PlaySongScreenController::PlayForItsEvent(logic::GameSetup& setup) { JoinEventOfSong(*liveOpsEvents, setup); }

void PlaySongScreenController::TryPlaySong(GameSetupCallback gameSetupCallback, Callback<> onSuccess) {
  if (!model->CurrentBeatmapTemplate()) return;
  const auto start = [this, gameSetupCallback, onSuccess] {
    if (onSuccess) onSuccess();
    ToRhythmGame(gameSetupCallback, /*associatedLiveOpsEvent=*/nullptr);
  };
  if (!hardGates->IsUserHardGated()) return start();

  const bool offersWayOn = hardGates->HardGateWatchAdToPlayEnabled() || hardGates->HardGatePassShopBundleEnabled();
  if (!offersWayOn && active && screen && !gameCanvas->HasOtherDialogsApartFrom(nullptr))
    return screen->PlayHardGatedReminder();
  eventBus->Fire(ShowHardGateDialogEvent{{this, start}});
}

void PlaySongScreenController::ToRhythmGame(
    const GameSetupCallback& gameSetupCallback,
    const Ptr<liveopseventconfig::BaseLiveOpsEventTemplate>& associatedLiveOpsEvent) {
  config::BeatmapTemplate* beatmap = model->CurrentBeatmapTemplate().get();
  if (!campaignSongs->IsUserPlayable(beatmap)) return ShowDisabledSongAttemptScreen(beatmap);
  if (model->CollectedBeatmapTemplate) beatmap = model->CollectedBeatmapTemplate.get();
  Ref<logic::GameSetup> setup =
      logic::GameSetup::CreateSimple(beatmap, gameConfig->Gameplay->activeBeatmapOverride(), featureFlags.get());
  setup->BeatmapTO = userBeatmaps->GetOwnedBeatmap(beatmap);
  setup->AssociatedLiveOpsEvent = associatedLiveOpsEvent;
  setup->SongSelectSource = model->SongSelectSourceType();
  // With a mouse, the player cannot hold two points to start, so the song starts by itself.
  if (!TouchDevice::IsTouchedByFingers()) setup->Behaviour = logic::GameSetup::GameBehaviour::AutoStart;
  if (gameSetupCallback) gameSetupCallback(*setup);
  gotoRhythmGame->Dispatch({setup, eGotoRhythmGameType::MainMenuToGame});
}

void PlaySongScreenController::ShowDisabledSongAttemptScreen(const config::BeatmapTemplate* beatmap) {
  if (beatmap)
    Warn(
        SwayLang::GetTranslator("attempt-play-disabled-song").Bind("name", beatmap->Song()->SongTitleLoc()).ToString());
}

void PlaySongScreenController::Warn(const std::string& text) { WarningPopup::Warn(*screenManager, text); }

// ---- Hard gate passes

void PlaySongScreenController::RewindHardGatePassBoughtAnimation(TimeSpan timeSpan) {
  if (screen) screen->HardGateStatus()->PrepareToShowBoughtAnimation(timeSpan);
}

TaskHandle PlaySongScreenController::ShowHardGatePassBoughtAnimationCoroutine(TimeSpan timeSpan) {
  return screen ? screen->HardGateStatus()->PlayBoughtAnimation(timeSpan) : TaskHandle();
}

void PlaySongScreenController::ShowQueuedHardGateAnimation() {
  const TimeSpan bought = std::exchange(queuedHardGateTimespan, {});
  if (bought <= TimeSpan()) return;
  RewindHardGatePassBoughtAnimation(bought);
  ShowHardGatePassBoughtAnimationCoroutine(bought);
}

// ---- Hiding the song

void PlaySongScreenController::ShowMainElements(bool shown) {
  if (!screen) return;
  screen->ShowSongElements(shown);
  eventBus->Fire(SetMainMenuVisibilityEvent{shown});
  eventBus->Fire(SetProfileElementVisibility{shown});
}

}  // namespace lumaro
