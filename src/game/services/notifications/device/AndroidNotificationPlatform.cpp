#include "game/services/notifications/device/AndroidNotificationPlatform.h"

#include "engine/app/PlatformServices.h"
#include "game/services/notifications/device/AndroidNotificationPlugin.h"

namespace lumaro {

using Bridge = AndroidNotificationPlugin;

static constexpr int kPluginPatience = 30;  // seconds

static const char* FirstMissingCloudSetting(const PlatformNotificationConfig& settings) {
  if (settings.fireBaseGcmSenderId.empty()) return "FireBaseGcmSenderId missing";
  if (settings.fireBaseApiKey.empty()) return "FireBaseApiKey missing";
  if (settings.fireBaseAppId.empty()) return "FireBaseAppId missing";
  return nullptr;
}

void AndroidNotificationPlatform::Init(Ref<NotificationStorage> notificationStorage, Ptr<NotificationConfig> database,
                                       const PlatformNotificationConfig& settings) {
  Logger::InfoCh(kNotificationsChannel, "Init Notifications");
  BaseNotificationPlatform::Init(std::move(notificationStorage), std::move(database), settings);
  if (!settings.initFirebase) return;
  if (const char* missing = FirstMissingCloudSetting(settings)) Logger::WarnCh(kNotificationsChannel, missing);
  else Bridge::Init(settings.fireBaseApiKey, settings.fireBaseAppId, settings.fireBaseGcmSenderId);
}

// ---- Permission

static NotificationPermissionState PermissionOf(const PlatformNotificationChannel& channel) {
  if (Bridge::AreNotificationsEnabled(channel)) return NotificationPermissionState::Authorized;
  if (Bridge::AndroidVersionRequiresExplicitNotificationPermission()) return NotificationPermissionState::Undetermined;
  return NotificationPermissionState::Denied;
}

Task<> AndroidNotificationPlatform::CheckPermissions(OnPermission callback) {
  for (const PlatformNotificationChannel& channel : notificationConfig->Channels)
    callback(channel, PermissionOf(channel));
  co_await NextFrame();
}

Task<bool> AndroidNotificationPlatform::ShowRegisterPrompt(NotificationPrompt) {
  Logger::InfoCh(kNotificationsChannel, "ShowRegisterPrompt");
  co_await NextFrame();
  co_return true;
}

NotificationRequestPermissionResult AndroidNotificationPlatform::RequestPermissionAction(
    const PlatformNotificationChannel&, bool hasRegisteredBefore) {
  if (hasRegisteredBefore && !Bridge::AndroidVersionRequiresExplicitNotificationPermission())
    return NotificationRequestPermissionResult::NeedToShowPlatformSettingsPrompt;
  return NotificationRequestPermissionResult::NeedToRequestPermissionNow;
}

// The limit is in game time, which stands still while the system's question has paused the app.
Task<> AndroidNotificationPlatform::Register() {
  Logger::InfoCh(kNotificationsChannel, "Register");
  Completion<> answered;
  Bridge::RequestNotificationPermission({this, [answered]() mutable { answered.Set(); }});
  const double deadline = FrameClock::Current().Time() + kPluginPatience;
  while (!answered.Done() && FrameClock::Current().Time() < deadline) co_await NextFrame();
  if (!answered.Done()) Logger::WarnCh(kNotificationsChannel, "The request for permission got no answer");
}

void AndroidNotificationPlatform::ShowSystemSettings(const NotificationPrompt& prompt, const std::string& channelId) {
  Bridge::ShowSystemSettings(prompt, channelId);
}

// ---- Notifications

void AndroidNotificationPlatform::Schedule(const PlatformScheduledNotification& notification) {
  Bridge::SendNotification(notification, storage->Now());
}

void AndroidNotificationPlatform::Cancel(const PlatformScheduledNotification& notification) {
  const PlatformNotificationTemplate* content = notification.template_();  // null if the database no longer contains it
  Bridge::CancelNotification(content ? content->view : "", notification.instanceId);
}

void AndroidNotificationPlatform::CancelAll() {
  for (const PlatformScheduledNotification& notification : storage->Scheduled()) Cancel(notification);
  Bridge::ClearNotifications();
}

bool AndroidNotificationPlatform::ShowsWhileGameIsClosed() const {
  return PlatformServices::Current().device != DeviceKind::Desktop;
}

std::optional<NotificationAction> AndroidNotificationPlatform::CheckLaunch() {
  const std::optional<NotificationPlugin::Launch> launch = Bridge::TakeLaunch();
  if (!launch || launch->LaunchInstanceId <= 0) return {};
  if (launch->LaunchWasRemote) return RemoteLaunch(launch->LaunchNotifId);
  return LocalLaunch(launch->LaunchInstanceId, launch->LaunchActionId);
}

std::optional<NotificationAction> AndroidNotificationPlatform::RemoteLaunch(const std::string& templateId) const {
  if (templateId.empty()) return {};
  if (PlatformNotificationTemplate* pushed = notificationConfig->GetNotificationById(templateId))
    return NotificationAction::Remote(pushed, /*actionId=*/"");
  Logger::InfoCh(kNotificationsChannel, "launch notification unknown", templateId);
  return {};
}

std::optional<NotificationAction> AndroidNotificationPlatform::LocalLaunch(
    int instanceId, const std::string& actionId) const {
  for (const PlatformScheduledNotification& notification : storage->Scheduled()) {
    if (notification.instanceId != instanceId) continue;
    Logger::InfoCh(kNotificationsChannel, "Launched from notification", instanceId);
    return NotificationAction::Local(notification, actionId);
  }
  Logger::WarnCh(kNotificationsChannel, "Launched from notification", instanceId, "but not found in storage");
  return {};
}

// ---- Push token

Task<std::string> AndroidNotificationPlatform::RequestToken() {
  if (!platformConfig.initFirebase && !platformConfig.firebaseInitialisedExternally) co_return "";
  receivedToken.clear();
  Bridge::RequestDeviceToken({this, &AndroidNotificationPlatform::OnReceivedToken});
  const DateTime deadline = storage->Now() + TimeSpan::FromSeconds(kPluginPatience);
  while (receivedToken.empty() && storage->Now() < deadline) co_await Wait(1);
  if (receivedToken.empty()) Logger::WarnCh(kNotificationsChannel, "failed to get platform token");
  co_return receivedToken;
}

}  // namespace lumaro
