#pragma once
#include "game/ui/lists/BaseListItem.h"
#include "logic/milestones/StarMilestonesSystem.h"

namespace lumaro {

class Face;
class StarMilestonesScreenSubElement;
class StarMilestonesScreenVenueSubElement;
class Surface;

struct StarMilestonesListEntryData {
  const logic::StarMilestoneGroup* MilestoneGroup = nullptr;
  int Stars = 0;        // the player's
  bool Mirror = false;  // rewards lie on either side in turn
  bool operator==(const StarMilestonesListEntryData&) const = default;
};

// One stop of the road: its piece of the way, lit as far as the player has come, the stars that it takes, and what it
// gives.
class StarMilestonesScreenElement final : public BaseListItem<StarMilestonesListEntryData> {
 public:
  StarMilestonesScreenVenueSubElement* VenuePanel() const;  // none in the other kinds of row
  void Refresh() override;

 private:
  Ref<RectTransform> litWay;  // stretched over the row from its lower edge
  Ref<Face> starCostLabel;
  Ref<Surface> starCostPaper;
  std::vector<Ref<StarMilestonesScreenSubElement>> rewards;
  Ref<StarMilestonesScreenVenueSubElement> venuePanel;

 public:
  using Self = StarMilestonesScreenElement;
  using Authored = Fields<BaseListItem<StarMilestonesListEntryData>, &Self::litWay, &Self::starCostLabel,
                          &Self::starCostPaper, &Self::rewards, &Self::venuePanel>;
};

}  // namespace lumaro
