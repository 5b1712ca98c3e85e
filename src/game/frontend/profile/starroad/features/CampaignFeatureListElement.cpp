#include "game/frontend/profile/starroad/features/CampaignFeatureListElement.h"

namespace lumaro {

void CampaignFeatureListElement::Setup(const std::vector<CampaignFeature*>& features) {
  elements.HideAll();
  for (const CampaignFeature* feature : features)
    if (feature) elements.GetNext()->Setup(*feature);
  const bool hasFeatures = elements.NumVisibleItems() > 0;
  Owner()->SetActive(hasFeatures || !hideWhenNoFeatures);
  for (const Ref<SceneObject>& object : hideWhenNoFeaturesGOs) object->SetActive(hasFeatures);
}

}  // namespace lumaro
