/*
 * Sets up the screen on which a new player picks a first song, and reports the steps to analytics.
 * Setup hooks the shared song list up to the reports and to the caller's callback, then gives it
 * the songs. The list calls back after its download step, and that marks the end of loading. The
 * choice itself leaves through the list's Confirmed signal, so closing the screen is up to the
 * caller.
 */
#include "game/frontend/rewards/songchoice/FtueSelectSongScreen.h"

#include "game/app/lifecycle/AppState.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/requirements/Requirements.h"
#include "model/config/features.h"
#include "model/config/game.h"

namespace lumaro {

// Difficulties might discourage a new player. They are shown if some songs are harder, unless just as many are not.
static bool IsMixtureOfDifficulties(const SongChoiceList::Beatmaps& beatmaps) {
  const auto harder = std::ranges::count_if(
      beatmaps, [](const auto& song) { return logic::IsHarderFTUEBeatmap(logic::GetBeatmapVariant(song.get())); });
  // With 1 harder song out of 3, 1 differs from 2 and the labels show. With 2 out of 4 they stay
  // hidden. If all 3 are harder, 3 differs from 0 and they show.
  return harder > 0 && harder != std::ssize(beatmaps) - harder;
}

// Each call adds its listeners again, so a second call on the same instance would report every
// step twice.
void FtueSelectSongScreen::Setup(const SongChoiceList::Beatmaps& beatmapTemplates,
                                 Callback<Ptr<config::BeatmapTemplate>> onBeatmapSelected) {
  SetDestroyOnTransitionOut(true);
  performanceAppStateChangedDispatcher->Dispatch({Performance_AppStateChangedEvent::Stage::LoadingIntoFTUESongSelect});
  TrackAppView("FTUESongSelectLoadingScreen");
  choices->Previewed.Add(
      {this, [this](Ptr<config::BeatmapTemplate> song) { ReportProgress(1, "preview_song", *song); }});
  choices->Confirmed.Add(
      {this, [this](Ptr<config::BeatmapTemplate> song) { ReportProgress(2, "selected_song", *song); }});
  choices->Confirmed.Add(std::move(onBeatmapSelected));
  // The callback holds its own copy of the songs, because it may run after Setup has returned and
  // the caller's vector is gone.
  choices->Setup(beatmapTemplates, IsMixtureOfDifficulties(beatmapTemplates),
                 {this, [this, beatmapTemplates] {
                    performanceAppStateChangedDispatcher->Dispatch(
                        {Performance_AppStateChangedEvent::Stage::LoadedIntoFTUESongSelect});
                    TrackAppView("FTUESongSelectScreen");
                    // Selecting directly starts the music and enables the button but does not
                    // dispatch Previewed, so an automatic start is not reported as "preview_song".
                    if (autoPlayFirstSong && !beatmapTemplates.empty())
                      choices->SelectBeatmap(beatmapTemplates.front());
                  }});
}

void FtueSelectSongScreen::ReportProgress(int phaseId, const char* phaseName, const config::BeatmapTemplate& beatmap) {
  appAnalytics->TrackEvent(
      choices->EventAbout("tutorial.progress", beatmap)
          .Add("tutorial_phase_id", phaseId)
          .Add("tutorial_phase_name", phaseName));
}

void FtueSelectSongScreen::OnTransitionInComplete() {
  const auto& marketing = gameConfig->MarketingAutoRunner;
  // Without a marketing configuration the screen stays open. When it closes here, Confirmed has
  // not been dispatched, so whoever waits for a song must listen for the close as well.
  if (marketing && !requirements->IsRequirementsMet(marketing->AppStartUpTypeIsNotMarketing())) Close();
  UIAnimationScreen::OnTransitionInComplete();
}
}  // namespace lumaro
