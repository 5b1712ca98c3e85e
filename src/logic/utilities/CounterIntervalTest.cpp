/*
 * Checks the limits and pauses of CounterIntervalSystem at fixed times, so no test has to wait.
 * The first two tests pass one state through several calls, and each result depends on the calls
 * before it. The third sets the state by hand and reads only the text made from it.
 */
#include "logic/RulesForTests.h"
#include "logic/utilities/CounterIntervalSystem.h"

namespace lumaro::logic {

namespace {

// Twice in ten minutes with a pause of one minute, and three times in a session.
TEST(CounterInterval, AllowsSomethingSoOften) {
  DrovikRoot root;
  auto settings = New<config::CounterIntervalTemplate>(root);
  settings->resetType = config::CounterIntervalResetType::Timer;
  settings->resetTimeMsecs = 600'000;
  settings->cooldownMsecs = 60'000;
  settings->maxNumPerInterval = 2;
  settings->maxNumPerSession = 3;
  auto state = New<model::CounterIntervalStateTO>(root);
  CounterIntervalSystem counters;
  // The tries share one state, so their order matters. The two allowed at 0 and 60 fill the
  // interval, which makes 599 fail although the pause ended at 120. At 600 the count starts again
  // from 0, and the third use fills the session, so the new interval at 1200 does not help.
  const struct {
    int second;
    bool expected;
    const char* what;
  } tries[] = {{0, true, "the first"},         {59, false, "in the pause"},   {60, true, "after it"},
               {599, false, "enough for now"}, {600, true, "a new interval"}, {1200, false, "enough for a session"}};
  DateTime start = DateTime::FromUnixMilliseconds(1'700'000'000'000);
  for (auto& t : tries)
    EXPECT_EQ(
        counters.Cmd_IncreaseCount(*state, *settings, start + TimeSpan::FromMilliseconds(t.second * 1000)), t.expected)
        << t.what;
  CounterIntervalSystem::Cmd_SessionStarted(*state);
  EXPECT_TRUE(counters.CalculateAvailableAtTime(state.get(), *settings, start + TimeSpan::FromMilliseconds(1'200'000)));
}

TEST(CounterInterval, EndsAPauseThatTheContentNoLongerHas) {
  config::CounterIntervalTemplate settings;
  // Without resets no new interval can end the pause, so only the missing cooldown can be what
  // allows the last call.
  settings.resetType = config::CounterIntervalResetType::None;
  settings.cooldownMsecs = 60'000;
  settings.maxNumPerInterval = settings.maxNumPerSession = -1;
  model::CounterIntervalStateTO state;
  CounterIntervalSystem counters;
  const DateTime start = DateTime::FromUnixMilliseconds(1'700'000'000'000);
  ASSERT_TRUE(counters.Cmd_IncreaseCount(state, settings, start));
  ASSERT_FALSE(counters.Cmd_IncreaseCount(state, settings, start));
  settings.cooldownMsecs = 0;
  EXPECT_TRUE(counters.Cmd_IncreaseCount(state, settings, start));
}

TEST(CounterInterval, TellsDevelopersWhyItWaits) {
  config::CounterIntervalTemplate settings;
  settings.maxNumPerInterval = 2;
  settings.maxNumPerSession = -1;
  model::CounterIntervalStateTO state;
  using enum model::CounterIntervalState;
  const struct {
    model::CounterIntervalState state;
    int count;
    const char* expected;
  } cases[] = {
      {NA, 0, "Not initialised yet"},
      {Available, 1, "Is Available"},
      {Available, 2, "Not Available (Because of counter)"},
      {OnCooldown, 1, "Not Available (OnCooldown)"}};
  for (auto& c : cases) {
    state.State = c.state;
    state.Count = c.count;
    const std::string text = CounterIntervalSystem::GenerateStatusString("ads", state, settings);
    // Only the beginning is compared, as the rest holds times and settings.
    EXPECT_TRUE(text.starts_with(Concat("ads\nState: ", c.expected, "\nCount: ", c.count, "\n"))) << text;
  }
}

}  // namespace

}  // namespace lumaro::logic
