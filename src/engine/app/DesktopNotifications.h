#pragma once
#include "engine/app/NotificationBus.h"
#include "engine/app/NotificationPlugin.h"

namespace engine {

// Shows notifications on a desktop, through the notification service on the D-Bus. They are enabled while that service
// answers, and the player is never asked. They only appear while the game runs.
// A desktop receives no push notifications. Its push token is a random id, which is stored in the data folder.
class DesktopNotifications final : public NotificationPlugin {
 public:
  static std::string UsersBusAddress();  // empty if the user has no session bus
  // `whenTapped` is called on another thread.
  DesktopNotifications(std::string busAddress, std::function<void()> whenTapped);

  bool IsAvailable() override { return true; }
  void Init(const std::string&, const std::string&, const std::string&) override {}

  bool RequiresExplicitPermission() override { return false; }
  bool AreNotificationsEnabled(const Channel&) override;
  void RequestNotificationPermission(Callback<> answered) override;
  void ShowSystemSettings(const std::string& channelId, const SettingsPrompt& prompt) override;
  void CreateChannel(const Channel&, const ChannelDetails&) override {}  // a desktop has no channels

  void SetNotification(const Notification& notification) override;
  void CancelPendingNotification(const std::string&, int instanceId) override { bus->Cancel(instanceId); }
  void ClearShowingNotifications() override { bus->CloseShown(); }
  std::optional<Launch> TakeLaunch() override;

  void RequestDeviceToken(Callback<std::string> received) override;

 private:
  const std::shared_ptr<NotificationBus> bus;  // shared with tasks that wait for its answer
};

}  // namespace engine
