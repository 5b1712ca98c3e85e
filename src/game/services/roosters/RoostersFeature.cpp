#include "game/services/roosters/RoostersFeature.h"

#include "game/services/roosters/UserRoostersClient.h"

namespace lumaro {

void RoostersFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<RoosterSeenDateChanged>>();
  session.Bind<UserRoostersClient>();
}

}  // namespace lumaro
