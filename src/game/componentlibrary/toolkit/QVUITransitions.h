#pragma once
#include "game/componentlibrary/toolkit/QVUITransition.h"

namespace lumaro {

// Covers the screen during transitions. It belongs on the object of a QVRootUI. While the screen is covered, all
// callers share one transition.
//   Ref<QVUITransitionLock> lock = root.Transitions().Show();   co_await lock->WaitForFadeIn();   ...
//   lock->Release();
class QVUITransitions : public Component {
 public:
  Ref<QVUITransitionLock> Show(const std::string& name = {});  // an unknown name fades to black
  // Returns a callback that calls the given one and then releases the transition.
  template <class T> Callback<T> ShowUntil(Callback<T> callback, const std::string& name = {}) {
    return {this, [callback, lock = Show(name)](T value) {
              if (callback) callback(value);
              lock->Release();
            }};
  }
  void ReleaseAllLocks();

  void RegisterDefaultTransition(const Ref<QVUITransition>& prefab) { RegisterTransitionType(prefab, {}); }
  void RegisterTransitionType(const Ref<QVUITransition>& prefab, const std::string& name) {
    typeToPrefabMap[name] = prefab;
  }

  // These functions use the current transition. Without one, they do nothing.
  const Ref<QVUITransition>& Current() const { return current; }
  void SetText(const std::string& text, int layer = 0);
  float Progress() const { return current ? current->Progress() : 0; }
  void SetProgress(float share);
  void AddFakeProgress();  // call this in each frame; the bar gets slower towards the end
  void FastForward();

  QVUITranstionState State() const { return current ? current->State() : QVUITranstionState::FadedOut; }
  bool FadingIn() const { return State() == QVUITranstionState::FadingIn; }
  bool FadingOut() const { return State() == QVUITranstionState::FadingOut; }
  bool FadedOut() const { return State() == QVUITranstionState::FadedOut; }
  bool Transitioning() const { return current && current->Transitioning(); }

  using Authored = Fields<Component>;

 private:
  Ref<QVUITransition> current;
  OrderedMap<std::string, Ref<QVUITransition>> typeToPrefabMap;
};

}  // namespace lumaro
