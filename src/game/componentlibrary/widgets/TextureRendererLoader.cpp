#include "game/componentlibrary/widgets/TextureRendererLoader.h"

#include "engine/render/Renderer.h"

namespace lumaro {

// Without a picture, the material keeps its current one.
void TextureRendererLoader::Show(const Ref<EngineObject>& picture) {
  const Ref<Texture> texture = TextureOf(picture);
  if (!renderer || !texture) return;
  PropertyBlock values;
  renderer->GetPropertyBlock(values);
  values.Set(textureShaderId, texture);
  renderer->SetPropertyBlock(values);
}

}  // namespace lumaro
