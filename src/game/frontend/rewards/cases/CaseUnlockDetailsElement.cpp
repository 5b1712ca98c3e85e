/*
 * Fills whichever parts the template has, since each can be missing. A badge takes the place of
 * the star count, while the text names both the venue and its stars.
 */
#include "game/frontend/rewards/cases/CaseUnlockDetailsElement.h"

#include "game/app/GameObjectUtils.h"
#include "game/text/SwayLang.h"
#include "game/ui/badges/BadgeElement.h"
#include "game/ui/widgets/Face.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "model/config/cosmetics.h"

namespace lumaro {

void CaseUnlockDetailsElement::Setup(const std::optional<logic::VenueUnlockInfo>& unlockData) {
  const config::VenueTemplate* venue = unlockData ? unlockData->Venue : nullptr;
  SetActiveIfExists(unlocksAtText, venue != nullptr);
  const config::BadgeTemplate* badge = venue ? venue->badge() : nullptr;
  const bool showsBadge = badge && unlocksAtBadge;
  SetActiveIfExists(unlocksAtBadgeContainer, showsBadge);
  if (showsBadge) unlocksAtBadge->Setup(badge);
  // The stars also appear when the venue has a badge but this template has no element for it.
  SetActiveIfExists(unlocksAtStars, unlockData && !showsBadge);
  if (unlocksAtStars && unlockData) unlocksAtStars->SetText(Lang::Number(unlockData->StarsRequired).ToString());
  if (!venue || !unlocksAtText) return;
  // A venue goes by its badge number if it has a badge, otherwise by its translated name, and by
  // its label as the last resort.
  const std::string name =
      venue->badge()     ? Concat(venue->badge()->BadgeNumber)
      : venue->nameLoc() ? Lang::Tran(venue->nameLoc())
                         : venue->idLabel;
  unlocksAtText->SetText(
      SwayLang::GetTranslator("case-unlock-details")
          .Bind("venue", name)
          .Bind("stars", unlockData->StarsRequired)
          .ToString());
}

}  // namespace lumaro
