#pragma once

namespace lumaro {

// Listeners of a load, in the order in which they were added. A listener can be added twice; it is then called twice.
template <class Listener>
class ListenerList {
 public:
  void Add(Listener* listener) {
    if (listener) listeners.push_back(listener);
  }
  void Remove(const Listener* listener) {  // removes it only once
    auto found = std::ranges::find_if(listeners, [&](const auto& each) { return each == listener; });
    if (found != listeners.end()) listeners.erase(found);
  }
  void Clear() { listeners.clear(); }
  bool Empty() const { return listeners.empty(); }
  // Also calls listeners that are added during the loop.
  template <class F>
  void ForEach(F&& tell) {
    for (std::size_t i = 0; i < listeners.size(); ++i)
      if (Ref<Listener> each = listeners[i]) tell(each.get());
  }

 private:
  std::vector<Ref<Listener>> listeners;
};

}  // namespace lumaro
