#pragma once
#include "engine/tween/Tweens.h"

namespace lumaro {

// Signals with names. Templates use these names, so sender and listener do not need to know each other.
template <class A>
class TaggedEvents {
 public:
  // Returns the signal with this name, and creates it if needed.
  Signal<A>& Of(const std::string& tag) {
    Ref<Signal<A>>& signal = signals[tag];
    if (!signal) signal = New<Signal<A>>();
    return *signal;
  }

  void Trigger(const std::string& tag, const A& value) {
    if (auto found = signals.find(tag); found != signals.end()) found->second->Dispatch(value);
  }
  // Calls one listener after the other, "interval" seconds apart. The first call is in the next frame. It ignores the
  // game's time scale.
  void TriggerWithInterval(const std::string& tag, float interval, const A& value) {
    float delay = 0;
    for (const AnyCallback& listener : Listeners(tag)) {
      auto later = New<Later>();
      later->listener = listener;
      later->value = value;
      CallLater(delay, {later, &Later::Tell}, /*unscaled=*/true);
      delay += interval;
    }
  }
  void TriggerOverDuration(const std::string& tag, float duration, const A& value) {
    const std::size_t count = Listeners(tag).size();
    if (count > 0) TriggerWithInterval(tag, duration / static_cast<float>(count), value);
  }

 private:
  struct Later final : Object {
    void Tell() { Callback<A>::Call(listener, value); }
    AnyCallback listener;
    A value{};
  };
  std::vector<AnyCallback> Listeners(const std::string& tag) const {
    auto found = signals.find(tag);
    return found == signals.end() ? std::vector<AnyCallback>() : found->second->GetInvocationList();
  }
  std::unordered_map<std::string, Ref<Signal<A>>> signals;
};

}  // namespace lumaro
