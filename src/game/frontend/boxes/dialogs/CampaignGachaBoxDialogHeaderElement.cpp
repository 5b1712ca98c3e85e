#include "game/frontend/boxes/dialogs/CampaignGachaBoxDialogHeaderElement.h"

#include "game/frontend/boxes/GachaBoxExtensions.h"
#include "game/frontend/boxes/SoftLight.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"

namespace lumaro {

void CampaignGachaBoxDialogHeaderElement::Setup(const logic::model::GachaBoxTO& box) {
  const std::optional<Gradient> colours = GachaBoxExtensions::GetGachaBoxBackedImageBackgroundGradient(box.box());
  if (gachaBoxBackgroundGradient && colours) gachaBoxBackgroundGradient->SetGradient(*colours);
  const bool isWishlist = logic::BoxTests::TestIsWishlistBox(&box);
  state->SetStateActive(WishlistBoxActiveParam, isWishlist);
  (isWishlist ? gachaBoxImage : wishlistGachaBoxImage)->SetImage({});
  (isWishlist ? wishlistGachaBoxImage : gachaBoxImage)
      ->SetImage({.imageAsset = GachaBoxExtensions::GetGachaBoxBakedImage(box)});
}

}  // namespace lumaro
