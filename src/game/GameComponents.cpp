#include "game/GameComponents.h"

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "game/app/AppFeature.h"
#include "game/app/contexts/DiContext.h"
#include "game/assets/AssetsFeature.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/devtools/abtests/ABTestItemsFeature.h"
#include "game/devtools/authoring/AuthoringFeature.h"
#include "game/devtools/authoring/colours/SongColoursFeature.h"
#include "game/devtools/autorunner/AutoRunnerFeature.h"
#include "game/devtools/console/ConsoleFeature.h"
#include "game/devtools/musiclibrary/MusicLibraryDebugFeature.h"
#include "game/devtools/performance/PerformanceFeature.h"
#include "game/devtools/qa/account/AccountToolsFeature.h"
#include "game/devtools/qa/cheats/DeveloperCheatsFeature.h"
#include "game/devtools/qa/emojis/EmojiTestingFeature.h"
#include "game/devtools/qa/overlay/QAOverlayFeature.h"
#include "game/devtools/qa/payments/PaymentsTestFeature.h"
#include "game/devtools/qa/touches/TouchDebuggingFeature.h"
#include "game/frontend/ads/AdOffersFeature.h"
#include "game/frontend/boxslots/BoxSlotsFeature.h"
#include "game/frontend/events/EventsFeature.h"
#include "game/frontend/home/HomeFeature.h"
#include "game/frontend/mainmenu/MainMenuFeature.h"
#include "game/frontend/musiclibrary/MusicLibraryScreensFeature.h"
#include "game/frontend/news/NewsScreensFeature.h"
#include "game/frontend/options/OptionsFeature.h"
#include "game/frontend/options/account/AccountFeature.h"
#include "game/frontend/options/help/HelpFeature.h"
#include "game/frontend/profile/starroad/StarRoadFeature.h"
#include "game/frontend/promos/PromosFeature.h"
#include "game/frontend/results/ResultsFeature.h"
#include "game/frontend/rewards/RewardsFeature.h"
#include "game/frontend/seasons/SeasonsFeature.h"
#include "game/frontend/shop/ShopFeature.h"
#include "game/frontend/social/SocialFeature.h"
#include "game/frontend/songcollection/SongCollectionFeature.h"
#include "game/frontend/songinfo/SongInfoFeature.h"
#include "game/frontend/tutorials/TutorialsFeature.h"
#include "game/graphics/GraphicsFeature.h"
#include "game/rhythmgame/hud/HudFeature.h"
#include "game/rhythmgame/music/MusicFeature.h"
#include "game/rhythmgame/surroundings/SurroundingsFeature.h"
#include "game/rhythmgame/visuals/VisualsFeature.h"
#include "game/services/ads/AdsFeature.h"
#include "game/services/payments/session/PaymentsFeature.h"
#include "game/startup/StartupFeature.h"
#include "game/ui/UiFeature.h"
#include "game/ui/Widgets.h"
#include "game/ui/images/ImagesFeature.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/video/VideoFeature.h"

namespace lumaro {

void RegisterGameComponents() {
  RegisterEngineComponents();
  AppFeature::RegisterTypes();
  AssetsFeature::RegisterTypes();
  GraphicsFeature::RegisterTypes();
  MusicFeature::RegisterTypes();
  ImagesFeature::RegisterTypes();
  VideoFeature::RegisterTypes();
  VisualsFeature::RegisterTypes();
  SurroundingsFeature::RegisterTypes();
  HudFeature::RegisterTypes();
  Widgets::Provide();
  UiFeature::RegisterTypes();
  MainMenuFeature::RegisterTypes();
  TutorialsFeature::RegisterTypes();
  SongInfoFeature::RegisterTypes();
  HomeFeature::RegisterTypes();
  SongCollectionFeature::RegisterTypes();
  OptionsFeature::RegisterTypes();
  HelpFeature::RegisterTypes();
  MusicLibraryScreensFeature::RegisterTypes();
  AccountFeature::RegisterTypes();
  ResultsFeature::RegisterTypes();
  SocialFeature::RegisterTypes();
  RewardsFeature::RegisterTypes();
  SeasonsFeature::RegisterTypes();
  AdsFeature::RegisterTypes();
  PaymentsFeature::RegisterTypes();
  AdOffersFeature::RegisterTypes();
  PromosFeature::RegisterTypes();
  NewsScreensFeature::RegisterTypes();
  StarRoadFeature::RegisterTypes();
  ABTestItemsFeature::RegisterTypes();
  EventsFeature::RegisterTypes();
  ShopFeature::RegisterTypes();
  BoxSlotsFeature::RegisterTypes();
  StartupFeature::RegisterTypes();
  AccountToolsFeature::RegisterTypes();
  EmojiTestingFeature::RegisterTypes();
  ConsoleFeature::RegisterTypes();
  AuthoringFeature::RegisterTypes();
  SongColoursFeature::RegisterTypes();
  AutoRunnerFeature::RegisterTypes();
  PerformanceFeature::RegisterTypes();
  PaymentsTestFeature::RegisterTypes();
  TouchDebuggingFeature::RegisterTypes();
  DeveloperCheatsFeature::RegisterTypes();
  QAOverlayFeature::RegisterTypes();
  MusicLibraryDebugFeature::RegisterTypes();
  ComponentLibraryFeature::RegisterTypes();
  ObjectTemplate::LeaveOutOfDrafts<UIScreen, DiContext>();  // screens and contexts have their own templates
}

}  // namespace lumaro
