#pragma once
#include "game/ui/shapes/FlowImage.h"

namespace lumaro {

// Draws a thick line through points in world space, either straight with round corners or as a smooth curve. It follows
// moving objects. With observeFillAmount, it draws only the first part of the line.
class LineCore final : public FlowImageCore {
 public:
  enum class LineTypes { Straight, CatmullRom };
  // if there are at least two locations, they are used instead of nodeTransforms
  void SetNodeLocations(std::vector<Vec3> locations) { Change(nodeLocations, std::move(locations)); }
  void SetNodeTransforms(std::vector<Ref<Transform>> nodes) { Change(nodeTransforms, std::move(nodes)); }
  void SetObserveFillAmount(bool value) { Change(observeFillAmount, value); }
  void OnPopulateMesh(MeshBuilder& mesh) override;
  void OnLateUpdate() override;

 private:
  std::vector<Vec3> Nodes() const;  // in local space
  std::vector<Vec2> Path() const;
  void AddCorner(MeshBuilder& mesh, Vec2 corner, Vec2 wayIn, Vec2 wayOut) const;

  float width = 50;
  LineTypes lineType = LineTypes::Straight;
  int curveInterval = 20;        // the number of segments between two points
  int cornerResolution = 12;     // the number of segments in a full circle
  float collapseThreshold = 25;  // a straight line skips closer points, but not the second one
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
