/*
 * Opens the debug panel when a song starts and closes it when the song is failed, finished or
 * quit.
 */
#include "game/devtools/authoring/play/BeatmappingGameFlowListener.h"

#include "engine/render/Screen.h"
#include "game/devtools/authoring/panel/BeatmapDebugPanel.h"

namespace lumaro {

static constexpr int kNeverSleep = -1;

void BeatmappingGameFlowListener::HandleGameStart() {
  Screen::SetSleepTimeout(kNeverSleep);
  panel->Open();
}

// Drops the result and both callbacks, so a finished song leaves the same way as one that is quit.
void BeatmappingGameFlowListener::HandleGameOver(Ref<RhythmGameResult>, Callback<Func<Task<>>>, Callback<>) {
  QuitGameImmediately();
}

// The song stays paused until the author leaves it.
void BeatmappingGameFlowListener::ShowGameFailed(Callback<>, Callback<>, int) { panel->Close(); }

void BeatmappingGameFlowListener::QuitGameImmediately() {
  panel->Close();
  gotoMainMenu->Dispatch({});
}

}  // namespace lumaro
