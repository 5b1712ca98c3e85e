#pragma once
#include "game/services/notifications/device/INotificationPlatform.h"

namespace lumaro {

class Analytics;
class DynamicEvent;

// The analytics events for notifications. Event model v3 has only the click. Without `analytics`, nothing is tracked.
class NotificationAnalytics {
 public:
  NotificationAnalytics() = default;
  NotificationAnalytics(Ref<Analytics> front, bool useV3) : analytics(std::move(front)), sendAnalyticsV3(useV3) {}

  void TrackClick(const NotificationAction& action) const;
  void TrackExpired(const PlatformScheduledNotification& notification) const;
  void TrackPermissions(bool anyChannelEnabled) const;
  void TrackRequestPermissions(bool platformBlocked) const;  // the game starts to ask
  void TrackPermissionRequested() const;                     // the system asks the player

 private:
  void TrackV2(const DynamicEvent& event) const;

  Ref<Analytics> analytics;
  bool sendAnalyticsV3 = false;
};

}  // namespace lumaro
