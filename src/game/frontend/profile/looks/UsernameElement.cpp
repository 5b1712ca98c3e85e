#include "game/frontend/profile/looks/UsernameElement.h"

#include "engine/scene/SceneObject.h"
#include "game/app/GameObjectUtils.h"
#include "game/services/social/SocialPlayer.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "logic/seasons/UserSeasons.h"
#include "model/vantor.model.h"

namespace lumaro {

void UsernameElement::Setup(const SocialPlayer& profile) {
  const bool isNameless = profile.HasLoaded() && profile.Name().empty();  // the user has not chosen a name yet
  for (const Ref<SwayText>& label : usernameLabels)
    label->SetLocalisedText(isNameless ? Lang::Tran("profile-nameless") : profile.Name());
  const auto* paidFor = profile.Visuals() ? profile.Visuals()->premiumSeason() : nullptr;
  SetActiveIfExists(
      premiumMark, paidFor && (paidFor == seasons->ActiveSeason() || paidFor == seasons->FindSeasonNow()));
}

}  // namespace lumaro
