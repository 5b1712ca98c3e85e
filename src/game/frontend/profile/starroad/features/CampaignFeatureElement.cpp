#include "game/frontend/profile/starroad/features/CampaignFeatureElement.h"

#include "game/frontend/profile/starroad/features/CampaignFeaturesClientSystem.h"
#include "game/text/Lang.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/widgets/Face.h"
#include "model/config/campaign.h"

namespace lumaro {

void CampaignFeatureElement::Setup(const CampaignFeature& campaignFeature) {
  const config::CampaignFeatureTemplate& row = *campaignFeature.Template;
  face->SetText(row.name() ? Lang::Tran(row.name()) : "");
  face->SetDetail(row.description() ? Lang::Tran(row.description()) : "");
  featureIconImage->SetImage({.imageAsset = row.icon()});
}

}  // namespace lumaro
