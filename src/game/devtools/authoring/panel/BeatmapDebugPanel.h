#pragma once
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

class BeatmapDebug;
class DeviceSettings;

// Opens the beatmap panel over a song and closes it. While the screen is being recorded there is no panel.
class BeatmapDebugPanel final : public Object, public IDiDestroyedHandler {
 public:
  void Open();
  void Close();
  void OnDiDestroyed() override { Close(); }

 private:
  void OnCreated(BeatmapDebug* created);

  Inject<config::GameConfig> gameConfig;
  Inject<DeviceSettings> deviceSettings;
  Inject<EngineFactory> engineFactory;
  Ref<BeatmapDebug> beatmapDebug;
  bool isWanted = false;
};

}  // namespace lumaro
