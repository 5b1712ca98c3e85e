#include "game/services/clients/RuleClientsFeature.h"

#include "game/services/clients/CampaignFeaturesClientSystem.h"
#include "game/services/clients/DeluxeBeatmapsClient.h"
#include "game/services/clients/HardGatesClient.h"
#include "game/services/clients/UserRoostersClient.h"

namespace lumaro {

void RuleClientsFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<RoosterSeenDateChanged>>();
  session.Bind<UserRoostersClient>();
  session.Bind<HardGatesClient>();
  session.Bind<CampaignFeaturesClientSystem>();
  session.Bind<DeluxeBeatmapsClient>();
}

}  // namespace lumaro
