#include "game/frontend/rewards/boxes/dialogs/CampaignGachaBoxDialogHeaderElement.h"

#include "game/frontend/rewardinfo/effects/SoftLight.h"
#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"

namespace lumaro {

void CampaignGachaBoxDialogHeaderElement::Setup(const vantor::model::GachaBoxTO& box) {
  const std::optional<Gradient> colours = GachaBoxExtensions::GetGachaBoxBackedImageBackgroundGradient(box.box());
  if (gachaBoxBackgroundGradient && colours) gachaBoxBackgroundGradient->SetGradient(*colours);
  const bool isWishlist = logic::BoxTests::TestIsWishlistBox(&box);
  state->SetStateActive(WishlistBoxActiveParam, isWishlist);
  (isWishlist ? gachaBoxImage : wishlistGachaBoxImage)->SetImage({});
  (isWishlist ? wishlistGachaBoxImage : gachaBoxImage)
      ->SetImage({.imageAsset = GachaBoxExtensions::GetGachaBoxBakedImage(box)});
}

}  // namespace lumaro
