#pragma once
#include "engine/ui/Toggle.h"

namespace lumaro {

// A group of toggles with a limit for how many can be on. When the limit is reached, the others are disabled.
class MultiToggleGroup final : public Component {
 public:
  Signal<Toggle*> OnToggleChange;
  void AddToggle(const Ref<Toggle>& toggle);  // switches the toggle off
  std::vector<Ref<Toggle>> GetSelected() const;
  int GetNumActiveToggles() const { return static_cast<int>(GetSelected().size()); }

 private:
  void HandleToggleChanged(Toggle& toggle);
  int maxActive = 1;
  std::vector<Ref<Toggle>> toggles;

 public:
  using Authored = Fields<Component, &MultiToggleGroup::maxActive>;
};

// Switches on the first of several tabs.
class DefaultTab final : public Component {
 public:
  void OnCreated() override {
    if (activateOnAwake) defaultTab->SetIsOn(true);
  }
  void OnStarted() override {
    if (activateOnStart) defaultTab->SetIsOn(true);
  }
  void OnEnabled() override {
    if (activateOnEnable) defaultTab->SetIsOn(true);
  }

 private:
  Ref<Toggle> defaultTab;
  bool activateOnAwake = false, activateOnStart = true, activateOnEnable = false;

 public:
  using Authored = Fields<Component, &DefaultTab::defaultTab, &DefaultTab::activateOnAwake,
                          &DefaultTab::activateOnStart, &DefaultTab::activateOnEnable>;
};

}  // namespace lumaro
