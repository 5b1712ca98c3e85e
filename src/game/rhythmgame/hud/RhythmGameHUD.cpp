#include "game/rhythmgame/hud/RhythmGameHUD.h"

#include "engine/input/Fingers.h"
#include "engine/input/TouchDevice.h"
#include "game/app/GameObjectUtils.h"
#include "game/config/AppConfig.h"
#include "game/config/DeveloperSettings.h"
#include "game/config/values/SongExtensions.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/hud/NewCheckpointHUDFeedback.h"
#include "game/rhythmgame/hud/RhythmGameHUDArtwork.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/rhythmgame/hud/StreakMilestoneView.h"
#include "game/rhythmgame/hud/TotaliserEvent_RhythmGameHUD.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/SongBreaks.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/song/GameSetup.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

// ---- Setup

void RhythmGameHUD::OnCreated() { SetActiveIfExists(PauseStateRoot, false); }

void RhythmGameHUD::OnStarted() {
  if (rhythmGameTweakables) rhythmGameTweakables->AddListener(this, /*notifyImmediately=*/true);
  if (rhythmGameDataChangeNotifier) rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/true);
  if (gameStreakColorController) gameStreakColorController->AddChangeListener(this, /*notifyImmediately=*/false);
  const bool isForEvent = totaliserEventTilesSystem && totaliserEventTilesSystem->IsActive();
  if (state) state->ShowOnly(isForEvent ? STATE_TOTALISER_EVENT : STATE_DEFAULT);
}

void RhythmGameHUD::WhenTapped(const Ref<UIButton>& button, void (RhythmGameHUD::*action)()) {
  if (!button) return;
  button->AddListener({this, [this, action] {
                         // If another finger is still down, it is playing notes, and the tap was probably a mistake.
                         if (Fingers::Count() == 0) (this->*action)();
                       }});
}

Task<> RhythmGameHUD::Initialise() {
  if (rhythmGameHUDArtwork)
    co_await rhythmGameHUDArtwork->Setup(gameSetup->BeatMap ? gameSetup->BeatMap->Song() : nullptr);
}

void RhythmGameHUD::Setup() {
  Placement()->SetAsFirstSibling();  // behind the other screens of this layer
  updateScoreAtFrame = 1;
  WhenTapped(pauseButton, &RhythmGameHUD::PauseTapped);
  WhenTapped(resumeButton, &RhythmGameHUD::ResumeTapped);
  WhenTapped(restartButton, &RhythmGameHUD::RestartTapped);
  WhenTapped(quitButton, &RhythmGameHUD::QuitTapped);
  SetCheckpointText(0);
  coroutineRunner->StartCoroutine(WaitThenSetupCentralHUD());
  SetActiveIfExists(PauseButtonRoot, false);
  SetActiveIfExists(visualsRoot, false);
  if (streakMilestoneView) streakMilestoneView->Setup();
  FindSongExpiry();
  SetupForDeluxe();
}

void RhythmGameHUD::TryTrackAccuracyFeedbackUI(IRhythmGameAccuracyFeedback& feedback) {
  if (totaliserEventHud) totaliserEventHud->TryTrackAccuracyFeedbackUI(feedback);
}

void RhythmGameHUD::SetupForDeluxe() {
  const bool gold = gameInteractionData && gameInteractionData->UseDeluxeGoldSkin();
  for (const Ref<SceneObject>& object : objectsToTurnOnWhenGoldSkinEnabled) SetActiveIfExists(object, gold);
}

void RhythmGameHUD::SetupCentralHUDArea() {
  if (gameConfig) RhythmGameHUDUtils::SetupCentralHUDArea(centralHUDArea.get(), *gameConfig);
}

Task<> RhythmGameHUD::WaitThenSetupCentralHUD() {
  co_await NextFrame();  // the canvas gets its size in this frame
  SetupCentralHUDArea();
}

void RhythmGameHUD::Show() {
  if (backButton) backButton->AddScreen(this);
  SetActiveIfExists(visualsRoot, true);
  coroutineRunner->StartCoroutine(TransitionIn());
}

void RhythmGameHUD::Hide() { SetActiveIfExists(visualsRoot, false); }

Task<> RhythmGameHUD::TransitionIn() {
  SetupCentralHUDArea();
  if (animateIn) co_await animateIn->PlayCoroutine();
}

Task<> RhythmGameHUD::Reset(bool animateIntro) {
  if (animateIntro && animateIn) animateIn->PlayFromStart();
  SetCheckpointText(0);
  hudState = StateType::Init;
  SetActiveIfExists(PauseStateRoot, false);
  if (resumeAnimation) {
    resumeAnimation->PlayFromStart();
    resumeAnimation->Skip();  // restores the look from before the pause
  }
  co_await NextFrame();
}

// ---- Pause

