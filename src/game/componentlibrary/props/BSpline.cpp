#include "game/componentlibrary/props/BSpline.h"

#include "core/math/Turns.h"

namespace lumaro {

void BSpline::Setup(const std::vector<Ref<Transform>>& points, Axis forward, Axis up) {
  forwardAxis = forward;
  upAxis = up;
  controlPoints.clear();
  std::ranges::copy_if(
      points, std::back_inserter(controlPoints), [](const Ref<Transform>& each) { return bool(each); });
  createNodeVector();
}

void BSpline::createNodeVector() {
  const int m = static_cast<int>(controlPoints.size());
  nV.clear();
  for (int i = 0; i <= m + n; ++i) nV.push_back(std::clamp(i - n, 0, std::max(m - n, 0)));
}

Vec3 BSpline::GetAxis(Axis axis, const Transform& transform) {
  switch (axis) {
    case Axis::Forward: return transform.Forward();
    case Axis::Right: return transform.Right();
    case Axis::Up: return transform.Up();
  }
  return {};
}

Vec3 BSpline::deBoor(int r, int i, float u, Value value, Axis axis) const {
  if (r == 0) return value(*controlPoints[i], axis);
  const float share = (u - static_cast<float>(nV[i + r])) / static_cast<float>(nV[i + n + 1] - nV[i + r]);
  return deBoor(r - 1, i, u, value, axis) * (1 - share) + deBoor(r - 1, i + 1, u, value, axis) * share;
}

Vec3 BSpline::ValueAt(float t, Value value, Axis axis) const {
  constexpr float kInsideLastPiece = 0.001f;
  const float u = t * (static_cast<float>(nV.back()) - kInsideLastPiece);
  return deBoor(n, static_cast<int>(u), u, value, axis);
}

Vec3 BSpline::GetPosition(float t) const {
  t = std::clamp(t, 0.0f, 1.0f);
  if (controlPoints.empty()) return {};
  const Vec3 first = controlPoints[0]->Position();
  if (controlPoints.size() == 1) return first;
  if (controlPoints.size() == 2) return first * (1 - t) + controlPoints[1]->Position() * t;
  return ValueAt(t, [](const Transform& point, Axis) { return point.Position(); }, Axis::Forward);
}

Quat BSpline::GetRotation(float t) const {
  t = std::clamp(t, 0.0f, 1.0f);
  if (controlPoints.empty()) return {};
  if (controlPoints.size() == 1) return controlPoints[0]->Rotation();
  if (controlPoints.size() == 2) return Lerp(controlPoints[0]->Rotation(), controlPoints[1]->Rotation(), t);
  constexpr Value direction = [](const Transform& point, Axis axis) { return GetAxis(axis, point); };
  return Quat::LookRotation(ValueAt(t, direction, forwardAxis), ValueAt(t, direction, upAxis));
}

void BSpline::GetTransform(float t, Vec3& pos, Quat& rot) const {
  pos = GetPosition(t);
  rot = GetRotation(t);
}

}  // namespace lumaro
