#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/milestones.h"
#include "model/config/tracks.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class Transaction;
class TransactionStep;
class UserCurrencies;
class UserStarMilestoneGachaBoxes;
class UserTransactions;
class VantorTime;
using config::StarMilestoneTemplate;
using config::VenueTemplate;

struct VenueUnlockedEvent {
  Ptr<VenueTemplate> Venue;
};

// A venue, and the stars that are needed to reach it.
struct VenueUnlockInfo {
  StarMilestoneTemplate* Milestone = nullptr;
  VenueTemplate* Venue = nullptr;
  int StarsRequired = 0;
};

// The star road. The stars from songs reach milestones. Some milestones open a new venue, which adds songs.
class UserStarMilestones final : public Object {
 public:
  enum class MilestoneState { Locked, Claimable, Claimed };

  void OnInjected() override { data = EnsureRecord(profileTO->starMilestoneData, profileTO->Root()); }

  // ---- The road. It does not change during a session.
  const std::vector<StarMilestoneTemplate*>& StarMilestones();  // sorted by stars, the lowest first
  const std::vector<VenueUnlockInfo>& SortedVenueUnlockData();
  const std::vector<VenueTemplate*>& SortedVenues();
  static std::vector<VenueUnlockInfo> GetSortedVenueUnlockData(
      const std::vector<StarMilestoneTemplate*>& starMilestones);
  static VenueTemplate* VenueOf(const StarMilestoneTemplate* milestone);  // null if it gives something else
  VenueTemplate* HighestVenueInGame();                                    // null if the road has no venues
  StarMilestoneTemplate* GetStarMilestoneTemplateForVenue(const VenueTemplate* venue);
  int GetStarsRequiredForVenue(const VenueTemplate* venue);  // 0 if no milestone gives it
  static bool IsNewMilestone(const StarMilestoneTemplate* before, const StarMilestoneTemplate* after) {
    return before && after && before != after;
  }
  // The milestones that are reached when the number of stars changes from oldValue to newValue.
  std::vector<StarMilestoneTemplate*> GetNewMilestones(int oldValue, int newValue);

  // ---- The player's position on the road
  MilestoneState GetMilestoneStatus(const StarMilestoneTemplate& milestone) const;
  MilestoneState GetMilestoneStatusForNumStars(const StarMilestoneTemplate& milestone, int forStars) const;
  bool HasClaimed(const StarMilestoneTemplate* milestone) const;  // for a venue, only after it was shown
  bool HasSeenVenueReward(const VenueTemplate* venue) const;
  VenueTemplate* CurrentVenue();
  VenueTemplate* GetHighestUnlockedVenueTemplate();
  DateTime CurrentVenueReachedTime() const { return data->venueReachedTime(); }
  bool GetIsInLastVenueMilestone();

  // ---- Call these only while a command runs
  void Cmd_OnSessionStarted();                   // replaces a venue that is no longer on the road
  void Cmd_SanitiseVenueUnlockedTransactions();  // removes those with venues that the road no longer has
  void Cmd_RecalculateMilesStonesDueToStarLoss();
  // The new venue may be an earlier one.
  void Cmd_ForceSetCurrentVenueDueToMigration(VenueTemplate& venue) { SetCurrentVenue(venue); }
  // Stores a venue's milestone twice if the venue was not shown yet, as on the server.
  void Cmd_SetClaimed(const StarMilestoneTemplate& milestone) { data->claimedMilestones_id.push_back(milestone.id); }
  void OnVenueRewardSeen(VenueTemplate* venue) { OnVenueReached(venue); }
  void OnVenueRewardClaimed(VenueTemplate& venue, Transaction* transaction, TransactionStep* parentStep,
                            model::RewardSource source);

 private:
  bool IsReached(const Transaction& transaction);  // the venues in it
  void OnVenueReached(VenueTemplate* venue);
  void SetCurrentVenue(VenueTemplate& venue);

  Inject<MyProfileTO> profileTO;
  Inject<GameConfig> gameConfig;
  Inject<IVexorEventDispatcher> events;
  Inject<UserCurrencies> currencies;
  Inject<UserStarMilestoneGachaBoxes> storedBoxes;
  Inject<UserTransactions> transactions;
  Inject<VantorTime> time;

  Ptr<model::StarMilestonesTO> data;
  std::optional<std::vector<StarMilestoneTemplate*>> starMilestones;
  std::optional<std::vector<VenueUnlockInfo>> sortedVenueUnlockData;
  std::optional<std::vector<VenueTemplate*>> sortedVenues;
};

}  // namespace lumaro::logic
