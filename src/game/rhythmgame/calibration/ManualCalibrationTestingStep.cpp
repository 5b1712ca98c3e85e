#include "game/rhythmgame/calibration/ManualCalibrationTestingStep.h"

#include "game/rhythmgame/haptics/HapticFeedback.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/ui/theme/Surface.h"

namespace lumaro {

double ManualCalibrationTestingStep::WrapPercent(double share) { return share - std::floor(share); }

double ManualCalibrationTestingStep::GetPercentageInTrack(double amountIntoBeat, double beatLength, double zeroShare) {
  return WrapPercent(amountIntoBeat / beatLength + zeroShare);
}

double ManualCalibrationTestingStep::GetPerfectBarPercentage(
    double offsetInSeconds, double beatLength, double zeroShare) {
  return WrapPercent(zeroShare - offsetInSeconds / beatLength);
}

void ManualCalibrationTestingStep::OnUpdate() {
  const auto& setup = gameConfig->Calibration->ManualCalibrationCommonSettings->TestingStepSetup;
  const double beatLength = beatmapPlayer->BeatIndexToSeconds();
  if (!beatmapPlayer->Playing || beatLength <= 0) return;
  // The music's own time: the value that is being set must not move the light.
  const double intoBeat = std::fmod(std::max(beatmapPlayer->UnadjustedSongTime, 0.0), beatLength);
  const double zeroShare = setup->ZeroCalibrationDisplayPercentage;
  const double tile = GetPercentageInTrack(intoBeat, beatLength, zeroShare),
               bar = GetPerfectBarPercentage(currentPerfectBarOffset, beatLength, zeroShare);
  Put(tileToMove, tile);
  Put(perfectArea, bar);
  if (tile < std::exchange(lastPercentageInTrack, tile)) playedTilePassedPerfectAnim = false;
  if (tile < bar || std::exchange(playedTilePassedPerfectAnim, true)) return;
  if (setup->NumericFlashPerfectLineWhenPassPerfect && perfectLine) perfectLine->LightUp();
  if (setup->NumericDoHapticWhenPassPerfect) haptics->DoSingleHaptic(HapticFeedback::SingleHapticType::LIGHT);
}

void ManualCalibrationTestingStep::Put(const Ref<RectTransform>& object, double share) const {
  if (object)
    object->SetAnchoredPosition(
        {object->AnchoredPosition().x, tileParentContainer->Rect().height * static_cast<float>(0.5 - share)});
}

}  // namespace lumaro
