#include "game/startup/AppInstallers.h"

#include "game/app/AppFeature.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/assets/AssetsFeature.h"
#include "game/audio/AudioFeature.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/frontend/boxslots/BoxSlotsFeature.h"
#include "game/frontend/events/EventsFeature.h"
#include "game/frontend/home/HomeFeature.h"
#include "game/frontend/mainmenu/MainMenuFeature.h"
#include "game/frontend/options/account/AccountFeature.h"
#include "game/frontend/options/help/HelpFeature.h"
#include "game/frontend/profile/starroad/StarRoadFeature.h"
#include "game/frontend/results/ResultsFeature.h"
#include "game/frontend/rewards/RewardsFeature.h"
#include "game/frontend/seasons/SeasonsFeature.h"
#include "game/frontend/shop/ShopFeature.h"
#include "game/frontend/social/SocialFeature.h"
#include "game/frontend/tutorials/TutorialsFeature.h"
#include "game/graphics/GraphicsFeature.h"
#include "game/rhythmgame/analytics/SongPerformanceFeature.h"
#include "game/rhythmgame/calibration/CalibrationFeature.h"
#include "game/rhythmgame/input/InputFeature.h"
#include "game/rhythmgame/music/MusicFeature.h"
#include "game/rhythmgame/play/PlayFeature.h"
#include "game/rhythmgame/soundscape/SoundscapeFeature.h"
#include "game/services/ads/AdsFeature.h"
#include "game/services/analytics/AnalyticsFeature.h"
#include "game/services/analytics/performance/PerformanceAnalyticsFeature.h"
#include "game/services/attribution/AttributionFeature.h"
#include "game/services/cheats/CheatsFeature.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/comms/RewardSending.h"
#include "game/services/errors/ErrorsFeature.h"
#include "game/services/language/LanguageFeature.h"
#include "game/services/login/grouping/GooglePlayGroupingClientController.h"
#include "game/services/musiclibrary/MusicLibraryFeature.h"
#include "game/services/news/NewsFeature.h"
#include "game/services/notifications/NotificationsFeature.h"
#include "game/services/payments/session/PaymentsFeature.h"
#include "game/services/roosters/RoostersFeature.h"
#include "game/services/social/SocialServicesFeature.h"
#include "game/services/support/SupportFeature.h"
#include "game/startup/StartupFeature.h"
#include "game/startup/session/SessionContextScreens.h"
#include "game/text/TextFeature.h"
#include "game/ui/UiFeature.h"

namespace lumaro {

void BootstrapInstaller::InstallTo(DiEngineContainer& container) {
  AppFeature::BindBootstrap(container);
  AssetsFeature::BindBootstrap(container);
  AudioFeature::BindBootstrap(container);
  SoundscapeFeature::BindBootstrap(container);
  AttributionFeature::BindBootstrap(container);
  TextFeature::BindBootstrap(container);
  UiFeature::BindBootstrap(container);
}

void AppInstaller::InstallTo(DiEngineContainer& container) {
  AppFeature::BindApp(container);
  AnalyticsFeature::BindApp(container);
  PerformanceAnalyticsFeature::BindApp(container);
  AdsFeature::BindApp(container);
  StartupFeature::BindApp(container);
  ErrorsFeature::BindApp(container);
  LanguageFeature::BindApp(container);
  GraphicsFeature::BindApp(container);
  UiFeature::BindApp(container);
  AssetsFeature::BindApp(container);
  SocialServicesFeature::BindApp(container);
  MusicFeature::BindApp(container);
  SongPerformanceFeature::BindApp(container);
  SoundscapeFeature::BindApp(container);
  PlayFeature::BindApp(container);
  MainMenuFeature::BindApp(container);
  HelpFeature::BindApp(container);
  ComponentLibraryFeature::BindApp(container);
}

void SessionInstaller::InstallTo(DiEngineContainer& container) {
  Logger::Info("Installing Session Bindings");
  AppFeature::BindSession(container);
  AssetsFeature::BindSession(container);
  AudioFeature::BindSession(container);
  TextFeature::BindSession(container);
  AnalyticsFeature::BindSession(container);
  AdsFeature::BindSession(container);
  SoundscapeFeature::BindSession(container);
  RoostersFeature::BindSession(container);
  NewsFeature::BindSession(container);
  MusicLibraryFeature::BindSession(container);
  AccountFeature::BindSession(container);
  RewardsFeature::BindSession(container);
  BoxSlotsFeature::BindSession(container);
  EventsFeature::BindSession(container);
  SeasonsFeature::BindSession(container);
  HomeFeature::BindSession(container);
  UiFeature::BindSession(container);
  SocialServicesFeature::BindSession(container);
  NotificationsFeature::BindSession(container);
  StarRoadFeature::BindSession(container);
  SocialFeature::BindSession(container);
  PlayFeature::BindSession(container);
  CalibrationFeature::BindSession(container);
  InputFeature::BindSession(container);
  ResultsFeature::BindSession(container);
  container.Bind<SessionContextScreens>().And<ContextScreens>();
  StartupFeature::BindSession(container);
  TutorialsFeature::BindSession(container);
  PaymentsFeature::BindSession(container);
  ShopFeature::BindSession(container);
  AttributionFeature::BindSession(container);
  SupportFeature::BindSession(container);
  GroupingFeature::BindSession(container);
  CheatsFeature::BindSession(container);
  container.Bind<ConnectionNotice>();
  container.Bind<RewardSending>();
}

}  // namespace lumaro
