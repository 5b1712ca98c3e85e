#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// A smooth way along the objects of a scene, for cameras and things that fly. t runs from 0 to 1.
class BSpline {
 public:
  enum class Axis { Forward, Right, Up };

  // Missing objects are left out. The axes are those of the objects that tell where it looks, and which way is up.
  void Setup(const std::vector<Ref<Transform>>& points, Axis forward = Axis::Forward, Axis up = Axis::Up);
  Vec3 GetPosition(float t) const;
  Quat GetRotation(float t) const;
  void GetTransform(float t, Vec3& pos, Quat& rot) const;
  static Vec3 GetAxis(Axis axis, const Transform& transform);

 private:
  static constexpr int n = 2;  // the degree
  using Value = Vec3 (*)(const Transform& point, Axis axis);
  void createNodeVector();
  Vec3 ValueAt(float t, Value value, Axis axis) const;
  Vec3 deBoor(int r, int i, float u, Value value, Axis axis) const;

  std::vector<Ref<Transform>> controlPoints;
  std::vector<int> nV;  // where each piece begins
  Axis forwardAxis = Axis::Forward, upAxis = Axis::Up;
};

}  // namespace lumaro
