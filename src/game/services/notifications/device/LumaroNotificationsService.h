#pragma once
#include "game/services/notifications/device/PlatformNotifications.h"
#include "net/hub/GameClock.h"

namespace lumaro {

class FirebaseController;
class GameNotificationService;

// Owns the session's PlatformNotifications. It creates them with the game's schedulers, initialises them when the cloud
// push service has answered, and destroys them at the session's end.
class LumaroNotificationsService final : public Object, public IDiDestroyedHandler {
 public:
  static constexpr const char* DefaultPlatformNotificationChannel = "General";

  void Initialise(Callback<> onComplete = {});
  lumaro::PlatformNotifications* PlatformNotifications() const {
    return platformNotifications.get();
  }  // null before Initialise
  static PlatformNotificationChannel* DefaultChannel();  // null if the database has none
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
