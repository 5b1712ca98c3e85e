#pragma once
#include "logic/platform/VexorResult.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "model/config/milestones.h"
#include "model/config/tracks.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

class CampaignGachaBoxesSystem;
class CasesSystem;
class DeluxeBeatmaps;
class IRewardSystem;
class IVexorEventDispatcher;
class StarMilestoneGachaBoxSystem;
class StarMilestonesSystem;
class Transaction;
class TransactionStep;
class UserCurrencies;
class UserGrades;
class UserStarMilestoneGachaBoxes;
class UserTransactions;
class VantorTime;
using config::StarMilestoneTemplate;
using config::VenueTemplate;

struct VenueUnlockedEvent {
  Ptr<VenueTemplate> Venue;
};
struct ClaimStarMilestoneEvent {
  Ptr<StarMilestoneTemplate> Milestone;
  logic::BalanceChanges BalanceChanges;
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
  void Cmd_OnSessionStarted();
  void Cmd_SanitiseVenueUnlockedTransactions();  // removes those with venues that the road no longer has
  void Cmd_EnsureMilestoneGachaBoxesAreGenerated();
  void Cmd_CalculateMilestoneChanges(Transaction& transaction, int starsBefore, int starsNow);
  void Cmd_RecalculateMilesStonesDueToStarLoss();
  // The new venue may be an earlier one.
  void Cmd_ForceSetCurrentVenueDueToMigration(VenueTemplate& venue) { SetCurrentVenue(venue); }
  // Without a transaction, it creates and completes one.
  VexorResult Cmd_ClaimMilestone(StarMilestoneTemplate* milestone, Transaction* transaction,
                                 TransactionStep* parentStep, model::RewardSource source);
  void OnVenueRewardSeen(VenueTemplate* venue) { OnVenueReached(venue); }
  void OnVenueRewardClaimed(VenueTemplate& venue, Transaction* transaction, TransactionStep* parentStep,
                            model::RewardSource source);

 private:
  bool IsReached(const Transaction& transaction);  // the venues in it
  void OnVenueReached(VenueTemplate* venue);
  void SetCurrentVenue(VenueTemplate& venue);
  bool ClaimQuietly(StarMilestoneTemplate& milestone);

  Inject<MyProfileTO> profileTO;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CasesSystem> cases;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<DiContainer> container;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<StarMilestoneGachaBoxSystem> starMilestoneBoxes;
  Inject<StarMilestonesSystem> starMilestonesSystem;
  Inject<UserCurrencies> currencies;
  Inject<UserGrades> grades;
  Inject<UserStarMilestoneGachaBoxes> storedBoxes;
  Inject<UserTransactions> transactions;
  Inject<VantorTime> time;

  Ptr<model::StarMilestonesTO> data;
  std::optional<std::vector<StarMilestoneTemplate*>> starMilestones;
  std::optional<std::vector<VenueUnlockInfo>> sortedVenueUnlockData;
  std::optional<std::vector<VenueTemplate*>> sortedVenues;
};

}  // namespace lumaro::logic
