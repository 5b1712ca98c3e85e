#include "game/frontend/events/totaliser/play/TotaliserEvent_ContinueScreenAddon.h"

#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/text/SwayLang.h"
#include "game/ui/theme/Face.h"

namespace lumaro {

void TotaliserEvent_ContinueScreenAddon::Refresh() {
  const RhythmGameTotaliserEventTilesSystem* tiles = totaliserEventTilesSystem.get();
  const int atStake = !tiles ? 0 : int(float(tiles->Points) * std::max(1.0f, tiles->ActiveBoosterMultiplier));
  Owner()->SetActive(atStake > 0);
  points->SetText(SwayLang::GetTranslator("totaliser-points-at-stake").Bind("points", atStake).ToString());
}

}  // namespace lumaro
