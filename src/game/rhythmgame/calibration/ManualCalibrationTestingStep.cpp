#include "game/rhythmgame/calibration/ManualCalibrationTestingStep.h"

#include "engine/ui/Graphic.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericTapArea.h"
#include "game/rhythmgame/feedback/HapticFeedback.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/motion/AnimSequencer.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserFtueFlags.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

static void PlayIfAuthored(const Ref<AnimSequencer>& animation) {
  if (animation) animation->PlayFromStart();
}

static void PositionIfAuthored(const Ref<AnimSequencer>& animation, double percentage) {
  if (!animation) return;
  if (!animation->IsCreated()) animation->Create();
  animation->SetPosition(static_cast<float>(percentage) * animation->Duration());
}

void ManualCalibrationTestingStep::OnInjected() {
  if (startButton) startButton->AddListener({this, &ManualCalibrationTestingStep::HandleStartPressed});
  if (numericTapArea) numericTapArea->AddListener({this, &ManualCalibrationTestingStep::OnTapped});
  if (const auto* setup = GetTestingSetup()) {
    percentForPerfectBar = setup->ZeroCalibrationDisplayPercentage;
    numericButtonAdjustmentAmountMS = setup->NumericButtonAdjustmentAmountMS;
  }
}

// ---- Showing and hiding

void ManualCalibrationTestingStep::Show(bool show) {
  if (!show) {
    PlayIfAuthored(completeAnim);
    chainPlaying = completeChain;
    if (chainPlaying) chainPlaying->Play();
    return;
  }
  if (!showAnim) return;
  const bool isFull = showChainFullIntroductionStep && ShouldShowFullIntroduction();
  calibrationChainStep = isFull ? showChainFullIntroductionStep : showChainNoIntroductionStep;
  if (calibrationChainStep) {
    calibrationChainStep->Create();
    calibrationChainStep->PrepareWithEvent();
  }
  showAnim->PlayFromStart();
}

bool ManualCalibrationTestingStep::HasShown() const {
  return showAnim ? !showAnim->IsPlaying() : !(chainPlaying && chainPlaying->IsPlaying());
}

bool ManualCalibrationTestingStep::HasHidden() const {
  return completeAnim ? !completeAnim->IsPlaying() : !(chainPlaying && chainPlaying->IsPlaying());
}

void ManualCalibrationTestingStep::BackButtonClose() { PlayIfAuthored(backButtonCloseAnim); }

bool ManualCalibrationTestingStep::HasBackButtonClosed() const {
  return !backButtonCloseAnim || !backButtonCloseAnim->IsPlaying();
}

config::FtueFlag* ManualCalibrationTestingStep::IntroductionFlag() const {
  return gameConfig->FtueConfig ? gameConfig->FtueConfig->calibrationIntroductionFlag() : nullptr;
}

bool ManualCalibrationTestingStep::ShouldShowFullIntroduction() const {
  return !ftueFlags->IsFlagSet(IntroductionFlag());  // without a flag, it is shown each time
}

void ManualCalibrationTestingStep::HandleStartPressed() { coroutineRunner->StartCoroutine(PlayIntroduction()); }

Task<> ManualCalibrationTestingStep::PlayIntroduction() {
  const InteractionLock lock(*eventBus, "CalibrationFlow");
  if (!calibrationChainStep) co_return;
  Logger::InfoCh(ManualCalibrationUtils::kChannel, "Showing the full calibration introduction.");
  co_await calibrationChainStep->PlayThrough(std::nullopt, 1);
}

void ManualCalibrationTestingStep::NowComplete(bool wasCancelled) {
  if (wasCancelled || !IntroductionFlag() || !ShouldShowFullIntroduction()) return;
  Logger::InfoCh(
      ManualCalibrationUtils::kChannel, "Calibration complete, marking calibrationIntroductionFlag as done.");
  auto audit = New<vantor::commands::SetFtueFlag_VexorAudit>(gameConfig->Root());
  audit->set_Flag(IntroductionFlag());
  audit->Value = true;
  vexorClient->Execute(audit);
}

void ManualCalibrationTestingStep::Reset() {
  predictedCalibrationOffset = 0;
  clickCounter = 0;
}

bool ManualCalibrationTestingStep::IsComplete() const {
  const auto* setup = GetTestingSetup();
  return setup && setup->ClicksToFinish < clickCounter;
}

void ManualCalibrationTestingStep::PostCloseTidy() {
  interactionLocker->Reset();  // an interrupted introduction would leave the input locked
  chainPlaying = nullptr;
  if (completeChain) completeChain->Reset();
  if (calibrationChainStep) calibrationChainStep->Reset();
  calibrationChainStep = nullptr;
}

// ---- Times and positions

double ManualCalibrationTestingStep::GetSongTime() const { return beatmapPlayer->UnadjustedSongTime + clockOffset; }

double ManualCalibrationTestingStep::GetBeatLength() const { return beatmapPlayer->BeatIndexToSeconds(); }

double ManualCalibrationTestingStep::GetAmountIntoBeat(double songTime) const {
  return songTime - GetBeatLength() * std::floor(GetSongTime() / GetBeatLength());
}

double ManualCalibrationTestingStep::GetPercentageInTrack(double songTime, bool addPercentageForPerfectBar) const {
  double intoBeat = GetAmountIntoBeat(songTime);
  if (tileSnapsToIncrements) {
    const int step = numericButtonAdjustmentAmountMS;
    intoBeat =
        step == 0
            ? 0
            : ManualCalibrationUtils::ConvertToSeconds(ManualCalibrationUtils::ConvertToMS(intoBeat) / step * step);
  }
  return WrapPercent(intoBeat / GetBeatLength() + (addPercentageForPerfectBar ? percentForPerfectBar : 0));
}

