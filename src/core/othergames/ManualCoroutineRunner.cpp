#include "core/othergames/ManualCoroutineRunner.h"

#include <algorithm>

#include "core/time/Clock.h"

namespace core {

void ManualCoroutine::Play(Task<> enumerator) {
  task = std::move(enumerator);
  progress = {};
  progress.pausesBetweenFunctions = true;
  if (task) task.function.promise().StartIn(progress, task.function, nullptr);
}

bool ManualCoroutine::Next() {
  const DateTime now = SystemClock::Read();
  if (lastTime) *timeDelta = static_cast<float>((now - *lastTime).TotalSeconds());
  lastTime = now;
  if (!progress.innermost || !progress.innermost->MayGoOn()) return false;
  if (progress.wait.kind == detail::TaskWait::Result && !*progress.wait.hasResult) return true;
  progress.wait = {};
  progress.innermost->Resume();
  if (progress.innermost) return true;
  task.function.promise().RethrowFailure();
  return false;
}

void ManualCoroutineRunner::Play(Task<> routine) {
  activeManualCoroutines.push_back(std::make_shared<ManualCoroutine>());
  activeManualCoroutines.back()->Play(std::move(routine));
}

bool ManualCoroutineRunner::Update() {
  auto& active = activeManualCoroutines;
  // A task may call Play or Clear. This copy of the list keeps it alive until its step has ended.
  for (const auto& each : std::vector(active))
    if (std::ranges::find(active, each) != active.end() && !each->Next()) std::erase(active, each);
  return !active.empty();
}

}  // namespace core
