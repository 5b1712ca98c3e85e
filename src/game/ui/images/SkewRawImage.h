#pragma once
#include "engine/ui/RawImage.h"

namespace lumaro {

// A texture whose corners can be moved. The offsets are fractions of its size. More subdivisions make a distorted
// picture smoother.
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
