#pragma once
#include "engine/render/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Give objects that share a material their own textures or tints. Their other values do not change.
class TextureRenderer final : public Component {
 public:
  void SetTexture(const Ref<Texture>& texture);

 private:
  std::string textureShaderParamName;
  Ref<Renderer> meshRenderer;

 public:
  using Authored = Fields<Component, &TextureRenderer::textureShaderParamName, &TextureRenderer::meshRenderer>;
};

class TextureRenderers final : public Component {
 public:
  void SetTexture(const Ref<Texture>& texture);

 private:
  std::string textureShaderParamName;
  std::vector<Ref<Renderer>> texturables;

 public:
  using Authored = Fields<Component, &TextureRenderers::textureShaderParamName, &TextureRenderers::texturables>;
};

class TintableRenderer final : public Component {
 public:
  void SetColor(Color colour);

 private:
  std::string shaderColorName;
  Ref<Renderer> meshRenderer;

 public:
  using Authored = Fields<Component, &TintableRenderer::shaderColorName, &TintableRenderer::meshRenderer>;
};

class TintableRenderers final : public Component {
 public:
  void SetTint(Color colour);

 private:
  std::string tintShaderParamName = "_Color";
  std::vector<Ref<Renderer>> tintables;

 public:
  using Authored = Fields<Component, &TintableRenderers::tintShaderParamName, &TintableRenderers::tintables>;
};

}  // namespace lumaro
