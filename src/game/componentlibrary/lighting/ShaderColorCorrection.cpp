#include "game/componentlibrary/lighting/ShaderColorCorrection.h"

#include "engine/app/EngineLog.h"
#include "engine/render/Shader.h"
#include "game/componentlibrary/lighting/ShaderConstantStore.h"

namespace lumaro {

void shaders::ShaderColorCorrection::EnableKeyword(std::string_view keyword, bool enabled) {
  Shader::SetKeyword(keyword, enabled);
}

void shaders::ShaderColorCorrection::OnEnabled() {
  if (Texture3D::IsSupported()) return SetupKeywords();
  EngineLog::Write(EngineLogKind::Warning, "3D Textures are not supported on GL ES 2.0");
  SetEnabled(false);
}

void shaders::ShaderColorCorrection::SetupKeywords() {
  EnableKeyword(postProcessingKeyword, bool(lutTexture));
  if (!lutTexture) return;
  static const ShaderConstantStore<ColourCorrectionConsts> store;
  const auto size = static_cast<float>(lutTexture->Side());
  ValueSet& globals = Shader::Globals();
  globals.Set(store.Get(ColourCorrectionConsts::_CCRampTex), Ref<Texture>(lutTexture));
  // The first and the last colour of the table are half a pixel inside the texture.
  globals.Set(store.Get(ColourCorrectionConsts::_CCScale), (size - 1) / size);
  globals.Set(store.Get(ColourCorrectionConsts::_CCOffset), 1 / (2 * size));
}

void ubershader::ShaderColorCorrection::EnableKeyword(std::string_view keyword, bool enabled) {
  Shader::SetKeyword(keyword, enabled);
}

void ubershader::ShaderColorCorrection::OnCreated() {
  SetupKeywords();
  if (*instance) return DestroyImmediate(Owner());
  *instance = this;
}

void ubershader::ShaderColorCorrection::OnDisabled() {
  if (*instance == this) EnableKeyword(shaders::ShaderColorCorrection::postProcessingKeyword, false);
}

void ubershader::ShaderColorCorrection::SetupKeywords() {
  static const PropertyId table = Property("_CCRampTex");
  EnableKeyword(shaders::ShaderColorCorrection::postProcessingKeyword, bool(lutTexture));
  Shader::Globals().Set(table, lutTexture);
}

}  // namespace lumaro
