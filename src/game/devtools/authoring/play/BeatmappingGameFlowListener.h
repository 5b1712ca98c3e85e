#pragma once
#include "game/app/lifecycle/SceneEvents.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"

namespace lumaro {

class BeatmapDebugPanel;

// Returns to the menu when a song ends that an author plays from the workstation. There are no results and no rewards.
// From the first song on, the screen stays on, because the author also works in the workstation between songs.
class BeatmappingGameFlowListener final : public Object, public IRhythmGameFlowListener {
 public:
  void HandleGameIntro() override {}
  void HandleGameStart() override;
  void HandleGameOver(Ref<RhythmGameResult> results, Callback<Func<Task<>>> onRetry, Callback<> onEnd) override;
  void ShowGameFailed(Callback<> onResumeGame, Callback<> onEndGame, int numStars) override;
  void QuitGameImmediately() override;

 private:
  Inject<BeatmapDebugPanel> panel;
  Inject<Signal<GotoMainMenu_Event>> gotoMainMenu;
};

}  // namespace lumaro
