/*
 * Reads the badges' colour texts once, when the config is injected, so that each later request is
 * only a lookup by id.
 */
#include "game/config/values/GradingClientSystem.h"

#include "game/config/values/Colours.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"

namespace lumaro {

void GradingClientSystem::OnInjected() {
  // If two badges share an id, emplace keeps the first colour.
  for (const config::BadgeTemplate& badge : gameConfig->Badges)
    if (!badge.TintColor.empty()) badgeTintColors.emplace(badge.id, GetColorFromHexString(badge.TintColor));
}

Color GradingClientSystem::GetBadgeColorTint(const config::BadgeTemplate* badge) const {
  auto found = badge ? badgeTintColors.find(badge->id) : badgeTintColors.end();
  return found == badgeTintColors.end() ? Color(1, 1, 1, 1) : found->second;
}

}  // namespace lumaro
