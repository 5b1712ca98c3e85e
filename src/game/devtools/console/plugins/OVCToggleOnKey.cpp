#include "game/devtools/console/plugins/OVCToggleOnKey.h"

#include "game/devtools/console/OVConsole.h"

namespace lumaro {

OVCToggleOnKey* OVCToggleOnKey::RegisterToConsole() {
  return OVConsole::Exists() ? &(*OVConsole::instance)->RegisterPlugin<OVCToggleOnKey>() : nullptr;
}

void OVCToggleOnKey::OnUpdate() {
  const bool wasHeld = std::exchange(held, Keyboard::IsDown(key));
  if (!Keyboard::WentDown(key)) return;
  Keyboard::ForgetWritten();
  if (wasHeld) return;  // the system repeats the key press while the key is held
  OVConsole& console = *GetComponent<OVConsole>();
  console.SetVisible(!console.Visible());
}

}  // namespace lumaro
