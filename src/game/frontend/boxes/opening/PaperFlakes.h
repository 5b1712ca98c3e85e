#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// A ring of light widens from the middle, and snippets of the song's papers fly out and flutter down.
class PaperFlakes final : public Graphic {
 public:
  void Burst(int count);

  void OnUpdate() override;
  void OnDisabled() override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  struct Flake {
    Vec2 place{}, velocity;  // units; per second
    float turn, spin;        // radians; per second
    float size, secondsLeft;
    Color color;
  };
  std::vector<Flake> flakes;
  float ringAge = 1;  // 1: it has faded

 public:
  using Authored = Fields<Graphic>;
};

}  // namespace lumaro
