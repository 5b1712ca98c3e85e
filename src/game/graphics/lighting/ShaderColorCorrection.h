#pragma once
#include "engine/render/Texture3D.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Colour grading: shaders look up what they draw in a table, whose colours replace those that come out.
namespace shaders {

// For the plain family the table is a cube.
class ShaderColorCorrection : public Component {
 public:
  static constexpr const char* postProcessingKeyword = "POST_PROCESSING";
  enum class ColourCorrectionConsts { _CCRampTex, _CCScale, _CCOffset };

  Ref<Texture3D> lutTexture;

  void SetupKeywords();  // after a change of the table; without one the grading is off
  static void EnableKeyword(std::string_view keyword, bool enabled);
  void OnEnabled() override;
  void OnDisabled() override { EnableKeyword(postProcessingKeyword, false); }

  using Authored = Fields<Component, &ShaderColorCorrection::lutTexture>;
};

}  // namespace shaders

// The same, for scenes that were made before the families had names.
class ShaderColorCorrection3D final : public shaders::ShaderColorCorrection {
 public:
  using Authored = Fields<shaders::ShaderColorCorrection>;
};

namespace ubershader {

// For the uber shader it is a strip of squares, one for each blue.
class ShaderColorCorrection final : public Component {
 public:
  Ref<Texture> lutTexture;
  static inline Static<Ref<ShaderColorCorrection>> instance;  // the first; a second one goes with its object

  void SetupKeywords();  // after a change of the table; without one the grading is off
  static void EnableKeyword(std::string_view keyword, bool enabled);
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  using Authored = Fields<Component, &ShaderColorCorrection::lutTexture>;
};

}  // namespace ubershader

}  // namespace lumaro
