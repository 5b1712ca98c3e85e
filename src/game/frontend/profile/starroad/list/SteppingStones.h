#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// The path through the landscape of the star road: flat stones, one above the other. The stones of the lit part lie
// exactly on those of the whole way, so both need the same lower edge.
class SteppingStones final : public Graphic {
 public:
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  bool lit = false;

 public:
  using Authored = Fields<Graphic, &SteppingStones::lit>;
};

}  // namespace lumaro
