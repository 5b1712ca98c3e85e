#pragma once
#include "logic/utilities/Steps.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/shop.fwd.h"

namespace lumaro::logic {

// What the systems do after a change of the player's progress, such as a new song. Most of them offer songs, and stand
// above the campaign. rules/ProgressSteps.cpp lists them.
struct ProgressSteps {
  static std::span<const Step<config::BeatmapTemplate&>> SongUnlocked();
  static std::span<const Step<>> VenueReached();
  static std::span<const Step<>> VenueSeen();
  static std::span<const Step<>> CardsOrDeluxeSongsChanged();
  static std::span<const Step<const config::CurrencyDefinition*>> CurrencyGiven();
  static std::span<const Step<>> SeasonChanged();
};

}  // namespace lumaro::logic
