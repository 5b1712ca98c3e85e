#include "game/componentlibrary/widgets/MultiToggleGroup.h"

namespace lumaro {

void MultiToggleGroup::AddToggle(const Ref<Toggle>& toggle) {
  if (std::ranges::count(toggles, toggle)) return;
  toggle->SetIsOn(false);
  toggle->OnValueChanged.Add({this, [this, toggle](bool) { HandleToggleChanged(*toggle); }});
  toggles.push_back(toggle);
}

std::vector<Ref<Toggle>> MultiToggleGroup::GetSelected() const {
  std::vector<Ref<Toggle>> selected;
  std::ranges::copy_if(
      toggles, std::back_inserter(selected), [](const Ref<Toggle>& toggle) { return toggle && toggle->IsOn(); });
  return selected;
}

void MultiToggleGroup::HandleToggleChanged(Toggle& toggle) {
  const int active = GetNumActiveToggles();
  if (toggle.IsOn() && active > maxActive) return toggle.SetIsOn(false);  // this calls the handler again
  for (const Ref<Toggle>& each : toggles)
    if (each && !each->IsOn()) each->SetInteractable(active < maxActive);
  OnToggleChange.Dispatch(&toggle);
}

}  // namespace lumaro
