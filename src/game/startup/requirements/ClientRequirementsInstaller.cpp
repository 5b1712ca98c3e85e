#include "game/startup/requirements/ClientRequirementsInstaller.h"

#include "game/startup/requirements/ClientRequirementHandles.h"

namespace lumaro {

void ClientRequirementsInstaller::OnInjected() {
  Register<config::RequireGkidLogin, RequireGkidLoginHandle>();
  Register<config::RequireBeatmapHasInteractionType, RequireBeatmapHasInteractionTypeHandle>();
  Register<config::RequireActiveLanguage, RequireActiveLanguageHandle>();
  Register<config::RequireTaggedUI, RequireTaggedUIHandle>();
  Register<config::RequireAppStartupType, RequireAppStartupTypeHandle>();
  requirements->ErrorOnMissingTypes = true;  // a condition that nobody judges would count as met
}

}  // namespace lumaro
