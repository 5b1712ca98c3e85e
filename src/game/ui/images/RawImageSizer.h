#pragma once
#include "engine/ui/RawImage.h"

namespace lumaro {

enum class eRawImageFitType { None, FitKeepAspectRatio };

// Fits the texture of the RawImage on its object to that object's rectangle. With FitKeepAspectRatio the texture covers
// the rectangle unstretched, and what does not fit is cut off evenly on both sides.
class RawImageSizer final : public Component {
 public:
  void SetFitType(eRawImageFitType type);
  void FitImage();

  void OnEnabled() override { FitImage(); }
  void OnRectChanged() override { FitImage(); }

 private:
  eRawImageFitType fitType = eRawImageFitType::None;

 public:
  using Authored = Fields<Component, &RawImageSizer::fitType>;
};

struct RawImageExtensions {
  // Shows the texture fitted. The image gets a RawImageSizer if it has none.
  static void SetImage(const Ref<RawImage>& rawImage, const Ref<Texture>& texture, eRawImageFitType fitType);
};

}  // namespace lumaro
