#pragma once
#include "engine/render/Texture3D.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Colour grading: shaders look up each colour in a table and draw the colour that they find there.
namespace shaders {

// For the plain shaders. The table is a three-dimensional texture.
class ShaderColorCorrection : public Component {
 public:
  static constexpr const char* postProcessingKeyword = "POST_PROCESSING";
  enum class ColourCorrectionConsts { _CCRampTex, _CCScale, _CCOffset };

  Ref<Texture3D> lutTexture;

  void SetupKeywords();  // call this after changing the table; null switches the grading off
  static void EnableKeyword(std::string_view keyword, bool enabled);
  void OnEnabled() override;
  void OnDisabled() override { EnableKeyword(postProcessingKeyword, false); }

  using Authored = Fields<Component, &ShaderColorCorrection::lutTexture>;
};

}  // namespace shaders

// The same component under the name that older scenes use.
class ShaderColorCorrection3D final : public shaders::ShaderColorCorrection {
 public:
  using Authored = Fields<shaders::ShaderColorCorrection>;
};

namespace ubershader {

// For the uber shader. The table is a row of squares: one square for each step of blue. A second one replaces the table
// of the first one, and then destroys its own object.
class ShaderColorCorrection final : public Component {
 public:
  Ref<Texture> lutTexture;
  static inline Static<Ref<ShaderColorCorrection>> instance;  // the first one

  // Call this after changing the table, and after enabling the component again. Null switches the grading off.
  void SetupKeywords();
  static void EnableKeyword(std::string_view keyword, bool enabled);
  void OnCreated() override;
  void OnDisabled() override;

  using Authored = Fields<Component, &ShaderColorCorrection::lutTexture>;
};

}  // namespace ubershader

}  // namespace lumaro
