#pragma once
#include <optional>
#include "logic/Systems.h"

namespace lumaro {

// Returns how many stars the player needs for the next venue with songs they do not own. Returns nullopt if no later
// venue has such songs.
std::optional<int> StarsForMoreSongs(logic::CampaignSongsSystem& campaignSongs);

std::string MoreSongsText(int stars);  // "More songs from 12 stars on"

}  // namespace lumaro
