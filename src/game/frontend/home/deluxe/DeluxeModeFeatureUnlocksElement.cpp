#include "game/frontend/home/deluxe/DeluxeModeFeatureUnlocksElement.h"

#include "game/frontend/home/deluxe/DeluxeBeatmapsClient.h"
#include "game/text/SwayText.h"
#include "game/ui/badges/BadgeElement.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/milestones.h"

namespace lumaro {

void DeluxeModeFeatureUnlocksElement::OnStarted() {
  if (autoSetup) Setup();
}

void DeluxeModeFeatureUnlocksElement::Setup() {
  const auto& settings = gameConfig->DeluxeModeSettings;
  const config::StarMilestoneTemplate* milestone = settings ? settings->FeatureUnlocksAtStarMilestone() : nullptr;
  const config::VenueTemplate* venue = logic::UserStarMilestones::VenueOf(milestone);
  const config::BadgeTemplate* badge = venue ? venue->badge() : nullptr;
  unlocksInformation->SetLocalisedText(deluxeTexts->GetFeatureUnlockText());
  if (!unlocksAtBadge) return;
  unlocksAtBadge->Owner()->SetActive(badge != nullptr);
  unlocksAtBadge->Setup(badge);
}

}  // namespace lumaro
