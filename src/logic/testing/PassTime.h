#pragma once
#include <random>

#include "logic/testing/Shortcuts.h"

namespace lumaro::logic {

// Moves the clock on between two commands of a random player. Usually some minutes pass. Sometimes it is a day or some
// weeks, or the player comes as something ends.
inline void PassTime(VexorLegacyClient& client, FixedClock& clock, std::mt19937& random) {
  const unsigned chance = random() % 200;
  if (chance == 0) {
    clock.Add(TimeSpan::FromHours(random() % 500));
  } else if (chance < 6) {
    clock.Add(TimeSpan::FromHours(random() % 24));
  } else if (chance < 12) {
    const std::vector<DateTime> ends = NextEnds(*client.Context().DiContainer(), clock.Now());
    clock.SetNow(ends[random() % ends.size()] + TimeSpan::FromMilliseconds(random() % 2'000));
  } else {
    clock.Add(TimeSpan::FromMilliseconds(random() % 300'000));
  }
  client.Context().Time().SetExecutionTimestamp(clock.Now());  // the game does this in every frame
}

}  // namespace lumaro::logic
