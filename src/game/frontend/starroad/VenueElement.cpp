#include "game/frontend/starroad/VenueElement.h"

#include "game/text/SwayText.h"
#include "game/ui/badges/BadgeElement.h"
#include "model/config/tracks.h"

namespace lumaro {

void VenueElement::Setup(const config::VenueTemplate& venue) {
  if (nameLabel) nameLabel->SetLoc(venue.nameLoc());
  if (!badgeElement) return;
  badgeElement->Owner()->SetActive(venue.badge() != nullptr);
  badgeElement->Setup(venue.badge());
}

}  // namespace lumaro
