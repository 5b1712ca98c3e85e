#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class IRewardSystem;
class Transaction;
}  // namespace lumaro::logic

namespace lumaro {

class BeatmapDebugPanel;
class GameResultPlayerData;
class ScreenManager;
class SongResultsScreen;
struct FtueTriggerEvent;
struct RhythmGameContinueScreenResult;

// Handles the end of a song that was started from the authors' song list. The song can be failed, continued, finished
// and repeated as usual. But no command is executed, and the results show a made-up reward.
class DebugRhythmGameFlowListener final : public Object, public IRhythmGameFlowListener {
 public:
  void HandleGameIntro() override {}
  void HandleGameStart() override;
  void HandleGameOver(Ref<RhythmGameResult> results, Callback<Func<Task<>>> onRetry, Callback<> onEnd) override;
  void ShowGameFailed(Callback<> onResumeGame, Callback<> onEndGame, int numStars) override;
  void QuitGameImmediately() override;

 private:
  Ref<GameResultPlayerData> Grade(const Ref<RhythmGameResult>& results) const;
  Ref<logic::Transaction> MadeUpReward() const;
  Task<> OfferToContinue(int numStars);
  void OnContinueScreenComplete(const RhythmGameContinueScreenResult& result);
  Task<> ShowResults(Ref<GameResultPlayerData> result);
  void HandleResultsComplete();
  void HandleRetry() { onRetry({this, &DebugRhythmGameFlowListener::CloseResults}); }
  Task<> CloseResults();

  Inject<BeatmapDebugPanel> panel;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::GradingSystem> grading;
  Inject<logic::IRewardSystem> rewardSystem;
  Inject<logic::UserCurrencies> currencies;
  Inject<ScreenManager> screenManager;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<GotoMainMenu_Event>> gotoMainMenu;

  Ref<SongResultsScreen> resultsScreen;  // null unless the results are shown
  Callback<> onResumeGame, onEndGame, onGameOverComplete;
  Callback<Func<Task<>>> onRetry;
};

}  // namespace lumaro
