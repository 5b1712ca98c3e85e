#include "game/frontend/results/LumaroRhythmGameFlowListener.h"

#include "core/collections/ListQueries.h"
#include "core/logging/remote/LogstashLogger.h"
#include "game/app/device/DeviceProfile.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/home/shuffle/ShufflePlayModel.h"
#include "game/frontend/results/FriendsOfPlay.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/rhythmgame/input/TouchBugDataRecorder.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "game/services/ads/LumaroVideoAdController.h"
#include "game/services/attribution/ExternalAppEventDispatcher.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "logic/utilities/MetaAudioInfoDataProvider.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/onboarding.h"
#include "model/vantor.commands/rewards.h"
#include "model/vantor.commands/song.h"

namespace lumaro {

using vantor::commands::RhythmGameEnded_VexorAudit;
namespace commands = vantor::commands;

static constexpr int kDebugOutput = 16;  // the event id in the log collector

template <class Audit>
static Ptr<Audit> NewAudit(const logic::GameSetup& setup) {
  auto audit = New<Audit>(setup.BeatMap->Root());
  audit->set_song(setup.BeatMap.get());
  return audit;
}

static int RankOf(const config::Grade* grade) { return grade ? grade->rank : 0; }

// ---- The start of a song

void LumaroRhythmGameFlowListener::HandleGameIntro() {
  client->Execute(NewAudit<commands::RhythmGameIntro_VexorAudit>(*gameSetup));
  if (friends) friends->LoadBoard();
  // Otherwise it would load after the first fail, and the player would have to wait.
  if (!gameConfig->Gameplay->softFailEnabled)
    screenManager->RequestScreen<RhythmGameContinueScreen>({}, /*lockInput=*/false);
}

void LumaroRhythmGameFlowListener::HandleGameStart() {
  // The event may have ended while the song was loading. The song then counts only for itself.
  if (!liveOpsEvents->Find(gameSetup->AssociatedLiveOpsEvent.get())) gameSetup->AssociatedLiveOpsEvent = nullptr;
  const logic::AudioInfo& heardWith = audioInfo->CurrentData();
  auto started = NewAudit<commands::RhythmGameStarted_VexorAudit>(*gameSetup);
  started->uniqueId = gameSetup->PlayId;
  started->vibration = deviceSettings->HapticFeedback.Value();
  started->audioVolume = heardWith.Volume;
  started->audioOutputType = heardWith.AudioOutput;
  started->bluetoothOutputName = heardWith.BluetoothOutputName;
  started->calibrationOffset = deviceProfile->AudioCalibration();
  started->songSelectSource = gameSetup->SongSelectSource;
  started->songSelectShuffleForwardCount = std::exchange(shuffle->AnalyticsShuffleForwardCount, 0);
  started->songSelectShuffleBackwardCount = std::exchange(shuffle->AnalyticsShuffleBackwardCount, 0);
  started->set_associatedLiveOpsEvent(gameSetup->AssociatedLiveOpsEvent.get());
  if (friends) friends->DescribeStart(*started);
  client->Execute(started);
  gameService->Flush();  // sends the commands now, so that no request is sent during the song
}

// ---- The end of a song

void LumaroRhythmGameFlowListener::HandleGameOver(
    Ref<RhythmGameResult> results, Callback<Func<Task<>>> retry, Callback<> onEnd) {
  onRetry = std::move(retry);
  onGameOverComplete = std::move(onEnd);
  LastResult = New<GameResultPlayerData>();
  LastResult->GameResult = results;
  LastResult->PreviousBonusCardsSongProgressCount = userVideoAds->Data().BonusCardsSongEndCount;
  LastResult->Continues = attempt.retryCount;
  GradePlay(*results);
  const int seasonPointsBefore = seasons->SeasonPoints();
  if (std::optional<logic::RhythmGameEndedEvent> ended =
          client->ExecuteAndCaptureEvent<logic::RhythmGameEndedEvent>(EndAudit(*results))) {
    LastResult->SongCompletedData = ended->SongCompletedData;
    LastResult->Transaction = ended->SongCompletedData.Transaction;
    LastResult->SeasonPointsGained = seasons->SeasonPoints() - seasonPointsBefore;
  }
  if (externalEvents) externalEvents->SongCompleted(userBeatmaps->GetScoredBeatmapCount());
  gameService->Flush();
  if (RankOf(LastResult->Grade.get()) > RankOf(LastResult->PreviousGrade.get()))
    ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnMedalGained));
  if (friends) friends->EnterScore(*LastResult->Score);
  coroutineRunner->StartCoroutine(ShowResults());
  Reset();
}

