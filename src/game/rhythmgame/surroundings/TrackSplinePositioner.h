#pragma once
#include "engine/render/ParticleSystem.h"

namespace lumaro {

class TrackSplineBeatmapData;
class TrackSplineData;

// How large something is that spans a stretch of the track.
class TrackSplinePositionerScaling : public Component {
 public:
  virtual std::optional<Vec3> GetScale(float distance) const { return {}; }  // none: as it is
  using Authored = Fields<Component>;
};

// An effect whose particles are born along that stretch.
class TrackSplinePositionerScalingVFX final : public TrackSplinePositionerScaling {
 public:
  std::optional<Vec3> GetScale(float distance) const override;

 private:
  Ref<ParticleSystem> particle;
  Vec3 shapeMultiplier, outputScaleMultiplier;

 public:
  using Authored =
      Fields<TrackSplinePositionerScaling, &TrackSplinePositionerScalingVFX::particle,
             &TrackSplinePositionerScalingVFX::shapeMultiplier,
             &TrackSplinePositionerScalingVFX::outputScaleMultiplier>;
};

// Puts an object where it belongs on the track. Progress runs from 0 at the far end to 1.
struct TrackSplinePositioner {
  Ref<Transform> toPosition;
  bool position = true;
  float positionValue = 0;
  int laneIndex = 0;
  float laneWidthMultiplier = 1;
  bool rotate = true;
  float rotationStartValue = 0.5f, rotationEndValue = 1;  // it looks from the second to the first
  Ref<TrackSplinePositionerScaling> scaling;
  float scalingStartValue = 0, scalingEndValue = 1;

  void Refresh(const TrackSplineData& track, const TrackSplineBeatmapData& lanes) const;
  using Authored = Fields<
      void, &TrackSplinePositioner::toPosition, &TrackSplinePositioner::position, &TrackSplinePositioner::positionValue,
      &TrackSplinePositioner::laneIndex, &TrackSplinePositioner::laneWidthMultiplier, &TrackSplinePositioner::rotate,
      &TrackSplinePositioner::rotationStartValue, &TrackSplinePositioner::rotationEndValue,
      &TrackSplinePositioner::scaling, &TrackSplinePositioner::scalingStartValue,
      &TrackSplinePositioner::scalingEndValue>;
};

}  // namespace lumaro
