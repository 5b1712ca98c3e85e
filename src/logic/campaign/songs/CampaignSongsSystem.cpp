/*
 * Determines which songs belong to the player's campaign, and which of them each venue unlocks.
 * The playable songs are filtered, ordered by the weighting processor and cut to the total of the
 * highest venue. The resulting list is kept together with the place of each song in it. The
 * questions about venues are then answered as ranges of places in that list, because the
 * numCampaignSongs of a venue counts from the start of the campaign. The lists are built on first
 * use, and later calls return the stored result.
 */
#include "logic/campaign/songs/CampaignSongsSystem.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/random/VexorMath.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"

namespace lumaro::logic {

using Beatmaps = CampaignSongsSystem::Beatmaps;

static Beatmaps Filter(const Beatmaps& beatmaps, auto isWanted) {
  Beatmaps found;
  std::copy_if(beatmaps.begin(), beatmaps.end(), std::back_inserter(found), isWanted);
  return found;
}

// ---- Playable songs

const BeatmapUsageData& CampaignSongsSystem::AllUserPlayableBeatmaps() {
  // The stored result belongs to the base location at the time of the first call. A later change
  // of location has no effect until this value is emptied. The same holds for the disabled and
  // removed songs.
  if (!playable)
    playable = BeatmapWeightingProcessor::GetAllPlayableBeatmaps(
        *gameConfig, *songConfig, userLocalisedCampaigns->GetBaseLocation());
  return *playable;
}
const BeatmapUsageData& CampaignSongsSystem::AllDisabledBeatmaps() {
  if (!disabled)
    disabled = BeatmapWeightingProcessor::GetAllDisabledBeatmaps(
        *gameConfig, *songConfig, userLocalisedCampaigns->GetBaseLocation());
  return *disabled;
}
const BeatmapUsageData& CampaignSongsSystem::AllRemovedBeatmaps() {
  if (!removed)
    removed = BeatmapWeightingProcessor::GetAllRemovedBeatmaps(
        *gameConfig, *songConfig, userLocalisedCampaigns->GetBaseLocation());
  return *removed;
}

// A valid deluxe beatmap counts as playable even if the general list does not contain it.
bool CampaignSongsSystem::IsUserPlayable(const BeatmapTemplate* beatmap) {
  return AllUserPlayableBeatmaps().HasBeatmap(beatmap) || deluxeBeatmaps->IsValidDeluxeBeatmap(beatmap);
}
bool CampaignSongsSystem::ShouldCompensate(const BeatmapTemplate* beatmap) {
  return !IsApproved(beatmap) || !IsUserPlayable(beatmap);
}

// ---- The order of the songs

BeatmapWeightingProcessor::Profile CampaignSongsSystem::CreateWeightingProfile() const {
  return BeatmapWeightingProcessor::CreateWeightingProfile(
      *gameConfig, campaignSongsProfile->WeightingScores(), userLocalisedCampaigns->GetCurrentCampaign(),
      userLocalisedCampaigns->GetBaseLocation());
}

// The processor copies the list of venues and is then reused, while the profile is created anew
// for each ordering and so follows changes in the player's answers.
const BeatmapWeightingProcessor& CampaignSongsSystem::WeightingProcessor() {
  if (!weightingProcessor) weightingProcessor.emplace(*gameConfig, starMilestones->SortedVenues());
  return *weightingProcessor;
}

Beatmaps CampaignSongsSystem::FindWeightedBeatmapsOrdered(const Beatmaps& beatmaps, int maxSongs) {
  Beatmaps ordered = WeightingProcessor().FindAllBeatmapsOrdered(beatmaps, CreateWeightingProfile());
  // The cut comes after the ordering, so the songs at the end of the order are lost. A negative
  // maximum gives an empty list. The result can also be shorter than the maximum, because songs
  // below the score cut-off are already gone.
  if (ordered.size() > std::size_t(std::max(0, maxSongs))) ordered.resize(std::size_t(std::max(0, maxSongs)));
  return ordered;
}

Beatmaps CampaignSongsSystem::GetAllUserPlayableCampaignBeatmaps() {
  return Filter(AllUserPlayableBeatmaps().Beatmaps(), IsInCampaign);
}

const Beatmaps& CampaignSongsSystem::AllBeatmapsInUserCampaign() {
  if (!userBeatmapsInCampaign) {
    // Without any venue the limit is 0 and the campaign is empty.
    const config::VenueTemplate* highest = starMilestones->HighestVenueInGame();
    userBeatmapsInCampaign =
        FindWeightedBeatmapsOrdered(GetAllUserPlayableCampaignBeatmaps(), highest ? highest->numCampaignSongs : 0);
    // The places must be rebuilt together with the list, because FindIndexInCampaign reads only
    // this map. The size before each insertion is the place of the song, so the first one gets 0.
    placesInCampaign.clear();
    for (BeatmapTemplate* beatmap : *userBeatmapsInCampaign)
      placesInCampaign.emplace(beatmap, int(placesInCampaign.size()));
  }
  return *userBeatmapsInCampaign;
}

Beatmaps CampaignSongsSystem::GetOwnedBeatmapsInUserCampaign() {
  return Filter(AllBeatmapsInUserCampaign(), [&](auto* beatmap) { return userBeatmaps->IsOwned(beatmap); });
}
Beatmaps CampaignSongsSystem::GetUnownedBeatmapsInUserCampaign() {
  return Filter(AllBeatmapsInUserCampaign(), [&](auto* beatmap) { return !userBeatmaps->IsOwned(beatmap); });
}
bool CampaignSongsSystem::FindIfAnyUnownedBeatmapsInUserCampaign() {
  return AnyOf(AllBeatmapsInUserCampaign(), [&](auto* beatmap) { return !userBeatmaps->IsOwned(beatmap); });
}

int CampaignSongsSystem::FindIndexInCampaign(const BeatmapTemplate* beatmap) {
  // Called only for its side effect: it fills placesInCampaign if that has not happened yet.
  // Without it, the first search would find nothing and return -1.
  AllBeatmapsInUserCampaign();
  auto found = placesInCampaign.find(beatmap);
  return found == placesInCampaign.end() ? -1 : found->second;
}

// Returns the first venue whose total is greater than the index, as places start at 0. With totals
// of 10 and 25, index 9 belongs to the first venue and index 10 to the second. An index of 25 or
// more gives null.
const VenueUnlockInfo* CampaignSongsSystem::FindUnlockInfoForCampaignBeatmapAtIndex(int beatmapIndexInCampaign) {
  if (beatmapIndexInCampaign < 0) return nullptr;
  for (const VenueUnlockInfo& info : starMilestones->SortedVenueUnlockData())
    if (info.Venue->numCampaignSongs > beatmapIndexInCampaign) return &info;
  return nullptr;
}

// The set for the player's country replaces the usual number of songs only if its own number is
// positive, so 0 there means that the usual number stays. The songs are ordered by taste like
// those of the campaign.
Beatmaps CampaignSongsSystem::CalculateUserTempTutorialBeatmaps() {
  const auto* set = BeatmapWeightingProcessor::GetBehaviourSet(*gameConfig, userLocalisedCampaigns->GetBaseLocation());
  int usual = gameConfig->CampaignSongsConfig ? gameConfig->CampaignSongsConfig->tutorialBeatmapCount : 0;
  return FindWeightedBeatmapsOrdered(
      Filter(AllUserPlayableBeatmaps().Beatmaps(), IsTutorial),
      set && set->tutorialBeatmapCount > 0 ? set->tutorialBeatmapCount : usual);
}

// ---- Venues

Beatmaps CampaignSongsSystem::Slice(int begin, int count) {
  const Beatmaps& campaign = AllBeatmapsInUserCampaign();
  int size = int(campaign.size());
  // Both ends are forced into the list, so callers may pass ranges that go beyond it. In a
  // campaign of 20 songs, a begin of 15 and a count of 10 give the last five songs. A negative
  // count gives an empty list.
  begin = VexorMath::Clamp(begin, 0, size);
  int end = VexorMath::Clamp(begin + std::max(0, count), begin, size);
  return Beatmaps(campaign.begin() + begin, campaign.begin() + end);
}

// The campaign can have fewer songs than the config of a venue allows, for example after bans or
// the score cut-off, so the total is limited to its real size.
static int CountUpTo(const config::VenueTemplate* venue, const Beatmaps& campaign) {
  return venue ? std::min(venue->numCampaignSongs, int(campaign.size())) : 0;
}

int CampaignSongsSystem::NumCampaignSongsInUserRank() {
  return CountUpTo(starMilestones->CurrentVenue(), AllBeatmapsInUserCampaign());
}
int CampaignSongsSystem::NumCampaignSongsInGame() {
  return CountUpTo(starMilestones->HighestVenueInGame(), AllBeatmapsInUserCampaign());
}

// Returns the total of the venue that lies `offset` places after the given one. A place before the
// first venue or after the last one is moved to that venue.
int CampaignSongsSystem::GetNumCampaignSongsFromVenueDelta(const config::VenueTemplate* venue, int offset) {
  const auto& venues = starMilestones->SortedVenues();
  if (venues.empty()) return 0;
  auto found = std::find(venues.begin(), venues.end(), venue);
  // A venue that is not in the list, or null, has the place -1, so an offset of +1 leads to the
  // first venue.
  int place = (found == venues.end() ? -1 : int(found - venues.begin())) + offset;
  return CountUpTo(
      venues[std::size_t(VexorMath::Clamp(place, 0, int(venues.size()) - 1))], AllBeatmapsInUserCampaign());
}

// For example, with totals of 10 and 25 and a campaign of 20 songs, the second venue adds min(25,
// 20) - 10 = 10 songs.
int CampaignSongsSystem::GetNumberOfNewBeatmapsUnlockedInVenue(const config::VenueTemplate* venue) {
  return GetNumCampaignSongsFromVenueDelta(venue, 0) - GetNumCampaignSongsFromVenueDelta(venue, -1);
}

Beatmaps CampaignSongsSystem::GetAllBeatmapsInUserRank() { return Slice(0, NumCampaignSongsInUserRank()); }
Beatmaps CampaignSongsSystem::GetUnownedBeatmapsInUserRank() {
  return Filter(GetAllBeatmapsInUserRank(), [&](auto* beatmap) { return !userBeatmaps->IsOwned(beatmap); });
}
Beatmaps CampaignSongsSystem::GetNewBeatmapsUnlockedInVenue(const config::VenueTemplate* venue) {
  return Slice(GetNumCampaignSongsFromVenueDelta(venue, -1), GetNumberOfNewBeatmapsUnlockedInVenue(venue));
}
Beatmaps CampaignSongsSystem::GetBeatmapsToWinInVenue(const config::VenueTemplate* venue) {
  return Filter(GetNewBeatmapsUnlockedInVenue(venue), [&](auto* beatmap) { return !userBeatmaps->IsOwned(beatmap); });
}
Beatmaps CampaignSongsSystem::GetCurrentRankOnlyCampaignBeatmaps() {
  return GetNewBeatmapsUnlockedInVenue(starMilestones->CurrentVenue());
}
Beatmaps CampaignSongsSystem::GetNextRankUserCampaignBeatmaps() {
  // Starts where the current rank ends. At the last venue both totals are the same, so the list is
  // empty. Before the first venue, `reached` is 0 and the songs of the first venue are returned.
  int reached = NumCampaignSongsInUserRank();
  return Slice(reached, GetNumCampaignSongsFromVenueDelta(starMilestones->CurrentVenue(), +1) - reached);
}
bool CampaignSongsSystem::IsSongAvailableInUserRank(const BeatmapTemplate* beatmap) {
  int place = FindIndexInCampaign(beatmap);
  // The place is -1 for songs outside the campaign, which the first check rejects. A song whose
  // place equals the count is the first one that is still locked.
  return place >= 0 && place < NumCampaignSongsInUserRank();
}

}  // namespace lumaro::logic
