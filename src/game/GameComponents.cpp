#include "game/GameComponents.h"

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "game/app/AppComponents.h"
#include "game/app/contexts/DiContext.h"
#include "game/assets/AssetComponents.h"
#include "game/frontend/FrontendComponents.h"
#include "game/frontend/ads/BindAdOffers.h"
#include "game/frontend/events/BindEvents.h"
#include "game/frontend/results/ResultsComponents.h"
#include "game/frontend/rewards/BindRewards.h"
#include "game/frontend/seasons/BindSeasons.h"
#include "game/frontend/shop/BindShop.h"
#include "game/frontend/social/SocialInstaller.h"
#include "game/frontend/starroad/BindStarRoad.h"
#include "game/rhythmgame/hud/SongComponents.h"
#include "game/rhythmgame/music/SoundComponents.h"
#include "game/startup/AppInstallers.h"
#include "game/startup/AppStartup.h"
#include "game/startup/boot/CompanyLogoScreen.h"
#include "game/startup/boot/GDPRPrivacyScreen.h"
#include "game/ui/UiComponents.h"
#include "game/ui/images/ImageComponents.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/theme/Widgets.h"

namespace lumaro {

// Each folder with components has its line.
void RegisterGameComponents() {
  RegisterEngineComponents();
  RegisterAppComponents();
  RegisterAssetComponents();
  RegisterSoundComponents();
  RegisterImageComponents();
  RegisterSongComponents();
  Widgets::Provide();
  RegisterComponents<AppStartup, CompanyLogoScreen, GDPRPrivacyScreen, BootstrapInstaller, AppInstaller,
                     SessionInstaller>();
  RegisterUiComponents();
  RegisterFrontendComponents();
  RegisterResultsComponents();
  RegisterSocialComponents();
  RegisterRewardComponents();
  RegisterSeasonComponents();
  RegisterAdOfferComponents();
  RegisterStarRoadComponents();
  RegisterEventComponents();
  RegisterShopComponents();
  ObjectTemplate::LeaveOutOfDrafts<UIScreen, DiContext>();  // they come with templates of their own
}

}  // namespace lumaro
