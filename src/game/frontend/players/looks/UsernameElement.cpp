#include "game/frontend/players/looks/UsernameElement.h"

#include "engine/scene/SceneObject.h"
#include "game/app/GameObjectUtils.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/utilities/VantorTime.h"
#include "model/vantor.model.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro {

void UsernameElement::Setup(const SocialPlayer& profile) {
  std::string name = profile.Name();
  if (profile.HasLoaded() && name.empty())  // the player has not chosen a name yet
    name = Lang::Tran(players->IsUser(&profile) ? "profile-nameless" : "profile-nameless-other");
  for (const Ref<SwayText>& label : usernameLabels) label->SetLocalisedText(name);
  const auto* paidFor = profile.Visuals() ? profile.Visuals()->premiumSeason() : nullptr;
  // Does not ask for the viewer's current season, because the viewer may not have unlocked the seasons yet.
  const DateTime now = time->Timestamp();
  const bool isRunning = paidFor && paidFor->enabled && paidFor->startTime() <= now && now < paidFor->endTime();
  SetActiveIfExists(premiumMark, isRunning || (paidFor && paidFor == seasons->ActiveSeason()));
}

}  // namespace lumaro
