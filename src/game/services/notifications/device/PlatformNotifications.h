#pragma once
#include "engine/scene/SceneObject.h"
#include "game/services/notifications/device/NotificationAnalytics.h"
#include "game/services/notifications/device/NotificationPrefs.h"
#include "game/services/notifications/schedulers/LocalNotificationSchedulers.h"
#include "game/services/notifications/schedulers/PlatformNotificationSelector.h"
#include "model/common.notification.analytics.fwd.h"

namespace lumaro {

// The game's notifications in the operating system: the permission for each channel, the push token, and local
// notifications. Local notifications are scheduled when the app goes to the background or quits. When it returns,
// opened and expired ones are reported, and the others are cancelled. So none is waiting while the player uses the app.
class PlatformNotifications final : public Component {
 public:
  using Channel = PlatformNotificationChannel;
  struct Parts {
    PlatformNotificationConfig platformConfig;
    Weak<NotificationService> service;  // may be null; then nothing is sent to the server
    Ref<Analytics> analytics;           // may be null
    Ptr<NotificationConfig> config;
    Weak<ICoroutineRunner> runner;
    Ref<IPrefsStorage> prefs;
    Ref<IClock> deviceClock;
    bool sendAnalyticsV3 = false;
  };

  // T is the class for the platform. The component has its own scene object until Dispose.
  template <class T> static Ref<PlatformNotifications> Create(const Parts& parts) { return Create(New<T>(), parts); }
  template <class T> static Ref<PlatformNotifications> CreateOffline(Parts parts) {
    parts.service = {};
    return Create<T>(parts);
  }
  Task<> Initialise();
  Task<> WaitForReady();
  void Dispose();

  // ---- Permission
  // Switches the player's own setting on. If the channel is not enabled yet, asks for permission.
  Task<> Enable(Ptr<Channel> channel, bool showTip);
  bool IsEnabled(const Channel& channel) const { return enabledChannelIds.contains(channel.id); }
  bool AnyChannelEnabled() const { return !enabledChannelIds.empty(); }
  void ManuallyDisable(const Channel& channel);
  bool IsManuallyDisabled(const Channel& channel) const { return prefs->IsManuallyDisabled(channel); }
  void SetManuallyDisable(const Channel& channel, bool disabled);
  Ptr<common::notification::analytics::PushNotificationSettings> Settings() const;
  Signal<const Channel&, bool> OnEnabled;

  // ---- Local notifications
  template <class T> void AddScheduler(Ref<T> scheduler) { schedulers.Add(std::move(scheduler)); }
  template <class T> T* GetScheduler() const { return schedulers.Get<T>(); }
  const Ref<PlatformNotificationSelector>& Selector() const { return selector; }
  NotificationStorage& Storage() const { return *storage; }
  void Schedule();  // does nothing before Initialise has ended
  void Pause() { Schedule(); }
  void Resume();
  bool IsValid(const PlatformNotificationTemplate* notification, DateTime scheduleTime) const;
  const std::vector<NotificationAction>& LaunchedActions() const { return launchedActions; }  // all of this session
  Signal<const NotificationAction&> OnNotification;

  // ---- Push notifications
  void SendPush(const std::string& clide, const PlatformNotificationTemplate& notification,
                const TextReplacements& replacements = {});
  const std::string& DeviceToken() const { return deviceToken; }  // empty until a token has arrived
  void GoOnWithoutToken() { mayRequestToken = false; }            // call this if the cloud push service cannot be used
  Signal<const std::string&> OnDeviceTokenChanged;

  void OnAppPause(bool paused) override;
  void OnAppQuit() override;

 private:
  static Ref<PlatformNotifications> Create(Ref<INotificationPlatform> backEnd, const Parts& parts);
  void Setup(Ref<INotificationPlatform> backEnd, const Parts& parts);
  Task<> Warmup();
  void OnOnline();

  Task<> CheckPermissions();
  void OnPermission(const Channel& channel, NotificationPermissionState state);
  void SetChannelEnabled(const Channel& channel, bool isEnabled);
  void AnalyticsTrackPermissions();
  Task<> RequestPermissions(Ptr<Channel> channel, bool showPrompt);
  Task<> RequestPermissions();

  Task<> CheckNotifications();
  void OnOpened(const NotificationAction& action);
  void OnExpired(const PlatformScheduledNotification& scheduledNotification);
  void ForgetWaiting();
  void ClearAll();

  Task<> RegisterToken();
  void SendToken();

  Ref<INotificationPlatform> platform;
  Ptr<NotificationConfig> notificationConfig;
  Weak<NotificationService> service;
  Weak<ICoroutineRunner> runner;
  Ref<NotificationStorage> storage;
  Ref<NotificationPrefs> prefs;
  Ref<PlatformNotificationSelector> selector;
  LocalNotificationSchedulers schedulers;
  NotificationAnalytics analytics;
  bool autoPauseResume = true;

  bool initialised = false;
  bool isInBackground = false;
  OrderedSet<std::string> enabledChannelIds;
  bool hasRegisteredBefore = false;  // at the last check, the system had granted or refused at least one channel
  bool analyticsChanged = false;     // since the last analytics event about permissions
  std::vector<NotificationAction> launchedActions;
  std::string deviceToken;
  bool mayRequestToken = true;
  bool isRegisteringToken = false;
  bool hasSentToken = false;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
