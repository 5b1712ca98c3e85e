#include "game/ui/motion/widgets/FlowMultiToggle.h"

#include "core/collections/ListQueries.h"

namespace lumaro {

FlowMultiToggleEntry* FlowMultiToggle::GetState(int index) const { return GetSafe(states, index).get(); }

FlowMultiToggleEntry* FlowMultiToggle::GetState(std::string_view name) const {
  for (auto& state : states)
    if (state->name == name) return state.get();
  return nullptr;
}

void FlowMultiToggle::OnAuthored() {
  std::erase_if(states, [](auto& state) { return !state; });
  FixStates();
  for (auto& state : states)
    if (autoValidateSequencers) state->Validate();
}

// Creates the states that GetFixedStates names. Keeps the settings from the template, and removes all other states.
void FlowMultiToggle::FixStates() {
  const std::vector<std::string_view> names = GetFixedStates();
  if (names.empty()) return;
  std::vector<Ref<FlowMultiToggleEntry>> fixed;
  for (std::string_view name : names) {
    Ref<FlowMultiToggleEntry> state = GetState(name);
    if (!state) state = New<FlowMultiToggleEntry>();
    state->name = name;
    fixed.push_back(state);
  }
  states = std::move(fixed);
}

void FlowMultiToggle::Initialise() {
  if (!std::exchange(initialised, true)) FixStates();  // needed for toggles that were created in code
  for (auto& state : states) {
    state->OnChanged = {this, [this, changed = state.get()] { Apply(*changed); }};
    state->Initialise(objects);
  }
}

void FlowMultiToggle::Setup() {
  if (initialised) return;
  Initialise();
  OnEnabled();
}

void FlowMultiToggle::OnEnabled() {
  if (autoInitialize) Initialise();
  for (auto& state : states) state->OnEnable();
  for (auto& state : states) state->OnPostEnable();
}

void FlowMultiToggle::OnLateUpdate() {
  for (auto& state : states) state->Update();
}

void FlowMultiToggle::Apply(FlowMultiToggleEntry& changed) {
  if (ActiveInHierarchy()) changed.Update();
  else changed.ShowAtOnce();  // an inactive object gets no updates that could finish the animation
}

}  // namespace lumaro
