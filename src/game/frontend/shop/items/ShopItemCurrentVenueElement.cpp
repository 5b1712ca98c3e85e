#include "game/frontend/shop/items/ShopItemCurrentVenueElement.h"

#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/badges/BadgeElement.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"
#include "model/config/tracks.h"

namespace lumaro {

void ShopItemCurrentVenueElement::refresh() {
  const config::VenueTemplate* venue = userStarMilestones->CurrentVenue();
  if (!venue) return;
  if (badgeElement && venue->badge()) badgeElement->Setup(venue->badge());
  if (!destText) return;
  const std::string name = Lang::Tran(venue->nameLoc());
  const int rank = venue->badge() ? venue->badge()->BadgeNumber : 0;
  destText->SetLoc(SwayLang::GetTranslator(descTextLocId).Bind("rankNum", rank).Bind("rankName", name));
}

}  // namespace lumaro
