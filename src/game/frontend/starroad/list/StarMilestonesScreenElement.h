#pragma once
#include "game/frontend/starroad/StarMilestonesScreenModel.h"
#include "game/ui/lists/BaseListItem.h"

namespace lumaro {

class EngineFactory;
class Face;
class StarMilestonesScreenSubElement;
class StarMilestonesScreenVenueSubElement;
class Surface;

// One row of the road: its piece of the way, lit as far as the player has come, the stars that it takes, its rewards,
// and for a venue its panel. A venue that has a panel asset of its own gets that one in place of the template's.
class StarMilestonesScreenElement final : public BaseListItem<StarMilestonesListEntryData> {
 public:
  StarMilestonesScreenVenueSubElement* VenuePanel() const;  // none in other rows, and while the venue's own one loads
  void Refresh() override;

 private:
  void ShowVenuePanel();
  void OnPanelLoaded(const config::VenueTemplate* venue, StarMilestonesScreenVenueSubElement* loaded);

  Inject<EngineFactory> engineFactory;

  Ref<RectTransform> litWay;  // stretched over the row from its lower edge
  Ref<Face> starCostLabel;
  Ref<Surface> starCostPaper;
  std::vector<Ref<StarMilestonesScreenSubElement>> rewards;
  Ref<StarMilestonesScreenVenueSubElement> venuePanel;

  Ptr<config::VenueTemplate> venueWithOwnPanel;  // loading or shown
  Ref<StarMilestonesScreenVenueSubElement> ownPanel;

 public:
  using Self = StarMilestonesScreenElement;
  using Authored = Fields<BaseListItem<StarMilestonesListEntryData>, &Self::litWay, &Self::starCostLabel,
                          &Self::starCostPaper, &Self::rewards, &Self::venuePanel>;
};

}  // namespace lumaro
