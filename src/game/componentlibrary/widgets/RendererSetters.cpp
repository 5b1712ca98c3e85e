#include "game/componentlibrary/widgets/RendererSetters.h"

#include "engine/render/Texture2D.h"

namespace lumaro {

static void SetOnAll(const std::vector<Ref<Renderer>>& renderers, std::string_view property,
                     const ValueSet::Value& value) {
  for (const Ref<Renderer>& renderer : renderers) {
    if (!renderer) continue;
    PropertyBlock values;
    renderer->GetPropertyBlock(values);
    values.Set(Property(property), value);
    renderer->SetPropertyBlock(values);
  }
}

void TextureRenderers::SetTexture(const Ref<Texture>& texture) {
  SetOnAll(texturables, textureShaderParamName, texture);
}
void TintableRenderers::SetTint(Color colour) { SetOnAll(tintables, tintShaderParamName, colour); }

}  // namespace lumaro
