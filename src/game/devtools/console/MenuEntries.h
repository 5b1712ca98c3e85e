#pragma once
#include "game/devtools/console/OVConsole.h"

namespace lumaro {

// The base of a service that adds entries to the console's menu. The entries are removed when the service's context
// ends, so that the next session or song can add its own.
//   class BoxCheats final : public MenuEntries {
//     void OnInjected() override { AddMenu("Cheats/Fill boxes", {this, &BoxCheats::Fill}); }
class MenuEntries : public Object, public IDiDestroyedHandler {
 public:
  void OnDiDestroyed() override {
    for (const std::string& path : std::exchange(paths, {})) OVConsole::RemoveMenu(path);
  }

 protected:
  void AddMenu(std::string_view path, Callback<> callback) { OVConsole::AddMenu(Remember(path), std::move(callback)); }
  void AddToggle(std::string_view path, Callback<> toggle, Func<bool> isOn) {
    OVConsole::AddToggle(Remember(path), std::move(toggle), std::move(isOn));
  }
  template <class T> void AddEnum(std::string_view path, Callback<T> setter, Func<T> getter) {
    OVConsole::AddEnum<T>(Remember(path), setter, getter);
  }
  template <class T> void AddList(std::string_view path, std::vector<T> items, Callback<T> setter, Func<T> getter) {
    OVConsole::AddList<T>(Remember(path), std::move(items), setter, getter);
  }

  // Call this in an entry that opens a screen, because the console would cover it.
  static void HideConsole() {
    if (OVConsole::Exists()) (*OVConsole::instance)->SetVisible(false);
  }
  static void ShowConsole() {
    if (OVConsole::Exists()) (*OVConsole::instance)->SetVisible(true);
  }

 private:
  std::string_view Remember(std::string_view path) {
    paths.emplace_back(path);
    return path;
  }

  std::vector<std::string> paths;
};

}  // namespace lumaro
