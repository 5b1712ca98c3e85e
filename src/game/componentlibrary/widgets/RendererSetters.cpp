#include "game/componentlibrary/widgets/RendererSetters.h"

#include "engine/render/Texture2D.h"

namespace lumaro {

static void SetOn(const Ref<Renderer>& renderer, std::string_view property, const ValueSet::Value& value) {
  if (!renderer) return;
  PropertyBlock values;
  renderer->GetPropertyBlock(values);
  values.Set(Property(property), value);
  renderer->SetPropertyBlock(values);
}

void TextureRenderer::SetTexture(const Ref<Texture>& texture) { SetOn(meshRenderer, textureShaderParamName, texture); }

void TextureRenderers::SetTexture(const Ref<Texture>& texture) {
  for (const Ref<Renderer>& renderer : texturables) SetOn(renderer, textureShaderParamName, texture);
}

void TintableRenderer::SetColor(Color colour) { SetOn(meshRenderer, shaderColorName, colour); }

void TintableRenderers::SetTint(Color colour) {
  for (const Ref<Renderer>& renderer : tintables) SetOn(renderer, tintShaderParamName, colour);
}

}  // namespace lumaro
