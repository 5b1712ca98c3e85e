#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// Draws a burst: a ring of light grows from the centre, and small flakes in the song's colours fly out and fall.
class PaperFlakes final : public Graphic {
 public:
  void Burst(int count);

  void OnUpdate() override;
  void OnDisabled() override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  struct Flake {
    Vec2 place{}, velocity;  // units; units per second
    float turn, spin;        // radians; radians per second
    float size, secondsLeft;
    Color color;
  };
  std::vector<Flake> flakes;
  float ringAge = 1;  // from 0 to 1; the ring is invisible at 1

 public:
  using Authored = Fields<Graphic>;
};

}  // namespace lumaro
