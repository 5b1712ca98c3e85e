#pragma once
#include "game/services/notifications/device/PlatformNotifications.h"

namespace lumaro {

class FirebaseController;
class GameNotificationService;

// Owns the session's PlatformNotifications: it builds them with the game's schedulers, initialises them once the cloud
// push service has answered, and disposes of them with the session.
class LumaroNotificationsService final : public Object, public IDiDestroyedHandler {
 public:
  static constexpr const char* DefaultPlatformNotificationChannel = "General";

  void Initialise(Callback<> onComplete = {});
  lumaro::PlatformNotifications* PlatformNotifications() const {
    return platformNotifications.get();
  }  // none before Initialise
  static PlatformNotificationChannel* DefaultChannel();  // none: the database lacks it
  bool IsDefaultChannelEnabled() const;

  void OnDiDestroyed() override;

 private:
  Ref<lumaro::PlatformNotifications> CreatePlatformNotifications();
  Task<> InitPlatformNotifications(Callback<> onComplete);
  Task<> WaitForCloudService();

  Inject<Analytics> analytics;
  Inject<DiContainer> container;
  Inject<FirebaseController> firebaseController;
  Inject<GameNotificationService> gameNotificationService;
  Inject<ICoroutineRunner> runner;
  Inject<IGameClock> gameClock;
  Inject<IPrefsStorage> prefs;
  Ref<lumaro::PlatformNotifications> platformNotifications;
};

}  // namespace lumaro
