#include "game/componentlibrary/motion/FlowCustomTransformPathAction.h"

#include "engine/app/Random.h"
#include "engine/tween/Along.h"
#include "game/componentlibrary/motion/FlowCurveMaths.h"
#include "game/componentlibrary/motion/FlowTransformProxy.h"

namespace lumaro {

static PathNode::Look LookOf(const Transform& transform) {
  auto* rect = As<const RectTransform>(&transform);
  return {transform.Position(), transform.LocalScale(), rect ? rect->SizeDelta() : PathNode::Look().rectSize,
          transform.Rotation()};
}

static Quat Turn(Quat from, Quat to, float share) {
  const float towards = from.x * to.x + from.y * to.y + from.z * to.z + from.w * to.w;
  // the shorter direction
  const float sign = towards < 0 ? -1.0f : 1.0f, angle = std::acos(std::min(std::abs(towards), 1.0f));
  const float a = angle < 1e-4f ? 1 - share : std::sin((1 - share) * angle) / std::sin(angle);
  const float b = sign * (angle < 1e-4f ? share : std::sin(share * angle) / std::sin(angle));
  return {from.x * a + to.x * b, from.y * a + to.y * b, from.z * a + to.z * b, from.w * a + to.w * b};
}

// ---- PathNode

void PathNode::Refresh() {
  if (found) return;
  found = !useProxyIdentifier ? targetTransform.get()
          : proxyIdentifier.empty()
              ? nullptr
              : FlowTransformProxy::GetTransform(proxyIdentifier);
}

PathNode::Look PathNode::Now() const {
  if (found) return LookOf(*found);
  Look plain;
  plain.position = fallbackPosition;
  return plain;
}

Vec3 PathNode::DrawOffset() const {
  if (shape == RandomOffsetShapes::Circle) return Random::InsideUnitCircle() * radius;
  const float x = shape == RandomOffsetShapes::VerticalLine ? 0 : Random::Range(-radius, radius);
  const float y = shape == RandomOffsetShapes::HorizontalLine ? 0 : Random::Range(-radius, radius);
  return {x, y, 0};
}

void PathNode::Cache() {
  found = nullptr;
  localOffset = Vec3();
  Refresh();
  if (!found) return;
  const Vec3 here = found->LocalPosition(), there = found->Position();
  found->SetLocalPosition(here + DrawOffset());  // the offset is local, so the parent's scale also applies to it
  localOffset = found->Position() - there;
  found->SetLocalPosition(here);
  cached = LookOf(*found);
}

// ---- FlowCustomTransformPathAction

void FlowCustomTransformPathAction::SetPathTarget(
    int index, const Ref<Transform>& targetTransform, std::optional<int> radius) {
  if (index < 0 || index >= static_cast<int>(pathTargets.size())) return;
  PathNode& node = pathTargets[index];
  node.useProxyIdentifier = false;
  node.targetTransform = targetTransform;
  if (radius) node.radius = static_cast<float>(*radius);
}

void FlowCustomTransformPathAction::SetPathTarget(
    int index, const std::string& proxyIdentifier, std::optional<int> radius) {
  SetPathTarget(index, Ref<Transform>(), radius);
  if (index < 0 || index >= static_cast<int>(pathTargets.size())) return;
  pathTargets[index].useProxyIdentifier = true;
  pathTargets[index].proxyIdentifier = proxyIdentifier;
}

void FlowCustomTransformPathAction::CacheValues() {
  before = LookOf(Moved());
  for (PathNode& node : pathTargets) node.Cache();
  if (settings.curveType == CurveTypes::CatmullRom && settings.distanceCalc != DistanceCalculations::None) ShareOut();
}

Vec3 FlowCustomTransformPathAction::PointBehind(int index, float share) const {
  return FlowCurveMaths::CatmullRom(
      NodeAt(index - 1).PathPoint(), NodeAt(index).PathPoint(), NodeAt(index + 1).PathPoint(),
      NodeAt(index + 2).PathPoint(), share);
}

float FlowCustomTransformPathAction::LengthBehind(int index) const {
  if (settings.distanceCalc == DistanceCalculations::Cheap)
    return (NodeAt(index + 1).Final().position - NodeAt(index).Final().position).Length();
  constexpr int kChords = 10;
  float length = 0;
  for (int k = 0; k < kChords; ++k)
    length += (PointBehind(index, (k + 1.0f) / kChords) - PointBehind(index, static_cast<float>(k) / kChords)).Length();
  return length;
}

void FlowCustomTransformPathAction::ShareOut() {
  const int stretches = static_cast<int>(pathTargets.size()) - 1;
  float total = 0, done = 0;
  for (int i = 0; i < stretches; ++i) total += LengthBehind(i);
  for (int i = 0; i < stretches; ++i) {
    pathTargets[i].fracStart = total > 0 ? done / total : i > 0;
    done += LengthBehind(i);
    pathTargets[i].fracEnd = total > 0 ? done / total : 1;
  }
}

std::pair<int, float> FlowCustomTransformPathAction::StretchAt(float easedValue) const {
  const int stretches = static_cast<int>(pathTargets.size()) - 1;
  if (settings.curveType == CurveTypes::Bezier || settings.distanceCalc == DistanceCalculations::None) {
    const float place = easedValue * static_cast<float>(stretches);
    const int index = std::clamp(TruncToInt(std::floor(place)), 0, stretches - 1);
    return {index, place - static_cast<float>(index)};
  }
  int index = 0;
  while (index < stretches - 1 && easedValue >= pathTargets[index].fracEnd) ++index;
  const PathNode& node = pathTargets[index];
  const float length = node.fracEnd - node.fracStart;
  return {index, length > 0 ? (easedValue - node.fracStart) / length : 0};
}

void FlowCustomTransformPathAction::PerformAction(float easedValue) {
  if (pathTargets.size() < 2) return;
  for (PathNode& node : pathTargets) node.Refresh();
  const auto [index, share] = StretchAt(easedValue);
  Vec3 position;
  if (settings.curveType == CurveTypes::Bezier) {
    controlPoints.clear();
    for (const PathNode& node : pathTargets) controlPoints.push_back(node.PathPoint());
    position = FlowCurveMaths::Bezier(controlPoints, std::clamp(easedValue, 0.0f, 1.0f));
  } else {
    position = PointBehind(index, share);
  }
  if (std::isnan(position.x) || std::isnan(position.y) || std::isnan(position.z)) return;
  const PathNode::Look start = NodeAt(index).Final(), end = NodeAt(index + 1).Final();
  Apply({position, Along(start.scale, end.scale, share), Along(start.rectSize, end.rectSize, share),
         Turn(start.rotation, end.rotation, share)});
}

void FlowCustomTransformPathAction::Apply(const PathNode::Look& look) const {
  Transform& moved = Moved();
  moved.SetPosition(look.position);
  if (settings.respectScale) moved.SetLocalScale(look.scale);
  if (auto* rect = As<RectTransform>(&moved); rect && settings.respectRectSize) rect->SetSizeDelta(look.rectSize);
  if (settings.respectRotation) moved.SetRotation(look.rotation);
}

void FlowCustomTransformPathAction::ResetToCache() { Apply(before); }

void FlowCustomTransformPathAction::PrepareState() {
  if (!pathTargets.empty()) Moved().SetPosition(pathTargets.front().Final().position);
}

}  // namespace lumaro
