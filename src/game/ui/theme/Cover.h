#pragma once
#include "engine/ui/RawImage.h"

namespace lumaro {

// A song's picture with the rounded corners of everything cut from paper.
class Cover final : public RawImage {
 public:
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float radius = 28;

 public:
  using Authored = Fields<RawImage, &Cover::radius>;
};

}  // namespace lumaro
