#pragma once
#include "game/app/lifecycle/SceneEvents.h"
#include "game/startup/scenes/ChangeGameSceneContextCommand.h"
#include "logic/Systems.h"

namespace lumaro {

class AppContextFeatureFlags;
class AppStateMonitor;
class AssetPreloader;
class AudioBankLoader;
class AudioInfoDataProvider;
class DrovikAssetLoader;
class GameAssetPreloader;
class GameBenchRecorder;
class GameDeepLinkHandler;
class IBackButton;
class IMusicEQController;
class NoxAudio;
class PlaySongScreenModel;
class PrefabsScene;
class ScreenManager;
class VantorAudioState;
class VantorFeatureScaling;
struct FtueStateInvalidatedEvent;
struct FtueTriggerEvent;
struct Performance_AppStateChangedEvent;
namespace musickit {
class MusicKitStatus;
}

// Goes to the menus. They are created once in a session, and shown again after each song.
class GotoMainMenu_Command final : public ChangeGameSceneContextCommand<GotoMainMenu_Event> {
 public:
  void Execute(const GotoMainMenu_Event& event) override { coroutineRunner->StartCoroutine(Go(event)); }

 private:
  Task<> Go(GotoMainMenu_Event event);
  Task<> CreateFrontend();
  void BindTrackMaterials(DiContainer& frontend, const PrefabsScene& scene, const Ref<AssetPreloader>& templates);
  Task<> ShowFrontendAgain();
  Task<> WaitForShop();
  void ChooseSong(PlaySongScreenModel& model);
  Task<> StartMenu(Ref<DiSceneContext> frontend, GotoMainMenu_Event event);
  static void StartAutoPlay();
  Task<> ActivateSongSelectFlow(Ref<DiSceneContext> frontend);
  Task<> ActivateNormalFlow(Ref<DiSceneContext> frontend, GotoMainMenu_Event event);
  void UnloadTitleSound();

  Inject<EventBus> eventBus;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<NoxAudio> noxAudio;
  Inject<AudioInfoDataProvider> audioInfo;
  Inject<AppContextFeatureFlags> appFeatureFlags;
  Inject<VantorFeatureScaling> featureScaling;
  Inject<VantorAudioState> audioState;
  Inject<IMusicEQController> musicEQController;
  Inject<GameDeepLinkHandler> deepLinkHandler;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<GameAssetPreloader> gameAssetPreloader;
  Inject<GameBenchRecorder> gameBenchRecorder;
  Inject<Signal<Performance_AppStateChangedEvent>> stateChanged;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<FtueStateInvalidatedEvent>> ftueStateInvalidated;
  Inject<Signal<ExitingGameEvent>> exitingGame;
  Inject<IBackButton> backButton;
  Inject<ScreenManager> screenManager;
  Inject<musickit::MusicKitStatus> musicKitStatus;
  Inject<AudioBankLoader> audioBankLoader;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserTransactions> userTransactions;
  Inject<logic::FrontendStateData> frontendStateData;
};

}  // namespace lumaro
