#pragma once
#include "data/Ptr.h"
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class StarMilestonesSystem;
}  // namespace lumaro::logic

namespace lumaro {

class BadgeElement;
class CampaignFeatureListElement;
class CampaignFeaturesClientSystem;
class CurrencyTotalizerElement;
class DynamicContextImage;
class EngineFactory;
class GradientCore;
class OwnPapers;
class SwayText;

// Shows a venue of the star road: its name, badge, colours and pictures, the stars that it needs, and what it unlocks.
// All parts are optional in the template.
// Template: Managed/starroad/Venue.
class VenueElement final : public UIElement {
 public:
  void Setup(config::VenueTemplate* venue);  // null, or the same venue: changes nothing
  // The row of colours for surfaces that belong to the venue; empty without a venue.
  static std::string_view PapersOfVenue(const config::VenueTemplate* venue);

 private:
  void ShowStarsRequired();
  void ShowColours();
  void ShowImages();
  void ShowUnlocks();
  void ShowBackground();
  void PlaceBackground(config::VenueTemplate* venue, Transform* loaded);

  Inject<CampaignFeaturesClientSystem> campaignFeatures;
  Inject<EngineFactory> engineFactory;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::StarMilestonesSystem> starMilestonesSystem;
  Inject<logic::UserCurrencies> userCurrencies;

  Ref<SwayText> venueLabel, numSongsUnlockedWithVenue;
  Ref<CurrencyTotalizerElement> starsRequiredForVenue;
  std::vector<Ref<GradientCore>> gradientsToColorForVenue, bannerGradientsToColorForVenue;
  std::vector<Ref<Graphic>> imagesToColorForVenue;
  Ref<DynamicContextImage> backgroundImage, visualImage, smallIconImage;
  Ref<SceneObject> smallIconFallback;
  Ref<CampaignFeatureListElement> campaignUnlockList;
  Ref<RectTransform> backgroundParent;
  Ref<OwnPapers> papers;
  Ref<BadgeElement> badgeElement;

  Ptr<config::VenueTemplate> venueTemplate;
  Ref<SceneObject> background;

 public:
  using Self = VenueElement;
  using Authored =
      Fields<UIElement, &Self::venueLabel, &Self::numSongsUnlockedWithVenue, &Self::starsRequiredForVenue,
             &Self::gradientsToColorForVenue, &Self::bannerGradientsToColorForVenue, &Self::imagesToColorForVenue,
             &Self::backgroundImage, &Self::visualImage, &Self::smallIconImage, &Self::smallIconFallback,
             &Self::campaignUnlockList, &Self::backgroundParent, &Self::papers, &Self::badgeElement>;
};

}  // namespace lumaro
