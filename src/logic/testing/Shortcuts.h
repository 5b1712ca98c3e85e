#pragma once
#include "logic/platform/VexorLegacyClient.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro::logic {

// Gives or unlocks something. Cheats must be allowed here and below.
void Cheat(VexorLegacyClient& client, commands::CheatType type, std::int64_t id, int amount);

// Sets the flag for the end of the tutorial. News and offers wait for it.
void FinishTutorial(VexorLegacyClient& client);

// Fills every slot with a box.
void FillSlots(VexorLegacyClient& client);

// Wins all songs but `songsLeft`, and fills every slot.
void WinNearlyEverything(VexorLegacyClient& client, std::size_t songsLeft, int stars);

// Wins all cosmetics of the boxes but `cosmeticsLeft`, and reaches the last level of the season.
void ReachTopOfSeason(VexorLegacyClient& client, std::size_t cosmeticsLeft);

// The next moments at which a day, an event or a season ends for the player.
std::vector<DateTime> NextEnds(DiContainer& rules, DateTime now);

}  // namespace lumaro::logic
