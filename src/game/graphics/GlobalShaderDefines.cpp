#include "game/graphics/GlobalShaderDefines.h"

#include "engine/assets/Resources.h"
#include "engine/render/Shader.h"

namespace lumaro {

static void SetShaderDetail(ShaderLOD detail) {
  const int level = static_cast<int>(detail);
  if (level >= 0 && level <= static_cast<int>(ShaderLOD::Ultra)) Shader::SetMaximumDetail(100 * (level + 1));
}

static void SetDefines(ColorSpace colorSpace, ShaderLOD detail, int debugMode) {
  Shader::SetKeyword("SPACE_LINEAR", colorSpace == ColorSpace::Linear);
  SetShaderDetail(detail);
  ubershader::GlobalShaderDefines::SetDebugMode(debugMode);
}

template <class Defines>
static void SetupFromContent() {
  if (const Ref<Defines> defines = Resources::Load<Defines>(kDefaultShaderDefines)) defines->SetupKeywords();
}

PropertyId ShaderDebugMode() {
  static const PropertyId property = Property("DEBUG_MODE");
  return property;
}

void shaders::GlobalShaderDefines::SetupKeywords() const { SetShaderDetail(shaderLOD); }
void shaders::GlobalShaderDefines::SetupDefault() { SetupFromContent<GlobalShaderDefines>(); }

void ubershader::GlobalShaderDefines::SetupKeywords() const {
  SetDefines(colorSpace, shaderLOD, static_cast<int>(debugMode));
}
void ubershader::GlobalShaderDefines::SetupDefault() { SetupFromContent<GlobalShaderDefines>(); }
void ubershader::GlobalShaderDefines::EnableKeyword(std::string_view keyword, bool enabled) {
  Shader::SetKeyword(keyword, enabled);
}
void ubershader::GlobalShaderDefines::SetDebugMode(int mode) {
  EnableKeyword("_DEBUG", mode != 0);
  Shader::Globals().Set(ShaderDebugMode(), mode);
}

void pbr::GlobalShaderDefines::SetupKeywords() const { SetDefines(colorSpace, shaderLOD, static_cast<int>(debugMode)); }
void pbr::GlobalShaderDefines::SetupDefault() { SetupFromContent<GlobalShaderDefines>(); }

}  // namespace lumaro
