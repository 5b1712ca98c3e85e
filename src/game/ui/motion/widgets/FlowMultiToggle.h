#pragma once
#include "game/ui/motion/widgets/FlowMultiToggleEntry.h"

namespace lumaro {

// A group of named states. Each can be on or off, and has its own animation and objects. Several can be on at the same
// time. An unknown state counts as off and cannot be switched on.
class FlowMultiToggle : public Component {
 public:
  int StateCount() const { return static_cast<int>(states.size()); }
  FlowMultiToggleEntry* GetState(int index) const;
  FlowMultiToggleEntry* GetState(std::string_view name) const;
  template <class E> requires std::is_enum_v<E> FlowMultiToggleEntry* GetState(E state) const {
    return GetState(static_cast<int>(state));
  }
  template <class Key> bool GetStateActive(Key key) const { return GetState(key) && GetState(key)->IsOn(); }
  template <class Key> void SetStateActive(Key key, bool value) {
    if (FlowMultiToggleEntry* state = GetState(key)) state->SetIsOn(value);
  }
  void ShowOnly(std::string_view name) {
    for (int index = 0; index < StateCount(); ++index) SetStateActive(index, GetState(index)->name == name);
  }
  template <class Key> bool IsTransitioning(Key key) const {
    const FlowMultiToggleEntry* state = GetState(key);
    return state && state->sequencer && state->sequencer->IsPlaying();
  }
  void Add(const Ref<FlowMultiToggleEntry>& state) { states.push_back(state); }
  void Setup();  // only needed if the toggle is used before it was first enabled

  void OnAuthored() override;
  void OnEnabled() override;
  void OnLateUpdate() override;

 protected:
  // the names of all states; empty: the template defines them
  virtual std::vector<std::string_view> GetFixedStates() const { return {}; }

 private:
  void FixStates();
  void Initialise();
  void Apply(FlowMultiToggleEntry& changed);

  std::vector<Ref<FlowMultiToggleEntry>> states;
  bool autoInitialize = true, autoValidateSequencers = true;
  bool initialised = false;
  Ref<VisibleObjects> objects = New<VisibleObjects>();

 public:
  using Authored = Fields<Component, &FlowMultiToggle::states, &FlowMultiToggle::autoInitialize,
                          &FlowMultiToggle::autoValidateSequencers>;
};

// Has one state for each value of an enum:  class MenuTabState final : public TypedFlowMultiToggle<MenuTab> {};
template <class T>
class TypedFlowMultiToggle : public FlowMultiToggle {
 protected:
  std::vector<std::string_view> GetFixedStates() const override {
    std::vector<std::string_view> names;
    while (!EnumName(static_cast<T>(names.size())).empty()) names.push_back(EnumName(static_cast<T>(names.size())));
    return names;
  }

 public:
  using Authored = Fields<FlowMultiToggle>;
};

}  // namespace lumaro
