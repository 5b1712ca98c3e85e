#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

class CampaignFeature;
class DynamicContextImage;
class Face;

// Shows a feature's name, description and picture. Template: Managed/features/Feature.
class CampaignFeatureElement final : public UIElement {
 public:
  void Setup(const CampaignFeature& campaignFeature);

 private:
  Ref<Face> face;
  Ref<DynamicContextImage> featureIconImage;

 public:
  using Authored = Fields<UIElement, &CampaignFeatureElement::face, &CampaignFeatureElement::featureIconImage>;
};

}  // namespace lumaro
