#include "game/services/notifications/device/AndroidNotificationPlugin.h"

#include "engine/app/PlatformServices.h"
#include "game/services/notifications/schedulers/Translate.h"

namespace lumaro {

static NotificationPlugin& Plugin() { return *PlatformServices::Current().notifications; }

static NotificationPlugin::Channel PlainChannel(const PlatformNotificationChannel& channel, std::string title) {
  return {channel.id, std::move(title), channel.sound, channel.vibration, channel.light};
}

void AndroidNotificationPlugin::Init(const std::string& fireBaseApiKey, const std::string& fireBaseAppId,
                                     const std::string& firebaseGcmSenderId) {
  Logger::InfoCh(kNotificationsChannel, "Init Firebase");
  Plugin().Init(fireBaseApiKey, fireBaseAppId, firebaseGcmSenderId);
}

bool AndroidNotificationPlugin::AndroidVersionRequiresExplicitNotificationPermission() {
  Logger::InfoCh(kNotificationsChannel, "AndroidVersionRequiresExplicitNotificationPermission");
  return Plugin().RequiresExplicitPermission();
}

bool AndroidNotificationPlugin::AreNotificationsEnabled(const PlatformNotificationChannel& channel) {
  return Plugin().AreNotificationsEnabled(PlainChannel(channel, Lang::Tran(channel.title())));
}

void AndroidNotificationPlugin::RequestNotificationPermission(Callback<> answered) {
  Plugin().RequestNotificationPermission(std::move(answered));
}

void AndroidNotificationPlugin::ShowSystemSettings(const NotificationPrompt& prompt, const std::string& channelId) {
  Logger::InfoCh(kNotificationsChannel, "ShowSystemSettings");
  Plugin().ShowSystemSettings(channelId, {prompt.title, prompt.message, prompt.accept, prompt.decline});
}

void AndroidNotificationPlugin::CreateChannel(
    const std::string& identifier, const std::string& name, const std::string& description, Color lightColor,
    bool enableLights, const std::string& soundName, Importance importance, bool vibrate,
    std::vector<std::int64_t> vibrationPattern) {
  Logger::InfoCh(kNotificationsChannel, "CreateChannel");
  Plugin().CreateChannel({identifier, name, soundName, vibrate, enableLights},
                         {description, importance, ToInt(lightColor), std::move(vibrationPattern)});
}

void AndroidNotificationPlugin::SendNotification(const PlatformScheduledNotification& notification, DateTime now) {
  Logger::InfoCh(
      kNotificationsChannel, Concat("Sending notification to ", fullClassName, "id=", notification.instanceId));
  const PlatformNotificationTemplate& content = *notification.template_();
  const PlatformNotificationChannel& channel = *content.channel();
  const std::string body = Translate(notification, content.body());
  Plugin().SetNotification({
      .view = content.view,
      .instanceId = notification.instanceId,
      .templateId = content.id,
      .delayMs = (notification.scheduleTime() - now).WholeMilliseconds(),
      .title = Translate(notification, content.title()),
      .body = body,
      .ticker = body,
      .bigIcon = content.bigIcon,
      .icon = content.icon,
      .bigPicture = content.bigPicture,
      .customImage = content.customImage,
      .channel = PlainChannel(channel, Translate(notification, channel.title())),
      .actions = PopulateActions({}),
  });
}

void AndroidNotificationPlugin::CancelNotification(const std::string& view, int id) {
  Logger::InfoCh(kNotificationsChannel, "Cancelling", id);
  Plugin().CancelPendingNotification(view, id);
}

void AndroidNotificationPlugin::ClearNotifications() {
  Logger::InfoCh(kNotificationsChannel, "ClearNotifications");
  Plugin().ClearShowingNotifications();
}

std::optional<NotificationPlugin::Launch> AndroidNotificationPlugin::TakeLaunch() { return Plugin().TakeLaunch(); }

void AndroidNotificationPlugin::RequestDeviceToken(Callback<std::string> received) {
  Logger::InfoCh(kNotificationsChannel, "RequestDeviceToken");
  Plugin().RequestDeviceToken(std::move(received));
}

std::vector<NotificationPlugin::Action> AndroidNotificationPlugin::PopulateActions(
    const std::vector<PlatformNotificationAction>& actions) {
  std::vector<NotificationPlugin::Action> buttons;
  for (const PlatformNotificationAction& action : actions) buttons.push_back({action.id, action.title, action.icon});
  return buttons;
}

int AndroidNotificationPlugin::ToInt(Color color) {
  auto byteOf = [](float share) { return TruncToInt(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); };
  return byteOf(color.r) * 65'536 + byteOf(color.g) * 256 + byteOf(color.b);
}

}  // namespace lumaro
