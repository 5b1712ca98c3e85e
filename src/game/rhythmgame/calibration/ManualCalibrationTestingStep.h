#pragma once
#include "engine/scene/RectTransform.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

class BeatmapPlayer;
class HapticFeedback;
class Surface;

// What the player looks at while he listens: a light falls through each beat, and a line stands where the beat should
// be heard. The line is right when the light crosses it with the beat.
class ManualCalibrationTestingStep final : public Component {
 public:
  void SetPerfectBarOffset(double offsetInSeconds) { currentPerfectBarOffset = offsetInSeconds; }
  void OnUpdate() override;

  // Shares of the way, 0 at the top. A beat at its own time lies at `zeroShare`.
  static double WrapPercent(double share);
  static double GetPercentageInTrack(double amountIntoBeat, double beatLength, double zeroShare);
  static double GetPerfectBarPercentage(double offsetInSeconds, double beatLength, double zeroShare);

 private:
  void Put(const Ref<RectTransform>& object, double share) const;

  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<config::GameConfig> gameConfig;
  Inject<HapticFeedback> haptics;
  Ref<RectTransform> tileParentContainer, tileToMove, perfectArea;
  Ref<Surface> perfectLine;
  double currentPerfectBarOffset = 0;  // seconds
  double lastPercentageInTrack = 0;
  bool playedTilePassedPerfectAnim = false;  // in this beat

 public:
  using Authored =
      Fields<Component, &ManualCalibrationTestingStep::tileParentContainer, &ManualCalibrationTestingStep::tileToMove,
             &ManualCalibrationTestingStep::perfectArea, &ManualCalibrationTestingStep::perfectLine>;
};

}  // namespace lumaro
