#include "game/startup/requirements/ClientRequirementsInstaller.h"

#include "game/startup/requirements/AdRequirementHandles.h"
#include "game/startup/requirements/ClientRequirementHandles.h"
#include "game/startup/requirements/FriendRequirementHandles.h"
#include "game/startup/requirements/MusicRequirementHandles.h"
#include "game/startup/requirements/RequirePushNotificationPermissionHandle.h"
#include "game/startup/requirements/RequireThirdPartyLoginHandle.h"

namespace lumaro {

void ClientRequirementsInstaller::OnInjected() {
  Register<config::RequireGkidLogin, RequireGkidLoginHandle>();
  Register<config::RequirePushNotificationPermission, RequirePushNotificationPermissionHandle>();
  Register<config::RequireThirdPartyLogin, RequireThirdPartyLoginHandle>();
  Register<config::RequireBeatmapHasInteractionType, RequireBeatmapHasInteractionTypeHandle>();
  Register<config::RequireCardsInGachaBox, RequireCardsInGachaBoxHandle>();
  Register<config::RequireAppleMusicFeatureActive, RequireAppleMusicFeatureActiveHandle>();
  Register<config::RequireAppleMusicShouldUpsell, RequireAppleMusicShouldUpsellHandle>();
  Register<config::RequireActiveLanguage, RequireActiveLanguageHandle>();
  Register<config::RequireTaggedUI, RequireTaggedUIHandle>();
  Register<config::RequireAppStartupType, RequireAppStartupTypeHandle>();
  Register<config::RequireFriends, RequireFriendsHandle>();
  Register<config::RequireBragAvailable, RequireBragAvailableHandle>();
  Register<config::RequireVideoAdsInitialisation, RequireVideoAdsInitialisationHandle>();
  Register<config::RequireVideoAds, RequireVideoAdsHandle>();
  requirements->ErrorOnMissingTypes = true;  // otherwise a requirement without a handle would count as met
}

}  // namespace lumaro
