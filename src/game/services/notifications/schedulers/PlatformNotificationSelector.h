#pragma once
#include "game/services/notifications/schedulers/NotificationStorage.h"

namespace lumaro {

// Selects one of a schedule's templates: one for the player's A/B test that was seen least often.
class PlatformNotificationSelector final : public Object {
 public:
  explicit PlatformNotificationSelector(std::string abTest) : ABTest(std::move(abTest)) {}

  // Returns null if every template was seen `maxTimesToShow` times.
  PlatformNotificationTemplate* Pick(NotificationStorage& storage, const PlatformNotificationSchedule& schedule) const;
  std::vector<PlatformNotificationTemplate*> ValidTemplates(
      NotificationStorage& storage, const PlatformNotificationSchedule& schedule) const;

  std::string ABTest;  // if no template belongs to this test, those without a test are used
};

}  // namespace lumaro
