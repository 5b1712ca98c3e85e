#include "game/frontend/results/nextsong/ResultsFlowPlayNextSongElement.h"

#include "game/config/values/SongExtensions.h"
#include "game/frontend/home/shuffle/ShufflePlayController.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/songinfo/SmoothSwitchSongElement.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/gates/HardGates.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"
#include "model/vantor.model/songs.h"

namespace lumaro {

void ResultsFlowPlayNextSongElement::OnInjected() {
  playButton->AddListener({this, &ResultsFlowPlayNextSongElement::Play});
  nextButton->AddListener({this, &ResultsFlowPlayNextSongElement::Next});
}

void ResultsFlowPlayNextSongElement::Setup(SongResultsScreen& resultsScreen, const GameResultPlayerData&) {
  screen = &resultsScreen;
  const bool isOffered = model->UpcomingBeatmap() && !hardGates->IsUserHardGated();
  Owner()->SetActive(isOffered);
  if (isOffered) nextSongElement->Setup(model->UpcomingBeatmap()->template_(), /*instant=*/true);
}

void ResultsFlowPlayNextSongElement::Play() {
  const ShufflePlayModel::Song offered = model->UpcomingBeatmap() ? model->UpcomingBeatmap() : model->CurrentBeatmap;
  if (!screen->LeaveForSong(offered->template_())) return;
  const config::SongTemplate& song = *offered->template_()->Song();
  Theme::SelectSong(static_cast<int>(song.id), SongExtensions::GetBaseColor(&song));  // the loading screen shows it
  controller->MoveToUpcomingBeatmap(/*isAutoShuffle=*/false);
}

void ResultsFlowPlayNextSongElement::Next() {
  controller->MoveToUpcomingBeatmap(/*isAutoShuffle=*/false);
  const ShufflePlayModel::Song offered = model->UpcomingBeatmap() ? model->UpcomingBeatmap() : model->CurrentBeatmap;
  nextSongElement->Setup(offered->template_(), /*instant=*/false);
}

}  // namespace lumaro
