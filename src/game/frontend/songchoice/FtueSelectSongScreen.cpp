#include "game/frontend/songchoice/FtueSelectSongScreen.h"

#include "game/app/lifecycle/AppState.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro {

// Where all are alike, a difficulty would only frighten.
static bool IsMixtureOfDifficulties(const SongChoiceList::Beatmaps& beatmaps) {
  const auto harder = std::ranges::count_if(
      beatmaps, [](const auto& song) { return logic::IsHarderFTUEBeatmap(logic::GetBeatmapVariant(song.get())); });
  return harder > 0 && harder < std::ssize(beatmaps);
}

void FtueSelectSongScreen::Setup(const SongChoiceList::Beatmaps& beatmapTemplates,
                                 Callback<Ptr<config::BeatmapTemplate>> onBeatmapSelected) {
  SetDestroyOnTransitionOut(true);
  performanceAppStateChangedDispatcher->Dispatch({AppStage::LoadingIntoFTUESongSelect});
  TrackAppView("FTUESongSelectLoadingScreen");
  choices->Confirmed.Add(std::move(onBeatmapSelected));
  choices->Setup(beatmapTemplates, IsMixtureOfDifficulties(beatmapTemplates),
                 {this, [this, beatmapTemplates] {
                    performanceAppStateChangedDispatcher->Dispatch({AppStage::LoadedIntoFTUESongSelect});
                    TrackAppView("FTUESongSelectScreen");
                    if (autoPlayFirstSong && !beatmapTemplates.empty())
                      choices->SelectBeatmap(beatmapTemplates.front());
                  }});
}

}  // namespace lumaro
