#include <gtest/gtest.h>

#include "net/hub/GameClock.h"

namespace lumaro {

TEST(GameClock, FollowsTheServerForwardsOnly) {
  DateTime start = DateTime::FromDate(2026, 5, 1);
  auto seconds = [](double count) { return TimeSpan::FromSeconds(count); };
  Ref<FixedClock> device = New<FixedClock>(start);
  Ref<GameClock> clock = New<GameClock>(device);
  std::string told;
  Ref<FixedClock> listener = device;
  clock->ServerClock().OnSyncTo.Add(
      {listener.get(), [&](DateTime time) { told += Concat((time - start).TotalSeconds(), " "); }});

  clock->ServerClock().SyncTo(start - seconds(10));
  EXPECT_EQ(clock->Now(), start - seconds(10)) << "the first answer may set it back";
  clock->ServerClock().SyncTo(start - seconds(20));
  EXPECT_EQ(clock->Now(), start - seconds(10));
  clock->ServerClock().SyncTo(start + seconds(5));
  device->Add(seconds(1));
  EXPECT_EQ(clock->Now(), start + seconds(6));
  EXPECT_EQ(told, "-10 -20 5 ");

  clock->Add(seconds(60));
  EXPECT_EQ(clock->ServerClock().Now(), start + seconds(6)) << "time travel is not the server's";
  EXPECT_EQ(clock->ToDeviceTime(clock->Now()), device->Now());
  clock->ServerClock().Reset();
  clock->ServerClock().SyncTo(start);
  EXPECT_EQ(clock->ServerClock().Now(), start);
}

}  // namespace lumaro
