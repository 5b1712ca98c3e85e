#include "game/frontend/rewards/cases/CardElement.h"

#include "game/ui/images/ContextImages.h"
#include "model/config/boxes.h"

namespace lumaro {

void CardElement::Setup(const config::CardTemplate& card) {
  if (card.texture()) icon->SetImage({.imageAsset = card.texture()});
}

}  // namespace lumaro
