#pragma once
#include "model/common.notification.config.h"
#include "model/common.notification.model.h"

namespace lumaro {

using common::notification::config::NotificationConfig;
using common::notification::config::PlatformNotificationChannel;
using common::notification::config::PlatformNotificationSchedule;
using common::notification::config::PlatformNotificationTemplate;
using common::notification::model::Notification;
using common::notification::model::NotificationFrame;
using common::notification::model::PlatformScheduledNotification;
using common::notification::model::TopicNotifications;
using Notifications = std::vector<Ptr<Notification>>;

inline constexpr const char* kNotificationsChannel = "notifications";

// Shortens a topic's name for the log, because it may contain a player's id: "playerfriends_3d180f..."
inline std::string TopicInLog(const std::string& topicId) {
  const std::size_t name = topicId.rfind('_');
  return name == topicId.npos || topicId.size() <= name + 7 ? topicId : topicId.substr(0, name + 7) + "...";
}

inline void SortByOldest(Notifications& notifications) {
  SortStable(notifications, [](const auto& a, const auto& b) { return a->timestampMsecs <=> b->timestampMsecs; });
}

}  // namespace lumaro
