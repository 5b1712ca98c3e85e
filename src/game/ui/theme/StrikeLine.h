#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// Strikes out the text that it lies on, in its colour.
class StrikeLine final : public Graphic {
 public:
  void OnLateUpdate() override;
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  Color shown;

 public:
  using Authored = Fields<Graphic>;
};

}  // namespace lumaro
