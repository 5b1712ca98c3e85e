#include "game/services/roosters/RoostersFeature.h"

#include "game/frontend/boxslots/dialogs/HardGatesClient.h"
#include "game/frontend/home/deluxe/DeluxeBeatmapsClient.h"
#include "game/frontend/profile/starroad/features/CampaignFeaturesClientSystem.h"
#include "game/services/roosters/UserRoostersClient.h"

namespace lumaro {

void RuleClientsFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<RoosterSeenDateChanged>>();
  session.Bind<UserRoostersClient>();
  session.Bind<HardGatesClient>();
  session.Bind<CampaignFeaturesClientSystem>();
  session.Bind<DeluxeBeatmapsClient>();
}

}  // namespace lumaro
