#include "game/frontend/profile/starroad/VenueElement.h"

#include "art/Papers.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Graphic.h"
#include "game/config/values/Colours.h"
#include "game/config/values/Gradients.h"
#include "game/frontend/profile/starroad/features/CampaignFeatureListElement.h"
#include "game/frontend/profile/starroad/features/CampaignFeaturesClientSystem.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/badges/BadgeElement.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/widgets/OwnPapers.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/rewards.h"

namespace lumaro {

static void ShowVenueImage(const Ref<DynamicContextImage>& image, assets::EngineAsset* asset) {
  if (!image) return;
  image->Owner()->SetActive(asset != nullptr);
  if (asset) image->SetImage({.imageAsset = asset});
}

static void ShowVenueGradient(const std::vector<Ref<GradientCore>>& cores, const config::GradientTO* gradient) {
  if (!gradient) return;
  for (const Ref<GradientCore>& core : cores) core->SetGradient(ToGradient(*gradient));
}

void VenueElement::Setup(config::VenueTemplate* venue) {
  if (!venue || venue == venueTemplate.get()) return;
  venueTemplate = venue;
  if (venueLabel) venueLabel->SetLoc(venue->nameLoc());
  ShowStarsRequired();
  ShowColours();
  ShowImages();
  ShowUnlocks();
  ShowBackground();
  if (!badgeElement) return;
  badgeElement->Owner()->SetActive(venue->badge() != nullptr);
  badgeElement->Setup(venue->badge());
}

std::string_view VenueElement::PapersOfVenue(const config::VenueTemplate* venue) {
  return venue && !venue->visualsColour.empty() ? PapersOf(GetColorFromHexString(venue->visualsColour)).name : "";
}

void VenueElement::ShowStarsRequired() {
  if (!starsRequiredForVenue) return;
  const logic::StarMilestoneGroup* group = starMilestonesSystem->FindStarMilestoneGroupForVenue(venueTemplate.get());
  starsRequiredForVenue->Owner()->SetActive(group != nullptr);
  if (group) starsRequiredForVenue->Populate(userCurrencies->StarCurrencyDefinition(), group->StarsRequired);
}

void VenueElement::ShowColours() {
  if (papers) papers->SetPapers(PapersOfVenue(venueTemplate.get()));
  ShowVenueGradient(gradientsToColorForVenue, venueTemplate->visualsGradient.get());
  ShowVenueGradient(bannerGradientsToColorForVenue, venueTemplate->visualsGradientBanner.get());
  if (venueTemplate->visualsColour.empty()) return;
  const Color colour = GetColorFromHexString(venueTemplate->visualsColour);
  for (const Ref<Graphic>& graphic : imagesToColorForVenue) graphic->SetTint(colour);
}

void VenueElement::ShowImages() {
  ShowVenueImage(visualImage, venueTemplate->colourLogo());
  ShowVenueImage(backgroundImage, venueTemplate->backgroundImage());
  ShowVenueImage(smallIconImage, venueTemplate->smallIconAsset());
  if (smallIconFallback) smallIconFallback->SetActive(!venueTemplate->smallIconAsset());
}

void VenueElement::ShowUnlocks() {
  if (campaignUnlockList) {
    const logic::StarMilestoneGroup* group = starMilestonesSystem->FindStarMilestoneGroupForVenue(venueTemplate.get());
    if (const auto* milestone = group ? group->GetMilestoneWithRewardOfType<config::VenueRewardTemplate>() : nullptr)
      campaignUnlockList->Setup(campaignFeatures->GetCampaignFeaturesForMilestone(milestone));
  }
  if (!numSongsUnlockedWithVenue) return;
  const int newSongs = campaignSongs->GetNumberOfNewBeatmapsUnlockedInVenue(venueTemplate.get());
  if (newSongs < 1) return numSongsUnlockedWithVenue->ClearLoc();
  numSongsUnlockedWithVenue->SetLoc(SwayLang::GetTranslator("venue-details-num-songs-unlocked").Bind("num", newSongs));
}

void VenueElement::ShowBackground() {
  if (!backgroundParent) return;
  if (background) Destroy(std::exchange(background, nullptr));
  backgroundParent->Owner()->SetActive(false);
  if (!venueTemplate->venueElementBackgroundPrefab()) return;
  auto place = [this, venue = venueTemplate](Transform* loaded) { PlaceBackground(venue.get(), loaded); };
  engineFactory->InstantiateFromEngineAsset<Transform>(
      venueTemplate->venueElementBackgroundPrefab(), {this, place}, backgroundParent);
}

void VenueElement::PlaceBackground(config::VenueTemplate* venue, Transform* loaded) {
  if (!loaded) return;
  // Another venue was set while this one was loading.
  if (venue != venueTemplate.get()) return Destroy(loaded->Owner());
  if (background) Destroy(background);
  background = loaded->Owner();
  backgroundParent->Owner()->SetActive(true);
}

}  // namespace lumaro