void RhythmGameHUD::SetHudState(StateType next) {
  StateType before = std::exchange(hudState, next);
  if (before == StateType::Paused && next == StateType::Playing) {
    if (resumeButton) resumeButton->SetInteractable(false);
    SetActiveIfExists(PauseStateRoot, false);
    if (resumeAnimation) resumeAnimation->PlayFromStart();
  }
  if (before == StateType::Playing && next == StateType::Paused) SetupPausedState();
}

void RhythmGameHUD::SetupPausedState() {
  if (resumeButton) resumeButton->SetInteractable(true);
  SetActiveIfExists(PauseStateRoot, true);
  SetActiveIfExists(PauseStateButtonArea, true);
  if (pauseAnimation) pauseAnimation->PlayFromStart();
  if (songExpiryInfo && timeLeftElm) timeLeftElm->InitialiseWithDebugOffset(LastMomentToGoOn());
}

void RhythmGameHUD::ResumeTapped() {
  if (!HasGonePastExpiryTime()) OnResumeButtonPressed.Dispatch();
}

// The buttons stay hidden if the player leaves. Otherwise they would appear again until the next page covers them.
void RhythmGameHUD::AskBeforeLeaving(Signal<Callback<>>& question) {
  SetActiveIfExists(PauseStateButtonArea, false);
  question.Dispatch({this, &RhythmGameHUD::ConfirmationScreenCancelled});
}

void RhythmGameHUD::ConfirmationScreenCancelled() { SetActiveIfExists(PauseStateButtonArea, true); }

// On a phone, the key is a gesture at the edge of the screen, where the thumbs play. Keys that hold notes are fingers,
// too, but do not touch Escape by mistake.
void RhythmGameHUD::AndroidBackButton() {
  if (TouchDevice::IsTouchedByFingers() && Fingers::Count() > 1) return;
  if (hudState == StateType::Paused) ResumeTapped();
  else if (hudState == StateType::Playing && songBreaks) songBreaks->HandlePause();
}

void RhythmGameHUD::RefreshState() {
  SetActiveIfExists(PauseButtonRoot, showPauseButton && visualsEnabled);
  SetActiveIfExists(CentralHudRoot, showCentralHUD && visualsEnabled);
  if (!restartButton) return;
  restartButton->SetInteractable(enableRestartButton);
  const bool isEventOver = !enableRestartButton && gameSetup && gameSetup->AssociatedLiveOpsEvent;
  if (isEventOver) restartButton->GetComponent<Face>()->SetText(Lang::Tran("song-restart-event"));
}

void RhythmGameHUD::RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) {
  visualsEnabled = tweakables.IsTweakableVisualsEnabled(RhythmGameTweakables::Tweakable::HUD);
  RefreshState();
}

// ---- Events with an end time. A song only counts if it ends in time.

void RhythmGameHUD::FindSongExpiry() {
  if (timeLeftElm) timeLeftElm->Owner()->SetActive(false);
  if (!gameSetup || !gameSetup->AssociatedLiveOpsEvent || !liveOpsEvents) return;
  if (const auto* event = liveOpsEvents->Find(gameSetup->AssociatedLiveOpsEvent.get()))
    songExpiryInfo = event->GetSongPlayExpiryInfo();
}

double RhythmGameHUD::SongSecsLeftForCountDown() const {
  constexpr double kGrace = 7, kUsualSong = 100;  // seconds
  return gameController ? gameController->SongCompleteTime() - gameController->SongTime() - kGrace : kUsualSong;
}

DateTime RhythmGameHUD::LastMomentToGoOn() const {
  return songExpiryInfo->ExpiryTime - TimeSpan::FromSeconds(SongSecsLeftForCountDown());
}

bool RhythmGameHUD::HasGonePastExpiryTime() const {
  return songExpiryInfo && vantorTime && vantorTime->RealServerTimeWithCheatOffsetNow() > LastMomentToGoOn();
}

void RhythmGameHUD::UpdatePausedState() {
  if (!songExpiryInfo || !timeLeftElm || !vantorTime) return;
  timeLeftElm->Owner()->SetActive(
      vantorTime->RealServerTimeWithCheatOffsetNow() > songExpiryInfo->StartShowingFromTime);
  OfferToGoOn(!HasGonePastExpiryTime());
}

// Restarting the song would take even longer. So both buttons are hidden together.
void RhythmGameHUD::OfferToGoOn(bool offered) {
  for (const Ref<UIButton>& button : {resumeButton, restartButton})
    if (button) button->Owner()->SetActive(offered);
  SetActiveIfExists(resumeHint, offered);
}

void RhythmGameHUD::ForceShowAsExpired() {
  if (!timeLeftElm) return;
  if (gameController) gameController->DisableBeingAbleToStartGamePlay();
  SetActiveIfExists(visualsRoot, true);  // hidden until the song begins, and it can contain the pause screen
  SetupPausedState();
  SetActiveIfExists(centralHUDArea, false);
  OfferToGoOn(false);
  timeLeftElm->Owner()->SetActive(true);
  timeLeftElm->Initialise(DateTime());  // a time in the past
  SetEnabled(false);
}

// ---- Score and streak

