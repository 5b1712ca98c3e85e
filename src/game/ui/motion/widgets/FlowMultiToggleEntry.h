#pragma once
#include "game/ui/motion/AnimSequencer.h"

namespace lumaro {

// How many states want each object to be seen. It is seen while there is at least one.
class VisibleObjects final : public Object {
 public:
  void Forget(const std::vector<Ref<SceneObject>>& objects);  // they count anew
  void Count(const std::vector<Ref<SceneObject>>& objects, int change);
  void Clear() { counts.clear(); }

 private:
  std::unordered_map<int, int> counts;  // by instance id
};

// One state of a piece of UI, on or off. Its animation runs forwards when it is switched on and back when it is
// switched off; meanwhile the objects of both looks are seen, so that they can blend.
class FlowMultiToggleEntry final : public AuthoredValue {
 public:
  std::string name = "State";
  Ref<AnimSequencer> sequencer;  // none: it switches at once
  bool skipForwardsAnim = false, skipBackwardsAnim = false;
  float forwardsTimeScale = 1, backwardsTimeScale = 1;
  std::vector<Ref<SceneObject>> activeWhileOn, activeWhileOff;

  bool IsOn() const { return isOn; }
  void SetIsOn(bool value) { isOn = value; }  // shown with the next update

  // ---- By the toggle
  void Initialise(const Ref<VisibleObjects>& shared);
  void OnEnable();                 // all entries first,
  void OnPostEnable() { Show(); }  // then all again: they count their objects together
  void Update();
  void ShowAtOnce();  // without its animation
  void Validate();    // nobody else plays the animation

 private:
  void Show();  // the objects of its state, and no others
  void ShowBoth() const;
  void StandStill() const;

  Ref<VisibleObjects> objects;           // none until it is initialised
  bool isOn = false, currentOn = false;  // as it shall be, and as it was last acted on
  bool isChanging = false, holdsOn = false, holdsOff = false;

 public:
  using Authored =
      Fields<AuthoredValue, &FlowMultiToggleEntry::name, &FlowMultiToggleEntry::isOn, &FlowMultiToggleEntry::sequencer,
             &FlowMultiToggleEntry::skipForwardsAnim, &FlowMultiToggleEntry::forwardsTimeScale,
             &FlowMultiToggleEntry::skipBackwardsAnim, &FlowMultiToggleEntry::backwardsTimeScale,
             &FlowMultiToggleEntry::activeWhileOn, &FlowMultiToggleEntry::activeWhileOff>;
};

}  // namespace lumaro
