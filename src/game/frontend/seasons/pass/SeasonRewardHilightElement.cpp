#include "game/frontend/seasons/pass/SeasonRewardHilightElement.h"

#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/seasons/SeasonPassContents.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro {

void SeasonRewardHilightElement::SpawnLines() {
  for (const Ref<SeasonRewardHilightElement>& line : std::exchange(lines, {})) Destroy(line->Owner());
  if (!userSeasons->ActiveSeason()) return;
  const bool hasSongs = passContents->NumSongs() > 0;
  for (const sharedlang::Translation* highlight : gameConfig->SeasonSettings->premiumPassSeasonRewardHighlights()) {
    if (!highlight || (!hasSongs && Lang::Tran(highlight).find("[numSongs]") != std::string::npos)) continue;
    lines.push_back(engineFactory->InstantiateFromPrefab(Owner(), Placement()->Parent())
                        ->GetComponent<SeasonRewardHilightElement>());
    lines.back()->Owner()->SetActive(true);
    lines.back()->Setup(highlight);
  }
}

void SeasonRewardHilightElement::Setup(const sharedlang::Translation* translation) {
  hilightLabel->SetLoc(
      SwayLang::GetTranslator(translation)
          .Bind("seasonNum", userSeasons->ActiveSeason()->seasonNumber)
          .Bind("numSongs", passContents->NumSongs()));
}

}  // namespace lumaro
