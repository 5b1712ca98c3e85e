#pragma once
#include <chrono>
#include <future>

#include "core/tasks/TaskRunner.h"

namespace core {

// Between a std::future, which libraries return, and a task, which runs once a frame.

// Lets a task wait for a future. Its exception arrives here, too. A deferred future runs at once.
//   const Answer answer = co_await ToEnumerator(library.Ask());
template <class T>
Task<T> ToEnumerator(std::future<T> task) {
  while (task.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) co_await NextFrame();
  co_return task.get();
}

namespace detail {
template <class T>
Task<> Fulfil(std::promise<T> source, Task<T> enumerator) {
  try {
    if constexpr (std::is_void_v<T>) {
      co_await enumerator;
      source.set_value();
    } else {
      source.set_value(co_await enumerator);
    }
  } catch (...) {
    source.set_exception(std::current_exception());
  }
}
}  // namespace detail

// Starts a task, and returns a future with its result or its exception. A task that is stopped gives the exception
// std::future_error. Never block the main thread on the future, because the task could not go on.
template <class T>
std::future<T> ToTask(Task<T> enumerator, ICoroutineRunner& runner) {
  std::promise<T> source;
  std::future<T> task = source.get_future();
  runner.StartCoroutine(detail::Fulfil(std::move(source), std::move(enumerator)));
  return task;
}

}  // namespace core
