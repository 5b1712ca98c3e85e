#pragma once
// What the app does differently while a song is played, so that its frames come evenly. However the song is left, all
// is as before afterwards.
#include "game/rhythmgame/play/GameController.h"

namespace lumaro {

class AppAssetBundleQueue;
class GameCanvas;
class NetworkMonitor;

// Downloads and questions to the network wait.
class PauseAssetBundleDownloadDuringGamePlay final : public Object, public IDiDestroyedHandler {
 public:
  void Activate();  // before the song's scene is loaded
  void OnDiDestroyed() override;

 private:
  void OnStateChanged(const GameControllerStateChangedEvent& event);
  void Pause();
  void Revert();

  Inject<EventBus> eventBus;
  Inject<AppAssetBundleQueue> queue{optional};
  Inject<NetworkMonitor> networkMonitor{optional};
  bool needToUnPause = false;  // nobody else had paused them
};

// The screens are drawn straight over the picture, which saves a camera.
class ScreenSpaceRenderingDuringGamePlay final : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void OnStateChanged(const GameControllerStateChangedEvent& event);
  Task<> SwitchSoon();
  void Revert();

  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<GameCanvas> gameCanvas{optional};
  bool needToUnSet = false;
};

}  // namespace lumaro
