#pragma once
#include "core/tasks/TaskRunner.h"

namespace lumaro {

class DeviceSettings;
class LoadingScreenController;
class LocalisedFonts;
class VantorAppAnalytics;
struct LocalisationChangedEvent;
struct RestartEvent;

// The player's language. It never changes during a session: the new language is stored and the session restarts. The
// next session loads the texts and fonts of that language first.
class LocalisationSystem final : public Object {
 public:
  void SetNewLanguage(const std::string& languageId, bool showLoadingScreen = true);

  // Called at the session's start and end.
  void OnBeforeCMSDownload();
  Task<> Initialise();
  void ResetForRestart();

 private:
  Task<> FlushAndRestartTask(bool showLoadingScreen);

  Inject<LocalisedFonts> localisedFonts;
  Inject<Signal<LocalisationChangedEvent>> localisationChangedEvent;
  Inject<Signal<RestartEvent>> restartDispatcher;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LoadingScreenController> loadingScreen{optional};
  Inject<VantorAppAnalytics> analytics{optional};
  Inject<DeviceSettings> deviceSettings;
  std::string activeLanguage = "en";  // the language of the labels
};

}  // namespace lumaro
