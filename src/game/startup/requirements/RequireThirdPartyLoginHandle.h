#pragma once
#include "game/startup/requirements/ClientRequirementHandles.h"
#include "logic/Systems.h"

namespace lumaro {

class ThirdPartyLoginRegistrar;

// Whether the player is signed in with an outside identity, and how long ago they were last asked to.
class RequireThirdPartyLoginHandle final : public ClientRequirementHandle<config::RequireThirdPartyLogin> {
  bool IsMet(const config::RequireThirdPartyLogin& item) override;

  Inject<ThirdPartyLoginRegistrar> registrar;
  Inject<logic::UserRoosters> userRoosters;
  Inject<logic::VantorTime> time;
};

}  // namespace lumaro
