#pragma once
#include "game/rhythmgame/music/FlatMesh.h"

namespace lumaro {

// The outline of a flat mesh as a sequence of points. Equaliser bars can be placed on it.
class MeshSpline {
 public:
  struct MeshSplineSettings {
    FlatMesh Shape;
    bool CWNormal = false;  // true: the bars point to the other side
    bool Loop = true;       // true: connects the last point with the first
    using Authored = Fields<void, &MeshSplineSettings::Shape, &MeshSplineSettings::CWNormal, &MeshSplineSettings::Loop>;
  };
  struct Place {
    Vec2 point, along, normal;
  };

  MeshSpline() = default;
  // size: the size of the outline; without a mesh, its length is 0.
  MeshSpline(const MeshSplineSettings& settings, Vec2 size, bool preserveAspect = false);
  // Returns nullopt and logs an error if there are no settings or if the mesh has no vertices.
  static std::optional<MeshSpline> CreateForMesh(
      const MeshSplineSettings* settings, Vec2 size, bool preserveAspect = false);

  float SplineTotalLength() const { return distances.empty() ? 0 : distances.back(); }
  Place At(float distance) const;

 private:
  std::vector<Vec2> points, directions, normals;  // with a loop, the first point is repeated at the end
  std::vector<float> distances;
};

}  // namespace lumaro
