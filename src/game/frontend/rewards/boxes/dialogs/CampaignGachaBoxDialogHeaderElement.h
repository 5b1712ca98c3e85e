#pragma once
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

class DynamicContextImage;
class FlowMultiToggle;
class SoftLight;

// The picture of the box at the top of a box dialog. The template can add a background in the box's colours. Wishlist
// boxes have an image of their own.
class CampaignGachaBoxDialogHeaderElement final : public UIElement {
 public:
  static constexpr const char* WishlistBoxActiveParam = "WishlistBoxActive";

  void Setup(const vantor::model::GachaBoxTO& box);

 private:
  Ref<DynamicContextImage> gachaBoxImage, wishlistGachaBoxImage;
  Ref<SoftLight> gachaBoxBackgroundGradient;  // can be null
  Ref<FlowMultiToggle> state;

 public:
  using Self = CampaignGachaBoxDialogHeaderElement;
  using Authored = Fields<UIElement, &Self::gachaBoxImage, &Self::wishlistGachaBoxImage,
                          &Self::gachaBoxBackgroundGradient, &Self::state>;
};

}  // namespace lumaro
