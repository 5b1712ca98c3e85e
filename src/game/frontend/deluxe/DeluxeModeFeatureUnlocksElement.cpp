#include "game/frontend/deluxe/DeluxeModeFeatureUnlocksElement.h"

#include "game/services/clients/DeluxeBeatmapsClient.h"
#include "game/text/SwayText.h"
#include "game/ui/badges/BadgeElement.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/milestones.h"
#include "model/config/rewards.h"

namespace lumaro {

void DeluxeModeFeatureUnlocksElement::OnStarted() {
  if (autoSetup) Setup();
}

void DeluxeModeFeatureUnlocksElement::Setup() {
  const auto& settings = gameConfig->DeluxeModeSettings;
  const config::StarMilestoneTemplate* milestone = settings ? settings->FeatureUnlocksAtStarMilestone() : nullptr;
  const auto* reward = milestone ? As<config::VenueRewardTemplate>(milestone->reward.get()) : nullptr;
  const config::BadgeTemplate* badge = reward && reward->Venue() ? reward->Venue()->badge() : nullptr;
  unlocksInformation->SetLocalisedText(deluxeTexts->GetFeatureUnlockText());
  unlocksAtBadge->Owner()->SetActive(badge != nullptr);
  unlocksAtBadge->Setup(badge);
}

}  // namespace lumaro
