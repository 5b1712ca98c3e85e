#pragma once
#include "game/startup/requirements/ClientRequirementHandles.h"
#include "logic/Systems.h"
#include "model/config/requirements.fwd.h"

namespace lumaro {

namespace logic {
class VantorTime;
}
class ThirdPartyLoginRegistrar;

// Checks whether the player is signed in with an account of another company, and when they were last asked to sign in.
class RequireThirdPartyLoginHandle final : public ClientRequirementHandle<config::RequireThirdPartyLogin> {
  bool IsMet(const config::RequireThirdPartyLogin& item) override;

  Inject<ThirdPartyLoginRegistrar> registrar;
  Inject<logic::UserRoosters> userRoosters;
  Inject<logic::VantorTime> time;
};

}  // namespace lumaro
