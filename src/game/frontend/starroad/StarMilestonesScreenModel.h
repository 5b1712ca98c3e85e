#pragma once
#include "logic/Systems.h"
#include "logic/milestones/StarMilestonesSystem.h"

namespace lumaro {

enum class StarMilestonesElementSizeType { Small, Medium, Large, Mega, Initial, Last };  // chooses a row's template

// One row of the road. A group with more rewards than a row has places goes on in further rows.
struct StarMilestonesListEntryData {
  const logic::StarMilestoneGroup* MilestoneGroup = nullptr;
  StarMilestonesElementSizeType Size = StarMilestonesElementSizeType::Small;
  std::vector<config::StarMilestoneTemplate*> Rewards{};  // those of this row; never the venue
  bool Mirror = false;                                    // a single reward lies left and right in turn
  float LitShare = 0;                                     // of the row's way, from its lower edge; 0 to 1
  bool IsReached = false;

  bool operator==(const StarMilestonesListEntryData&) const = default;
};

// The rows of the star road, where the player stands on it, and which venue each row belongs to.
class StarMilestonesScreenModel final : public Object {
 public:
  static constexpr std::size_t kRewardsPerRow = 2;

  // A venue's stretch of the road: its own group and the following ones up to the next venue.
  struct StarMilestoneVenueVisualsInfo {
    int StarsRequired = 0;
    config::VenueTemplate* Venue = nullptr;  // none for the end of the road
    std::vector<const logic::StarMilestoneGroup*> MilestoneGroups{};
    const logic::StarMilestoneGroup* PreviousVenueLastMilestone = nullptr;
    const logic::StarMilestoneGroup* NextVenueFirstMilestone = nullptr;
  };
  using VenueInfos = std::vector<const StarMilestoneVenueVisualsInfo*>;

  void Setup();  // from the player's stars; the fields below are valid until the next call

  std::vector<StarMilestonesListEntryData> EntryData;  // fewest stars first
  const logic::StarMilestoneGroup* LastClaimableMilestoneGroup = nullptr;
  const logic::StarMilestoneGroup* NextClaimableMilestoneGroup = nullptr;
  float ProgressToNextMilestoneGroup = 0;  // 0 to 1

  // The stretches that the group's row touches. The list is valid until the next call.
  const VenueInfos& GetVenueVisualsInfos(const logic::StarMilestoneGroup* group);
  const logic::StarMilestoneGroup* GetMilestoneGroupOfFurthestUnlockedVenue() const;  // else the first group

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
