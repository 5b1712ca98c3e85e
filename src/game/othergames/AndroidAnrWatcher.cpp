#include "game/othergames/AndroidAnrWatcher.h"

#include "engine/app/PlatformServices.h"
#include "engine/assets/SceneManager.h"

namespace lumaro {

static Static<Ref<AndroidAnrWatcher>> anrWatcher;

void AndroidAnrWatcher::StartAnrSupervisor(Callback<std::string> callback, int timeout, int pollInterval) {
  if (!*anrWatcher) {
    SceneObject* object = SceneObject::Create("AndroidAnrWatcher");
    KeepAcrossSceneLoads(*object);
    *anrWatcher = object->AddComponent<AndroidAnrWatcher>();
  }
  AndroidAnrWatcher& watcher = **anrWatcher;
  watcher.onReport = std::move(callback);
  watcher.timeoutSeconds = timeout;
  watcher.pollSeconds = pollInterval;
  watcher.Watch();
}

void AndroidAnrWatcher::StopAnrSupervisor() {
  if (*anrWatcher) DestroyImmediate((*anrWatcher)->Owner());
}

void AndroidAnrWatcher::Watch() const {
  PlatformServices::Current().vitals->WatchForHangs(pollSeconds * 1000, timeoutSeconds * 1000);
}

void AndroidAnrWatcher::OnUpdate() {
  const std::string report = PlatformServices::Current().vitals->HangReport();
  if (onReport && !report.empty()) onReport(report);
}

void AndroidAnrWatcher::OnAppPause(bool paused) {
  if (paused) PlatformServices::Current().vitals->StopWatching();
  else Watch();
}

void AndroidAnrWatcher::OnDestroyed() { PlatformServices::Current().vitals->StopWatching(); }

}  // namespace lumaro
