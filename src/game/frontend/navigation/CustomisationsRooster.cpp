#include "game/frontend/navigation/CustomisationsRooster.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/ui/widgets/Rooster.h"

namespace lumaro {

void CustomisationsRooster::OnInjected() {
  if (!model) return;
  AutoSignalDetach::Add(model->CustomisationsBadgeChanged, {this, &CustomisationsRooster::Draw}, *this);
  Draw(model->CustomisationsBadge);
}

void CustomisationsRooster::Draw(int count) { rooster->SetNewRooster(count > 0, count); }

}  // namespace lumaro
