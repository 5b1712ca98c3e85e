#pragma once
#include "game/ui/motion/AnimSequencer.h"

namespace lumaro {

// Counts how many states need each object. An object is active while this number is above 0.
class VisibleObjects final : public Object {
 public:
  void Forget(const std::vector<Ref<SceneObject>>& objects);  // resets their counts to 0
  void Count(const std::vector<Ref<SceneObject>>& objects, int change);

 private:
  std::unordered_map<int, int> counts;  // the keys are instance ids
};

// A state of a FlowMultiToggle. Its animation plays forwards when the state is switched on, and backwards when it is
// switched off. While it plays, the objects of both lists are active, so that they can fade into each other.
class FlowMultiToggleEntry final : public AuthoredValue {
 public:
  std::string name = "State";
  Ref<AnimSequencer> sequencer;  // null: changes without an animation
  bool skipForwardsAnim = false, skipBackwardsAnim = false;
  float forwardsTimeScale = 1, backwardsTimeScale = 1;
  std::vector<Ref<SceneObject>> activeWhileOn, activeWhileOff;

  bool IsOn() const { return isOn; }
  void SetIsOn(bool value) {
    if (std::exchange(isOn, value) != value && OnChanged) OnChanged();
  }

  // ---- Used by the toggle
  Callback<> OnChanged;  // without it, a change takes effect in the next Update
  void Initialise(const Ref<VisibleObjects>& shared);
  void OnEnable();                 // called first for all entries,
  void OnPostEnable() { Show(); }  // then this for all entries, because they share the counts
  void Update();
  void ShowAtOnce();  // without the animation
  void Validate();    // only the toggle may play the animation

 private:
  void Show();  // activates the objects for the current state
  void ShowBoth() const;
  void StandStill() const;

  Ref<VisibleObjects> objects;           // null before Initialise
  bool isOn = false, currentOn = false;  // the requested state, and the state that was last applied
  bool isChanging = false, holdsOn = false, holdsOff = false;

 public:
  using Authored =
      Fields<AuthoredValue, &FlowMultiToggleEntry::name, &FlowMultiToggleEntry::isOn, &FlowMultiToggleEntry::sequencer,
             &FlowMultiToggleEntry::skipForwardsAnim, &FlowMultiToggleEntry::forwardsTimeScale,
             &FlowMultiToggleEntry::skipBackwardsAnim, &FlowMultiToggleEntry::backwardsTimeScale,
             &FlowMultiToggleEntry::activeWhileOn, &FlowMultiToggleEntry::activeWhileOff>;
};

}  // namespace lumaro
