#include "game/startup/FrontendInstaller.h"

#include "game/app/AppFeature.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/assets/AssetsFeature.h"
#include "game/frontend/ads/AdOffersFeature.h"
#include "game/frontend/boxslots/BoxSlotsFeature.h"
#include "game/frontend/events/EventsFeature.h"
#include "game/frontend/home/HomeFeature.h"
#include "game/frontend/mainmenu/MainMenuFeature.h"
#include "game/frontend/musiclibrary/MusicLibraryScreensFeature.h"
#include "game/frontend/news/NewsScreensFeature.h"
#include "game/frontend/profile/starroad/StarRoadFeature.h"
#include "game/frontend/promos/PromosFeature.h"
#include "game/frontend/rewards/RewardsFeature.h"
#include "game/frontend/seasons/SeasonsFeature.h"
#include "game/frontend/shop/ShopFeature.h"
#include "game/frontend/social/SocialFeature.h"
#include "game/frontend/songcollection/SongCollectionFeature.h"
#include "game/services/analytics/AnalyticsFeature.h"
#include "game/services/support/SupportFeature.h"
#include "game/startup/scenes/FrontendContextScreens.h"
#include "game/ui/UiFeature.h"

namespace lumaro {

void FrontendInstaller::InstallTo(DiEngineContainer& container) {
  AppFeature::BindFrontend(container);
  AssetsFeature::BindFrontend(container);
  UiFeature::BindFrontend(container);
  SupportFeature::BindFrontend(container);
  SongCollectionFeature::BindFrontend(container);
  MainMenuFeature::BindFrontend(container);
  RewardsFeature::BindFrontend(container);
  ShopFeature::BindFrontend(container);
  BoxSlotsFeature::BindFrontend(container);
  HomeFeature::BindFrontend(container);
  SeasonsFeature::BindFrontend(container);
  AdOffersFeature::BindFrontend(container);
  PromosFeature::BindFrontend(container);
  MusicLibraryScreensFeature::BindFrontend(container);
  NewsScreensFeature::BindFrontend(container);
  AnalyticsFeature::BindFrontend(container);
  StarRoadFeature::BindFrontend(container);
  SocialFeature::BindFrontend(container);
  EventsFeature::BindFrontend(container);
  container.Bind<FrontendContextScreens>().And<ContextScreens>();
}

}  // namespace lumaro
