#pragma once
#include "engine/scene/RectTransform.h"
#include "game/ui/motion/UIAnimCustomAction.h"

namespace lumaro {

// One point of the path: an object, an object that a FlowTransformProxy names, or a fixed position.
struct PathNode {
  enum class RandomOffsetShapes { Circle, Square, HorizontalLine, VerticalLine };
  bool useProxyIdentifier = false;
  Ref<Transform> targetTransform;
  std::string proxyIdentifier;
  Vec3 fallbackPosition;  // used without an object
  RandomOffsetShapes shape = RandomOffsetShapes::Circle;
  float radius = 0;                // the maximum random offset
  bool cacheValuesOnPlay = false;  // true: uses the position from Cache; false: follows the object

  struct Look {
    Vec3 position, scale{1, 1, 1};
    Vec2 rectSize{100, 100};
    Quat rotation;
  };
  void Cache();
  void Refresh();  // looks for the object again if it is missing
  Look Final() const { return cacheValuesOnPlay && cached ? *cached : Now(); }
  Vec3 PathPoint() const { return Final().position + localOffset; }

  float fracStart = 0, fracEnd = 0;  // the node's part of the path, up to the next node

  using Authored =
      Fields<void, &PathNode::useProxyIdentifier, &PathNode::targetTransform, &PathNode::proxyIdentifier,
             &PathNode::fallbackPosition, &PathNode::shape, &PathNode::radius, &PathNode::cacheValuesOnPlay>;

 private:
  Look Now() const;
  Vec3 DrawOffset() const;
  Ref<Transform> found;
  Vec3 localOffset;
  std::optional<Look> cached;
};

// Moves an object along a smooth path through several points. It can also take over their size, scale and rotation.
class FlowCustomTransformPathAction final : public UIAnimCustomActionComponent {
 public:
  // CatmullRom: goes through all points; Bezier: only the first and last are on the curve
  enum class CurveTypes { CatmullRom, Bezier };
  // None: the same time for each section; others: depends on its length.
  enum class DistanceCalculations { None, Cheap, Expensive };

  void SetPathTarget(int index, const Ref<Transform>& targetTransform, std::optional<int> radius = {});
  void SetPathTarget(int index, const std::string& proxyIdentifier, std::optional<int> radius = {});
  std::vector<PathNode>& GetPathNodes() { return pathTargets; }

  void CacheValues() override;
  void ResetToCache() override;
  void PrepareState() override;
  void PerformAction(float easedValue) override;

 private:
  struct PathSettings {
    bool respectRotation = false, respectRectSize = false, respectScale = false;
    CurveTypes curveType = CurveTypes::CatmullRom;
    DistanceCalculations distanceCalc = DistanceCalculations::Cheap;
    using Authored = Fields<void, &PathSettings::respectRotation, &PathSettings::respectRectSize,
                            &PathSettings::respectScale, &PathSettings::curveType, &PathSettings::distanceCalc>;
  };
  const PathNode& NodeAt(int index) const {
    return pathTargets[std::clamp(index, 0, static_cast<int>(pathTargets.size()) - 1)];
  }
  Vec3 PointBehind(int index, float share) const;  // a point on the section that starts at this node
  float LengthBehind(int index) const;
  void ShareOut();
  std::pair<int, float> StretchAt(float easedValue) const;
  Transform& Moved() const { return target ? *target : *Placement(); }
  void Apply(const PathNode::Look& look) const;

  Ref<Transform> target;  // null: its own object
  std::vector<PathNode> pathTargets;
  PathSettings settings;
  PathNode::Look before;
  std::vector<Vec3> controlPoints;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &FlowCustomTransformPathAction::target,
                          &FlowCustomTransformPathAction::pathTargets, &FlowCustomTransformPathAction::settings>;
};

}  // namespace lumaro
