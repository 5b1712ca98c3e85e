#include "game/startup/scenes/FrontendContextScreens.h"

#include "game/config/Config.h"
#include "game/frontend/ads/AdOffersFeature.h"
#include "game/frontend/events/EventsFeature.h"
#include "game/frontend/mainmenu/MainMenuFeature.h"
#include "game/frontend/options/OptionsFeature.h"
#include "game/frontend/playsong/HomeFeature.h"
#include "game/frontend/results/ResultsFeature.h"
#include "game/frontend/rewards/RewardsFeature.h"
#include "game/frontend/seasons/SeasonsFeature.h"
#include "game/frontend/shop/ShopFeature.h"
#include "game/frontend/social/SocialFeature.h"
#include "game/frontend/songcollection/SongCollectionFeature.h"
#include "game/frontend/starroad/StarRoadFeature.h"
#include "game/ui/UiFeature.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void FrontendContextScreens::OnInjected() {
  const config::UIConfigScreens& assets = *Config::GameConfig().UIConfig->Screens;
  UiFeature::DefineFrontendScreens(*this);  // first: the home screen asks for the currency bars
  RewardsFeature::DefineFrontendScreens(*this);
  AdOffersFeature::DefineFrontendScreens(*this);
  SocialFeature::DefineFrontendScreens(*this);
  SeasonsFeature::DefineFrontendScreens(*this);
  StarRoadFeature::DefineFrontendScreens(*this);
  EventsFeature::DefineFrontendScreens(*this);
  HomeFeature::DefineFrontendScreens(*this);
  ShopFeature::DefineFrontendScreens(*this);
  SongCollectionFeature::DefineFrontendScreens(*this);
  OptionsFeature::DefineFrontendScreens(*this);
  ResultsFeature::DefineFrontendScreens(*this, assets);
  MainMenuFeature::DefineFrontendScreens(*this);
  ContextScreens::OnInjected();
}

}  // namespace lumaro
