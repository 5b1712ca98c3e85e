#pragma once
#include "game/devtools/console/MenuEntries.h"

namespace lumaro {

class GameLogging;
class OVConsoleUI;

// Starts the console as soon as the game's log exists. The console is hidden at first. This class also registers the
// plug-ins, binds the keys, and creates the canvas view.
class ConsoleStartup final : public MenuEntries {
 public:
  explicit ConsoleStartup(bool opensOnFirstError) : opensOnError(opensOnFirstError) {}
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void StartConsole();
  void RegisterPlugins();
  void BindKeys();
  void AddEntries();
  void ToggleCanvasView();
  void RemoveCanvasView();

  Inject<GameLogging> gameLogging;
  Inject<Signal<OVConsole*>> consoleStarted;
  const bool opensOnError;
  Ref<OVConsoleUI> canvasView;
};

}  // namespace lumaro
