#include "game/frontend/ads/BindAdOffers.h"

#include "game/frontend/ads/AdTotaliserDialog.h"
#include "game/frontend/ads/AdTotaliserElement.h"
#include "game/frontend/ads/BonusCardsOffer.h"
#include "game/frontend/ads/HomeWidgets.h"

namespace lumaro {

void BindAdOffers(DiContainer& frontend) { frontend.Bind<BonusCardsOffer>(); }

void RegisterAdOfferComponents() {
  RegisterComponents<BonusCardsWidget, AdTotaliserWidget, AdTotaliserDialog, AdTotaliserElement>();
}

}  // namespace lumaro
