#include "game/services/notifications/schedulers/TimedRegionNotificationUtils.h"

#include <gtest/gtest.h>

#include <set>

#include "game/config/DeviceSettings.h"
#include "net/hub/GameClock.h"

namespace lumaro {

namespace {

using Record = config::TimedRegionNotification;
using Anchor = config::TimedRegionNotificationOption;

// The period lasts two days from 23:00 local time on 10 January. The game's clock is one hour ahead.
class TimedRegion : public testing::Test {
 protected:
  TimedRegion() {
    LocalTimeZone::SetDevice("Europe/Berlin");
    const auto clock = New<GameClock>(New<FixedClock>(now));
    clock->Add(TimeSpan::FromHours(1));
    container.Bind<IGameClock>().FromInstance(clock);
    container.Bind<DeviceSettings>().FromInstance(settings).And<DeveloperSettings>();
    content->id = "reminder";
  }
  TimedRegionNotificationUtils::ProcessResult Process(const std::function<void(Record&)>& change) {
    auto record = New<Record>();
    record->set_NotificationToTrigger(content.get());
    record->UseStartOrEndTime = Anchor::UseStartTime;
    change(*record);
    return container.Create<TimedRegionNotificationUtils>()->ProcessNotification(
        record.get(), now, start, start + TimeSpan::FromDays(2));
  }
  static void AtNineOnTheNextDay(Record& record) {
    record.UseLocalTimeOptions = New<config::TimedRegionNotificationLocalTime>();
    record.UseLocalTimeOptions->set_LocalTime(TimeSpan::FromHours(24 + 9));  // only the time of day counts
    record.UseLocalTimeOptions->PlusDaysFromRegionTime = 1;
  }

  const DateTime start = DateTime::FromDate(2027, 1, 10, 22);
  DateTime now = start - TimeSpan::FromHours(5);
  const Ptr<PlatformNotificationTemplate> content = New<PlatformNotificationTemplate>();
  const Ref<MemoryPrefsStorage> prefs = New<MemoryPrefsStorage>();
  const Ref<DeviceSettings> settings = New<DeviceSettings>(prefs.get());
  DiContainer container;
};

TEST_F(TimedRegion, ARecordGivesATimeOnTheDevicesClockOrIsRefused) {
  const TimeSpan hour = TimeSpan::FromHours(1);
  auto afterEnd = [hour](Record& r) {
    r.UseStartOrEndTime = Anchor::UseEndTime;
    r.set_NotificationTimeOffset(hour);
  };
  const struct {
    const char* why;
    std::function<void(Record&)> change;
    const char* expected;
  } cases[] = {
      {"at the start", [](Record&) {}, "2027-01-10T21:00:00Z"},
      {"switched off", [](Record& r) { r.UseStartOrEndTime = Anchor::NA; }, "refused"},
      {"no template", [](Record& r) { r.set_NotificationToTrigger(nullptr); }, "refused"},
      {"at a local time", AtNineOnTheNextDay, "2027-01-11T07:00:00Z"},
      {"shifted before the start, although the local time is later",
       [&](Record& r) {
         AtNineOnTheNextDay(r);
         r.set_TimeOffset(-hour);
       },
       "refused"},
      {"the last offset may lead before the start", [&](Record& r) { r.set_NotificationTimeOffset(-hour); },
       "2027-01-10T20:00:00Z"},
      {"after the end", afterEnd, "2027-01-12T22:00:00Z"},
      {"after the end, where that is forbidden",
       [&](Record& r) {
         afterEnd(r);
         r.DontQueueIfPastEndTime = true;
       },
       "refused"},
      {"a negative stagger", [&](Record& r) { r.set_NotificationTimeStagger(-hour); }, "2027-01-10T21:00:00Z"}};
  for (const auto& c : cases) {
    const auto result = Process(c.change);
    EXPECT_EQ(result.Valid ? result.AtTimeUtc.ToString() : "refused", c.expected) << c.why;
  }
  now = start;
  EXPECT_FALSE(Process([&](Record& r) { r.set_NotificationTimeOffset(hour); }).Valid) << "the target is now";
}

TEST_F(TimedRegion, NegativeDaysLeadToATimeBeforeTheStart) {
  now = start - TimeSpan::FromDays(2);
  const auto result = Process([](Record& record) {
    record.UseLocalTimeOptions = New<config::TimedRegionNotificationLocalTime>();
    record.UseLocalTimeOptions->set_LocalTime(TimeSpan::FromHours(20));
    record.UseLocalTimeOptions->PlusDaysFromRegionTime = -1;
  });
  EXPECT_EQ(result.AtTimeUtc.ToString(), "2027-01-09T18:00:00Z") << "on the evening before";
}

// At midnight in Greenwich, it is 19:00 on the day before in New York.
TEST_F(TimedRegion, ALocalTimeComesAfterTheStartAlsoWestOfGreenwich) {
  LocalTimeZone::SetDevice("America/New_York");
  const auto result = Process([](Record& record) {
    record.UseLocalTimeOptions = New<config::TimedRegionNotificationLocalTime>();
    record.UseLocalTimeOptions->set_LocalTime(TimeSpan::FromHours(12));
  });
  EXPECT_EQ(result.AtTimeUtc.ToString(), "2027-01-11T16:00:00Z") << "not five hours before the period starts";
}

TEST_F(TimedRegion, TheStaggerStaysBelowItsWidthAndCanBeSwitchedOff) {
  auto staggers = [this] {
    std::set<double> seen;
    for (int draw = 0; draw < 200; ++draw) {
      const auto result = Process([](Record& r) { r.NotificationTimeStaggerMsecs = 3'900; });
      seen.insert((result.AtTimeUtc - DateTime::FromDate(2027, 1, 10, 21)).TotalSeconds());
    }
    return seen;
  };
  EXPECT_EQ(staggers(), (std::set<double>{0, 1, 2}));
  settings->NotificationTimeStagger.SetValue(false);
  EXPECT_EQ(staggers(), std::set<double>{0});
}

}  // namespace

}  // namespace lumaro
