#include "game/frontend/results/nextsong/ResultsFlowPlayNextSongElement.h"

#include "game/frontend/home/shuffle/ShufflePlayController.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/songinfo/SmoothSwitchSongElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/gates/HardGates.h"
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
  if (screen->LeaveForSong(offered->template_())) controller->MoveToUpcomingBeatmap(/*isAutoShuffle=*/false);
}

void ResultsFlowPlayNextSongElement::Next() {
  controller->MoveToUpcomingBeatmap(/*isAutoShuffle=*/false);
  const ShufflePlayModel::Song offered = model->UpcomingBeatmap() ? model->UpcomingBeatmap() : model->CurrentBeatmap;
  nextSongElement->Setup(offered->template_(), /*instant=*/false);
}

}  // namespace lumaro
