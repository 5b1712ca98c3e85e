#include "game/devtools/console/setup/ConsoleInputLock.h"

#include "game/app/logging/GameLogging.h"
#include "game/devtools/console/OVConsole.h"
#include "game/ui/input/InteractionLocker.h"

namespace lumaro {

void ConsoleInputLock::OnInjected() {
  (*OVConsole::instance)->OnVisiblityChanged.Add(this, &ConsoleInputLock::OnVisiblityChanged);
  eventBus->AddListener<InteractionLockStateChanged>(this, &ConsoleInputLock::OnLockChanged);
}

// Also clears the selection. Otherwise Enter would press the game's last tapped button behind the console.
void ConsoleInputLock::OnVisiblityChanged() {
  const OVConsole& console = **OVConsole::instance;
  if (!console.Visible()) eventSystem->SetEnabled(!interactionLocker->Locked());
  else if (!eventSystem->Selected() || !eventSystem->Selected()->GetComponentInParent<OVConsoleExternalUI>())
    eventSystem->Select(nullptr);
}

void ConsoleInputLock::OnLockChanged(const InteractionLockStateChanged&) { gameLogging->HandleOnVisiblityChanged(); }

}  // namespace lumaro
