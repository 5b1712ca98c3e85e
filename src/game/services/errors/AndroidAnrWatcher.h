#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Has the platform watch the main thread for hangs, and passes each report on once the thread runs again.
// There is one watcher in a process. It rests while the app is in the background, where no frames run.
class AndroidAnrWatcher final : public Component {
 public:
  // In seconds. A second start keeps the watcher and replaces its callback.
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
