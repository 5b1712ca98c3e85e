#pragma once
#include "game/startup/session/IABTestPicker.h"
#include "model/config/game.fwd.h"

namespace kestrun {
template <class T> class ConfigHandle;
}

namespace lumaro {

class DeveloperSettings;
class EngineFactory;
class LoadingScreenController;
class MainMenuScenePreloader;

// Opens SelectABTestScreen if the device setting is on and the server has tests that this player can change.
class ABTestPicker final : public Object, public IABTestPicker {
 public:
  Task<> DoPickABTests(Ref<CMSABTesting> abTesting) override;

 private:
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<DeveloperSettings> developerSettings;
  Inject<EngineFactory> engineFactory;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<MainMenuScenePreloader> mainMenuScenePreloader;
};

}  // namespace lumaro
