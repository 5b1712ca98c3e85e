#pragma once
#include <optional>
#include "logic/Systems.h"

namespace lumaro {

// The stars at which the next venue brings a song that the player lacks. None when later venues have no such song.
std::optional<int> StarsForMoreSongs(logic::CampaignSongsSystem& campaignSongs);

std::string MoreSongsText(int stars);  // "More songs from 12 stars on"

}  // namespace lumaro
