#pragma once
#include "core/tasks/Waiting.h"

namespace lumaro::musickit {

// Sends a request only once, even if several callers wait for its answer:
//   if (request->Begin(onComplete)) AskThePhone();
template <class... TAnswer>
class SharedRequest final : public Object {
 public:
  Callback<TAnswer...> BeforeListeners;  // called for every request

  // An equal listener is called only once.
  void Add(const Callback<TAnswer...>& listener) {
    if (listener && std::ranges::find(listeners, listener) == listeners.end()) listeners.push_back(listener);
  }
  void Remove(const Callback<TAnswer...>& listener) { std::erase(listeners, listener); }
  // Returns true if no such request is running. The caller must then start it.
  bool Begin(const Callback<TAnswer...>& listener) {
    Add(listener);
    if (std::exchange(isRunning, true)) return false;
    ++count;
    return true;
  }
  // A listener may start the next request.
  void Complete(TAnswer... answer) {
    if (BeforeListeners) BeforeListeners(answer...);
    isRunning = false;
    for (const Callback<TAnswer...>& listener : std::exchange(listeners, {})) listener(answer...);
  }
  bool IsRunning() const { return isRunning; }
  int Count() const { return count; }

 private:
  std::vector<Callback<TAnswer...>> listeners;
  bool isRunning = false;
  int count = 0;  // the number of requests so far
};

// Completes the current request, unless it is completed earlier.
template <class... TAnswer>
Task<> CompleteAfter(float seconds, Ref<SharedRequest<TAnswer...>> request, std::type_identity_t<TAnswer>... answer) {
  const int mine = request->Count();
  co_await Wait(seconds);
  if (request->IsRunning() && request->Count() == mine) request->Complete(answer...);
}

}  // namespace lumaro::musickit
