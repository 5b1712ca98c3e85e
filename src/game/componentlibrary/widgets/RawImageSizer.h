#pragma once
#include "engine/ui/RawImage.h"

namespace lumaro {

enum class eRawImageFitType { None, FitKeepAspectRatio };

// Fits the texture of the RawImage on the same object to its rectangle. With FitKeepAspectRatio the texture fills the
// rectangle without distortion, and equal parts on both sides are cut off.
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
  // Shows a texture with this fit. Adds a RawImageSizer if the image has none.
  static void SetImage(const Ref<RawImage>& rawImage, const Ref<Texture>& texture, eRawImageFitType fitType);
};

}  // namespace lumaro
