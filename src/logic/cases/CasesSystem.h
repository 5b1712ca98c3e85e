#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/milestones/UserStarMilestones.h"
#include "model/config/boxes.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class CampaignGachaBoxesSystem;
class CampaignSongsSystem;
class DeluxeBeatmaps;
class Requirements;
class StarMilestoneGachaBoxSystem;
class UserBeatmaps;
class UserCases;
class UserFtueFlags;
class UserLikedBeatmaps;
class UserPurchasingV2;
class UserRandoms;

struct CaseSystemCacheClearedEvent {};

// Which songs each case can still give. Cards of a case without songs do not drop any more. Worked out when first asked
// for, and again after everything that takes songs.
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
    CaseStateUI CaseStateForUI = CaseStateUI::ErrorInvalid;
    bool DataSortedForUI = false;                      // the songs stand in the order of a curated box
    std::vector<BeatmapAndUnlockData> AvailableSongs;  // to win now
    std::vector<BeatmapAndUnlockData> AvailableSongsWithAllocatedRemoved;  // and not in a box already
    std::vector<BeatmapAndUnlockData> LockedSongsForUI;                    // of later venues
    std::vector<BeatmapTemplate*> InCurrentRecordBoxAndOwned;
    std::optional<VenueUnlockInfo> FirstLockedSongAvailableForUI;
    bool CanAddMoreCards = false;
  };

  void OnSessionStarted() { GetOrCreateAllUnlockData(); }
  const CaseUnlockData* GetOrCreateUnlockData(const Case* which);  // none for a case without a card
  CaseStateUI GetCaseStateForUI(const Case* which);
  bool CanGetMoreCasesOfType(const Case* which);
  bool CanGetMoreCardsOfType(const Card* card);
  Case* GetCaseForCard(const Card* card) const;
  bool WillUnlockCaseAfterAddingCardCount(const Card& card, int amountToAdd) const;

  void ClearCaches();
  void ClearCacheIfRequiredToView(const Case* which);  // wishes change while no command runs

  // For developers. Without a list, every case may drop cards.
  void DebugTesting_SetAll_CanAddMoreCards(const std::optional<std::vector<Case*>>& casesToMarkAddable);
  void LogDebugInformation() const;

 private:
  void GetOrCreateAllUnlockData();
  CaseUnlockData Create(const Case& which);
  void AddFromCuratedBox(CaseUnlockData& songs, const config::GachaBoxTemplate& box);
  void AddFromCampaign(CaseUnlockData& songs, const Card& card);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<Requirements> requirements;
  Inject<StarMilestoneGachaBoxSystem> starMilestoneBoxes;
  Inject<UserBeatmaps> userBeatmaps;
  Inject<UserCases> userCases;
  Inject<UserFtueFlags> ftueFlags;
  Inject<UserLikedBeatmaps> likedBeatmaps;
  Inject<UserPurchasingV2> purchases;
  Inject<UserRandoms> randoms;
  std::unordered_map<const Case*, CaseUnlockData> unlockData;
};

}  // namespace lumaro::logic
