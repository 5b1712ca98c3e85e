#pragma once
#include "logic/platform/VexorResult.h"
#include "logic/profile/SongEvents.h"
#include "logic/utilities/Steps.h"
#include "model/vantor.commands/song.fwd.h"

namespace lumaro::logic {

// The steps of all systems at the start and end of a play, such as live events, the season, the star road and ads.
// SongSteps.cpp has one line for each, in the required order.
struct SongSteps {
  // Checks that run before anything has changed. A refusal ends the command.
  using Check = VexorResult (*)(DiContainer& rules, const commands::RhythmGameStarted_VexorAudit& audit);
  static std::span<const Check> BeforeStart();

  static std::span<const Step<SongStartedData&>> Started();
  static std::span<const Step<SongCompletedData&>> Ended();              // these steps may still add to the transaction
  static std::span<const Step<const RhythmGameEndedEvent&>> AfterEnd();  // these steps run after the game was told
};

}  // namespace lumaro::logic
