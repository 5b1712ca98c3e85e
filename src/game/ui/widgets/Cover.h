#pragma once
#include "engine/ui/RawImage.h"

namespace lumaro {

// A song's cover with rounded corners.
class Cover final : public RawImage {
 public:
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float radius = 28;
  bool keepsRightPart = false;  // a picture that is too wide loses its left part and keeps its proportions

 public:
  using Authored = Fields<RawImage, &Cover::radius, &Cover::keepsRightPart>;
};

}  // namespace lumaro
