#pragma once
#include "engine/ui/Graphic.h"

namespace lumaro {

// Draws a line through a text, in the colour of the text.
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
