#pragma once
#include "logic/milestones/UserStarMilestones.h"
#include "model/config/milestones.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

class IVexorAnalytics;
class StarMilestoneGachaBoxSystem;

// All that comes with the same number of stars. The road is a chain of these.
struct StarMilestoneGroup {
  int StarsRequired = 0;
  std::vector<StarMilestoneTemplate*> Milestones;
  const StarMilestoneGroup *PreviousGroup = nullptr, *NextGroup = nullptr;
  bool IsLastMilestoneGroup = false;  // an empty one, so that the road does not end where the player stands

  template <class T> StarMilestoneTemplate* GetMilestoneWithRewardOfType() const {
    for (StarMilestoneTemplate* milestone : Milestones)
      if (As<T>(milestone->reward)) return milestone;
    return nullptr;
  }
  template <class T> T* GetRewardOfType() const {
    StarMilestoneTemplate* milestone = GetMilestoneWithRewardOfType<T>();
    return milestone ? As<T>(milestone->reward.get()) : nullptr;
  }
  config::VenueRewardTemplate* GetVenueReward() const { return GetRewardOfType<config::VenueRewardTemplate>(); }
};

// What screens ask about the star road.
class StarMilestonesSystem final : public Object {
 public:
  const std::list<StarMilestoneGroup>& MilestoneGroups();
  StarMilestoneTemplate* GetMilestoneForTotalStars(int totalStars);  // the last one reached
  const StarMilestoneGroup* GetVenueGroupForTotalStars(int totalStars);
  const StarMilestoneGroup* FindStarMilestoneGroupForVenue(const VenueTemplate* venue);
  // that group itself, when it has one
  static const StarMilestoneGroup* FindNextVenueMilestone(const StarMilestoneGroup* from);
  config::BadgeTemplate* FindPreviousBadge(const VenueTemplate* venue);  // of an earlier venue
  bool MilestoneHasNewVenue(const StarMilestoneTemplate* milestone);
  // a box that waits for the player
  StarMilestoneTemplate* GetFirstClaimableMilestone(int upToStars);
  bool HasAnyRewardToClaim(int upToStars) { return GetFirstClaimableMilestone(upToStars) != nullptr; }

  // What there is to win between a venue and the next.
  struct RewardListAndNextVenue {
    bool FoundCurrentVenue = false;
    std::vector<const StarMilestoneGroup*> Groups = {};
    const StarMilestoneGroup* NextVenueGroup = nullptr;  // none after the last venue
  };
  RewardListAndNextVenue CalcRewardListBetweenVenues(const VenueTemplate* currentVenue);

  void Cmd_SendUnlockMilestoneAnalyticEvent(const StarMilestoneTemplate& reached);

 private:
  Inject<GameConfig> gameConfig;
  Inject<IVexorAnalytics> analytics;
  Inject<StarMilestoneGachaBoxSystem> starMilestoneBoxes;
  Inject<UserCurrencies> currencies;
  Inject<UserStarMilestones> milestones;
  std::list<StarMilestoneGroup> groups;
};

}  // namespace lumaro::logic
