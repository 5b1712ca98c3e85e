#include "game/services/notifications/device/NotificationAnalytics.h"

#include "game/services/analytics/Analytics.h"
#include "model/common.notification.analytics.h"

namespace lumaro {

static Ptr<common::notification::analytics::NotificationClick> ClickV3(const NotificationAction& action) {
  namespace records = common::notification::analytics;
  auto opened = New<records::Notification>();
  opened->type = action.isRemote ? records::NotificationType::Remote : records::NotificationType::Local;
  opened->notification_id = action.notification->id;
  opened->channel_id = action.notification->channel_id;
  opened->set_display_time(action.scheduleTime);
  auto click = New<records::NotificationClick>();
  click->notification = opened;
  return click;
}

void NotificationAnalytics::TrackClick(const NotificationAction& action) const {
  if (analytics && sendAnalyticsV3) {
    analytics->TrackEvent(ClickV3(action));
    return;
  }
  DynamicEvent click("notification.click");
  click.Add("notification_template_id", action.notification->id);
  click.Add("notification_type", action.isRemote ? "remote" : "local");
  if (!action.isRemote) click.Add("notification_schedule_time", action.scheduleTime.UnixMilliseconds());
  TrackV2(click);
}

void NotificationAnalytics::TrackExpired(const PlatformScheduledNotification& notification) const {
  TrackV2(DynamicEvent("notification.expired")
              .Add("notification_template_id", notification.template_id)
              .Add("notification_schedule_time", notification.scheduleTimeMsecs)
              .Add("notification_type", "local"));
}

void NotificationAnalytics::TrackPermissions(bool anyChannelEnabled) const {
  TrackV2(DynamicEvent("notification.permissions").Add("any_channel_enabled", anyChannelEnabled));
}

void NotificationAnalytics::TrackRequestPermissions(bool platformBlocked) const {
  TrackV2(DynamicEvent("notification.requestPermissions").Add("platform_blocked", platformBlocked));
}

void NotificationAnalytics::TrackPermissionRequested() const {
  TrackV2(DynamicEvent("notification.permissionRequested"));
}

void NotificationAnalytics::TrackV2(const DynamicEvent& event) const {
  if (analytics && !sendAnalyticsV3) analytics->TrackEvent(event);
}

}  // namespace lumaro
