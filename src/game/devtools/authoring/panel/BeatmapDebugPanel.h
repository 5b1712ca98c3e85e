#pragma once
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

class BeatmapDebug;
class DeveloperSettings;

// Opens and closes the BeatmapDebug panel of a song. The panel does not open when the device setting for recording
// videos is on.
class BeatmapDebugPanel final : public Object, public IDiDestroyedHandler {
 public:
  void Open();
  void Close();
  void OnDiDestroyed() override { Close(); }

 private:
  void OnCreated(BeatmapDebug* created);

  Inject<config::GameConfig> gameConfig;
  Inject<DeveloperSettings> developerSettings;
  Inject<EngineFactory> engineFactory;
  Ref<BeatmapDebug> beatmapDebug;
  bool isWanted = false;
};

}  // namespace lumaro
