#pragma once
#include "core/callbacks/QVLocker.h"
#include "game/frontend/navigation/MenuTab.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/Systems.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

class AppMusicSelector;
class GameCanvas;
class MainMenuController;
class PlaySongScreen;
class ScreenManager;
struct FtueTriggerEvent;
struct GotoRhythmGame_Event;
struct ManualCalibrationRestartSongEvent;

// Fired when no song can be played because all box slots are full. `OnSkipConfirmed` is called if an ad changes that.
struct ShowHardGateDialogEvent {
  Callback<> OnSkipConfirmed;
};

// Opens and closes the home screen, chooses its song, and starts songs. Every song in the menus is started here.
//   playSong->SetSong(beatmap, SongSelectSourceType::SongCollection);
//   playSong->TryPlaySong();
class PlaySongScreenController final : public MenuTab, public IDiDestroyedHandler {
 public:
  using GameSetupCallback = Callback<logic::GameSetup&>;

  Task<> ShowCoroutine(MenuTabRequest request) override;
  void Shutdown() override;
  void End();  // does not close the screen
  bool IsActiveAndAnimating() const;
  ScreenState GetScreenState() const;

  void SetSong(const Ptr<config::BeatmapTemplate>& beatmap, SongSelectSourceType source, bool playAudio = true,
               bool forceRefreshLeaderboard = true);
  void RefreshLeaderboardRank(bool forceRefresh);
  void PlayCurrentSong();     // plays its music in the menus
  void RestoreCurrentSong();  // restores its music and colours after other songs were shown
  void TryPlaySong(Callback<> onSuccess = {}) {
    TryPlaySong({this, &PlaySongScreenController::PlayForItsEvent}, std::move(onSuccess));
  }
  void TryPlaySong(GameSetupCallback gameSetupCallback, Callback<> onSuccess);
  void ToRhythmGame(const GameSetupCallback& gameSetupCallback,
                    const Ptr<liveopseventconfig::BaseLiveOpsEventTemplate>& associatedLiveOpsEvent);
  void ShowDisabledSongAttemptScreen(const config::BeatmapTemplate* beatmap);
  void Warn(const std::string& text);  // tells the player why a song cannot be played

  Func<bool> AnotherBoxFollows;  // while it returns true, a newly won song does not become the current one
  // Makes a newly won song the current one: at once, or when the home screen opens.
  void TriggerPlaySongScreenCollectedAnimation(const Ptr<config::BeatmapTemplate>& beatmap);
  bool PlayBeatmapAudioWhenCollectionAnimationComplete = true;  // set to true each time the home screen opens

  // Animate the time of a purchased pass. Rewind shows the time without the pass, and Show adds the new time. A queued
  // pass is animated when the home screen opens.
  void RewindHardGatePassBoughtAnimation(TimeSpan timeSpan);
  TaskHandle ShowHardGatePassBoughtAnimationCoroutine(TimeSpan timeSpan);
  void AddQueuedHardGateTimespan(TimeSpan timeSpan) { queuedHardGateTimespan = queuedHardGateTimespan + timeSpan; }
  void ShowQueuedHardGateAnimation();

  // Hides the song while boxes or dialogs cover it. Keep the token, and release it to show the song again.
  Ref<core::LockToken> HideSongElements() { return showMainElementsLocker->Retain(); }

  void OnInjected() override;
  void OnDiDestroyed() override { screen = nullptr; }

 private:
  void PlayForItsEvent(logic::GameSetup& setup);
  void OnRestartSong(const ManualCalibrationRestartSongEvent&);
  void ShowMainElements(bool shown);

  Inject<EventBus> eventBus;
  Inject<GameCanvas> gameCanvas;
  Inject<MainMenuController> mainMenu;
  Inject<ScreenManager> screenManager;
  Inject<PlaySongScreenModel> model;
  Inject<AppMusicSelector> appMusicSelector;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::FrontendStateData> frontendState;
  Inject<logic::HardGates> hardGates;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  Inject<Signal<GotoRhythmGame_Event>> gotoRhythmGame;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<ManualCalibrationRestartSongEvent>> restartSong;
  Inject<Signal<PlaySongScreenSetSongEvent>> setSong;

  TimeSpan queuedHardGateTimespan;
  Ref<PlaySongScreen> screen;  // null until the home screen has been opened
  Ref<core::QVLocker> showMainElementsLocker = New<core::QVLocker>();
};

}  // namespace lumaro
