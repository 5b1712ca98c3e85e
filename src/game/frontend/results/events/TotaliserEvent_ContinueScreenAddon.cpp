#include "game/frontend/results/events/TotaliserEvent_ContinueScreenAddon.h"

#include "game/app/GameObjectUtils.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/text/SwayLang.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/widgets/Face.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

static const liveopseventconfig::LiveOpsTotaliserEventTemplate* TotaliserOf(const logic::GameSetup& setup) {
  return As<const liveopseventconfig::LiveOpsTotaliserEventTemplate>(setup.AssociatedLiveOpsEvent.get());
}

void TotaliserEvent_ContinueScreenAddon::Refresh() {
  const RhythmGameTotaliserEventTilesSystem* tiles = totaliserEventTilesSystem.get();
  const int atStake = !tiles ? 0 : int(float(tiles->Points) * std::max(1.0f, tiles->ActiveBoosterMultiplier));
  Owner()->SetActive(atStake > 0);
  points->SetText(SwayLang::GetTranslator("totaliser-points-at-stake").Bind("points", atStake).ToString());
  if (const auto* totaliser = TotaliserOf(*gameSetup)) eventIcon->Setup(*totaliser);
}

void TotaliserEvent_ContinueScreenAddon::HideElement() { Owner()->SetActive(false); }

void SubtitleShower_ContinueScreenAddon::Refresh() {
  const bool isTotaliser = TotaliserOf(*gameSetup) != nullptr;
  SetAllActive(isTotaliser, showIfTotaliserEventActive);
  SetAllActive(!isTotaliser, showIfTotaliserEventNotActive);
  const auto* event = gameSetup->AssociatedLiveOpsEvent.get();
  SetAllActive(As<const liveopseventconfig::LiveOpsLeaderboardEventTemplate>(event) != nullptr, showIfContestActive);
}

}  // namespace lumaro
