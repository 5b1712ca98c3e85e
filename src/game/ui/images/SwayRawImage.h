#pragma once
#include "game/ui/images/CatalogueImage.h"
#include "game/ui/images/SkewRawImage.h"

namespace lumaro {

// Shows a texture from the asset catalogue. Its corners can be moved.
class SwayRawImage final : public CatalogueImage<SkewRawImage> {
  void Show(const Ref<EngineObject>& picture) override { SetPicture(TextureOf(picture)); }

 public:
  using Authored = Fields<CatalogueImage<SkewRawImage>>;
};

}  // namespace lumaro
