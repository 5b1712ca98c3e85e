#pragma once
#include "game/config/PlayerPrefKeyItem.h"
#include "game/devtools/console/MenuEntries.h"

namespace lumaro {

class DeveloperSettings;

// Adds a menu entry under "Settings" for each developer setting in DeveloperSettings that the game reads. For a new
// setting, add a line to OnInjected.
class DebugSettingsEntries final : public MenuEntries {
 public:
  void OnInjected() override;

 private:
  void Add(std::string_view name, PlayerPrefKeyItem<bool>& item);
  template <class T> requires std::is_enum_v<T> void Add(std::string_view name, PlayerPrefKeyItem<T>& item);
  template <class T> void Add(std::string_view name, PlayerPrefKeyItem<T>& item, std::vector<T> values);

  Inject<DeveloperSettings> settings;
};

}  // namespace lumaro
