#include "game/frontend/rewards/boxes/MoreSongs.h"

#include "game/text/SwayLang.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/venues/UserStarMilestones.h"

namespace lumaro {

std::optional<int> StarsForMoreSongs(logic::CampaignSongsSystem& campaignSongs) {
  for (const config::BeatmapTemplate* song : campaignSongs.GetUnownedBeatmapsInUserCampaign()) {
    if (campaignSongs.IsSongAvailableInUserRank(song)) continue;
    if (const logic::VenueUnlockInfo* venue = campaignSongs.FindUnlockInfoForBeatmap(song)) return venue->StarsRequired;
  }
  return {};
}

std::string MoreSongsText(int stars) {
  return SwayLang::GetTranslator("box-more-songs").Bind("stars", stars).ToString();
}

}  // namespace lumaro
