#pragma once
#include "game/frontend/starroad/list/StarMilestonesScreenElement.h"
#include "game/ui/lists/SwayListFiller.h"

namespace lumaro {

// The road as a list, with the first milestone at the bottom. Every move brings its target to the middle of the view.
class StarMilestonesScreenListElement final
    : public SwayListFiller<StarMilestonesScreenElement, StarMilestonesListEntryData> {
 public:
  using Group = logic::StarMilestoneGroup;

  void ShowRoad(const std::vector<StarMilestonesListEntryData>& entries);  // fewest stars first

  void MoveToMilestone(const Group* group);  // none: the first
  // To that share of the way from `from` to `to`; without `to`, to `from`.
  void MoveToMilestoneWithProgressToNext(const Group* from, const Group* to, float lerpValue);
  Task<> LerpToMilestone(const Group* group, float seconds);
  Task<> LerpToMilestoneWithProgressToNext(const Group* from, const Group* to, float lerpValue, float seconds);

  float GetYPositionOfMilestone(const Group* group) const;  // of its row's centre, upwards from the start of the road
  float GetScrollOffset() const;                            // of the start of the road, upwards from the view's bottom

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
