#pragma once
#include "logic/utilities/Steps.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/shop.fwd.h"

namespace lumaro::logic {

class Transaction;

// What the systems do after a change of the player's progress, such as a new song. Most of them stand above the system
// that makes the change. So rules/ProgressSteps.cpp fills these lists, and the container hands them down.
//   for (auto step : progress->VenueReached) step(*container);
class ProgressSteps final : public Object {
 public:
  std::span<const Step<config::BeatmapTemplate&>> SongUnlocked;
  std::span<const Step<const Transaction*>> SongGiven;  // after SongUnlocked; null if no transaction records the song
  std::span<const Step<>> DeluxeSongReached;            // boxes may contain another deluxe song
  std::span<const Step<>> CardsChanged;
  std::span<const Step<>> BoxCountdownQueued;
  std::span<const Step<>> VenueReached;
  std::span<const Step<>> VenueSeen;
  std::span<const Step<const config::CurrencyDefinition*>> CurrencyGiven;
  std::span<const Step<>> SeasonChanged;
};

}  // namespace lumaro::logic