double ManualCalibrationTestingStep::GetPerfectBarPercentage() const {
  return WrapPercent(percentForPerfectBar - currentPerfectBarOffset / GetBeatLength());
}

float ManualCalibrationTestingStep::PercentageToRectPosition(double percentage) const {
  if (!tileParentContainer) return 0;
  double zeroPoint = 0.5;
  if (const auto* setup = GetTestingSetup()) {
    const double below = std::abs(setup->NumericMinimumValueMS);
    const double range = below + std::abs(setup->NumericMaximumValueMS);
    if (range > 0) zeroPoint = below / range;
  }
  return tileParentContainer->Rect().height * static_cast<float>(zeroPoint - percentage);
}

Quat ManualCalibrationTestingStep::PercentageToQuat(double percentage, bool positiveClockwise) {
  return Quat::Euler({0, 0, static_cast<float>(percentage) * (positiveClockwise ? -360.0f : 360.0f)});
}

void ManualCalibrationTestingStep::Place(const Ref<RectTransform>& rect, double percentage) const {
  if (rect) rect->SetAnchoredPosition({rect->AnchoredPosition().x, PercentageToRectPosition(percentage)});
}

// ---- Update

void ManualCalibrationTestingStep::Tick() {
  if (!beatmapPlayer->Playing || GetBeatLength() <= 0) return;
  const double now = GetSongTime();
  const double shifted = GetPercentageInTrack(now, /*addPercentageForPerfectBar=*/true);
  const double tile = GetPercentageInTrack(now, !usesRawPercent);
  const double bar = usesRawPercent ? currentPerfectBarOffset / GetBeatLength() : GetPerfectBarPercentage();
  Place(tileToMove, tile);
  Place(perfectArea, bar);
  if (tileToMoveRotation) tileToMoveRotation->SetLocalRotation(PercentageToQuat(tile, /*positiveClockwise=*/true));
  if (perfectRotationRect) perfectRotationRect->SetLocalRotation(PercentageToQuat(bar, /*positiveClockwise=*/false));
  if (moveEchoTimeOffset) Place(echoToPosition, GetPercentageInTrack(now - *moveEchoTimeOffset, !usesRawPercent));
  moveEchoTimeOffset.reset();

  ShowPassFeedback(shifted);
  ShowTileComingAndGoing(shifted);
  PositionIfAuthored(progressSyncAnim, tile);
  PositionIfAuthored(progressSyncWithCalibrationAppliedAnim,
                     GetPercentageInTrack(GetSongTimeWithCalibrationApplied(), /*addPercentageForPerfectBar=*/true));
}

void ManualCalibrationTestingStep::ShowPassFeedback(double percentageInTrack) {
  // The animation of the bar starts one button step early. The bar is then at its full size when the tile arrives.
  const double lookAhead =
      tilePassedPerfectAreaPerfectAnim ? numericButtonAdjustmentAmountMS / (GetBeatLength() * 1000) : 0;
  if (playedTilePassedPerfectAnim || percentageInTrack + lookAhead < GetPerfectBarPercentage()) return;
  playedTilePassedPerfectAnim = true;

  if (const auto* setup = GetTestingSetup()) {
    if (setup->NumericDoHapticWhenPassPerfect) haptics->DoSingleHaptic(HapticFeedback::SingleHapticType::LIGHT);
    if (setup->NumericFlashTileWhenPassPerfect) PlayIfAuthored(tilePassedPerfectAreaTileAnim);
    const bool alternates = tilePassedReverseAlternativeAnim && beatmapPlayer->BeatIndex % 2 != 0;
    if (setup->NumericFlashPerfectLineWhenPassPerfect)
      PlayIfAuthored(alternates ? tilePassedReverseAlternativeAnim : tilePassedPerfectAreaPerfectAnim);
  }
  ++passedPerfectLineColourSetCurrentIndex;
  ApplyTints();
}

void ManualCalibrationTestingStep::ApplyTints() {
  if (passedPerfectLineColourSet.empty()) return;
  passedPerfectLineColourSetCurrentIndex %= passedPerfectLineColourSet.size();
  for (const Ref<Graphic>& graphic : passedPerfectColourTints)
    graphic->SetTint(passedPerfectLineColourSet[passedPerfectLineColourSetCurrentIndex]);
}

void ManualCalibrationTestingStep::ShowTileComingAndGoing(double percentageInTrack) {
  if (percentageInTrack < lastPercentageInTrack) {  // a new beat has started
    playedTilePassedPerfectAnim = false;
    playingTileDisappearAnim = false;
    if (tileDisappearsAnimation) tileDisappearsAnimation->Pause();
    PlayIfAuthored(tileAppearsAnimation);
  }
  lastPercentageInTrack = percentageInTrack;

  if (!tileDisappearsAnimation || playingTileDisappearAnim) return;
  if (!tileDisappearsAnimation->IsCreated()) tileDisappearsAnimation->Create(/*invokeReset=*/true);
  const double shift = usesRawPercent ? 0 : GetBeatLength() * percentForPerfectBar;
  const double travelled = std::fmod(GetAmountIntoBeat(GetSongTime()) + shift, GetBeatLength());
  if (travelled < GetBeatLength() - tileDisappearsAnimation->Duration()) return;
  playingTileDisappearAnim = true;
  tileDisappearsAnimation->PlayFromStart();
}

// Shows where the tile was at the time of the touch.
void ManualCalibrationTestingStep::OnTapped(double touchAge) {
  ++clickCounter;
  PlayIfAuthored(echoAnim);
  moveEchoTimeOffset = touchAge;
}

}  // namespace lumaro