void LumaroRhythmGameFlowListener::GradePlay(const RhythmGameResult& results) {
  const config::BeatmapTemplate& beatmap = *gameSetup->BeatMap;
  LastResult->Score = grading->CalculateBeatmapScore(
      results.ScoreForInteractions, results.ScoreForStages, results.AbsoluteMaxScoreForStages, beatmap);
  LastResult->Grade = grading->CalculateGradeFromScore(LastResult->Score.get(), beatmap);
  if (const vantor::model::BeatmapTO* owned = userBeatmaps->GetOwnedBeatmap(&beatmap)) {
    LastResult->PreviousScore = owned->HighestScore;
    LastResult->PreviousGrade = owned->HighestGrade();
  }
  LastResult->DeluxeSongNowAvailableInGachaBox = CalculateIfDeluxeSongNowInBox(beatmap, LastResult->Grade.get());
  if (LastResult->IsPerfect()) CheckPerfectScore(results);
}

// Logs an error if the score is perfect although some hits are not: then the beatmap's maximum score is too low.
void LumaroRhythmGameFlowListener::CheckPerfectScore(const RhythmGameResult& results) const {
  std::string counts;
  bool isPerfect = true;
  for (const auto& [type, count] : results.ScoreTypeCounts) {
    counts += Concat(counts.empty() ? "" : ",", "[", EnumName(type), ", ", count, "]");
    if (type != ScoreType::APLUS && type != ScoreType::None && count > 0) isPerfect = false;
  }
  if (isPerfect) return;
  Logger::LogCh("GradingSystem", "results.ScoreForStages:", results.ScoreForStages,
                ", results.AbsoluteMaxScoreForStages:", results.AbsoluteMaxScoreForStages);
  Logger::ErrorCh(
      "GradingSystem", 2802, "Player achieved diamond perfect without all perfect+ scores",
      "score:", results.ScoreForInteractions, ", max score: ", logic::GetMaxScore(results.Beatmap.get()),
      ", beatmap id:", results.Beatmap->id, "scoreTypes: {", counts, "}");
}

bool LumaroRhythmGameFlowListener::CalculateIfDeluxeSongNowInBox(
    const config::BeatmapTemplate& beatmap, const config::Grade* grade) const {
  if (!featureFlags->DeluxeModeEnabled() || logic::GetBeatmapType(&beatmap) != config::BeatmapVariantType::Regular)
    return false;
  config::BeatmapTemplate* deluxe = deluxeBeatmaps->GetDeluxeVersion(&beatmap);
  if (!deluxe || userBeatmaps->IsOwned(deluxe) || !Exists(deluxeBeatmaps->DeluxeBeatmapsUnlockableInFuture(), deluxe))
    return false;
  const config::Grade* needed = deluxeBeatmaps->GradeToAddSongToBox();
  return needed && grade && grade->rank >= needed->rank;
}

