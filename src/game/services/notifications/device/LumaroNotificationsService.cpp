#include "game/services/notifications/device/LumaroNotificationsService.h"

#include "engine/app/PlatformServices.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/services/analytics/Analytics.h"
#include "game/services/attribution/AppsFlyerSetup.h"
#include "game/services/attribution/FirebaseController.h"
#include "game/services/notifications/GameNotificationService.h"
#include "game/services/notifications/NotificationService.h"
#include "game/services/notifications/device/AndroidNotificationPlatform.h"
#include "game/services/notifications/schedulers/ChallengeNotificationsScheduler.h"
#include "game/services/notifications/schedulers/LiveOpsEventNotificationsScheduler.h"
#include "game/services/notifications/schedulers/ReminderSchedulers.h"

namespace lumaro {

// A short wait, because the question for permission locks the input until the initialisation is complete.
static constexpr double kCloudPatience = 10;  // seconds

static Ptr<NotificationConfig> NotificationDatabase() { return &Config::Handles().NotificationConfigHandle->Data(); }

template <class... Scheduler>
static void AddGameSchedulers(PlatformNotifications& system, DiContainer& session) {
  (system.AddScheduler(session.Create<Scheduler>(system.Selector(), NotificationDatabase())), ...);
}

void LumaroNotificationsService::Initialise(Callback<> onComplete) {
  runner->StartCoroutine(InitPlatformNotifications(std::move(onComplete)));
}

Task<> LumaroNotificationsService::InitPlatformNotifications(Callback<> onComplete) {
  platformNotifications = CreatePlatformNotifications();
  co_await WaitForCloudService();
  Logger::InfoCh(kNotificationsChannel, "PlatformNotifications", "Initialise");
  co_await platformNotifications->Initialise();
  for (const NotificationAction& action : platformNotifications->LaunchedActions())
    Logger::InfoCh(kNotificationsChannel, "Launched with notification action", action.actionId);
  if (onComplete) onComplete();
}

Ref<PlatformNotifications> LumaroNotificationsService::CreatePlatformNotifications() {
  const lumaro::PlatformNotifications::Parts parts{
      .platformConfig = {.initFirebase = false,
                         .firebaseInitialisedExternally = true,
                         .fireBaseGcmSenderId = AppConfig::FIREBASE_GCM_SENDER_ID(),
                         .fireBaseApiKey = AppConfig::FIREBASE_API_KEY(),
                         .fireBaseAppId = AppConfig::FIREBASE_APP_ID()},
      .service = gameNotificationService->Service(),
      .analytics = analytics.get(),
      .config = NotificationDatabase(),
      .runner = runner.get(),
      .prefs = prefs.get(),
      .deviceClock = &gameClock->DeviceClock()};
  Ref<lumaro::PlatformNotifications> system;
  if (PlatformServices::Current().notifications->IsAvailable()) {
    system = lumaro::PlatformNotifications::Create<AndroidNotificationPlatform>(parts);
  } else {
    Logger::InfoCh(kNotificationsChannel, "No notification plug-in so not creating notificationplatform");
    system = lumaro::PlatformNotifications::Create<NoOpNotificationPlatform>(parts);
  }
  if (AppConfig::APPSFLYER_ENABLED) system->OnDeviceTokenChanged.Add(&AppsFlyerSetup::SendToken);
  AddGameSchedulers<ChallengeNotificationsScheduler, SeasonNotificationsScheduler, LiveOpsEventNotificationsScheduler,
                    PeriodicRequirementScheduler, ShopItemNotificationsScheduler,
                    ReactivationBundleNotificationScheduler>(*system, *container);
  return system;
}

// Local notifications do not need the cloud service. So they work even if it fails or does not answer.
Task<> LumaroNotificationsService::WaitForCloudService() {
  firebaseController->EnsureInitialised();
  Logger::InfoCh(kNotificationsChannel, "FirebaseController", "IsReady", firebaseController->IsReady());
  const double deadline = FrameClock::Current().Time() + kCloudPatience;
  while (!firebaseController->IsReady() && !firebaseController->HasFailed() && FrameClock::Current().Time() < deadline)
    co_await NextFrame();
  if (firebaseController->IsReady()) co_return;
  Logger::WarnCh(kNotificationsChannel, "The cloud push service is not ready. This session gets no push token.");
  platformNotifications->GoOnWithoutToken();
}

PlatformNotificationChannel* LumaroNotificationsService::DefaultChannel() {
  return NotificationDatabase()->GetChannelById(DefaultPlatformNotificationChannel);
}

bool LumaroNotificationsService::IsDefaultChannelEnabled() const {
  const PlatformNotificationChannel* channel = DefaultChannel();
  return channel && platformNotifications && platformNotifications->IsEnabled(*channel);
}

void LumaroNotificationsService::OnDiDestroyed() {
  if (platformNotifications) platformNotifications->Dispose();
}

}  // namespace lumaro
