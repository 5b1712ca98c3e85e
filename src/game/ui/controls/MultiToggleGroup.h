#pragma once
#include "engine/ui/Toggle.h"

namespace lumaro {

// Toggles of which only so many can be on. Once they are, the others cannot be touched.
class MultiToggleGroup final : public Component {
 public:
  Signal<Toggle*> OnToggleChange;
  void AddToggle(const Ref<Toggle>& toggle);  // it begins off
  std::vector<Ref<Toggle>> GetSelected() const;
  int GetNumActiveToggles() const { return static_cast<int>(GetSelected().size()); }

 private:
  void HandleToggleChanged(Toggle& toggle);
  int maxActive = 1;
  std::vector<Ref<Toggle>> toggles;

 public:
  using Authored = Fields<Component, &MultiToggleGroup::maxActive>;
};

// Switches the first of several tabs on.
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