Ptr<RhythmGameEnded_VexorAudit> LumaroRhythmGameFlowListener::EndAudit(const RhythmGameResult& results) const {
  auto addCounts = [](auto& to, const OrderedMap<ScoreType, int>& counts) {
    for (const auto& count : GameScoring::ConvertToScoreTypeCounts(counts)) to.Add(count);
  };
  auto ended = NewAudit<RhythmGameEnded_VexorAudit>(*gameSetup);
  ended->score = LastResult->Score;
  ended->maxStreak = results.MaxStreak;
  ended->maxStreakMultiplier = results.MaxStreakMultiplier;
  ended->checkpointReached = results.CheckpointReached;
  ended->numContinues = attempt.retryCount;
  ended->resultType = results.ResultType;
  addCounts(ended->scoreTypeCounts, results.ScoreTypeCounts);
  for (const auto& [type, tracked] : results.InteractionTypeCounts) {
    auto kind = New<commands::InteractionTypeAndCountsPerStreakMultiplier>(ended->Root());
    kind->InteractionType = type;
    kind->CountsPerStreakMultiplier.assign(tracked.CountForMultiplier.begin(), tracked.CountForMultiplier.end());
    kind->NumOfLateOkScoreTypes = tracked.ConsideredLateCount;
    addCounts(kind->ScoreTypeCounts, tracked.ScoreTypeAndCounts);
    ended->interactionTypeAndCountPerStreakMultiplier.Add(kind);
  }
  ended->numOfLateOkScoreTypes = gameScoring->NumOfLateScores();
  ended->numOfTooEarlyScores = gameScoring->NumOfTooEarlyScores();
  ended->numOfMissTaps = gameScoring->NumOfMissTaps;
  ended->videoAdSystemActive = videoAdController && videoAdController->IsAdAvailableForBonusCards();
  if (touchBugDataRecorder) ended->touchBugAnalyticsData = touchBugDataRecorder->GenerateAnalyticsData();
  ended->deluxeInteractionScores = gameInteractionController->GetDeluxeScoringAnalytics();
  totaliserEventTiles->PopulateEndResult(*ended);
  ended->set_associatedLiveOpsEvent(gameSetup->AssociatedLiveOpsEvent.get());
  if (friends) friends->DescribeEnd(*ended);
  return ended;
}

Task<> LumaroRhythmGameFlowListener::ShowResults() {
  FtueTriggerEvent before(FtueTriggerEventType::OnBeforeSongResultsShown, /*requiresOutputResult=*/true);
  ftueTrigger->Dispatch(before);
  if (before.ResultOutput->ShouldCancelNormalFlow)
    Logger::ErrorCh(
        "Ftue", 0, "FtueTriggerEventType.OnBeforeSongResultsShown trigger cannot use ShouldCancelNormalFlow option");
  co_await before.ResultOutput->ActionCoroutine();
  if (friends && co_await friends->ShowBragResults(LastResult->Score)) co_return HandleRetry();
  co_await NextFrame();
  resultsScreen = co_await screenManager->GetScreen<SongResultsScreen>();
  // Without the results screen, the game still returns to the menus.
  if (!resultsScreen) co_return HandleResultsComplete();
  resultsScreen->Setup(
      LastResult, {this, &LumaroRhythmGameFlowListener::HandleResultsComplete},
      {this, &LumaroRhythmGameFlowListener::HandleRetry}, {this, &LumaroRhythmGameFlowListener::HandleShare});
  resultsScreen->Enter();
}

void LumaroRhythmGameFlowListener::HandleShare() {
  if (friends) friends->OfferToShare(LastResult->Score);
}

void LumaroRhythmGameFlowListener::HandleResultsComplete() {
  if (resultsScreen) std::exchange(resultsScreen, nullptr)->Close();
  if (onGameOverComplete) onGameOverComplete();
  if (auto collector = LogstashLogger::Instance(); collector && LastResult->GameResult->FullDebugOutput)
    collector->SendWithStandardFields(
        "RhythmGame debug output", *LastResult->GameResult->FullDebugOutput, kDebugOutput);
  GotoMainMenu();
}

void LumaroRhythmGameFlowListener::GotoMainMenu() {
  bool toEvents = gameSetup->AssociatedLiveOpsEvent && !gameSetup->PreferExitToPlaySongScreen;
  gotoMainMenu->Dispatch({toEvents ? MainMenuState::Events : MainMenuState::PlaySong, /*ComingFromSong=*/true,
                          /*IsSessionStartEvent=*/false});
}

