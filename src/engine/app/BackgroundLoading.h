#pragma once
#include "core/objects/Static.h"
#include "core/tasks/OnWorker.h"

namespace engine {

// true: large files are read and decoded on another thread, so that no frame waits for them. The main loop sets this if
// the game runs in real time. Otherwise files are read at once, so that every run takes the same number of frames.
inline Static<bool> loadsInBackground;

namespace detail {

template <class T>
Task<T> AtOnce(std::function<T()> work) {
  co_return work();
}

// The work may read data of the task that waits for it. So if this task is stopped, it first waits for the other
// thread.
struct WorkInProgress {
  bool isDone = false;
  ~WorkInProgress() {
    if (!isDone) WaitForIdleWorkers();
  }
};

template <class T>
Task<T> InBackground(std::function<T()> work) {
  WorkInProgress inProgress;
  T result = co_await OnWorker(std::move(work));
  inProgress.isDone = true;
  co_return result;
}

}  // namespace detail

// Like OnWorker, but the work may also read bytes that an object holds, as long as the caller keeps that object.
template <class F>
auto LoadInBackground(F work) -> Task<std::invoke_result_t<F&>> {
  using Result = std::invoke_result_t<F&>;
  return *loadsInBackground ? detail::InBackground<Result>(std::move(work)) : detail::AtOnce<Result>(std::move(work));
}

}  // namespace engine
