#pragma once
#include "core/tasks/TaskRunner.h"
#include "engine/app/EngineLog.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/services/errors/LumaroErrorIncident.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

class AppPauseResumeRestartDetection;
class LoadingScreenController;

// Handles every error that ends the session, including uncaught exceptions. The session ends at once. The next session
// starts with a popup that explains the error, and the popup's button starts the game again.
//   errors->Throw(New<LumaroErrorIncident>(19, "", "Failed to load the music"));
class ErrorHandling final : public Object {
 public:
  void Throw(const Ref<LumaroErrorIncident>& incident);  // only the first error counts, because it may cause others
  void ThrowNonCritical(const std::string& localString, int errorCode) {
    Throw(LumaroErrorIncident::Expected(errorCode, localString));
  }

  bool HasQueuedIncident() const { return bool(QueuedIncident); }
  bool ShowQueuedError();  // called at the start of a session; returns false if there was no error
  // Shows the popup without ending the session. The popup's button still ends it.
  void JustShowErrorPopup(const Ref<LumaroErrorIncident>& incident, bool onlyShowIfSpecificExists);

  // The next session starts with this error. Unlike Throw, setting it does not end the current session.
  Ref<LumaroErrorIncident> QueuedIncident;

  int ErrorDialogShownCount() const { return errorDialogShownCount; }
  void ResetErrorDialogShown() { errorDialogShownCount = 0; }

  // Creates a bug report and opens the share sheet. The callback receives the sheet's answers.
  void SendBugReport(Callback<std::vector<std::string>> onShareComplete = {});

  struct TranslationStruct {
    SwayLangTranslator *DescriptionLoc = nullptr, *TitleLoc = nullptr, *ButtonLoc = nullptr;
  };
  TranslationStruct GetErrorTranslations(int errorCode) const;
  config::ErrorToPopupMappingTemplate* FindPopupForError(int errorCode) const;  // null: the default popup is used

  void OnInjected() override;

 private:
  void HandleEngineLog(const EngineLogMessage& message);
  void ShowIncident(const LumaroErrorIncident& incident);

  Inject<Signal<RestartEvent>> restartSignal;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<AppPauseResumeRestartDetection> appPauseResumeRestartDetection;
  Inject<ICoroutineRunner> appCoroutineRunner;
  int errorDialogShownCount = 0;
};

}  // namespace lumaro
