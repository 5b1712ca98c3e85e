#pragma once
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/vantor.model.h"

namespace lumaro {

class DynamicContextImage;
class FlowMultiToggle;
class GradientCore;

// The box at the top of a dialog about it, on a shelf in its colours. A box of wishes has a place of its own.
class CampaignGachaBoxDialogHeaderElement final : public UIElement {
 public:
  static constexpr const char* WishlistBoxActiveParam = "WishlistBoxActive";

  void Setup(const logic::model::GachaBoxTO& box);

 private:
  Ref<DynamicContextImage> gachaBoxImage, wishlistGachaBoxImage;
  Ref<GradientCore> gachaBoxBackgroundGradient;
  Ref<FlowMultiToggle> state;

 public:
  using Self = CampaignGachaBoxDialogHeaderElement;
  using Authored = Fields<UIElement, &Self::gachaBoxImage, &Self::wishlistGachaBoxImage,
                          &Self::gachaBoxBackgroundGradient, &Self::state>;
};

}  // namespace lumaro
