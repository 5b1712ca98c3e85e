#include "game/frontend/players/looks/UsernameElement.h"

#include "engine/scene/SceneObject.h"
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
  // The user sees the mark even before they have unlocked the seasons.
  const auto* running = seasons->FindSeasonAtTimeWithoutRequirementChecks(time->Timestamp());
  const bool hasPremium = paidFor && (paidFor == seasons->ActiveSeason() || paidFor == running);
  if (states) states->SetStateActive(UsernameElementState::State::HasPremium, hasPremium);
}

}  // namespace lumaro
