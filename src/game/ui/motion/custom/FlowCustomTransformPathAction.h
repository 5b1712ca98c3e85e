#pragma once
#include "engine/scene/RectTransform.h"
#include "game/ui/motion/UIAnimCustomAction.h"

namespace lumaro {

// A place that a path passes: an object, one that is only known by name when the time comes, or a point.
struct PathNode {
  enum class RandomOffsetShapes { Circle, Square, HorizontalLine, VerticalLine };
  bool useProxyIdentifier = false;
  Ref<Transform> targetTransform;
  std::string proxyIdentifier;
  Vec3 fallbackPosition;  // while there is no object
  RandomOffsetShapes shape = RandomOffsetShapes::Circle;
  float radius = 0;                // how far the path may miss it, by chance
  bool cacheValuesOnPlay = false;  // where it was when the animation looked; else where it is

  struct Look {
    Vec3 position, scale{1, 1, 1};
    Vec2 rectSize{100, 100};
    Quat rotation;
  };
  void Cache();
  void Refresh();  // finds an object that was lost, or has come
  Look Final() const { return cacheValuesOnPlay && cached ? *cached : Now(); }
  Vec3 PathPoint() const { return Final().position + localOffset; }

  float fracStart = 0, fracEnd = 0;  // its share of the path, up to the next node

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

// Moves something on a smooth way through several places, and lets it take on their size and turn as it passes.
class FlowCustomTransformPathAction final : public UIAnimCustomActionComponent {
 public:
  // through all of them, or only towards those between the ends
  enum class CurveTypes { CatmullRom, Bezier };
  enum class DistanceCalculations { None, Cheap, Expensive };  // the same time for each stretch, or by its length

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
  Vec3 PointBehind(int index, float share) const;  // on the stretch that begins at that node
  float LengthBehind(int index) const;
  void ShareOut();
  std::pair<int, float> StretchAt(float easedValue) const;
  Transform& Moved() const { return target ? *target : *Placement(); }
  void Apply(const PathNode::Look& look) const;

  Ref<Transform> target;  // none: its own object
  std::vector<PathNode> pathTargets;
  PathSettings settings;
  PathNode::Look before;
  std::vector<Vec3> controlPoints;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &FlowCustomTransformPathAction::target,
                          &FlowCustomTransformPathAction::pathTargets, &FlowCustomTransformPathAction::settings>;
};

}  // namespace lumaro
