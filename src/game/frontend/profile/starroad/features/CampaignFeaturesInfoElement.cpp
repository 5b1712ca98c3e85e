#include "game/frontend/profile/starroad/features/CampaignFeaturesInfoElement.h"

#include "game/frontend/profile/starroad/features/CampaignFeaturesClientSystem.h"
#include "game/text/SwayText.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "model/config/campaign.h"
#include "model/config/cosmetics.h"
#include "model/config/milestones.h"

namespace lumaro {

static constexpr int kTooManyFeatures = 3002;
static constexpr const char* kSentences[] = {
    "star-road-single-feature-unlocked", "star-road-two-features-unlocked", "star-road-three-features-unlocked",
    "star-road-four-features-unlocked", "star-road-five-features-unlocked"};

void CampaignFeaturesInfoElement::Setup(const config::StarMilestoneTemplate& milestone) {
  const std::vector<CampaignFeature*> features = campaignFeaturesSystem->GetCampaignFeaturesForMilestone(&milestone);
  if (campaignFeaturesUnlockedLabel) ShowDescription(milestone, features);
  if (campaignFeaturesUnlockedTitle) ShowTitle(logic::UserStarMilestones::VenueOf(&milestone), !features.empty());
}

void CampaignFeaturesInfoElement::ShowDescription(
    const config::StarMilestoneTemplate& milestone, const std::vector<CampaignFeature*>& features) {
  if (features.empty()) {
    const bool hasSongs =
        campaignSongs->GetNumberOfNewBeatmapsUnlockedInVenue(logic::UserStarMilestones::VenueOf(&milestone)) > 0;
    return campaignFeaturesUnlockedLabel->SetLoc(
        hasSongs ? "star-road-no-features-unlocked" : "star-road-no-features-unlocked-no-songs");
  }
  if (features.size() > std::size(kSentences))
    return Logger::ErrorCh("UI", kTooManyFeatures,
                           "Milestone has too many features for UI to display. Only supports 5 -", milestone.idLabel);
  SwayLangTranslator& sentence = SwayLang::GetTranslator(kSentences[features.size() - 1]);
  for (std::size_t index = 0; index < features.size(); ++index)
    sentence.Bind(Concat("feature", index + 1), features[index]->Template->name());
  campaignFeaturesUnlockedLabel->SetLoc(sentence);
}

void CampaignFeaturesInfoElement::ShowTitle(const config::VenueTemplate* venue, bool hasFeatures) {
  if (hasFeatures) return campaignFeaturesUnlockedTitle->SetLoc("star-road_venue-unlocks-features-title");
  if (!venue || !venue->badge())
    return campaignFeaturesUnlockedTitle->SetLoc("star-road_venue-unlocks-nofeatures-fallback-title");
  campaignFeaturesUnlockedTitle->SetLoc(
      SwayLang::GetTranslator("star-road_venue-unlocks-nofeatures-title")
          .Bind("num", venue->badge()->BadgeNumber)
          .Bind("name", venue->nameLoc()));
}

}  // namespace lumaro
