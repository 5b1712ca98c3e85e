#pragma once
#include "core/prefs/PrefsStorage.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

class AppContextFeatureFlags;
struct PauseResumeOrRestartEvent;
struct Performance_AppStateChangedEvent;

// Keeps a note on the device of what the app is doing, and removes it whenever the app leaves in order. A note that is
// still there at the next start is a crash, and goes to the log collector; so does a crash or a hang that the system
// tells of.
class AppCrashDetection final : public Component {
 public:
  static constexpr const char *KEY_ACTIVITY_NAME = "crashDetection_activityName",
                              *KEY_ACTIVITY_TIME_SECS = "crashDetection_time";
  static constexpr int IgnoreAfterSeconds = 600;

  void MarkUserActivity(const std::string& activityName);  // nothing while the app is in the background

  void OnInjected() override;
  void OnAppQuit() override { MarkAppPausedOrEnded(); }
  void OnDestroyed() override { MarkAppPausedOrEnded(); }

 private:
  struct Activity {
    std::string name;  // empty: the last run has left in order
    int secondsAgo = 0;
  };
  void MarkAppPausedOrEnded();
  void OnPauseResumeOrRestart(const PauseResumeOrRestartEvent& event);
  void OnAppStateChanged(const Performance_AppStateChangedEvent& event);
  bool SendIfAndroidANRCrashFound(const Activity& last);
  void SendIfCrashedLastTime(const Activity& last);
  Task<> Report(std::string message, Activity last, int errorCode);

  Inject<AppContextFeatureFlags> featureFlags;
  Inject<IPrefsStorage> prefs;
  Inject<Signal<PauseResumeOrRestartEvent>> pauseResumeOrRestart;
  Inject<Signal<Performance_AppStateChangedEvent>> appStateChanged;
  bool paused = false;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
