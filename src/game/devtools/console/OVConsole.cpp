#include "game/devtools/console/OVConsole.h"

#include "engine/app/Application.h"
#include "engine/app/EngineLog.h"
#include "engine/app/FrameTurns.h"
#include "engine/assets/SceneManager.h"
#include "game/devtools/console/OVConsoleToast.h"
#include "game/devtools/console/menu/MenuItemExtensions.h"
#include "game/devtools/console/plugins/OVCInspector.h"

namespace lumaro {

static constexpr int kLogLevelCount = static_cast<int>(LogLevel::Error) + 1;

OVConsole& OVConsole::Start(bool visible) {
  if (Exists()) return **instance;
  if (!OVConsoleLogger::Instance())
    EngineLog::Write(
        EngineLogKind::Error,
        "OVConsoleLogger is not initialised, please use Logger.Init and make sure you have a OVConsoleLogger as one of "
        "the LogHandlers before you try and start, or this just won't work. Or just pass in the OVConsoleLogger "
        "instance to use");
  OVConsole& console = *SceneObject::Create("OVConsole")->AddComponent<OVConsole>();
  console.SetVisible(visible);
  *isEditor = Application::IsDebugBuild();
  return console;
}

void OVConsole::OnCreated() {
  if (!Exists()) {
    *instance = this;
    *IDeveloperConsole::Current = this;
  }
  RegisterPlugin<OVCInspector>();
  RegisterPlugin<OVConsoleToast>();
  KeepAcrossSceneLoads(*Owner());
  Menu.AddButton("Clear", {this, &OVConsole::Clear});
  FrameTurns::At(Turn::SystemEvents).Add(this, &OVConsole::ShowIfAsked);
  Gui::SwitchOn();
}

void OVConsole::OnEnabled() {
  logger = OVConsoleLogger::Instance();
  if (logger) logger->SetChannelResponder(this);
  logScroll.Opened();
}

// ---- Showing

void OVConsole::SetVisible(bool value) {
  visible = value;
  SetEnabled(value);
  TellExternalUIs([this](OVConsoleExternalUI& view) { view.SetActive(visible, State()); });
  OnVisiblityChanged.Dispatch();
}

void OVConsole::ShowIfAsked() {
  if (std::exchange(showInNextFrame, false)) SetVisible(true);
}

void OVConsole::RaiseToast(LogEntryReference error) { GetComponent<OVConsoleToast>()->Raise(error); }

// Dismisses everything that refers to a log line, because the numbers of the lines start again.
void OVConsole::Clear() {
  if (!logger) return;
  logScroll.Follow();
  logger->Clear();
  GetComponent<OVConsoleToast>()->Dismiss();
  Defocus();
  SetSelectedLogOnExternalUIs({});
}

void OVConsole::Defocus() {
  if (std::exchange(drawGUIBodyHandler, nullptr)) logScroll.Follow();
}

// ---- Menu entries

// Also updates an open menu in the views. Otherwise its buttons would have the wrong indexes.
void OVConsole::ChangeMenu(const std::function<void(OVCustomMenu&)>& change) {
  const Ref<OVConsole> console = *instance;
  if (console) change(console->Menu);
  if (console && console->IsOpen(ConsoleMenu::Menu)) console->PushState();
}

void OVConsole::AddMenu(std::string_view name, Callback<> callback) {
  ChangeMenu([&](OVCustomMenu& menu) { menu.AddButton(name, callback); });
}

void OVConsole::AddToggle(std::string_view name, Callback<> toggleCallback, Func<bool> getterCallback) {
  ChangeMenu([&](OVCustomMenu& menu) { menu.AddToggle(name, toggleCallback, getterCallback); });
}

void OVConsole::RemoveMenu(std::string_view name) {
  ChangeMenu([&](OVCustomMenu& menu) {
    menu.Remove(name);
    (*instance)->TellExternalUIs(&OVConsoleExternalUI::MenuRemoved);
  });
}

bool OVConsole::ActivateMenu(std::string_view name) {
  bool found = false;
  ChangeMenu([&](OVCustomMenu& menu) { found = menu.Activate(name); });
  return found;
}

std::vector<std::string> OVConsole::MenuPaths() {
  std::vector<std::string> paths;
  ChangeMenu([&](OVCustomMenu& menu) { paths = menu.Paths(); });
  return paths;
}

// ---- The top menu and its sub-menus

void OVConsole::OnMenuSelection(int index) {
  if (index == static_cast<int>(ConsoleMenu::Hide)) return SetVisible(!visible);
  currentTopMenuIndex = index == currentTopMenuIndex ? -1 : index;
  if (IsOpen(ConsoleMenu::Menu)) Menu.PopToRoot();
  PushState();
}

void OVConsole::OnSubMenuClicked(int index) {
  if (IsOpen(ConsoleMenu::Channels)) {
    OnChannelClicked(index);
  } else if (IsOpen(ConsoleMenu::Levels)) {
    OnLevelClicked(index);
  } else if (IsOpen(ConsoleMenu::Menu)) {
    Menu.OnCurrentLinkClicked(index);
    PushState();
  }
}

void OVConsole::OnChannelClicked(int index) {
  if (!logger || index < 0 || index >= std::ssize(logger->Channels())) return;
  filter.ToggleChannel(logger->Channels()[index]);
  FilterChanged();
  PushState();
}

void OVConsole::OnLevelClicked(int index) {
  if (index < 0 || index >= kLogLevelCount) return;
  filter.viewingLevel = static_cast<LogLevel>(index);
  FilterChanged();
  PushState();
}

void OVConsole::SetSearchTerm(const std::string& searchTerm) {
  filter.searchTerm = searchTerm;
  FilterChanged();
}

void OVConsole::FilterChanged() {
  logScroll.ClearCache();
  TellExternalUIs([this](OVConsoleExternalUI& view) { view.RefreshLog(filter); });
}

void OVConsole::HandleChannelAdded(const std::string&) {
  if (IsOpen(ConsoleMenu::Channels)) PushState();
}

OVConsoleState OVConsole::State() const {
  OVConsoleState state{currentTopMenuIndex, {}, filter.searchTerm};
  if (IsOpen(ConsoleMenu::Channels)) state.Menu = ChannelItems();
  if (IsOpen(ConsoleMenu::Levels)) state.Menu = LevelItems();
  if (IsOpen(ConsoleMenu::Menu)) state.Menu = CustomMenuItems();
  return state;
}

std::vector<OVConsoleStateMenuItem> OVConsole::ChannelItems() const {
  std::vector<OVConsoleStateMenuItem> items;
  if (!logger) return items;
  for (const std::string& channel : logger->Channels()) {
    const int index = static_cast<int>(items.size());
    const bool on = filter.viewingChannels.empty() ? index == 0 : filter.HasChannel(channel);
    items.push_back({channel, on, OVConsoleStateMenuItem::VisualType::Toggle, index});
  }
  return items;
}

std::vector<OVConsoleStateMenuItem> OVConsole::LevelItems() const {
  std::vector<OVConsoleStateMenuItem> items;
  for (int index = 0; index < kLogLevelCount; ++index) {
    const auto level = static_cast<LogLevel>(index);
    const bool on = level == filter.viewingLevel;
    items.push_back({std::string(EnumName(level)), on, OVConsoleStateMenuItem::VisualType::Toggle, index});
  }
  return items;
}

std::vector<OVConsoleStateMenuItem> OVConsole::CustomMenuItems() const {
  using VisualType = OVConsoleStateMenuItem::VisualType;
  const IMenuItem& folder = Menu.GetCurrentMenuItem();
  std::vector<OVConsoleStateMenuItem> items;
  if (MenuItemExtensions::HasParent(folder)) items.push_back({.Text = "<<", .Visual = VisualType::ParentFolder});
  for (const Ref<IMenuItem>& child : folder.Children) {
    VisualType visual = child->ItemType() == MenuItemType::Toggle ? VisualType::Toggle : VisualType::Button;
    if (MenuItemExtensions::HasChildren(*child)) visual = VisualType::Folder;
    const int index = static_cast<int>(items.size());
    items.push_back({child->GetRawLinkName(), MenuItemExtensions::GetToggleValue(*child), visual, index, child});
  }
  return items;
}

// ---- External views

bool OVConsole::HasExternalUI() const {
  return std::ranges::any_of(externalUIs, [](const Weak<OVConsoleExternalUI>& view) { return bool(view); });
}

void OVConsole::AddExternalUI(OVConsoleExternalUI& externalUI) {
  if (std::ranges::count(externalUIs, &externalUI) > 0) return;
  externalUIs.emplace_back(&externalUI);
  externalUI.AddToolbarButtonListener({this, &OVConsole::OnExternalToolbarButton});
  externalUI.AddMenuButtonListener({this, &OVConsole::OnExternalMenuButton});
  externalUI.AddSearchTermChangedListener({this, &OVConsole::SetSearchTerm});
  externalUI.AddConsoleLogSelectedListener({this, &OVConsole::OnExternalLogSelected});
  externalUI.RefreshLog(filter);
  externalUI.SetActive(visible, State());
}

void OVConsole::RemoveExternalUI(OVConsoleExternalUI& externalUI) {
  if (std::erase(externalUIs, &externalUI) == 0) return;
  externalUI.RemoveToolbarButtonListener({this, &OVConsole::OnExternalToolbarButton});
  externalUI.RemoveMenuButtonListener({this, &OVConsole::OnExternalMenuButton});
  externalUI.RemoveSearchTermChangedListener({this, &OVConsole::SetSearchTerm});
  externalUI.RemoveConsoleLogSelectedListener({this, &OVConsole::OnExternalLogSelected});
}

void OVConsole::TellExternalUIs(const std::function<void(OVConsoleExternalUI&)>& tell) {
  // A copy, because a view may be removed in the loop.
  for (const Weak<OVConsoleExternalUI>& view : std::vector(externalUIs))
    if (view) tell(*view);
}

void OVConsole::PushState() {
  TellExternalUIs([this](OVConsoleExternalUI& view) { view.StateChanged(State()); });
}

void OVConsole::SetSelectedLogOnExternalUIs(LogEntryReference consoleLog) {
  TellExternalUIs([consoleLog](OVConsoleExternalUI& view) { view.LogSelected(consoleLog); });
}

void OVConsole::OnExternalToolbarButton(std::optional<ConsoleMenu> newConsoleMenu) {
  Defocus();
  OnMenuSelection(newConsoleMenu ? static_cast<int>(*newConsoleMenu) : -1);
}

void OVConsole::OnExternalLogSelected(LogEntryReference consoleLog) {
  if (consoleLog) OnLogSelectedHandler.Dispatch(consoleLog);
  else Defocus();
}

}  // namespace lumaro
