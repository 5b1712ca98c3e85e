#pragma once
#include "logic/Systems.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"

namespace lumaro {

// Decides which template the row uses.
enum class StarMilestonesElementSizeType { Small, Medium, Large, Mega, Initial, Last };

// One row of the star road. A group with too many rewards for one row gets more rows.
struct StarMilestonesListEntryData {
  const logic::StarMilestoneGroup* MilestoneGroup = nullptr;
  StarMilestonesElementSizeType Size = StarMilestonesElementSizeType::Small;
  std::vector<config::StarMilestoneTemplate*> Rewards{};  // the rewards in this row, without the venue
  bool Mirror = false;                                    // single rewards alternate between left and right
  float LitShare = 0;                                     // how much of the row's road is lit, from the bottom: 0 to 1
  bool IsReached = false;

  bool operator==(const StarMilestonesListEntryData&) const = default;
};

// Calculates the rows of the star road, the player's position, and the venue of each row.
class StarMilestonesScreenModel final : public Object {
 public:
  static constexpr std::size_t kRewardsPerRow = 2;

  // The part of the road that belongs to a venue: its own group, and the groups up to the next venue.
  struct StarMilestoneVenueVisualsInfo {
    int StarsRequired = 0;
    config::VenueTemplate* Venue = nullptr;  // null at the end of the road
    std::vector<const logic::StarMilestoneGroup*> MilestoneGroups{};
    const logic::StarMilestoneGroup* PreviousVenueLastMilestone = nullptr;
    const logic::StarMilestoneGroup* NextVenueFirstMilestone = nullptr;
  };
  using VenueInfos = std::vector<const StarMilestoneVenueVisualsInfo*>;

  void Setup();  // uses the player's current stars; the members below are valid until the next call

  std::vector<StarMilestonesListEntryData> EntryData;  // the fewest stars first
  const logic::StarMilestoneGroup* LastClaimableMilestoneGroup = nullptr;
  const logic::StarMilestoneGroup* NextClaimableMilestoneGroup = nullptr;
  float ProgressToNextMilestoneGroup = 0;  // 0 to 1

  // Returns the venues that the group's row touches. The result is valid until the next call.
  const VenueInfos& GetVenueVisualsInfos(const logic::StarMilestoneGroup* group);
  // The first group if no venue has been unlocked.
  const logic::StarMilestoneGroup* GetMilestoneGroupOfFurthestUnlockedVenue() const;

 private:
  void AddEntries(const logic::StarMilestoneGroup& group, int stars);
  void BuildStretches();

  Inject<logic::StarMilestonesSystem> starMilestonesSystem;
  Inject<logic::UserCurrencies> userCurrencies;
  Inject<logic::UserStarMilestones> userStarMilestones;

  std::vector<StarMilestoneVenueVisualsInfo> stretches;
  VenueInfos infos;
};

}  // namespace lumaro
