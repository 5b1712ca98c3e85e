#pragma once
#include "logic/campaign/songs/BeatmapWeightingProcessor.h"

namespace lumaro::logic {

class DeluxeBeatmaps;
class UserBeatmaps;
class UserCampaignSongsProfile;
class UserLocalisedCampaigns;
class UserStarMilestones;
struct VenueUnlockInfo;

// The player's campaign: a fixed order of songs, which the venues of the star road unlock. Boxes, shop and rewards use
// it, on the phone and on the server. So it must depend only on the configuration and the profile.
class CampaignSongsSystem final : public Object {
 public:
  using Beatmaps = std::vector<BeatmapTemplate*>;

  // All songs that the player's country allows, with tutorials and deluxe beatmaps, in the catalogue's order.
  const BeatmapUsageData& AllUserPlayableBeatmaps();
  const BeatmapUsageData& AllDisabledBeatmaps();  // owned but not playable
  const BeatmapUsageData& AllRemovedBeatmaps();
  bool IsUserPlayable(const BeatmapTemplate* beatmap);
  bool ShouldCompensate(const BeatmapTemplate* beatmap);  // the player gets something else for this song

  Beatmaps GetAllUserPlayableCampaignBeatmaps();  // the songs of all players' campaigns

  const Beatmaps& AllBeatmapsInUserCampaign();
  Beatmaps GetOwnedBeatmapsInUserCampaign();
  Beatmaps GetUnownedBeatmapsInUserCampaign();
  bool FindIfAnyUnownedBeatmapsInUserCampaign();

  // A venue's songs are those from the song count of the previous venue up to its own.
  int NumCampaignSongsInUserRank();
  int NumCampaignSongsInGame();
  Beatmaps GetAllBeatmapsInUserRank();  // up to the player's venue
  Beatmaps GetUnownedBeatmapsInUserRank();
  Beatmaps GetCurrentRankOnlyCampaignBeatmaps();
  Beatmaps GetNextRankUserCampaignBeatmaps();
  bool IsSongAvailableInUserRank(const BeatmapTemplate* beatmap);
  int GetNumCampaignSongsFromVenueDelta(const config::VenueTemplate* venue, int offset);
  int GetNumberOfNewBeatmapsUnlockedInVenue(const config::VenueTemplate* venue);
  Beatmaps GetNewBeatmapsUnlockedInVenue(const config::VenueTemplate* venue);
  Beatmaps GetBeatmapsToWinInVenue(const config::VenueTemplate* venue);  // without those that the player owns
  int FindIndexInCampaign(const BeatmapTemplate* beatmap);               // -1 if it is not in the campaign
  // Returns the venue that unlocks the song, or null.
  const VenueUnlockInfo* FindUnlockInfoForBeatmap(const BeatmapTemplate* beatmap) {
    return FindUnlockInfoForCampaignBeatmapAtIndex(FindIndexInCampaign(beatmap));
  }
  const VenueUnlockInfo* FindUnlockInfoForCampaignBeatmapAtIndex(int beatmapIndexInCampaign);

  Beatmaps CalculateUserTempTutorialBeatmaps();  // songs that a new player can play temporarily
  Beatmaps FindWeightedBeatmapsOrdered(const Beatmaps& beatmaps, int maxSongs);
  // The player's taste, and what orders the songs by it. GetDebugScoreBreakdown says why a song comes early or late.
  BeatmapWeightingProcessor::Profile CreateWeightingProfile() const;
  const BeatmapWeightingProcessor& WeightingProcessor();
  void Cmd_ProfileWeightsChanged() { userBeatmapsInCampaign.reset(); }

 private:
  Beatmaps Slice(int begin, int count);

  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<GameConfig> gameConfig;
  Inject<SongConfig> songConfig;
  Inject<UserBeatmaps> userBeatmaps;
  Inject<UserCampaignSongsProfile> campaignSongsProfile;
  Inject<UserLocalisedCampaigns> userLocalisedCampaigns;
  Inject<UserStarMilestones> starMilestones;

  std::optional<BeatmapUsageData> playable, disabled, removed;
  std::optional<Beatmaps> userBeatmapsInCampaign;
  std::unordered_map<const BeatmapTemplate*, int> placesInCampaign;
  std::optional<BeatmapWeightingProcessor> weightingProcessor;
};

}  // namespace lumaro::logic
