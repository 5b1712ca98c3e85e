#pragma once
#include "art/Papers.h"
#include "engine/render/MeshBuilder.h"

namespace lumaro {

// Cuts the bodies of notes: x along the track, away from the player; y up; z across it. A unit is the width of a lane.
// Drawn are they without depth, so what lies in front is added last.
class NoteShape {
 public:
  using Edge = std::vector<Vec2>;  // around a piece of paper: x along, y across
  static Edge Slab(float middle, float length, float width, float corner);
  static Edge Cut(std::span<const Vec2> points, float scale, Vec2 middle = {});  // any figure

  // an edge at some height
  struct Line {
    Edge edge;
    float height;
    Color color;
  };
  void Band(Line outer, Line inner);  // joins two edges of equally many points; it faces up and out
  void Fill(Line line);               // a flat piece; edges may bend inwards
  void Quad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Color atA, Color atB, Color atC, Color atD);  // faces up, or outwards
  void Reach(float along);  // the mesh is so long, whatever is drawn

  float lit = 0.35f;  // how much of the light's play is on what is added next; the rest is plain paint

  Ref<Mesh> Finish(std::string name);

 private:
  int Add(Vec3 position, Color color);
  void Triangle(int a, int b, int c, Vec3 facing);
  MeshBuilder builder;
};

}  // namespace lumaro
