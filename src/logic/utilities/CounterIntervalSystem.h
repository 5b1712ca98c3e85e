#pragma once
#include "logic/RuleRecords.h"
#include "model/config/gameplay.fwd.h"
#include "model/noxaudio.fwd.h"
#include "model/vantor.model.h"
#include "model/vantor.model/ads.h"

namespace lumaro::logic {

// Limits how often something is allowed in an interval and in a session, with a pause after each time. It is used for
// ads and extra attempts. The caller stores the state in the profile.
class CounterIntervalSystem final : public Object {
 public:
  using State = model::CounterIntervalStateTO;
  using Settings = config::CounterIntervalTemplate;

  void ApplyStateAtTime(State& state, const Settings& settings, DateTime now) const;
  // Does not change the stored state.
  Ptr<State> GenerateStateAtTime(const State& state, const Settings& settings, DateTime now) const;
  // Uses the state as it is, so update it first.
  static bool IsAvailable(const State& state, const Settings& settings);
  bool CalculateAvailableAtTime(const State* state, const Settings& settings, DateTime now) const;

  // Returns false if it is not allowed now.
  bool Cmd_IncreaseCount(State& state, const Settings& settings, DateTime now) const;
  static void Cmd_SessionStarted(State& state) { state.CountThisSession = 0; }

  static bool DateTimeHasValueSet(DateTime time) { return time > DateTime::FromUnixMilliseconds(0); }
  // For developers.
  static std::string GenerateStatusString(std::string_view identifier, const State& state, const Settings& settings);
  static std::string GenerateStateString(const State& state, const Settings& settings);
};

}  // namespace lumaro::logic
