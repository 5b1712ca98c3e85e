#include "game/frontend/profile/starroad/features/CampaignFeaturesClientSystem.h"

#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/requirements/Requirements.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/config/milestones.h"

namespace lumaro {

void CampaignFeature::Setup(const Ptr<config::CampaignFeatureTemplate>& row) {
  Template = row;
  const auto* condition =
      logic::GameConfigMetaLogicExtensions::FindRequirementItemExclusive<config::RequireStarMilestone>(
          row->unlockRequirement.get());
  UnlockMilestone = condition ? condition->starMilestone() : nullptr;
  UnlockVenue = logic::UserStarMilestones::VenueOf(UnlockMilestone.get());
}

bool CampaignFeature::IsEnabled() const {
  return Template && requirements->IsRequirementsMet(Template->enabledRequirement.get());
}
bool CampaignFeature::TestUnlocked() const {
  return requirements->IsRequirementsMet(Template->unlockRequirement.get());
}

void CampaignFeaturesClientSystem::OnInjected() {
  for (config::CampaignFeatureTemplate& row : gameConfig->CampaignFeatures) {
    Ref<CampaignFeature> feature = container->Create<CampaignFeature>();
    feature->Setup(&row);
    if (feature->IsEnabled()) campaignFeatures.push_back(feature);
  }
}

std::vector<CampaignFeature*> CampaignFeaturesClientSystem::GetCampaignFeaturesForMilestone(
    const config::StarMilestoneTemplate* milestone) const {
  std::vector<CampaignFeature*> found;
  for (const Ref<CampaignFeature>& feature : campaignFeatures)
    if (feature->UnlockMilestone.get() == milestone) found.push_back(feature.get());
  return found;
}

CampaignFeature* CampaignFeaturesClientSystem::GetCampaignFeature(const config::CampaignFeatureTemplate* row) const {
  return row ? GetCampaignFeature(row->id) : nullptr;
}

CampaignFeature* CampaignFeaturesClientSystem::GetCampaignFeature(std::uint32_t featureId) const {
  for (const Ref<CampaignFeature>& feature : campaignFeatures)
    if (feature->Template->id == featureId) return feature.get();
  return nullptr;
}

}  // namespace lumaro
