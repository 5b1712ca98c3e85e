#include "game/ui/widgets/Rooster.h"

#include "game/text/Lang.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Surface.h"

namespace lumaro {

void Rooster::SetNewRooster(bool enabled, int count) {
  roosteringNew = enabled;
  SetCount(count);
}

void Rooster::SetAlertRooster(bool enabled, int count) {
  roosteringAlert = enabled;
  SetCount(count);
}

void Rooster::DisableAll() {
  roosteringNew = roosteringAlert = false;
  SetCount(0);
}

void Rooster::SetCount(int count) {
  const bool wasShown = badge->Owner()->ActiveSelf();
  badge->Owner()->SetActive(Roostering());
  if (!Roostering()) return;
  badge->SetText(count >= 1 ? Lang::Number(count).ToString() : roosteringAlert ? "!" : Lang::Tran("badge-new"));
  if (!wasShown && ActiveInHierarchy()) badge->GetComponent<Surface>()->LightUp();
}

}  // namespace lumaro
