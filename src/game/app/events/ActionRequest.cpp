#include "game/app/events/ActionRequest.h"

#include "model/config/onboarding.h"

namespace lumaro {

std::vector<Ptr<config::BaseActionTemplate>> ActionRequest::ActionsOf(const List<config::BaseActionTemplate>& actions) {
  std::vector<Ptr<config::BaseActionTemplate>> held;
  for (config::BaseActionTemplate& action : actions) held.emplace_back(&action);
  return held;
}

}  // namespace lumaro
