#pragma once
#include <algorithm>
#include <vector>

#include "core/objects/Ref.h"

namespace core {

// Objects that listen through an interface. They are told in the order in which they were added, and one that was added
// twice is told twice. A listener is removed by itself when it is destroyed or when its context ends.
//   Listeners<IStreakListener> listeners;
//   listeners.Tell([&](IStreakListener& each) { each.OnStreak(streak); });
// Listeners can be added and removed during Tell. Added ones are told from the next time on.
template <class T>
class Listeners {
 public:
  void Add(T* listener) {
    if (!listener) return;
    if (list.size() == list.capacity()) ForgetEnded();  // before the list grows
    list.push_back(listener);
  }
  void Remove(const T* listener) {  // only the latest, if it was added twice
    const auto found = std::find(list.rbegin(), list.rend(), listener);
    if (found == list.rend() || !listener) return;
    if (callsUnderWay > 0) *found = nullptr;
    else list.erase(std::next(found).base());
  }
  void Clear() { std::ranges::fill(list, nullptr); }
  bool Contains(const T* listener) const { return std::find(list.begin(), list.end(), listener) != list.end(); }
  bool Empty() const { return std::ranges::none_of(list, CanBeTold); }

  template <class F>
  void Tell(F&& tell) {
    {
      const Call call{++callsUnderWay};
      for (std::size_t i = 0, count = list.size(); i < count; ++i)
        if (CanBeTold(list[i])) tell(*Ref<T>(list[i]));
    }
    ForgetEnded();
  }

 private:
  struct Call {
    int& count;
    ~Call() { --count; }
  };
  static bool CanBeTold(const Weak<T>& listener) { return listener && listener.Whole()->GetLife().CanBeCalled(); }
  void ForgetEnded() {
    if (callsUnderWay == 0) std::erase_if(list, [](const Weak<T>& each) { return !CanBeTold(each); });
  }

  std::vector<Weak<T>> list;
  int callsUnderWay = 0;
};

}  // namespace core
