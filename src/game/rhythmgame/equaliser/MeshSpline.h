#pragma once
#include "game/rhythmgame/equaliser/FlatMesh.h"

namespace lumaro {

// The outline of a flat mesh, its points in order, so that bars can stand on it.
class MeshSpline {
 public:
  struct MeshSplineSettings {
    FlatMesh Shape;
    bool CWNormal = false;  // bars grow to the other side
    bool Loop = true;       // the last point is joined to the first
    using Authored = Fields<void, &MeshSplineSettings::Shape, &MeshSplineSettings::CWNormal, &MeshSplineSettings::Loop>;
  };
  struct Place {
    Vec2 point, along, normal;
  };

  MeshSpline() = default;
  MeshSpline(const MeshSplineSettings& settings, Vec2 size);  // as large as that; without a mesh it has no length
  // Empty, with an error in the log, without settings or without a mesh that has vertices.
  static std::optional<MeshSpline> CreateForMesh(const MeshSplineSettings* settings, Vec2 size);

  float SplineTotalLength() const { return distances.empty() ? 0 : distances.back(); }
  Place At(float distance) const;

 private:
  std::vector<Vec2> points, directions, normals;  // the first once more at the end of a loop
  std::vector<float> distances;
};

}  // namespace lumaro
