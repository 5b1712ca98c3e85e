#pragma once
#include "engine/ui/RawImage.h"

namespace lumaro {

// A song's cover with rounded corners.
class Cover final : public RawImage {
 public:
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  float radius = 28;

 public:
  using Authored = Fields<RawImage, &Cover::radius>;
};

}  // namespace lumaro
