#include "game/services/notifications/schedulers/PlatformNotificationSelector.h"

namespace lumaro {

static std::vector<PlatformNotificationTemplate*> OptionsOfTest(
    const PlatformNotificationSchedule& schedule, const std::string& abTest) {
  std::vector<PlatformNotificationTemplate*> options = schedule.notificationOptions();
  std::erase_if(options, [&](const auto* option) { return !option || option->abTest != abTest; });
  return options;
}

std::vector<PlatformNotificationTemplate*> PlatformNotificationSelector::ValidTemplates(
    NotificationStorage& storage, const PlatformNotificationSchedule& schedule) const {
  std::vector<PlatformNotificationTemplate*> candidates = OptionsOfTest(schedule, ABTest);
  if (candidates.empty()) candidates = OptionsOfTest(schedule, "");
  auto seen = [&storage](const PlatformNotificationTemplate* option) { return storage.GetOrCreateStats(*option).seen; };
  if (schedule.maxTimesToShow > 0)
    std::erase_if(candidates, [&](const auto* option) { return seen(option) >= schedule.maxTimesToShow; });
  SortStable(candidates, [&](const auto* a, const auto* b) { return seen(a) <=> seen(b); });
  return candidates;
}

PlatformNotificationTemplate* PlatformNotificationSelector::Pick(
    NotificationStorage& storage, const PlatformNotificationSchedule& schedule) const {
  const std::vector<PlatformNotificationTemplate*> valid = ValidTemplates(storage, schedule);
  return valid.empty() ? nullptr : valid.front();
}

}  // namespace lumaro
