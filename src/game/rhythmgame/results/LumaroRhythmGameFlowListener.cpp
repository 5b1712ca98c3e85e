#include "game/rhythmgame/results/LumaroRhythmGameFlowListener.h"

#include "game/frontend/tutorials/FtueTriggerEvent.h"
#include "game/rhythmgame/music/NoxAudio.h"
#include "game/rhythmgame/results/SongResultsScreen.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "game/startup/scenes/SceneEvents.h"
#include "game/ui/ScreenManager.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/song/GradingSystem.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "model/config/game.h"
#include "model/config/sounds.h"
#include "model/vantor.commands.h"

namespace lumaro {

using vantor::commands::RhythmGameEnded_VexorAudit;
namespace commands = vantor::commands;

template <class Audit>
static Ptr<Audit> NewAudit(const logic::GameSetup& setup) {
  auto audit = New<Audit>(setup.BeatMap->Root());
  audit->set_song(setup.BeatMap.get());
  return audit;
}

void LumaroRhythmGameFlowListener::HandleGameIntro() { client->Execute(NewAudit<commands::RhythmGameIntro_VexorAudit>(*gameSetup)); }

void LumaroRhythmGameFlowListener::HandleGameStart() {
  auto started = NewAudit<commands::RhythmGameStarted_VexorAudit>(*gameSetup);
  started->uniqueId = gameSetup->PlayId;
  started->songSelectSource = gameSetup->SongSelectSource;
  started->set_associatedLiveOpsEvent(gameSetup->AssociatedLiveOpsEvent.get());
  client->Execute(started);
}

void LumaroRhythmGameFlowListener::GradePlay(const RhythmGameResult& results) {
  const config::BeatmapTemplate& beatmap = *gameSetup->BeatMap;
  lastResult->Score = grading->CalculateBeatmapScore(results.ScoreForInteractions, results.ScoreForStages, results.AbsoluteMaxScoreForStages, beatmap);
  lastResult->Grade = grading->CalculateGradeFromScore(lastResult->Score.get(), beatmap);
  if (const vantor::model::BeatmapTO* owned = userBeatmaps->GetOwnedBeatmap(&beatmap)) {
    lastResult->PreviousScore = owned->HighestScore;
    lastResult->PreviousGrade = owned->HighestGrade();
  }
  if (lastResult->Score->normalizedScore < 1) return;
  for (ScoreType type : {ScoreType::A, ScoreType::B, ScoreType::C, ScoreType::Miss})
    if (const int* count = results.ScoreTypeCounts.Find(type); count && *count > 0)
      return Logger::ErrorCh("GradingSystem", 2802, "Player achieved diamond perfect without all perfect+ scores", "score:", results.ScoreForInteractions,
                             ", beatmap id:", beatmap.id, "scoreTypes: {", EnumName(type), *count, "}");
}

Ptr<RhythmGameEnded_VexorAudit> LumaroRhythmGameFlowListener::EndAudit(const RhythmGameResult& results) const {
  auto ended = NewAudit<RhythmGameEnded_VexorAudit>(*gameSetup);
  ended->score = lastResult->Score;
  ended->maxStreak = results.MaxStreak;
  ended->maxStreakMultiplier = results.MaxStreakMultiplier;
  ended->checkpointReached = results.CheckpointReached;
  ended->resultType = results.ResultType;
  for (const auto& count : GameScoring::ConvertToScoreTypeCounts(results.ScoreTypeCounts)) ended->scoreTypeCounts.Add(count);
  ended->numOfLateOkScoreTypes = gameScoring->NumOfLateScores();
  ended->numOfTooEarlyScores = gameScoring->NumOfTooEarlyScores();
  ended->numOfMissTaps = gameScoring->NumOfMissTaps;
  ended->set_associatedLiveOpsEvent(gameSetup->AssociatedLiveOpsEvent.get());
  return ended;
}

void LumaroRhythmGameFlowListener::HandleGameOver(Ref<RhythmGameResult> results, Func<Task<>> retry, Callback<> onEnd, Callback<> aboutToRetry) {
  onRetry = std::move(retry);
  onAboutToRetry = std::move(aboutToRetry);
  onGameOverComplete = std::move(onEnd);
  lastResult = New<GameResultPlayerData>();
  lastResult->GameResult = results;
  GradePlay(*results);
  if (std::optional<logic::RhythmGameEndedEvent> ended = client->ExecuteAndCaptureEvent<logic::RhythmGameEndedEvent>(EndAudit(*results)))
    lastResult->SongCompletedData = ended->SongCompletedData;
  auto rankOf = [](const Ptr<config::Grade>& grade) { return grade ? grade->rank : 0; };
  if (ftueTrigger && rankOf(lastResult->Grade) > rankOf(lastResult->PreviousGrade)) ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnMedalGained));
  coroutineRunner->StartCoroutine(ShowResults());
}

Task<> LumaroRhythmGameFlowListener::ShowResults() {
  if (ftueTrigger) {
    FtueTriggerEvent before(FtueTriggerEventType::OnBeforeSongResultsShown, /*requiresOutputResult=*/true);
    ftueTrigger->Dispatch(before);
    co_await before.ResultOutput->ActionCoroutine();
  }
  co_await NextFrame();
  resultsScreen = co_await screenManager->GetScreen<SongResultsScreen>();
  if (!resultsScreen) co_return GotoMainMenu();
  resultsScreen->Setup(lastResult, {this, &LumaroRhythmGameFlowListener::HandleResultsComplete},
                       {this, [this] { coroutineRunner->StartCoroutine(Retry()); }});
  resultsScreen->Enter();
}

void LumaroRhythmGameFlowListener::HandleResultsComplete() {
  if (resultsScreen) std::exchange(resultsScreen, nullptr)->Close();
  if (onGameOverComplete) onGameOverComplete();
  GotoMainMenu();
}

void LumaroRhythmGameFlowListener::GotoMainMenu() {
  bool toEvents = gameSetup->AssociatedLiveOpsEvent && !gameSetup->PreferExitToPlaySongScreen;
  gotoMainMenu->Dispatch({toEvents ? MainMenuState::Events : MainMenuState::PlaySong, /*ComingFromSong=*/true, /*IsSessionStartEvent=*/false});
}

void LumaroRhythmGameFlowListener::QuitGameImmediately() {
  if (activeGame->HasActiveGame()) {
    auto quit = NewAudit<RhythmGameEnded_VexorAudit>(*gameSetup);
    quit->resultType = SongResultType::Quit;
    quit->set_associatedLiveOpsEvent(gameSetup->AssociatedLiveOpsEvent.get());
    client->Execute(quit);
  }
  GotoMainMenu();
}

Task<> LumaroRhythmGameFlowListener::Retry() {
  if (onAboutToRetry) onAboutToRetry();
  noxAudio->PostEvent(gameConfig->Audio->LoadingRhythmGameToRhythmGame());
  co_await loadingScreenController->ShowCoroutine(LoadingScreenType::RhythmGame);
  if (resultsScreen) co_await resultsScreen->CloseCoroutine({});
  co_await onRetry();
  co_await loadingScreenController->HideCoroutine();
}

// There is no offer to go on yet: a song that has failed is over.
void LumaroRhythmGameFlowListener::ShowGameFailed(Callback<>, Callback<> onEndGame, int) {
  if (onEndGame) onEndGame();
}

}  // namespace lumaro