// The score changes often, so its text is updated at most in every second frame.
void RhythmGameHUD::MarkScoreDirtyForNextFrame() {
  if (updateScoreAtFrame < FrameClock::Current().FrameCount())
    updateScoreAtFrame = FrameClock::Current().FrameCount() + 2;
}

void RhythmGameHUD::OnUpdate() {
  if (hudState == StateType::Paused) UpdatePausedState();
  if (updateScoreAtFrame < 1 || FrameClock::Current().FrameCount() < updateScoreAtFrame || !beatmapInstance) return;
  if (OnlyWritesABeatmap()) return;
  updateScoreAtFrame = 0;
  if (scoreText) scoreText->SetLoc(ScoreToShow());
}

// Authors of beatmaps see no score, unless they record a video.
bool RhythmGameHUD::OnlyWritesABeatmap() const {
  return AppProfile::IsBeatmappingStartupType() && developerSettings &&
         !developerSettings->DebugSettings_ShowRawScoreValues.Value() &&
         !developerSettings->DebugSettings_BeatmapDeviceRecord.Value();
}

// Uses the scale of the song's difficulty, like the results screen.
int RhythmGameHUD::ScoreToShow() const {
  if (developerSettings && developerSettings->DebugSettings_ShowRawScoreValues.Value())
    return gameScoring->TotalScore();
  if (!gradingSystem) return 0;
  return gradingSystem
      ->CalculateBeatmapScoreStruct(
          gameScoring->InteractionScore(), gameScoring->StageScore(), gameScoring->AbsoluteMaxScoreForStages(),
          beatmapInstance->BeatmapTemplate().get(), /*forHud=*/true)
      .absoluteScore;
}

void RhythmGameHUD::SetStreakCount(int streakCount) {
  if (streakMilestoneView) streakMilestoneView->SetStreakCount(streakCount);
}

void RhythmGameHUD::SetStreakMilestone(
    StreakMilestoneChangeType type, const StreakColorData& previous, const StreakColorData& current,
    const StreakColorData&, const StreakColorData& nextMultiplier) {
  if (streakMilestoneView) streakMilestoneView->SetStreakMilestone(type, previous, current, nextMultiplier);
}

void RhythmGameHUD::GameStreakColorsChanged(const GameStreakColors& gameStreakColors) {
  if (streakMilestoneView) streakMilestoneView->SetStreakColors(gameStreakColors);
  SetStreakColors(gameStreakColors);
}

void RhythmGameHUD::SetStreakColors(const GameStreakColors& gameStreakColors) {
  if (scoreText) scoreText->SetTint(gameStreakColors.scoreColor);
  if (!checkpointLabel || !colorCheckpointLabel) return;
  if (gameStreakColors.uiStageColor.a > 0) checkpointLabel->SetTint(gameStreakColors.uiStageColor);
  else if (beatmapInstance)
    checkpointLabel->SetTint(SongExtensions::GetCheckpointOutlineColor(beatmapInstance->SongTemplate().get()));
}

void RhythmGameHUD::RhythmGameDataChanged(
    TrackSplineData*, TrackSplineBeatmapData*, BeatmapInstance* newBeatmapInstance) {
  beatmapInstance = newBeatmapInstance;
  if (!beatmapInstance) return;
  if (songTitle) songTitle->SetLoc(beatmapInstance->SongTemplate()->SongTitleLoc());
  if (checkpointLabel && colorCheckpointLabel)
    checkpointLabel->SetTint(SongExtensions::GetCheckpointOutlineColor(beatmapInstance->SongTemplate().get()));
  SetCheckpointText(0);
}

// ---- Stages

void RhythmGameHUD::SetCheckpointText(int checkpointIndex) {
  if (stages) stages->SetLit(checkpointIndex);
  if (!checkpointLabel || !gameConfig || !gameSetup) return;
  checkpointLabel->SetLoc(
      RhythmGameHUDUtils::GetCheckpointNameLoc(checkpointIndex, gameSetup->BeatMap.get(), *gameConfig));
}

void RhythmGameHUD::ShowStarCollectedEvent(Vec3 screenPosition, int starIndex) {
  if (ActiveAndEnabled()) StartCoroutine(ShowNewCheckpoint(screenPosition, starIndex));
}

// Distributes the work over several frames, because a star often appears in a frame with much other work.
Task<> RhythmGameHUD::ShowNewCheckpoint(Vec3 screenPosition, int starIndex) {
  co_await NextFrame();
  co_await NextFrame();
  if (starIndex >= 0) SetCheckpointText(starIndex + 1);
  co_await NextFrame();
  if (newCheckpointAnimation) newCheckpointAnimation->PlayFromStart();
  if (!checkpointFeedback || (developerSettings && !developerSettings->EnableCheckpointCompleteEffects.Value()))
    co_return;
  co_await NextFrame();
  checkpointFeedback->Owner()->SetActive(true);
  co_await checkpointFeedback->Play(screenPosition);
  checkpointFeedback->Owner()->SetActive(false);
}

}  // namespace lumaro
