#pragma once
#include "engine/tween/Tweens.h"

namespace lumaro {

// Events known by a name that authors write, so that sender and listeners need not know each other.
template <class A>
class TaggedEvents {
 public:
  // Made on first use. Whoever listens adds to it and removes from it like any signal.
  Signal<A>& Of(const std::string& tag) {
    Ref<Signal<A>>& signal = signals[tag];
    if (!signal) signal = New<Signal<A>>();
    return *signal;
  }

  void Trigger(const std::string& tag, const A& value) {
    if (auto found = signals.find(tag); found != signals.end()) found->second->Dispatch(value);
  }
  // One listener after another, so many seconds apart, the first with the next frame. Stopped time does not hold them.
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
