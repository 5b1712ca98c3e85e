#pragma once
#include "core/injection/DiInjector.h"
#include "game/devtools/console/MenuEntries.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

class AppAssetBundleQueueDebugGUI;
class GameInputLogger;
class LocalSaves;

// Adds the menu entries that need a session: for saving and loading a copy of the player's profile, for the download
// queue, and for the log of the last song's touches.
class SessionEntries final : public MenuEntries {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void SaveCopy();
  void LoadCopy();  // restarts the game
  void ShowDownloadQueue();
  void ShareTouches();

  Inject<DiInjector> injector;
  Inject<GameInputLogger> gameInputLogger;
  Inject<LocalSaves> localSaves;
  Inject<vantor::model::MyProfileTO> profile;
  Ref<AppAssetBundleQueueDebugGUI> downloadQueue;
};

}  // namespace lumaro
