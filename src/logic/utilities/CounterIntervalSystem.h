#pragma once
#include "logic/RuleRecords.h"
#include "model/config/gameplay.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

// Allows something so many times in an interval and in a session, with a pause after each time: advertisements, extra
// turns. The count stands in the profile of whoever asks; this keeps nothing.
class CounterIntervalSystem final : public Object {
 public:
  using State = model::CounterIntervalStateTO;
  using Settings = config::CounterIntervalTemplate;

  void ApplyStateAtTime(State& state, const Settings& settings, DateTime now) const;
  // the stored one is left alone
  Ptr<State> GenerateStateAtTime(const State& state, const Settings& settings, DateTime now) const;
  // as it stands: bring it up to date first
  static bool IsAvailable(const State& state, const Settings& settings);
  bool CalculateAvailableAtTime(const State* state, const Settings& settings, DateTime now) const;

  bool Cmd_IncreaseCount(State& state, const Settings& settings, DateTime now) const;  // false: not now
  static void Cmd_SessionStarted(State& state) { state.CountThisSession = 0; }

  static bool DateTimeHasValueSet(DateTime time) { return time > DateTime::FromUnixMilliseconds(0); }
  // for developers
  static std::string GenerateStatusString(std::string_view identifier, const State& state, const Settings& settings);
  static std::string GenerateStateString(const State& state, const Settings& settings);
};

}  // namespace lumaro::logic
