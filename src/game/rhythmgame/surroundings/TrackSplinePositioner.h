#pragma once
#include "engine/render/ParticleSystem.h"

namespace lumaro {

class TrackSplineBeatmapData;
class TrackSplineData;

// Calculates the size of an object that covers a section of the track.
class TrackSplinePositionerScaling : public Component {
 public:
  virtual std::optional<Vec3> GetScale(float distance) const { return {}; }  // nullopt: does not change the scale
  using Authored = Fields<Component>;
};

// For a particle system whose particles appear along the section.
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

// Places an object on the track. Progress is 0 at the far end and 1 at the player.
struct TrackSplinePositioner {
  Ref<Transform> toPosition;
  bool position = true;
  float positionValue = 0;
  int laneIndex = 0;
  float laneWidthMultiplier = 1;
  bool rotate = true;
  float rotationStartValue = 0.5f, rotationEndValue = 1;  // the object points from the second value to the first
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
