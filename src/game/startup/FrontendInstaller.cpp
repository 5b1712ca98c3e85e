#include "game/startup/FrontendInstaller.h"

#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/assets/templates/VantorPooling.h"
#include "game/frontend/FrontendContextScreens.h"
#include "game/frontend/ads/BindAdOffers.h"
#include "game/frontend/events/BindEvents.h"
#include "game/frontend/mainmenu/FrontendBackgroundScreen.h"
#include "game/frontend/mainmenu/FrontendInputMonitor.h"
#include "game/frontend/mainmenu/FrontendState.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/playsong/BindHome.h"
#include "game/frontend/rewards/BindRewards.h"
#include "game/frontend/seasons/BindSeasons.h"
#include "game/frontend/shop/BindShop.h"
#include "game/frontend/social/SocialInstaller.h"
#include "game/frontend/songcollection/BindSongCollection.h"
#include "game/frontend/starroad/BindStarRoad.h"
#include "game/services/analytics/BindAnalytics.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/popups/InfoPopupDialog.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

void FrontendInstaller::InstallTo(DiEngineContainer& container) {
  container.Bind<DiEngineBehaviour>().And<IDiUpdater>().And<IDiLateUpdater>();
  container.Bind<EngineFactory>();
  container.Bind<Signal<ContextEnabledEvent>>();
  container.Bind<Signal<ContextDisabledEvent>>();
  container.Bind<VantorPooling>();
  BindSongCollection(container);
  container.Bind<MainMenuModel>();
  container.Bind<MainMenuController>();
  container.Bind<FrontendState>();
  container.Bind<FrontendInputMonitor>();
  container.Bind<SetMainMenuVisibilityCommand>();
  container.Bind<ShowInfoPopupCommand>();
  BindFrontendRewards(container);
  BindShop(container);
  container.Bind<CurrencyBar>().And<ICurrencyBar>();
  container.Bind<Signal<SetMainMenuBackgroundEvent>>();
  container.Bind<Signal<PlaySongScreenAnimationStart>>();
  container.Bind<Signal<PlaySongScreenAnimationEnd>>();
  container.Bind<Signal<PlaySongScreenSetSongEvent>>();
  BindHome(container);
  BindSeasons(container);
  BindAdOffers(container);
  BindFrontendAnalytics(container);
  BindStarRoad(container);
  container.Bind<PlaySongScreenModel>();
  container.Bind<PlaySongScreenController>();
  BindFrontendSocialScreens(container);
  BindFrontendEvents(container);
  container.Bind<FrontendContextScreens>().And<ContextScreens>();
}

}  // namespace lumaro
