#include "game/componentlibrary/menus/FtueMedalRequirementDisplayUi.h"

#include "game/text/SwayText.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "model/config/onboarding.h"

namespace lumaro {

void FtueMedalRequirementDisplayUi::OnStarted() {
  ShowNumber<config::RequireTotalMedalScoreMilestone>(*ftueUiElement, *medalCountLbl);
}

}  // namespace lumaro
