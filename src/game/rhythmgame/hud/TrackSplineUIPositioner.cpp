#include "game/rhythmgame/hud/TrackSplineUIPositioner.h"

#include "engine/ui/Canvas.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "game/ui/screens/GameCanvas.h"

namespace lumaro {

void TrackSplineUIPositioner::OnStarted() {
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/autoSetup);
}

void TrackSplineUIPositioner::OnRectChanged() {
  if (!trackSplineData || trackSplineData->Spline.Points().empty()) return;
  CalculatePositions();
  UpdatePositions();
}

void TrackSplineUIPositioner::RhythmGameDataChanged(
    TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance*) {
  if (!autoSetup || !track || !lanes) return;
  CalculatePositions();
  UpdatePositions();
}

void TrackSplineUIPositioner::CalculatePositions() {
  const TrackSpline& spline = trackSplineData->Spline;
  if (spline.Points().empty()) {
    Logger::WarnCh("Game", "Tried to call CalculatePositions too early - needs the trackSplineBeatmapData. Aborting.");
    return;
  }
  auto onCanvas = [&](float progress) {
    return WorldToUIPosition(spline.GetPointAtProgress(progress).SplinePoint.position);
  };
  perfectBarPosBottomUI = onCanvas(trackSplineBeatmapData->SplineProgressForOverlayStart);
  perfectBarPosTopUI = onCanvas(trackSplineBeatmapData->SplineProgressForOverlayEnd);
  perfectBarPosMiddleUI = (perfectBarPosBottomUI + perfectBarPosTopUI) * 0.5f;
}

Vec3 TrackSplineUIPositioner::WorldToUIPosition(Vec3 worldPosition) const {
  return {0, rhythmGameAsset->WorldToUISpace(gameCanvas->Canvas(), worldPosition).y, 0};
}

// Keeps z, because a marker must stay in the plane of its canvas.
Vec3 TrackSplineUIPositioner::PositionWithKeepSetting(Vec3 current, Vec3 wanted) const {
  return {keepPositionX ? current.x : wanted.x, wanted.y, current.z};
}

void TrackSplineUIPositioner::UpdatePositions() {
  auto place = [this](const Ref<Transform>& marker, Vec3 position) {
    if (marker) marker->SetPosition(PositionWithKeepSetting(marker->Position(), position));
  };
  place(perfectBarTop, perfectBarPosTopUI);
  place(perfectBarMiddle, perfectBarPosMiddleUI);
  place(perfectBarBottom, perfectBarPosBottomUI);
}

}  // namespace lumaro
