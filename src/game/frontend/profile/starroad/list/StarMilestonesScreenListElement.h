#pragma once
#include "game/frontend/profile/starroad/list/StarMilestonesScreenElement.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro {

// The rows of the star road as a list. The first milestone is at the bottom. All functions scroll until their target is
// in the middle of the view.
class StarMilestonesScreenListElement final
    : public SwayListFiller<StarMilestonesScreenElement, StarMilestonesListEntryData> {
 public:
  using Group = logic::StarMilestoneGroup;

  void ShowRoad(const std::vector<StarMilestonesListEntryData>& entries);  // the fewest stars first

  void MoveToMilestone(const Group* group);  // null: scrolls to the first milestone
  // Scrolls to a position between `from` and `to`. If `to` is null, scrolls to `from`.
  void MoveToMilestoneWithProgressToNext(const Group* from, const Group* to, float lerpValue);
  Task<> LerpToMilestone(const Group* group, float seconds);
  Task<> LerpToMilestoneWithProgressToNext(const Group* from, const Group* to, float lerpValue, float seconds);

  // The distance from the start of the road to the middle of the row.
  float GetYPositionOfMilestone(const Group* group) const;
  // The height of the road's start above the top of the view. It is negative while the start lies below.
  float GetScrollOffset() const;

  void OnCreated() override;

 private:
  Ref<StarMilestonesScreenElement> GetItemPrefab(int index) override { return PrefabOf(*GetConfig(index)); }
  const Ref<StarMilestonesScreenElement>& PrefabOf(const StarMilestonesListEntryData& entry) const;
  Task<> UntilItRests();
  int RowOf(const Group* group) const;
  float CentreOfRow(int row) const;
  void ScrollTo(const Group* from, const Group* to, float lerpValue, float seconds);

  Ref<StarMilestonesScreenElement> megaElement, initialElement, lastElement;

 public:
  using Self = StarMilestonesScreenListElement;
  using Authored = Fields<SwayListFiller<StarMilestonesScreenElement, StarMilestonesListEntryData>, &Self::megaElement,
                          &Self::initialElement, &Self::lastElement>;
};

}  // namespace lumaro
