#pragma once
#include <map>

#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"
#include "game/frontend/profile/starroad/StarMilestonesScreenModel.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class StarMilestonesScreenListElement;
class VantorPooling;
class VenueElement;

// The background of one venue, from the venue's row to the row of the next venue. It scrolls with the list.
class StarMilestonesScreenVenueBackgroundElement : public UIElement {
 public:
  using VenueInfo = StarMilestonesScreenModel::StarMilestoneVenueVisualsInfo;

  void Setup(const StarMilestonesScreenListElement& list, const VenueInfo& venueInfo);

 protected:
  // `start` and `end` are the middles of the two rows, measured from the top of the view.
  virtual void UpdatePosition(float start, float end);

  Ref<RectTransform> moveableRectTransform;

 private:
  Ref<VenueElement> venueElement;  // can be null

 public:
  using Self = StarMilestonesScreenVenueBackgroundElement;
  using Authored = Fields<UIElement, &Self::moveableRectTransform, &Self::venueElement>;
};

// The background of the first venue. It keeps the size from its template.
class InitialStarMilestonesScreenVenueBackgroundElement : public StarMilestonesScreenVenueBackgroundElement {
 public:
  using Authored = Fields<StarMilestonesScreenVenueBackgroundElement>;

 protected:
  void UpdatePosition(float start, float end) override;
};

// The background of the end of the road.
class LastStarMilestonesScreenBackgroundElement final : public InitialStarMilestonesScreenVenueBackgroundElement {
 public:
  using Authored = Fields<InitialStarMilestonesScreenVenueBackgroundElement>;
};

// Shows the backgrounds of all venues that have visible rows.
class VenueBackgrounds final : public Component {
 public:
  void OnInjected() override;

 private:
  using Background = StarMilestonesScreenVenueBackgroundElement;
  using VenueInfo = Background::VenueInfo;

  void HandleListLateCallbackComplete();
  Background* Create(const VenueInfo& stretch) const;

  Inject<StarMilestonesScreenModel> model;
  Inject<VantorPooling> pool;

  Ref<StarMilestonesScreenListElement> listElement;
  Ref<Background> venueBackgroundElementPrefab, initialVenueBackgroundElementPrefab, lastBackgroundElementPrefab;

  StarMilestonesScreenModel::VenueInfos stretchesInView;
  std::map<const VenueInfo*, Ref<Background>> backgrounds;

 public:
  using Self = VenueBackgrounds;
  using Authored = Fields<Component, &Self::listElement, &Self::venueBackgroundElementPrefab,
                          &Self::initialVenueBackgroundElementPrefab, &Self::lastBackgroundElementPrefab>;
};

}  // namespace lumaro
