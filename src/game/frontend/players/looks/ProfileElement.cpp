#include "game/frontend/players/looks/ProfileElement.h"

#include "game/frontend/players/looks/CallingCardElement.h"
#include "game/frontend/players/looks/UsernameElement.h"
#include "game/services/social/ProfileImageProvider.h"
#include "game/services/social/SocialNames.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/SwayText.h"
#include "game/ui/badges/BadgeElement.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "model/config/cosmetics.h"
#include "model/config/rewards.h"
#include "model/vantor.model.h"

namespace lumaro {

void ProfileElement::OnStarted() {
  if (showProfileButton)
    showProfileButton->AddListener({this, [this] {
                                      if (onSelected) onSelected();
                                    }});
  if (AutoPopulateFromLocalPlayer && !profile) Setup(&socialPlayers->User(), onSelected);
}

void ProfileElement::Setup(const Ref<SocialPlayer>& player, Callback<> whenSelected) {
  StopFollowing();
  hasShownPicture &= player == profile;
  profile = player;
  onSelected = std::move(whenSelected);
  if (ActiveAndEnabled()) Follow();
}

void ProfileElement::Setup(const Ptr<CallingCardTemplate>& card, Callback<> whenSelected) {
  SetupCard(card, nullptr, std::move(whenSelected));
}

void ProfileElement::Setup(const Ptr<model::CallingCardTO>& card, Callback<> whenSelected) {
  SetupCard(card->template_(), card, std::move(whenSelected));
}

void ProfileElement::SetupCard(const Ptr<CallingCardTemplate>& card, const Ptr<model::CallingCardTO>& record,
                               Callback<> whenSelected) {
  StopFollowing();
  profile = nullptr;
  onSelected = std::move(whenSelected);
  if (callingCardElement) callingCardElement->Setup(card, record);
}

void ProfileElement::SetCustomIcon(const Ref<Texture>& texture) {
  dynamicProfileIcon->SetImage(
      {.loadFunc = {this, [texture](const Callback<Ref<EngineObject>>& show) { show(texture); }}});
}

void ProfileElement::Clear() {
  StopFollowing();
  profile = nullptr;
  if (callingCardElement) callingCardElement->CleanupLoadedAsset();
}

void ProfileElement::Follow() {
  if (!profile) return;
  profile->Changed.AddUnique(this, &ProfileElement::Refresh);
  Refresh(profile.get());
}

void ProfileElement::StopFollowing() {
  if (profile) profile->Changed.Remove(this, &ProfileElement::Refresh);
}

void ProfileElement::Refresh(SocialPlayer*) {
  if (usernameElement) usernameElement->Setup(*profile);
  if (uniqueNameLabel) uniqueNameLabel->SetLocalisedText(profile->IsInvalid() ? "" : profile->UniqueName());
  const int stars = socialPlayers->IsUser(profile.get()) ? userGrades->TotalStarsEarned() : profile->TotalStars();
  if (totalStars) totalStars->SetLoc(stars);
  if (venueBadge) ShowVenueBadge(stars);
  if (dynamicProfileIcon)
    imageProvider->SetProfilePicture(*dynamicProfileIcon, *profile, {this, &ProfileElement::OnPictureSet});
  if (callingCardElement) ShowCallingCard();
}

void ProfileElement::ShowVenueBadge(int stars) {
  const logic::StarMilestoneGroup* reached =
      profile->HasLoaded() ? starMilestonesSystem->GetVenueGroupForTotalStars(stars) : nullptr;
  const auto* venue = reached ? reached->GetVenueReward()->Venue() : nullptr;
  const config::BadgeTemplate* badge = venue ? venue->badge() : nullptr;
  venueBadge->Owner()->SetActive(badge != nullptr);
  if (badge) venueBadge->Setup(badge);
}

void ProfileElement::ShowCallingCard() {
  const Ptr<model::CallingCardTO> chosen = profile->Visuals() ? profile->Visuals()->callingCard : nullptr;
  if (chosen && chosen->template_()) return callingCardElement->Setup(chosen->template_(), chosen);
  const CallingCardTemplate* starting = callingCards->GenerateStartingBannerFromPlayerClide(profile->Clide);
  callingCardElement->Setup(starting ? callingCards->Content().ById(starting->id) : nullptr);
}

void ProfileElement::OnPictureSet() {
  if (std::exchange(hasShownPicture, true) && animIconChanged) animIconChanged->PlayFromStart();
}

}  // namespace lumaro
