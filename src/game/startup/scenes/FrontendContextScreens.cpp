#include "game/startup/scenes/FrontendContextScreens.h"

#include "game/config/Config.h"
#include "game/frontend/ads/AdOffersFeature.h"
#include "game/frontend/boxslots/BoxSlotsFeature.h"
#include "game/frontend/events/EventsFeature.h"
#include "game/frontend/home/HomeFeature.h"
#include "game/frontend/mainmenu/MainMenuFeature.h"
#include "game/frontend/musiclibrary/MusicLibraryScreensFeature.h"
#include "game/frontend/options/OptionsFeature.h"
#include "game/frontend/options/account/AccountFeature.h"
#include "game/frontend/profile/starroad/StarRoadFeature.h"
#include "game/frontend/promos/PromosFeature.h"
#include "game/frontend/results/ResultsFeature.h"
#include "game/frontend/rewards/RewardsFeature.h"
#include "game/frontend/seasons/SeasonsFeature.h"
#include "game/frontend/shop/ShopFeature.h"
#include "game/frontend/social/SocialFeature.h"
#include "game/frontend/songcollection/SongCollectionFeature.h"
#include "game/ui/UiFeature.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void FrontendContextScreens::OnInjected() {
  const config::UIConfigScreens& assets = *Config::GameConfig().UIConfig->Screens;
  UiFeature::DefineFrontendScreens(*this);  // first, because the home screen needs the currency bar
  RewardsFeature::DefineFrontendScreens(*this, assets);
  AdOffersFeature::DefineFrontendScreens(*this, assets);
  SocialFeature::DefineFrontendScreens(*this, assets);
  SeasonsFeature::DefineFrontendScreens(*this, assets);
  StarRoadFeature::DefineFrontendScreens(*this, assets);
  EventsFeature::DefineFrontendScreens(*this, assets);
  HomeFeature::DefineFrontendScreens(*this, assets);
  ShopFeature::DefineFrontendScreens(*this, assets);
  BoxSlotsFeature::DefineFrontendScreens(*this, assets);
  PromosFeature::DefineFrontendScreens(*this, assets);
  SongCollectionFeature::DefineFrontendScreens(*this);
  AccountFeature::DefineFrontendScreens(*this, assets);
  OptionsFeature::DefineFrontendScreens(*this, assets);
  MusicLibraryScreensFeature::DefineFrontendScreens(*this, assets);
  ResultsFeature::DefineFrontendScreens(*this, assets);
  MainMenuFeature::DefineFrontendScreens(*this, assets);
  ContextScreens::OnInjected();
}

}  // namespace lumaro
