#pragma once
#include "art/Papers.h"
#include "engine/render/MeshBuilder.h"

namespace lumaro {

// Builds the meshes of notes. x runs along the track, away from the player; y is up; z runs across the track. A unit is
// the width of a lane.
// Notes are drawn without a depth test, so add the front parts last.
class NoteShape {
 public:
  using Edge = std::vector<Vec2>;  // around a piece of paper; x runs along the track, y across it
  static Edge Slab(float middle, float length, float width, float corner);
  static Edge Cut(std::span<const Vec2> points, float scale, Vec2 middle = {});  // for any shape

  // An edge at a certain height.
  struct Line {
    Edge edge;
    float height;
    Color color;
  };
  // Joins two edges with the same number of points; the surface faces up and outwards.
  void Band(Line outer, Line inner);
  void Fill(Line line);  // a flat piece of any shape
  // The surface faces up or outwards.
  void Quad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Color atA, Color atB, Color atC, Color atD);
  void Reach(float along);  // sets the length of the mesh, whatever is drawn

  float lit = 0.35f;  // how strongly light affects the parts that are added next, from 0 to 1
  float gilded = 0;   // 1: these parts are golden in a deluxe chart

  Ref<Mesh> Finish(std::string name);

 private:
  int Add(Vec3 position, Color color);
  void Triangle(int a, int b, int c, Vec3 facing);
  MeshBuilder builder;
};

}  // namespace lumaro
