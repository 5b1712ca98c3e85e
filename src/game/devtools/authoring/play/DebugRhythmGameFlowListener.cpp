/*
 * Leads a finished or failed song through its screens and back to the game. The game's callbacks
 * are stored first, because the screens answer later, after a coroutine has loaded them. A
 * finished song is graded and shown in the results, which end in the main menu or in a retry. A
 * failed song gets an offer to continue, and the answer selects one of the two stored callbacks.
 */
#include "game/devtools/authoring/play/DebugRhythmGameFlowListener.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/devtools/authoring/panel/BeatmapDebugPanel.h"
#include "game/frontend/results/GameResultPlayerData.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/IRewardSystem.h"

namespace lumaro {

void DebugRhythmGameFlowListener::HandleGameStart() { panel->Open(); }

void DebugRhythmGameFlowListener::QuitGameImmediately() {
  panel->Close();
  gotoMainMenu->Dispatch({});
}

// ---- Results

void DebugRhythmGameFlowListener::HandleGameOver(
    Ref<RhythmGameResult> results, Callback<Func<Task<>>> retry, Callback<> onEnd) {
  onRetry = std::move(retry);
  onGameOverComplete = std::move(onEnd);
  panel->Close();  // the panel would cover the buttons of the results
  const Ref<GameResultPlayerData> result = Grade(results);
  // The grade can be null, and rank 0 does not count as a medal.
  if (result->Grade && result->Grade->rank > 0)
    ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnMedalGained));
  coroutineRunner->StartCoroutine(ShowResults(result));
}

// Grades the result as if the player had never played this song before.
Ref<GameResultPlayerData> DebugRhythmGameFlowListener::Grade(const Ref<RhythmGameResult>& results) const {
  const config::BeatmapTemplate& beatmap = *gameSetup->BeatMap;
  auto result = New<GameResultPlayerData>();
  result->GameResult = results;
  result->Score = grading->CalculateBeatmapScore(
      results->ScoreForInteractions, results->ScoreForStages, results->AbsoluteMaxScoreForStages, beatmap);
  result->Grade = grading->CalculateGradeFromScore(result->Score.get(), beatmap);

  // The previous grade is made up too: it holds a single entry, for this beatmap's difficulty,
  // with a required score fraction of 0.2.
  auto required = New<config::RequiredScoreFractionForDifficulty>(beatmap.Root());
  required->set_Difficulty(logic::GetDifficulty(&beatmap));
  required->RequiredScoreFraction = 0.2f;
  result->PreviousGrade = New<config::Grade>(beatmap.Root());
  result->PreviousGrade->requiredScoreFractions.Add(required);
  result->Transaction = MadeUpReward();
  return result;
}

// Builds a transaction with one step of 150 coins for the results to show. This class does not
// execute it.
Ref<logic::Transaction> DebugRhythmGameFlowListener::MadeUpReward() const {
  constexpr int kCoins = 150;
  const Ref<logic::Transaction> reward = rewardSystem->CreateTransaction(vantor::model::RewardSource::GoldDiscBox);
  reward->AddStep(New<logic::CurrencyTransactionStep>(*currencies->SoftCurrencyDefinition(), kCoins, 0));
  return reward;
}

// Takes the Ref by value, so the result stays alive while the coroutine is suspended.
Task<> DebugRhythmGameFlowListener::ShowResults(Ref<GameResultPlayerData> result) {
  FtueTriggerEvent before(FtueTriggerEventType::OnBeforeSongResultsShown, /*requiresOutputResult=*/true);
  ftueTrigger->Dispatch(before);
  // The results wait here until the action that belongs to the event has ended. The event is a
  // local variable because its output is still needed after the dispatch.
  co_await before.ResultOutput->ActionCoroutine();
  co_await NextFrame();
  resultsScreen = co_await screenManager->GetScreen<SongResultsScreen>();
  // Without a screen there is no button to press, so the song is completed at once instead of
  // waiting forever.
  if (!resultsScreen) co_return HandleResultsComplete();
  resultsScreen->Setup(result, {this, &DebugRhythmGameFlowListener::HandleResultsComplete},
                       {this, &DebugRhythmGameFlowListener::HandleRetry}, {});
  resultsScreen->Enter();
}

void DebugRhythmGameFlowListener::HandleResultsComplete() {
  // The member is cleared before Close runs, so a call that comes back here during closing finds
  // null and does not close the screen twice.
  if (resultsScreen) std::exchange(resultsScreen, nullptr)->Close();
  if (onGameOverComplete) onGameOverComplete();
  QuitGameImmediately();
}

// HandleRetry hands this function to onRetry, so the receiver chooses when the results close and
// can wait for the end of it.
Task<> DebugRhythmGameFlowListener::CloseResults() {
  if (resultsScreen) co_await resultsScreen->CloseCoroutine({});
}

// ---- A failed song

void DebugRhythmGameFlowListener::ShowGameFailed(Callback<> resumeGame, Callback<> endGame, int numStars) {
  onResumeGame = std::move(resumeGame);
  onEndGame = std::move(endGame);
  panel->Close();
  coroutineRunner->StartCoroutine(OfferToContinue(numStars));
}

Task<> DebugRhythmGameFlowListener::OfferToContinue(int numStars) {
  const Ref<RhythmGameContinueScreen> offer = co_await screenManager->GetScreen<RhythmGameContinueScreen>();
  // Without the offer nobody could answer, so the song ends as if the player had declined.
  if (!offer) {
    if (onEndGame) onEndGame();
    co_return;
  }
  offer->Setup({this, &DebugRhythmGameFlowListener::OnContinueScreenComplete}, numStars, /*finishCount=*/1,
               /*blockExit=*/false);
  offer->Enter();
}

// Continuing costs nothing, although the offer shows a price.
void DebugRhythmGameFlowListener::OnContinueScreenComplete(const RhythmGameContinueScreenResult& result) {
  // Any answer other than Continue ends the song.
  const bool resumes = result.Result == RhythmGameContinueScreenResult::ResultType::Continue;
  // ShowGameFailed closed the panel, so a song that goes on needs it opened again.
  if (resumes) panel->Open();
  if (const Callback<>& next = resumes ? onResumeGame : onEndGame) next();
}

}  // namespace lumaro
