#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Settings with which all shaders of a family are compiled. The content has one template with the settings of all
// families. Its name is kDefaultShaderDefines.
inline constexpr const char* kDefaultShaderDefines = "DefaultGlobalShaderDefines";

enum class ShaderLOD { Low, Medium, High, Ultra };
enum class ColorSpace { Gamma, Linear };

PropertyId ShaderDebugMode();  // the number of the debug view, a global value of all shaders

namespace shaders {

class GlobalShaderDefines final : public Component {
 public:
  ShaderLOD shaderLOD = ShaderLOD::Low;
  void SetupKeywords() const;
  static void SetupDefault();  // reads the content's settings; changes nothing when there are none

  using Authored = Fields<Component, &GlobalShaderDefines::shaderLOD>;
};

}  // namespace shaders

namespace ubershader {

class GlobalShaderDefines final : public Component {
 public:
  enum class DebugMode { None, Albedo, Normals, Light, Specular, Reflectivity, Smoothness };

  ColorSpace colorSpace = ColorSpace::Gamma;
  DebugMode debugMode = DebugMode::None;
  ShaderLOD shaderLOD = ShaderLOD::Low;
  void SetupKeywords() const;
  static void SetDebugMode(int mode);  // 0: normal drawing
  static void EnableKeyword(std::string_view keyword, bool enabled);
  static void SetupDefault();

  using Self = GlobalShaderDefines;
  using Authored = Fields<Component, &Self::colorSpace, &Self::debugMode, &Self::shaderLOD>;
};

}  // namespace ubershader

namespace pbr {

class GlobalShaderDefines final : public Component {
 public:
  enum class DebugMode { None, Albedo, Normals, Light, Specular, Reflectivity, Smoothness, Fog };

  ColorSpace colorSpace = ColorSpace::Gamma;
  DebugMode debugMode = DebugMode::None;
  ShaderLOD shaderLOD = ShaderLOD::Low;
  void SetupKeywords() const;
  static void SetupDefault();

  using Self = GlobalShaderDefines;
  using Authored = Fields<Component, &Self::colorSpace, &Self::debugMode, &Self::shaderLOD>;
};

}  // namespace pbr

}  // namespace lumaro
