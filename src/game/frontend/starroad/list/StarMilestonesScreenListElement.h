#pragma once
#include "game/frontend/starroad/list/StarMilestonesScreenElement.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro {

// The road as a list: a row for each group of milestones, the first at the bottom.
class StarMilestonesScreenListElement final
    : public SwayListFiller<StarMilestonesScreenElement, StarMilestonesListEntryData> {
 public:
  void ShowRoad(int stars);
  void MoveToMilestone(const logic::StarMilestoneGroup* group);  // into the middle; none: the first
  Task<> LerpToMilestone(const logic::StarMilestoneGroup* group, float seconds);
  void UpdatePreviews(bool mayBeHeard);  // of the venues in view, that nearest to the middle plays its songs

  void OnCreated() override;

 private:
  Ref<StarMilestonesScreenElement> GetItemPrefab(int index) override;
  int RowOf(const logic::StarMilestoneGroup* group) const;
  Task<> UntilItRests();

  Inject<logic::StarMilestonesSystem> starMilestonesSystem;
  Ref<StarMilestonesScreenElement> venueElement, initialElement, lastElement;

 public:
  using Self = StarMilestonesScreenListElement;
  using Authored = Fields<SwayListFiller<StarMilestonesScreenElement, StarMilestonesListEntryData>, &Self::venueElement,
                          &Self::initialElement, &Self::lastElement>;
};

}  // namespace lumaro
