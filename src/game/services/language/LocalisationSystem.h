#pragma once
#include "core/tasks/TaskRunner.h"

namespace lumaro {

class DeviceSettings;
class LoadingScreenController;
class LocalisedFonts;
class VantorAppAnalytics;
struct LocalisationChangedEvent;
struct RestartEvent;

// The player's choice of language. A running session never changes it: the choice is remembered, the session begins
// anew, and the new one fetches the texts and fonts of that language before it shows anything.
class LocalisationSystem final : public Object {
 public:
  void SetNewLanguage(const std::string& languageId, bool showLoadingScreen = true);

  // By the session's start and end.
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
  std::string activeLanguage = "en";  // of which the labels were last told
};

}  // namespace lumaro
