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

// Opens SelectABTestScreen if the device setting is on and the server has tests. The setting is on by default. But
// nobody would answer an unattended game, so it only asks if somebody has switched the setting on.
class ABTestPicker final : public Object, public IABTestPicker {
 public:
  explicit ABTestPicker(bool unattended) : isUnattended(unattended) {}
  Task<> DoPickABTests(Ref<CMSABTesting> abTesting) override;

 private:
  bool IsSwitchedOn() const;

  const bool isUnattended;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<DeveloperSettings> developerSettings;
  Inject<EngineFactory> engineFactory;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<MainMenuScenePreloader> mainMenuScenePreloader;
};

}  // namespace lumaro
