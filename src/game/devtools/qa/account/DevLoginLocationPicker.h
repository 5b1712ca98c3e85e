#pragma once
#include "engine/ui/Dropdown.h"

namespace lumaro {

// Selects the country that the server uses for this player. It takes effect at the next login.
class DevLoginLocationPicker final : public Component {
 public:
  // The server finds the country from the player's address.
  static constexpr const char* DEVICE_LOCATION = "IP Location";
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
