#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// A thick line through points of the world: straight with round corners, or as a smooth curve. It follows objects that
// move, and can be drawn only as far as the image's fill amount.
class LineCore final : public FlowImageCore {
 public:
  enum class LineTypes { Straight, CatmullRom };
  // two or more go before the objects
  void SetNodeLocations(std::vector<Vec3> locations) { Change(nodeLocations, std::move(locations)); }
  void SetNodeTransforms(std::vector<Ref<Transform>> nodes) { Change(nodeTransforms, std::move(nodes)); }
  void SetObserveFillAmount(bool value) { Change(observeFillAmount, value); }
  void OnPopulateMesh(MeshBuilder& mesh) override;
  void OnLateUpdate() override;

 private:
  std::vector<Vec3> Nodes() const;  // in its own units
  std::vector<Vec2> Path() const;
  void AddCorner(MeshBuilder& mesh, Vec2 corner, Vec2 wayIn, Vec2 wayOut) const;

  float width = 50;
  LineTypes lineType = LineTypes::Straight;
  int curveInterval = 20;        // pieces from one point to the next
  int cornerResolution = 12;     // pieces of a whole turn
  float collapseThreshold = 25;  // a straight line passes over points that are nearer to the last
  std::vector<Ref<Transform>> nodeTransforms;
  std::vector<Vec3> nodeLocations, drawnNodes;
  bool observeFillAmount = false;

 public:
  using Authored =
      Fields<FlowImageCore, &LineCore::width, &LineCore::lineType, &LineCore::curveInterval,
             &LineCore::cornerResolution, &LineCore::collapseThreshold, &LineCore::nodeTransforms,
             &LineCore::nodeLocations, &LineCore::observeFillAmount>;
};

}  // namespace lumaro
