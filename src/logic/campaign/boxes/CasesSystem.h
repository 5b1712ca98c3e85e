#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "model/config/boxes.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class CampaignGachaBoxesSystem;
class CampaignSongsSystem;
class DeluxeBeatmaps;
class Requirements;
class UserBeatmaps;
class UserCases;
class UserFtueFlags;
class UserLikedBeatmaps;
class UserPurchasingV2;
class UserRandoms;
class UserStarMilestoneGachaBoxes;

struct CaseSystemCacheClearedEvent {};

// The songs that each case can still give. Cards of a case without songs are no longer given. The lists are computed at
// the first request, and again after every change of the player's songs, or when the case opens or closes.
class CasesSystem final : public Object {
 public:
  using Case = config::CaseTemplate;
  using Card = config::CardTemplate;

  enum class CaseStateUI { CanAdd, AllSongsOwned, SongsNotAvailableYet, ErrorInvalid };
  struct BeatmapAndUnlockData {
    BeatmapTemplate* Beatmap = nullptr;
    std::optional<VenueUnlockInfo> UnlockInfo;
  };
  struct CaseUnlockData {
    bool IsOpen = false;  // its requirement is met
    CaseStateUI CaseStateForUI = CaseStateUI::ErrorInvalid;
    bool DataSortedForUI = false;                      // the songs are in the order of a curated box
    std::vector<BeatmapAndUnlockData> AvailableSongs;  // songs that can be won now
    std::vector<BeatmapAndUnlockData> AvailableSongsWithAllocatedRemoved;  // without the songs that are in boxes
    std::vector<BeatmapAndUnlockData> LockedSongsForUI;                    // songs of later venues, unless won already
    std::vector<BeatmapTemplate*> InCurrentRecordBoxAndOwned;
    std::optional<VenueUnlockInfo> FirstLockedSongAvailableForUI;
    bool CanAddMoreCards = false;
  };

  void OnSessionStarted() { GetOrCreateAllUnlockData(); }
  const CaseUnlockData* GetOrCreateUnlockData(const Case* which);  // null for a case without a card
  CaseStateUI GetCaseStateForUI(const Case* which);
  bool CanGetMoreCasesOfType(const Case* which);
  bool HasGivenItsLastSong(const Case* which);  // also no later venue has a song for it
  bool CanGetMoreCardsOfType(const Card* card);
  Case* GetCaseForCard(const Card* card) const;
  bool WillUnlockCaseAfterAddingCardCount(const Card& card, int amountToAdd) const;

  void ClearCaches();
  void ClearCacheIfRequiredToView(const Case* which);  // the wish list may change while no command runs

  // For developers. Without a list, every case accepts cards.
  void DebugTesting_SetAll_CanAddMoreCards(const std::optional<std::vector<Case*>>& casesToMarkAddable);
  void LogDebugInformation() const;

 private:
  void GetOrCreateAllUnlockData();
  CaseUnlockData Create(const Case& which, bool isOpen);
  void AddFromCuratedBox(CaseUnlockData& songs, const config::GachaBoxTemplate& box);
  void AddFromCampaign(CaseUnlockData& songs, const Card& card);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<Requirements> requirements;
  Inject<UserStarMilestoneGachaBoxes> starMilestoneBoxes;
  Inject<UserBeatmaps> userBeatmaps;
  Inject<UserCases> userCases;
  Inject<UserFtueFlags> ftueFlags;
  Inject<UserLikedBeatmaps> likedBeatmaps;
  Inject<UserPurchasingV2> purchases;
  Inject<UserRandoms> randoms;
  std::unordered_map<const Case*, CaseUnlockData> unlockData;
};

}  // namespace lumaro::logic
