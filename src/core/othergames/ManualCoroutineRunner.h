#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "core/objects/Static.h"
#include "core/tasks/Task.h"
#include "core/time/DateTime.h"

namespace core {

// A task that continues only when its owner calls Next. When one of its functions awaits another, or returns to it,
// that function continues with the next call. Waits for frames end with the next call, too.
class ManualCoroutine {
 public:
  static inline Static<float> timeDelta;  // seconds between the last two steps of the task that was stepped last

  ManualCoroutine() = default;
  ManualCoroutine(const ManualCoroutine&) = delete;
  void Play(Task<> enumerator);
  bool Next();  // false when the task has ended. Its exception reaches the caller.

 private:
  Task<> task;
  detail::TaskProgress progress;
  std::optional<DateTime> lastTime;
};

// Steps tasks where no frame loop runs, such as in the preview of an editor.
class ManualCoroutineRunner {
 public:
  void Play(Task<> routine);  // the task begins with the next Update
  bool Update();              // steps each task once; returns whether any is left
  void Clear() { activeManualCoroutines.clear(); }
  int ActiveCount() const { return static_cast<int>(activeManualCoroutines.size()); }
  bool IsFinished() const { return activeManualCoroutines.empty(); }

 private:
  std::vector<std::shared_ptr<ManualCoroutine>> activeManualCoroutines;
};

}  // namespace core
