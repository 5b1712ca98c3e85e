#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// A smooth curve along a row of objects, for cameras and flying objects. t goes from 0 to 1.
class BSpline {
 public:
  enum class Axis { Forward, Right, Up };

  // Null points are skipped. `forward` and `up` say which axes of the points set the direction and the upward direction
  // on the curve.
  void Setup(const std::vector<Ref<Transform>>& points, Axis forward = Axis::Forward, Axis up = Axis::Up);
  Vec3 GetPosition(float t) const;
  Quat GetRotation(float t) const;
  void GetTransform(float t, Vec3& pos, Quat& rot) const;
  static Vec3 GetAxis(Axis axis, const Transform& transform);

 private:
  static constexpr int n = 2;  // degree of the curve
  using Value = Vec3 (*)(const Transform& point, Axis axis);
  void createNodeVector();
  Vec3 ValueAt(float t, Value value, Axis axis) const;
  Vec3 deBoor(int r, int i, float u, Value value, Axis axis) const;

  std::vector<Ref<Transform>> controlPoints;
  std::vector<int> nV;  // knot vector
  Axis forwardAxis = Axis::Forward, upAxis = Axis::Up;
};

}  // namespace lumaro
