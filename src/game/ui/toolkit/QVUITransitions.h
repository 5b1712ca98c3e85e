#pragma once
#include "game/ui/toolkit/QVUITransition.h"

namespace lumaro {

// Beside a QVRootUI: covers the screen for whoever asks. All who ask while it is covered share one transition.
//   Ref<QVUITransitionLock> lock = root.Transitions().Show();   co_await lock->WaitForFadeIn();   ... lock->Release();
class QVUITransitions : public Component {
 public:
  Ref<QVUITransitionLock> Show(const std::string& name = {});  // a name without a template: to black
  // The result calls the callback, and then lets the transition go.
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

  // Of the current one; without one they do nothing.
  const Ref<QVUITransition>& Current() const { return current; }
  void SetText(const std::string& text, int layer = 0);
  float Progress() const { return current ? current->Progress() : 0; }
  void SetProgress(float share);
  void AddFakeProgress();  // for each frame: ever slower towards the end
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
