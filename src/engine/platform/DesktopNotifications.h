#pragma once
#include "engine/platform/NotificationBus.h"
#include "engine/platform/NotificationPlugin.h"

namespace engine {

// The notifications of a desktop, shown by the notification service on a D-Bus. They count as enabled while that
// service answers; the player is never asked. They come only while the game runs: nothing is installed on the machine.
// A desktop gets no pushes. Its token is a random id, kept in the data folder.
class DesktopNotifications final : public NotificationPlugin {
 public:
  static std::string UsersBusAddress();  // empty: the user has no session bus
  // `whenTapped` is called on another thread.
  DesktopNotifications(std::string busAddress, std::function<void()> whenTapped);

  bool IsAvailable() override { return true; }
  void Init(const std::string&, const std::string&, const std::string&) override {}

  bool RequiresExplicitPermission() override { return false; }
  bool AreNotificationsEnabled(const Channel&) override;
  void RequestNotificationPermission(Callback<> answered) override;
  void ShowSystemSettings(const std::string& channelId, const SettingsPrompt& prompt) override;
  void CreateChannel(const Channel&, const ChannelDetails&) override {}  // the service has no channels

  void SetNotification(const Notification& notification) override;
  void CancelPendingNotification(const std::string&, int instanceId) override { bus->Cancel(instanceId); }
  void ClearShowingNotifications() override { bus->CloseShown(); }
  std::optional<Launch> TakeLaunch() override;

  void RequestDeviceToken(Callback<std::string> received) override;

 private:
  const std::shared_ptr<NotificationBus> bus;  // a task that waits for its answer shares it
};

}  // namespace engine
