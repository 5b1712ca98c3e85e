/*
 * Builds the developer console once the logging reports that it is initialised. The console starts
 * hidden, then gets its plugins, key bindings and menu entries, and is announced last, so that
 * listeners receive a complete one. The canvas view is an optional second interface. A menu toggle
 * creates and removes it, and it does not outlive this object.
 */
#include "game/devtools/console/setup/ConsoleStartup.h"

#include "game/app/logging/GameLogging.h"
#include "game/config/AppConfig.h"
#include "game/devtools/console/OVConsoleConfig.h"
#include "game/devtools/console/canvas/OVConsoleUI.h"
#include "game/devtools/console/plugins/OVCEmail.h"
#include "game/devtools/console/plugins/OVCKeyBinding.h"
#include "game/devtools/console/plugins/OVCToggleOnKey.h"
#include "game/devtools/console/plugins/OVCVisibleOnPress.h"
#include "game/devtools/console/plugins/OVPasswordEntry.h"

namespace lumaro {

static constexpr BuildSetting kConsolePasswordDigest{"CONSOLE_PASSWORD_DIGEST"};  // a result of OVPasswordEntry::Hash

void ConsoleStartup::OnInjected() { gameLogging->OnInitialised.Add(this, &ConsoleStartup::StartConsole); }

void ConsoleStartup::OnDiDestroyed() {
  // The view was instantiated by this object, so it is removed here. The base class still has to
  // do its own cleanup afterwards.
  RemoveCanvasView();
  MenuEntries::OnDiDestroyed();
}

void ConsoleStartup::StartConsole() {
  OVConsole& console = OVConsole::Start(/*visible=*/false);
  console.Menu.SetSorting(/*sortByDefault=*/true);
  console.OnVisiblityChanged.Add(gameLogging, &GameLogging::HandleOnVisiblityChanged);
  if (!opensOnError) gameLogging->HideConsoleOnError();
  RegisterPlugins();
  BindKeys();
  AddEntries();
  consoleStarted->Dispatch(&console);
}

void ConsoleStartup::RegisterPlugins() {
  OVCToggleOnKey::RegisterToConsole();
  OVCVisibleOnPress::RegisterToConsole();
  OVCEmail::RegisterToConsole(/*to=*/"", /*subject=*/"")->PostFormatter = &GameLogging::PostFormatter;
  // Without a digest in the build no gate is registered, and the console opens without a question.
  if (const std::string digest = kConsolePasswordDigest(); !digest.empty())
    OVPasswordEntry::RegisterHashedToConsole(digest, "Password");
}

void ConsoleStartup::BindKeys() {
  OVCKeyBinding::BindDown({Key::F1}, [] { OVCKeyBinding::Instance()->ToggleShowBindings(); }, "This map");
  // The entry is looked up by its path when the key is pressed, so it need not exist yet when the
  // key is bound.
  OVCKeyBinding::BindDown({Key::F2}, [] { OVConsole::ActivateMenu("QA/Overlay"); }, "QA overlay");
  OVCKeyBinding::BindDown({Key::F3}, [] { OVConsole::ActivateMenu("Performance/Monitor"); }, "Performance monitor");
}

void ConsoleStartup::AddEntries() {
  AddToggle("dev/Canvas view", {this, &ConsoleStartup::ToggleCanvasView}, {this, [this] { return bool(canvasView); }});
  AddToggle("dev/Show channels", [] { *OVConsole::ShowChannel ^= true; }, [] { return *OVConsole::ShowChannel; });
  AddToggle(
      "dev/Toast on error", [] { OVConsoleLogger::Instance()->ShowToastOnError ^= true; },
      [] { return OVConsoleLogger::Instance()->ShowToastOnError; });
  AddToggle(
      "dev/Stack traces", {this, [this] { gameLogging->SetStackTraceEnabled(!gameLogging->StackTraceEnabled()); }},
      {gameLogging, &GameLogging::StackTraceEnabled});
}

void ConsoleStartup::ToggleCanvasView() {
  if (canvasView) return RemoveCanvasView();
  const Ref<SceneObject> prefab = OVConsoleConfig::GetExternalUIPrefab();
  // `canvasView` stays empty here, so the menu toggle still shows the view as off.
  if (!prefab) return Logger::Warn("The resource OVConsoleConfig names no canvas view");
  canvasView = Instantiate(*prefab)->GetComponent<OVConsoleUI>();
  (*OVConsole::instance)->AddExternalUI(*canvasView);
}

void ConsoleStartup::RemoveCanvasView() {
  // The member is emptied first, so a second call returns early. The local reference keeps the
  // view reachable for the steps below.
  const Ref<OVConsoleUI> view = std::exchange(canvasView, nullptr);
  if (!view) return;
  // The console may already be gone when this object is destroyed. The view's scene object must be
  // destroyed in either case.
  if (OVConsole::Exists()) (*OVConsole::instance)->RemoveExternalUI(*view);
  Destroy(view->Owner());
}

}  // namespace lumaro
