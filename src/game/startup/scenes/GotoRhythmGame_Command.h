#pragma once
#include "game/app/lifecycle/SceneEvents.h"
#include "game/startup/scenes/ChangeGameSceneContextCommand.h"

namespace lumaro::logic {
class UserTrackSkins;
}

namespace lumaro {

class AppAssetBundleQueue;
class AppStateMonitor;
class AudioInfoDataProvider;
class GameCanvas;
class IBackButton;
class IMusicEQController;
class InteractionLocker;
class NoxAudio;
class PlayNextSongModel;
class ScreenManager;
class VantorAudioState;
class VantorFeatureScaling;
struct FtueTriggerEvent;
struct Performance_AppStateChangedEvent;
struct ShowPopupWithButtonsEvent;

// Starts a song. Behind a loading screen it hides the front end and creates everything that the song needs.
class GotoRhythmGame_Command final : public ChangeGameSceneContextCommand<GotoRhythmGame_Event> {
 public:
  void Execute(const GotoRhythmGame_Event& event) override { coroutineRunner->StartCoroutine(Go(event)); }

 private:
  Task<> Go(GotoRhythmGame_Event event);
  Task<Ref<DiEngineContainer>> CreateSongContext(Ref<logic::GameSetup> setup);
  Task<bool> BringSongData(Ref<DiContainer> song, Ptr<config::BeatmapTemplate> beatmap);
  bool IsStorageLow() const;
  Task<> ReturnWithoutSong();
  Task<> ApplyTrackSkin(Ref<DiContainer> song);
  void AddEventOverlay(DiContainer& song, const logic::GameSetup& setup);
  Task<> ShowLoadingScreen(Ptr<config::BeatmapTemplate> beatmap);
  Task<> SetupLoadingScreen(Ref<DiContainer> song, Ptr<config::BeatmapTemplate> beatmap);
  Task<> PrepareNotes(Ref<DiContainer> song);

  Inject<IDiDestroyer> destroyer;
  Inject<EventBus> eventBus;
  Inject<AppAssetBundleQueue> downloads;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<AudioInfoDataProvider> audioInfoDataProvider;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<GameCanvas> gameCanvas;
  Inject<IBackButton> backButton;
  Inject<InteractionLocker> interactionLocker;
  Inject<logic::UserTrackSkins> userTrackSkins;
  Inject<NoxAudio> noxAudio;
  Inject<PlayNextSongModel> playNextSongModel;
  Inject<VantorAudioState> audioState;
  Inject<IMusicEQController> musicEQController;
  Inject<VantorFeatureScaling> featureScaling;
  Inject<ScreenManager> screenManager;
  Inject<Signal<Performance_AppStateChangedEvent>> stateChanged;
  Inject<Signal<GotoMainMenu_Event>> gotoMainMenu;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
};

}  // namespace lumaro
