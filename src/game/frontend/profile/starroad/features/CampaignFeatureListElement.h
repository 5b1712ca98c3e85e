#pragma once
#include "game/frontend/profile/starroad/features/CampaignFeatureElement.h"
#include "game/ui/lists/LocalPrefabPool.h"

namespace lumaro {

// Lists several features, one below the other. Template: Managed/features/Features.
class CampaignFeatureListElement final : public UIElement {
 public:
  void Setup(const std::vector<CampaignFeature*>& features);
  void OnInjected() override { elements = {engineFactory.get(), prefab}; }

 private:
  Inject<EngineFactory> engineFactory;
  Ref<CampaignFeatureElement> prefab;
  bool hideWhenNoFeatures = true;
  std::vector<Ref<SceneObject>> hideWhenNoFeaturesGOs;  // such as the list's heading
  LocalPrefabPool<CampaignFeatureElement> elements;

 public:
  using Self = CampaignFeatureListElement;
  using Authored = Fields<UIElement, &Self::prefab, &Self::hideWhenNoFeatures, &Self::hideWhenNoFeaturesGOs>;
};

}  // namespace lumaro
