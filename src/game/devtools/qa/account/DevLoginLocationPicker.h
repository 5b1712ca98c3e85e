#pragma once
#include "engine/ui/Dropdown.h"

namespace lumaro {

// Chooses the country that the server takes the player to be in, from the next login on.
class DevLoginLocationPicker final : public Component {
 public:
  static constexpr const char* DEVICE_LOCATION = "IP Location";  // no override
  void OnStarted() override;

 private:
  void PopulateLocationDropdown();
  void DropdownChanged(int value);

  std::vector<std::string> locationOptions;
  Ref<Dropdown> locationDropdown;

 public:
  using Authored =
      Fields<Component, &DevLoginLocationPicker::locationOptions, &DevLoginLocationPicker::locationDropdown>;
};

}  // namespace lumaro
