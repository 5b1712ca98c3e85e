#include "game/devtools/qa/account/DevLoginLocationPicker.h"

#include "game/config/LoginPrefs.h"

namespace lumaro {

void DevLoginLocationPicker::OnStarted() {
  PopulateLocationDropdown();
  locationDropdown->OnValueChanged.Add(this, &DevLoginLocationPicker::DropdownChanged);
}

void DevLoginLocationPicker::PopulateLocationDropdown() {
  locationDropdown->options = {DEVICE_LOCATION};
  std::ranges::copy(locationOptions, std::back_inserter(locationDropdown->options));
  const auto chosen = std::ranges::find(locationOptions, LoginLocationPrefs::BaseLocationOverride());
  const bool isOffered = chosen != locationOptions.end();
  locationDropdown->SetValue(isOffered ? static_cast<int>(chosen - locationOptions.begin()) + 1 : 0);
  locationDropdown->RefreshShownValue();
}

void DevLoginLocationPicker::DropdownChanged(int value) {
  locationDropdown->RefreshShownValue();
  LoginLocationPrefs::SetBaseLocationOverride(value == 0 ? "" : locationOptions.at(value - 1));
}

}  // namespace lumaro
