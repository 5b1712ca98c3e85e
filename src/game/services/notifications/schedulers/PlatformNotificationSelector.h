#pragma once
#include "game/services/notifications/schedulers/NotificationStorage.h"

namespace lumaro {

// Chooses among the templates of a schedule: the one of the player's A/B test that was seen least often.
class PlatformNotificationSelector final : public Object {
 public:
  explicit PlatformNotificationSelector(std::string abTest) : ABTest(std::move(abTest)) {}

  // None when every option has been seen `maxTimesToShow` times.
  PlatformNotificationTemplate* Pick(NotificationStorage& storage, const PlatformNotificationSchedule& schedule) const;
  std::vector<PlatformNotificationTemplate*> ValidTemplates(
      NotificationStorage& storage, const PlatformNotificationSchedule& schedule) const;

  std::string ABTest;  // without a template for this test, those without any test are used
};

}  // namespace lumaro
