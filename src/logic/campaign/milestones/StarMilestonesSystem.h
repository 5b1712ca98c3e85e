#pragma once
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/platform/VexorResult.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "model/config/cosmetics.fwd.h"
#include "model/config/milestones.h"
#include "model/config/rewards.fwd.h"
#include "model/config/tracks.fwd.h"

namespace lumaro::logic {

class CampaignGachaBoxesSystem;
class CasesSystem;
class DeluxeBeatmaps;
class IRewardSystem;
class IVexorAnalytics;
class ProgressSteps;
class StarMilestoneGachaBoxSystem;
class UserStarMilestoneGachaBoxes;

struct ClaimStarMilestoneEvent {
  Ptr<StarMilestoneTemplate> Milestone;
  logic::BalanceChanges BalanceChanges;
};

// The milestones with the same number of stars. The star road is a list of such groups.
struct StarMilestoneGroup {
  int StarsRequired = 0;
  std::vector<StarMilestoneTemplate*> Milestones;
  const StarMilestoneGroup *PreviousGroup = nullptr, *NextGroup = nullptr;
  // An empty group at the end, so that the road continues behind the player's position.
  bool IsLastMilestoneGroup = false;

  template <class T> StarMilestoneTemplate* GetMilestoneWithRewardOfType() const {
    for (StarMilestoneTemplate* milestone : Milestones)
      if (As<T>(milestone->reward)) return milestone;
    return nullptr;
  }
  template <class T> T* GetRewardOfType() const {
    StarMilestoneTemplate* milestone = GetMilestoneWithRewardOfType<T>();
    return milestone ? As<T>(milestone->reward.get()) : nullptr;
  }
  config::VenueRewardTemplate* GetVenueReward() const;
};

// Gives the rewards of the star road, and groups its milestones for screens.
class StarMilestonesSystem final : public Object {
 public:
  const std::list<StarMilestoneGroup>& MilestoneGroups();
  StarMilestoneTemplate* GetMilestoneForTotalStars(int totalStars);  // the last milestone that is reached
  const StarMilestoneGroup* GetVenueGroupForTotalStars(int totalStars);
  const StarMilestoneGroup* FindStarMilestoneGroupForVenue(const VenueTemplate* venue);
  // Returns `from` itself if it has a venue.
  static const StarMilestoneGroup* FindNextVenueMilestone(const StarMilestoneGroup* from);
  config::BadgeTemplate* FindPreviousBadge(const VenueTemplate* venue);  // the badge of an earlier venue
  bool MilestoneHasNewVenue(const StarMilestoneTemplate* milestone);
  // Returns the first milestone with a box that the player can claim.
  StarMilestoneTemplate* GetFirstClaimableMilestone(int upToStars);
  bool HasAnyRewardToClaim(int upToStars) { return GetFirstClaimableMilestone(upToStars) != nullptr; }

  // The rewards between a venue and the next one.
  struct RewardListAndNextVenue {
    bool FoundCurrentVenue = false;
    std::vector<const StarMilestoneGroup*> Groups = {};
    const StarMilestoneGroup* NextVenueGroup = nullptr;  // null after the last venue
  };
  RewardListAndNextVenue CalcRewardListBetweenVenues(const VenueTemplate* currentVenue);

  // Without a transaction, it creates and completes one.
  VexorResult Cmd_ClaimMilestone(StarMilestoneTemplate* milestone, Transaction* transaction,
                                 TransactionStep* parentStep, model::RewardSource source);
  void Cmd_GiveBoxesOfMovedMilestones();  // at the start of a session
  void Cmd_GiveMissedRewards();           // at the start of a session, without a screen. The player claims boxes
  void Cmd_EnsureMilestoneGachaBoxesAreGenerated();
  void Cmd_CalculateMilestoneChanges(Transaction& transaction, int starsBefore, int starsNow);
  void Cmd_SendUnlockMilestoneAnalyticEvent(const StarMilestoneTemplate& reached);

 private:
  bool ClaimQuietly(StarMilestoneTemplate& milestone);
  StarMilestoneTemplate* FindMilestoneWithoutBox();
  void GiveBox(Ptr<model::GachaBoxTO> box);

  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CasesSystem> cases;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<DiContainer> container;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<ProgressSteps> progress;
  Inject<StarMilestoneGachaBoxSystem> starMilestoneBoxes;
  Inject<UserCurrencies> currencies;
  Inject<UserStarMilestoneGachaBoxes> storedBoxes;
  Inject<UserStarMilestones> milestones;
  Inject<UserTransactions> transactions;
  std::list<StarMilestoneGroup> groups;
};

}  // namespace lumaro::logic
