#include "game/frontend/shop/items/SeasonRewardHilightElement.h"

#include "game/text/SwayText.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro {

void SeasonRewardHilightElement::SpawnLines() {
  for (const Ref<SeasonRewardHilightElement>& line : std::exchange(lines, {})) Destroy(line->Owner());
  if (!userSeasons->ActiveSeason()) return;
  for (const sharedlang::Translation* highlight : gameConfig->SeasonSettings->premiumPassSeasonRewardHighlights()) {
    if (!highlight) continue;
    lines.push_back(engineFactory->InstantiateFromPrefab(Owner(), Placement()->Parent())
                        ->GetComponent<SeasonRewardHilightElement>());
    lines.back()->Owner()->SetActive(true);
    lines.back()->Setup(highlight);
  }
}

void SeasonRewardHilightElement::Setup(const sharedlang::Translation* translation) {
  const logic::LiveOpsSeasonTemplate& season = *userSeasons->ActiveSeason();
  hilightLabel->SetLoc(
      SwayLang::GetTranslator(translation)
          .Bind("seasonNum", season.seasonNumber)
          .Bind("numSongs", int(season.beatmaps_id.size())));
}

}  // namespace lumaro
