#pragma once
#include "logic/platform/VexorResult.h"
#include "logic/song/SongEvents.h"
#include "logic/utilities/Steps.h"

namespace lumaro::logic {

// Many systems take part in a play: live events, the season, the star road, advertisements. Each has its line in the
// tables of SongSteps.cpp, in the order in which they must run.
struct SongSteps {
  // Before anything has changed: a refusal ends the command.
  using Check = VexorResult (*)(DiContainer& rules, const commands::RhythmGameStarted_VexorAudit& audit);
  static std::span<const Check> BeforeStart();

  static std::span<const Step<SongStartedData&>> Started();
  static std::span<const Step<SongCompletedData&>> Ended();              // may still add to the transaction
  static std::span<const Step<const RhythmGameEndedEvent&>> AfterEnd();  // the game has been told
};

}  // namespace lumaro::logic
