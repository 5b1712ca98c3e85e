#pragma once
#include "game/ui/images/CatalogueImage.h"

namespace lumaro {

// Shows a picture from the asset catalogue as a texture of a material in the scene.
class TextureRendererLoader final : public CatalogueImage<Component> {
 public:
  void LoadTexture(const Ptr<EngineAsset>& asset, int shaderProperty, Callback<> onComplete = {},
                   int priority = kOwnPriority) {
    textureShaderId = shaderProperty;
    LoadImage(asset, std::move(onComplete), priority);
  }
  const Ref<lumaro::Renderer>& Renderer() const { return renderer; }

 private:
  void Show(const Ref<EngineObject>& picture) override;
  Ref<lumaro::Renderer> renderer;
  int textureShaderId = 0;

 public:
  using Authored = Fields<CatalogueImage<Component>, &TextureRendererLoader::renderer>;
};

}  // namespace lumaro
