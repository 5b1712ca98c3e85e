#pragma once
#include "game/app/lifecycle/SceneEvents.h"
#include "game/startup/scenes/ChangeGameSceneContextCommand.h"

namespace lumaro::logic {
class UserTrackSkins;
}

namespace lumaro {

class AppMusicSelector;
class AppStateMonitor;
class AudioInfoDataProvider;
class GameCanvas;
class IBackButton;
class IMusicEQController;
class InteractionLocker;
class NoxAudio;
class PlayNextSongModel;
class SongDownload;
class SongLoadingScreen;
class VantorAudioState;
class VantorFeatureScaling;
struct FtueTriggerEvent;
struct Performance_AppStateChangedEvent;
struct ShowPopupWithButtonsEvent;

// Starts a song. Behind a loading screen it hides the front end, and downloads and creates everything that the song
// needs.
class GotoRhythmGame_Command final : public ChangeGameSceneContextCommand<GotoRhythmGame_Event> {
 public:
  void Execute(const GotoRhythmGame_Event& event) override { coroutineRunner->StartCoroutine(Go(event)); }

 private:
  Task<> Go(GotoRhythmGame_Event event);
  Task<> ShowLoadingScreen(GotoRhythmGame_Event event);
  Task<> LeaveScene();
  Task<Ref<DiEngineContainer>> CreateSongContext(Ref<logic::GameSetup> setup);
  Task<> Prepare(Ref<DiContainer> song, Ref<logic::GameSetup> setup);
  Task<> ReturnWithoutSong();

  Inject<IDiDestroyer> destroyer;
  Inject<EventBus> eventBus;
  Inject<AppMusicSelector> appMusicSelector;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<AudioInfoDataProvider> audioInfoDataProvider;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<GameCanvas> gameCanvas;
  Inject<IBackButton> backButton;
  Inject<InteractionLocker> interactionLocker;
  Inject<logic::UserTrackSkins> userTrackSkins;
  Inject<NoxAudio> noxAudio;
  Inject<PlayNextSongModel> playNextSongModel;
  Inject<SongDownload> download;
  Inject<SongLoadingScreen> loadingScreen;
  Inject<VantorAudioState> audioState;
  Inject<IMusicEQController> musicEQController;
  Inject<VantorFeatureScaling> featureScaling;
  Inject<Signal<Performance_AppStateChangedEvent>> stateChanged;
  Inject<Signal<GotoMainMenu_Event>> gotoMainMenu;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
};

}  // namespace lumaro
