#pragma once

namespace lumaro {

// Who follows a load, in the order of asking. Somebody may stand in it twice, and is told twice.
template <class Listener>
class ListenerList {
 public:
  void Add(Listener* listener) {
    if (listener) listeners.push_back(listener);
  }
  void Remove(const Listener* listener) {  // once
    auto found = std::ranges::find_if(listeners, [&](const auto& each) { return each == listener; });
    if (found != listeners.end()) listeners.erase(found);
  }
  void Clear() { listeners.clear(); }
  bool Empty() const { return listeners.empty(); }
  // Also those who join meanwhile.
  template <class F>
  void ForEach(F&& tell) {
    for (std::size_t i = 0; i < listeners.size(); ++i)
      if (Ref<Listener> each = listeners[i]) tell(each.get());
  }

 private:
  std::vector<Ref<Listener>> listeners;
};

}  // namespace lumaro