void LumaroRhythmGameFlowListener::QuitGameImmediately() {
  AbandonAttempt();
  GotoMainMenu();
}

bool LumaroRhythmGameFlowListener::CanRestart() const { return gameSetup->CanRetry() && !hardGates->IsUserHardGated(); }

void LumaroRhythmGameFlowListener::AbandonAttempt() {
  Reset();
  if (!activeGame->HasActiveGame()) return;
  auto quit = NewAudit<RhythmGameEnded_VexorAudit>(*gameSetup);
  quit->resultType = SongResultType::Quit;
  totaliserEventTiles->PopulateEndResult(*quit);
  quit->set_associatedLiveOpsEvent(gameSetup->AssociatedLiveOpsEvent.get());
  client->Execute(quit);
}

void LumaroRhythmGameFlowListener::HandleRetry() { onRetry({this, &LumaroRhythmGameFlowListener::CloseResults}); }

Task<> LumaroRhythmGameFlowListener::CloseResults() {
  if (resultsScreen) co_await resultsScreen->CloseCoroutine({});
}

// ---- A failed song

void LumaroRhythmGameFlowListener::ShowGameFailed(Callback<> resumeGame, Callback<> endGame, int numStars) {
  onResumeGame = std::move(resumeGame);
  onEndGame = std::move(endGame);
  coroutineRunner->StartCoroutine(OfferToContinue(numStars));
}

Task<> LumaroRhythmGameFlowListener::OfferToContinue(int numStars) {
  Ref<RhythmGameContinueScreen> offer = co_await screenManager->GetScreen<RhythmGameContinueScreen>();
  if (!offer) {
    if (onEndGame) onEndGame();
    co_return;
  }
  const bool blockExit = requirements->IsRequirementsMet(gameConfig->FtueConfig->disableContinueScreenCountdown());
  offer->Setup({this, &LumaroRhythmGameFlowListener::OnContinueScreenComplete}, numStars, attempt.failCount, blockExit);
  offer->Enter();
  // Only fails that offered a paid continue raise the price of the next one, or those that have used up an attempt.
  if (offer->UsesUpAttempt() ||
      activeGame->ShouldIncreaseFailCount(logic::GetBeatmapType(gameSetup->BeatMap.get()), numStars))
    ++attempt.failCount;
}

void LumaroRhythmGameFlowListener::OnContinueScreenComplete(const RhythmGameContinueScreenResult& result) {
  if (result.Result == RhythmGameContinueScreenResult::ResultType::End) {
    if (onEndGame) onEndGame();
    return;
  }
  PayToContinue(result);
  ++attempt.retryCount;
  coroutineRunner->StartCoroutine(ResumeOrTriggerFTUETask());
}

// src/logic calculates the price. The payment is marked as seen, because no screen presents it.
void LumaroRhythmGameFlowListener::PayToContinue(const RhythmGameContinueScreenResult& result) {
  const config::BeatmapTemplate& beatmap = *gameSetup->BeatMap;
  auto audit = New<commands::ContinueRhythmGame_VexorAudit>(beatmap.Root());
  audit->starIndex = result.StarIndex;
  audit->retryCount = result.RetryCount;
  Ref<logic::Transaction> paid = client->ExecuteAndCaptureEvent<logic::Transaction>(audit);
  if (!paid) return;
  auto seen = New<commands::MarkTransactionSeen_VexorAudit>(beatmap.Root());
  seen->uid = paid->TransactionTo->uid;
  client->Execute(seen);
}

Task<> LumaroRhythmGameFlowListener::ResumeOrTriggerFTUETask() {
  FtueTriggerEvent closed(FtueTriggerEventType::OnContinueSongDialogClosed, /*requiresOutputResult=*/true);
  ftueTrigger->Dispatch(closed);
  if (closed.ResultOutput->ShouldCancelNormalFlow) co_return;
  co_await closed.ResultOutput->ActionCoroutine();
  if (onResumeGame) onResumeGame();
}

}  // namespace lumaro
