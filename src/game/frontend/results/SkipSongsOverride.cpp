#include "game/frontend/results/SkipSongsOverride.h"

#include "logic/requirements/Requirements.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

bool SkipSongsOverride::CanSkip() {
  if (!requirements->IsRequirementsMet(gameConfig->FtueConfig->skippableSongResultsRequirement())) return false;
  const double now = FrameClock::Current().RealtimeSinceStartup();
  if (!firstAsked) firstAsked = now;
  return now - *firstAsked > seconds;
}

}  // namespace lumaro
