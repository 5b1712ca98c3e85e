#include "game/frontend/seasons/SeasonElement.h"

#include "game/frontend/carousel/SongCarouselView.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/time/TimeElement.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/songconfig.h"

namespace lumaro {

std::string SeasonElement::GetLocalisedName(const logic::LiveOpsSeasonTemplate* season) {
  if (!season) return {};
  return season->nameLoc() ? Lang::Tran(season->nameLoc()) : season->name;
}

void SeasonElement::Refresh() {
  const logic::LiveOpsSeasonTemplate* season = userSeasons->ActiveSeason();
  if (!season) return;
  if (seasonNameTxt) seasonNameTxt->SetLocalisedText(GetLocalisedName(season));
  if (seasonSubtitleTxt)
    seasonSubtitleTxt->SetLoc(SwayLang::GetTranslator("season-number").Bind("seasonNum", season->seasonNumber));
  if (timeLeft) {
    const TimeSpan warning = gameConfig->SeasonSettings->nearEndTimerWarning();
    if (warning > TimeSpan()) timeLeft->SetShowExpiringAnimationTime(season->endTime() - warning);
    timeLeft->InitialiseWithDebugOffset(season->endTime());
  }
  if (!songCarousel) return;
  const std::vector<config::BeatmapTemplate*> songs = season->beatmaps();
  songCarousel->Owner()->SetActive(!songs.empty());
  songCarousel->Setup({songs.begin(), songs.end()});
}

void SeasonElement::PauseCarouselBehaviour(bool pause) {
  if (!songCarousel) return;
  songCarousel->SetPreviewActiveSongs(!pause);
  songCarousel->PauseBehaviour(pause);
}

}  // namespace lumaro
