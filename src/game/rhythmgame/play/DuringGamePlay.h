#pragma once
// Services that save time during a song, so that the frame rate is steady. At the end of the song, they restore the
// previous state.
#include "game/rhythmgame/play/GameController.h"

namespace lumaro {

class AppAssetBundleQueue;
class GameCanvas;
class NetworkMonitor;

// Pauses downloads and checks of the network.
class PauseAssetBundleDownloadDuringGamePlay final : public Object, public IDiDestroyedHandler {
 public:
  void Activate();  // call this before the song's scene is loaded
  void OnDiDestroyed() override;

 private:
  void OnStateChanged(const GameControllerStateChangedEvent& event);
  void Pause();
  void Revert();

  Inject<EventBus> eventBus;
  Inject<AppAssetBundleQueue> queue{optional};
  Inject<NetworkMonitor> networkMonitor{optional};
  bool needToUnPause = false;  // true if this object has paused the downloads
};

// Draws the UI directly onto the screen, without a camera of its own.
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
