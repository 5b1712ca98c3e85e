/*
 * Keeps a count within its limits by bringing a stored state up to date on demand; no timer runs
 * here. ApplyStateAtTime starts a new interval or ends a pause once its time has come, and
 * NextReset tells when the interval after that begins. Cmd_IncreaseCount and
 * CalculateAvailableAtTime both do this before they ask IsAvailable, the first on the caller's
 * state and the second on a copy. The text functions for developers show the state as it is, so a
 * pause that has run out is still shown until the next update.
 */
#include "logic/utilities/CounterIntervalSystem.h"

#include "core/text/DatePattern.h"
#include "data/ProtoInput.h"
#include "logic/platform/ErrorCodes.h"
#include "model/config/gameplay.h"
#include "model/noxaudio.h"

namespace lumaro::logic {

using config::CounterIntervalResetType;
using model::CounterIntervalState;
static constexpr const char* kChannel = "CounterIntervalSystem";

// Returns the start of the next interval, or nullopt if the count is never reset.
static std::optional<DateTime> NextReset(
    const CounterIntervalSystem::State& state, const CounterIntervalSystem::Settings& settings, DateTime now) {
  switch (settings.resetType) {
    case CounterIntervalResetType::None: return {};
    case CounterIntervalResetType::TimeOfDay: {  // always tomorrow
      // Only the hours, minutes and seconds of the setting count. With 05:00, an update at 01:00
      // on Monday gives 05:00 on Tuesday, 28 hours later.
      TimeSpan time = settings.resetTime();
      std::int64_t seconds = (time.Hours() * 60 + time.Minutes()) * 60 + time.Seconds();
      return now.StartOfDay() + TimeSpan::FromTicks(TimeSpan::kTicksPerDay + seconds * TimeSpan::kTicksPerSecond);
    }
    case CounterIntervalResetType::Timer: {
      DateTime reset = state.CountResetTime();
      std::int64_t length = settings.resetTime().Ticks();
      if (!CounterIntervalSystem::DateTimeHasValueSet(reset)) return now + settings.resetTime();
      // A length of zero would make the division below fail, and a negative one would not lead
      // forward.
      if (length <= 0) {
        Logger::ErrorCh(kChannel, ErrorCodes::CounterInterval_TimerWithoutLength, "Trying to increase the timer by 0.");
        return reset;
      }
      // Skips the intervals that passed without an update and keeps their rhythm. With ten
      // minutes, a reset due at 12:10 and an update at 12:35 give 25 / 10 + 1 = 3 lengths, so
      // 12:40.
      return reset + TimeSpan::FromTicks(((now - reset).Ticks() / length + 1) * length);
    }
    default: Logger::ErrorCh(kChannel, ErrorCodes::CounterInterval_InvalidResetType, "Invalid reset type."); return {};
  }
}

void CounterIntervalSystem::ApplyStateAtTime(State& state, const Settings& settings, DateTime now) const {
  if (state.State == CounterIntervalState::NA) state.State = CounterIntervalState::Available;
  // A state whose reset time was never set gets here at its first update, which starts its first
  // interval. A new interval also ends a running pause, but CountThisSession stays.
  if (now >= state.CountResetTime()) {
    if (auto next = NextReset(state, settings, now)) {
      state.set_CountResetTime(*next);
      state.Count = 0;
      state.State = CounterIntervalState::Available;
      state.CooldownResetTimeMsecs = 0;
    }
  }
  // An author may have taken the pause away while the player was waiting.
  if (state.State == CounterIntervalState::OnCooldown &&
      (settings.cooldownMsecs <= 0 || now >= state.CooldownResetTime())) {
    state.State = CounterIntervalState::Available;
    state.CooldownResetTimeMsecs = 0;
  }
}

Ptr<CounterIntervalSystem::State> CounterIntervalSystem::GenerateStateAtTime(
    const State& state, const Settings& settings, DateTime now) const {
  Ptr<State> copy = DeepCopy(state);
  ApplyStateAtTime(*copy, settings, now);
  return copy;
}

// A negative limit means no limit, while 0 never allows anything.
bool CounterIntervalSystem::IsAvailable(const State& state, const Settings& settings) {
  return state.State == CounterIntervalState::Available &&
         (settings.maxNumPerInterval < 0 || state.Count < settings.maxNumPerInterval) &&
         (settings.maxNumPerSession < 0 || state.CountThisSession < settings.maxNumPerSession);
}

bool CounterIntervalSystem::CalculateAvailableAtTime(const State* state, const Settings& settings, DateTime now) const {
  return state && IsAvailable(*GenerateStateAtTime(*state, settings, now), settings);
}

bool CounterIntervalSystem::Cmd_IncreaseCount(State& state, const Settings& settings, DateTime now) const {
  // Even a refused call leaves the state updated, so the caller may have changes to store.
  ApplyStateAtTime(state, settings, now);
  if (!IsAvailable(state, settings)) return false;
  ++state.Count;
  ++state.CountThisSession;
  if (settings.cooldownMsecs > 0) {
    state.State = CounterIntervalState::OnCooldown;
    state.set_CooldownResetTime(now + settings.cooldown());
  }
  return true;
}

static std::string TimeText(DateTime time) {
  if (!CounterIntervalSystem::DateTimeHasValueSet(time)) return "{not set}";
  // Sunday, 01 March 2026 12:30:00
  return FormatDate(time, "dddd, dd MMMM yyyy HH:mm:ss", {.name = "en-GB"}, DateZone::Utc);
}

std::string CounterIntervalSystem::GenerateStateString(const State& state, const Settings& settings) {
  if (state.State == CounterIntervalState::NA) return "Not initialised yet";
  if (IsAvailable(state, settings)) return "Is Available";
  // Either limit may be the reason, that of the interval or that of the session.
  if (state.State == CounterIntervalState::Available) return "Not Available (Because of counter)";
  return Concat("Not Available (", EnumName(state.State), ")");
}

std::string CounterIntervalSystem::GenerateStatusString(
    std::string_view identifier, const State& state, const Settings& settings) {
  return Concat(
      identifier, "\nState: ", GenerateStateString(state, settings), "\nCount: ", state.Count,
      "\nCountThisSession: ", state.CountThisSession, "\nCountResetTime: ", TimeText(state.CountResetTime()),
      "\nCooldownResetTime: ", TimeText(state.CooldownResetTime()),
      "\n\nSettings:\nResetType: ", EnumName(settings.resetType), "\nMaxNumPerInterval: ", settings.maxNumPerInterval,
      "\nMaxNumPerSession: ", settings.maxNumPerSession, "\nResetTime: ", settings.resetTime().ToString(),
      "\nCooldown: ", settings.cooldown().ToString());
}

}  // namespace lumaro::logic
