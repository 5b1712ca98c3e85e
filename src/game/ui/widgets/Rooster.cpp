#include "game/ui/widgets/Rooster.h"

#include "game/text/SwayText.h"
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
  SetCount(-1);
}

void Rooster::SetCount(int count) {
  const bool hasCount = countText && count >= 1;
  if (countText) countText->Owner()->SetActive(hasCount);
  if (hasCount) countText->SetLoc(count);
  if (alertBg) alertBg->SetActive(roosteringAlert);
  // A number alone counts new things. With the word beside it, the badge would cover what the widget says.
  if (newBg) newBg->SetActive(roosteringNew && (!hasCount || roosteringAlert));
  if (!badge) return;
  const bool wasShown = badge->Owner()->ActiveSelf();
  badge->Owner()->SetActive(Roostering());
  if (Roostering() && !wasShown && ActiveInHierarchy()) badge->LightUp();
}

}  // namespace lumaro
