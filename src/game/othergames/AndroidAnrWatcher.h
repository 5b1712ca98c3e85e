#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Detects a blocked main thread with the platform's help, and reports it when the thread runs again.
// There is one watcher in the process. It pauses while the app is in the background, where no frames run.
class AndroidAnrWatcher final : public Component {
 public:
  // Times are in seconds. A second call keeps the watcher and replaces its callback.
  static void StartAnrSupervisor(Callback<std::string> callback, int timeout = 3, int pollInterval = 5);
  static void StopAnrSupervisor();

  void OnUpdate() override;
  void OnAppPause(bool paused) override;
  void OnDestroyed() override;
  using Authored = Fields<Component>;

 private:
  void Watch() const;

  Callback<std::string> onReport;
  int timeoutSeconds = 0;
  int pollSeconds = 0;
};

}  // namespace lumaro
