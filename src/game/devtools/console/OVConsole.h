#pragma once
#include "engine/scene/SceneObject.h"
#include "game/app/logging/IDeveloperConsole.h"
#include "game/devtools/console/OVCStyle.h"
#include "game/devtools/console/OVConsoleExternalUI.h"
#include "game/devtools/console/OVConsoleLogScroll.h"
#include "game/devtools/console/menu/OVCustomMenu.h"

namespace lumaro {

using OVCLogSelectedHandler = Signal<LogEntryReference>;
using OVCDrawBodyHandler = Callback<float, float, float>;  // width, height, scale

// The developer console. It shows the log with a filter, and the menu from which all other tools are opened.
// The console has two views. It draws the immediate-mode view itself with Gui, unless an external view is registered,
// such as the canvas view. Plug-ins are further components on the same object. Hiding the console only disables this
// component, so the plug-ins continue to run.
class OVConsole final : public Component, public IDeveloperConsole, public IChannelResponder {
 public:
  static constexpr int baseFontSize = 14;  // pixels at scale 1
  static inline Static<Ref<OVConsole>> instance;
  static inline Static<bool> isEditor;     // true on a developer's machine, where key bindings work and the scale is 1
  static inline Static<bool> ShowChannel;  // whether the immediate-mode view writes the channel of each line

  static OVConsole& Start(bool visible);  // returns the existing console if there is one
  static bool Exists() { return bool(*instance); }

  // Adds and removes menu entries by their paths, such as "dev/Set Email". Without a console these functions do
  // nothing.
  // A service of a session or a scene should use MenuEntries, which removes its entries again.
  static void AddMenu(std::string_view name, Callback<> callback);
  static void AddToggle(std::string_view name, Callback<> toggleCallback, Func<bool> getterCallback);
  template <class T> static void AddEnum(std::string_view name, Callback<T> setter, Func<T> getter) {
    ChangeMenu([&](OVCustomMenu& menu) { menu.AddEnum<T>(name, setter, getter); });
  }
  template <class T> static void AddList(
      std::string_view name, std::vector<T> items, Callback<T> setter, Func<T> getter) {
    ChangeMenu([&](OVCustomMenu& menu) { menu.AddList<T>(name, std::move(items), setter, getter); });
  }
  template <class T> static void AddArray(
      std::string_view name, std::span<const T> items, Callback<T> setter, Func<T> getter) {
    ChangeMenu([&](OVCustomMenu& menu) { menu.AddArray<T>(name, items, setter, getter); });
  }
  static void RemoveMenu(std::string_view name);
  static bool ActivateMenu(std::string_view name);  // false: there is no such entry
  static std::vector<std::string> MenuPaths();      // the paths of all entries that can be pressed
  OVCustomMenu Menu;

  bool Visible() const override { return visible; }
  void SetVisible(bool value) override;
  Signal<> OnVisiblityChanged;  // dispatched after every call of SetVisible
  void ShowInNextFrame() override { showInNextFrame = true; }
  void RaiseToast(LogEntryReference error) override;
  void Clear();  // clears the log

  // The state for the views, and the actions that the views report. Invalid indexes are ignored.
  OVConsoleState State() const;
  const LogFilter& Filter() const { return filter; }
  void OnMenuSelection(int index);  // a ConsoleMenu; -1 or the open menu's index closes the menu
  void OnChannelClicked(int index);
  void OnLevelClicked(int index);

  bool HasExternalUI() const;
  void AddExternalUI(OVConsoleExternalUI& externalUI);
  void RemoveExternalUI(OVConsoleExternalUI& externalUI);  // does not hide the view
  void SetSelectedLogOnExternalUIs(LogEntryReference consoleLog);

  // Functions for plug-ins.
  template <class T> T& RegisterPlugin() {
    T* present = GetComponent<T>();
    return present ? *present : *Owner()->AddComponent<T>();
  }
  OVCLogSelectedHandler OnLogSelectedHandler;
  void Focus(OVCDrawBodyHandler drawBodyHandler) {
    drawGUIBodyHandler = std::move(drawBodyHandler);
  }  // the handler draws in place of the log
  void Defocus();
  const OVCDrawBodyHandler& DrawGUIBodyHandler() const { return drawGUIBodyHandler; }
  const OVCStyle& Style();  // for the current scale
  void SetFont(const Ref<engine::Font>& value);
  float GetGuiScale() const;
  float GetMenuHeight(float scale);

  void HandleChannelAdded(const std::string& newChannel) override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;
  void OnGui() override;

 private:
  static void ChangeMenu(const std::function<void(OVCustomMenu&)>& change);
  void ShowIfAsked();
  bool IsOpen(ConsoleMenu menu) const { return currentTopMenuIndex == static_cast<int>(menu); }
  std::vector<OVConsoleStateMenuItem> ChannelItems() const;
  std::vector<OVConsoleStateMenuItem> LevelItems() const;
  std::vector<OVConsoleStateMenuItem> CustomMenuItems() const;
  void OnSubMenuClicked(int index);
  void FilterChanged();

  void TellExternalUIs(const std::function<void(OVConsoleExternalUI&)>& tell);
  void PushState();
  void OnExternalToolbarButton(std::optional<ConsoleMenu> newConsoleMenu);
  void OnExternalMenuButton(const OVConsoleStateMenuItem& menuItem) { OnSubMenuClicked(menuItem.Index); }
  void OnExternalLogSelected(LogEntryReference consoleLog);
  void SetSearchTerm(const std::string& searchTerm);

  // The immediate-mode view. These functions are in OVConsoleGui.cpp.
  void DrawGUI(float width, float height, float scale);
  void DrawTopBar(float width, float scale);
  void DrawSubMenu(float width, float scale);
  void DrawSearchField(float width);

  std::shared_ptr<OVConsoleLogger> logger;
  std::vector<Weak<OVConsoleExternalUI>> externalUIs;
  bool visible = true;
  bool showInNextFrame = false;
  int currentTopMenuIndex = -1;
  LogFilter filter;

  Ref<engine::Font> font;  // null: the font of OVConsoleConfig
  std::optional<OVCStyle> style;
  OVCDrawBodyHandler drawGUIBodyHandler;
  OVConsoleLogScroll logScroll;
  int menuItemWidth = 135;  // pixels at scale 1
  int BaseDPI = 100;        // the screen density at which the scale is 1

 public:
  using Authored = Fields<Component, &OVConsole::font, &OVConsole::menuItemWidth, &OVConsole::BaseDPI>;
};

}  // namespace lumaro
