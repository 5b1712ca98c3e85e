#pragma once
#include "game/frontend/profile/starroad/StarMilestonesScreenModel.h"
#include "game/ui/lists/BaseListItem.h"

namespace lumaro {

class EngineFactory;
class Face;
class OwnPapers;
class StarMilestonesScreenSubElement;
class StarMilestonesScreenVenueSubElement;
class Surface;

// One row of the star road: a part of the road, the required stars, the rewards, and for a venue its panel. The road is
// lit up to the player's position. If a venue has its own panel asset, that replaces the template's panel.
class StarMilestonesScreenElement final : public BaseListItem<StarMilestonesListEntryData> {
 public:
  // Null in other rows, and while the venue's own panel is loading.
  StarMilestonesScreenVenueSubElement* VenuePanel() const;
  void Refresh() override;

 private:
  void ShowVenuePanel();
  std::string_view PapersOfStretch() const;  // the colours of the venue where the row lies
  void OnPanelLoaded(const config::VenueTemplate* venue, SceneObject* loaded);

  Inject<EngineFactory> engineFactory;
  Inject<StarMilestonesScreenModel> model;

  Ref<OwnPapers> papers;
  Ref<RectTransform> litWay;  // covers the lit part of the row, from the bottom
  Ref<Face> starCostLabel;
  Ref<Surface> starCostPaper;
  std::vector<Ref<StarMilestonesScreenSubElement>> rewards;
  Ref<StarMilestonesScreenVenueSubElement> venuePanel;

  Ptr<config::VenueTemplate> venueWithOwnPanel;  // the venue whose own panel is loading or shown
  Ref<StarMilestonesScreenVenueSubElement> ownPanel;

 public:
  using Self = StarMilestonesScreenElement;
  using Authored = Fields<BaseListItem<StarMilestonesListEntryData>, &Self::papers, &Self::litWay, &Self::starCostLabel,
                          &Self::starCostPaper, &Self::rewards, &Self::venuePanel>;
};

}  // namespace lumaro
