#pragma once
#include "engine/ui/RawImage.h"

namespace lumaro {

// A texture whose corners can be moved, each by a share of its size. Subdivisions keep the picture smooth where it
// tapers.
class SkewRawImage : public RawImage {
 public:
  void PopulateMesh(MeshBuilder& mesh) override;

 private:
  Vec2 topLeftOffset, topRightOffset, bottomLeftOffset, bottomRightOffset;
  int numHorizontalSubdivisions = 0, numVerticalSubdivisions = 0;

 public:
  using Authored =
      Fields<RawImage, &SkewRawImage::topLeftOffset, &SkewRawImage::topRightOffset, &SkewRawImage::bottomLeftOffset,
             &SkewRawImage::bottomRightOffset, &SkewRawImage::numHorizontalSubdivisions,
             &SkewRawImage::numVerticalSubdivisions>;
};

}  // namespace lumaro
