#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "game/rhythmgame/results/GameResultPlayerData.h"
#include "logic/Systems.h"

namespace lumaro {

class GameScoring;
class LoadingScreenController;
class NoxAudio;
class ScreenManager;
class SongResultsScreen;
struct FtueTriggerEvent;
struct GotoMainMenu_Event;

// The end of every ordinary play: graded, recorded in the player's profile, shown, and back to the menu or once more.
class LumaroRhythmGameFlowListener final : public Object, public IRhythmGameFlowListener {
 public:
  void HandleGameIntro() override;
  void HandleGameStart() override;
  void HandleGameOver(Ref<RhythmGameResult> results, Func<Task<>> onRetry, Callback<> onEnd, Callback<> onAboutToRetry) override;
  void ShowGameFailed(Callback<> onResumeGame, Callback<> onEndGame, int numStars) override;
  void QuitGameImmediately() override;

  const Ref<GameResultPlayerData>& LastResult() const { return lastResult; }

 private:
  Ptr<vantor::commands::RhythmGameEnded_VexorAudit> EndAudit(const RhythmGameResult& results) const;
  void GradePlay(const RhythmGameResult& results);
  Task<> ShowResults();
  void HandleResultsComplete();
  Task<> Retry();
  void GotoMainMenu();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::VexorLegacyClient> client;
  Inject<logic::GradingSystem> grading;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserActiveRhythmGame> activeGame;
  Inject<GameScoring> gameScoring;
  Inject<ScreenManager> screenManager;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<config::GameConfig> gameConfig;
  Inject<NoxAudio> noxAudio;
  Inject<Signal<GotoMainMenu_Event>> gotoMainMenu;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger{optional};

  Ref<SongResultsScreen> resultsScreen;  // while it is shown
  Func<Task<>> onRetry;
  Callback<> onAboutToRetry, onGameOverComplete;
  Ref<GameResultPlayerData> lastResult;
};

}  // namespace lumaro
