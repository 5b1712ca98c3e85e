/*
 * Restarts the game through a signal of the app's container, or first resets the stored state.
 */
#include "game/app/AppContextUtils.h"

#include "engine/app/Application.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/Config.h"
#include "game/config/DeveloperSettings.h"

namespace lumaro {

void AppContextUtils::RestartApp() { Resolve<Signal<RestartEvent>>()->Dispatch({}); }

void AppContextUtils::WipeProfile() {
  if (!Application::IsDebugBuild()) {
    Logger::WarnCh("Game", "The profile is not wiped: that needs a developer build.");
    return;
  }
  EnginePlayerPrefsStorage& prefs = *Resolve<EnginePlayerPrefsStorage>();
  prefs.DeleteAll();
  prefs.Save();
  Resolve<DeveloperSettings>()->RefreshCaches();
  Config::Handles().ResetConfigs();
  // Comes last, so that the restarted game finds the emptied preferences and the reset
  // configuration.
  RestartApp();
}

}  // namespace lumaro
