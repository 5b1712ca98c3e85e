#pragma once
#include "core/storage/PrefsStorage.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

class AppContextFeatureFlags;
struct PauseResumeOrRestartEvent;

// Stores the app's current activity on the device, and removes it when the app ends normally. If it is still there at
// the next start, the app has crashed, which is reported to the log collector. Crashes and hangs that the system has
// recorded are reported too.
class AppCrashDetection final : public Component {
 public:
  static constexpr const char *KEY_ACTIVITY_NAME = "crashDetection_activityName",
                              *KEY_ACTIVITY_TIME_SECS = "crashDetection_time";
  static constexpr int IgnoreAfterSeconds = 600;

  void MarkUserActivity(const std::string& activityName);  // does nothing while the app is in the background

  void OnInjected() override;
  void OnAppQuit() override { MarkAppPausedOrEnded(); }
  void OnDestroyed() override { MarkAppPausedOrEnded(); }

 private:
  struct Activity {
    std::string name;  // empty if the last run has ended normally
    int secondsAgo = 0;
  };
  void MarkAppPausedOrEnded();
  void OnPauseResumeOrRestart(const PauseResumeOrRestartEvent& event);
  bool SendIfAndroidANRCrashFound(const Activity& last);
  void SendIfCrashedLastTime(const Activity& last);
  Task<> Report(std::string message, Activity last, int errorCode);

  Inject<AppContextFeatureFlags> featureFlags;
  Inject<IPrefsStorage> prefs;
  Inject<Signal<PauseResumeOrRestartEvent>> pauseResumeOrRestart;
  bool paused = false;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
