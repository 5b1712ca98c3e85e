#pragma once
#include "logic/campaign/BeatmapWeightingProcessor.h"

namespace lumaro::logic {

class DeluxeBeatmaps;
class UserBeatmaps;
class UserCampaignSongsProfile;
class UserLocalisedCampaigns;
class UserStarMilestones;
struct VenueUnlockInfo;

// The player's campaign: a fixed sequence of songs, unlocked venue by venue along the star road. Boxes, shop and
// rewards draw from it, on the phone and on the server, so it depends on nothing but configuration and profile.
class CampaignSongsSystem final : public Object {
 public:
  using Beatmaps = std::vector<BeatmapTemplate*>;

  // What the player's country allows, tutorials and deluxe beatmaps included; in the catalogue's order.
  const BeatmapUsageData& AllUserPlayableBeatmaps();
  const BeatmapUsageData& AllDisabledBeatmaps();  // owned but not playable
  const BeatmapUsageData& AllRemovedBeatmaps();
  bool IsUserPlayable(const BeatmapTemplate* beatmap);
  bool ShouldCompensate(const BeatmapTemplate* beatmap);  // something else is given in its place

  Beatmaps GetAllUserPlayableCampaignBeatmaps();  // of every player's campaign

  const Beatmaps& AllBeatmapsInUserCampaign();
  Beatmaps GetOwnedBeatmapsInUserCampaign();
  Beatmaps GetUnownedBeatmapsInUserCampaign();
  bool FindIfAnyUnownedBeatmapsInUserCampaign();

  // A venue's songs are those from the count of the venue before it up to its own.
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
  int FindIndexInCampaign(const BeatmapTemplate* beatmap);  // -1: not in it
  // Which venue opens it; none when no venue does.
  const VenueUnlockInfo* FindUnlockInfoForBeatmap(const BeatmapTemplate* beatmap) {
    return FindUnlockInfoForCampaignBeatmapAtIndex(FindIndexInCampaign(beatmap));
  }
  const VenueUnlockInfo* FindUnlockInfoForCampaignBeatmapAtIndex(int beatmapIndexInCampaign);

  Beatmaps CalculateUserTempTutorialBeatmaps();  // lent to a new player
  Beatmaps FindWeightedBeatmapsOrdered(const Beatmaps& beatmaps, int maxSongs);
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
