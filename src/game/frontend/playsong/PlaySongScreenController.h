#pragma once
#include "core/callbacks/QVLocker.h"
#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "game/ui/screens/UIScreen.h"
#include "logic/Systems.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

class AppMusicSelector;
class GameCanvas;
class PlaySongScreen;
class ScreenManager;
struct FtueTriggerEvent;
struct GotoRhythmGame_Event;
struct ManualCalibrationRestartSongEvent;

enum class PlaySongTransitionInType { Normal, ForceShowRewards, TriggerNothing };

// The home screen as a flow, and the way by which every song is started: chosen, heard, played.
//   playSong->SetSong(beatmap, SongSelectSourceType::SongCollection);
//   playSong->TryPlaySong();
class PlaySongScreenController final : public Object, public IDiDestroyedHandler {
 public:
  using GameSetupCallback = Callback<logic::GameSetup&>;

  Task<> ShowCoroutine(PlaySongTransitionInType transitionInType);
  void Shutdown();
  void End() { active = ShowSilently = false; }  // the screen stays
  void ToggleCollectionScreen();                 // the play tab was chosen once more: back from the songs
  bool Active() const { return active; }
  bool IsActiveAndAnimating() const;
  ScreenState GetScreenState() const;
  bool ShowSilently = false;  // the next time, without a new song and its music

  void SetSong(const Ptr<config::BeatmapTemplate>& beatmap, SongSelectSourceType source, bool playAudio = true,
               bool forceRefreshLeaderboard = true);
  void RefreshLeaderboardRank(bool forceRefresh);
  void PlayCurrentSong();     // as the music of the menus
  void RestoreCurrentSong();  // its music and its colours, after others have been shown
  void TryPlaySong(Callback<> onSuccess = {}) {
    TryPlaySong({this, &PlaySongScreenController::PlayForItsEvent}, std::move(onSuccess));
  }
  void TryPlaySong(GameSetupCallback gameSetupCallback, Callback<> onSuccess);
  void ToRhythmGame(const GameSetupCallback& gameSetupCallback,
                    const Ptr<liveopseventconfig::BaseLiveOpsEventTemplate>& associatedLiveOpsEvent);
  void ShowDisabledSongAttemptScreen(const config::BeatmapTemplate* beatmap);
  void Warn(const std::string& text);  // why a song cannot be played

  // A song that was just won becomes the one at home: at once, or when the player comes there.
  void TriggerPlaySongScreenCollectedAnimation(const Ptr<config::BeatmapTemplate>& beatmap);
  bool PlayBeatmapAudioWhenCollectionAnimationComplete = true;  // set again each time the player comes home

  // The time of a pass that was bought: shown now, after a rewind, or queued for when the player comes home.
  void RewindHardGatePassBoughtAnimation(TimeSpan timeSpan);
  TaskHandle ShowHardGatePassBoughtAnimationCoroutine(TimeSpan timeSpan);
  void AddQueuedHardGateTimespan(TimeSpan timeSpan) { queuedHardGateTimespan = queuedHardGateTimespan + timeSpan; }
  void ShowQueuedHardGateAnimation();

  // Boxes and dialogs that cover the song hold a token until they release it.
  Ref<core::LockToken> HideSongElements() { return showMainElementsLocker->Retain(); }

  void OnInjected() override;
  void OnDiDestroyed() override { screen = nullptr; }

 private:
  void PlayForItsEvent(logic::GameSetup& setup);
  void OnRestartSong(const ManualCalibrationRestartSongEvent&);
  void ShowMainElements(bool shown);

  Inject<EventBus> eventBus;
  Inject<GameCanvas> gameCanvas;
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

  bool active = false;
  TimeSpan queuedHardGateTimespan;
  Ref<PlaySongScreen> screen;  // once it has been shown
  Ref<core::QVLocker> showMainElementsLocker = New<core::QVLocker>();
};

}  // namespace lumaro
