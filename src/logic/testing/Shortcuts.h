#pragma once
#include "logic/platform/VexorLegacyClient.h"

namespace lumaro::logic {

// Wins all songs but `songsLeft`, and fills every slot with a box. Cheats must be allowed.
void WinNearlyEverything(VexorLegacyClient& client, std::size_t songsLeft, int stars);

// The next moments at which a day, an event or a season ends for the player.
std::vector<DateTime> NextEnds(DiContainer& rules, DateTime now);

}  // namespace lumaro::logic
