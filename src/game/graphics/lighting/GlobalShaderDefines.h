#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// How all shaders of a family are compiled. The settings lie in the content under kDefaultShaderDefines, on one
// template for all families.
inline constexpr const char* kDefaultShaderDefines = "DefaultGlobalShaderDefines";

enum class ShaderLOD { Low, Medium, High, Ultra };
enum class ColorSpace { Gamma, Linear };

namespace shaders {

class GlobalShaderDefines final : public Component {
 public:
  ShaderLOD shaderLOD = ShaderLOD::Low;
  void SetupKeywords() const;
  static void SetupDefault();  // as the content says; without settings there all stays as it is

  using Authored = Fields<Component, &GlobalShaderDefines::shaderLOD>;
};

// On things that are drawn together in spite of different light probes.
class LightProbeInstancingParams final : public Component {
 public:
  using Needs = MeshRenderer;
  using Authored = Fields<Component>;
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
  static void SetDebugMode(int mode);  // 0: the picture as it is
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

enum class DebugMode { Normals, Diffuse, Specular, Smoothness, Metallic, Tint, EmissiveMask, Oclussion };
inline constexpr int kDebugModes = 8;

// For developers with a phone: a tap anywhere shows the next view, a long one switches the views on and off.
class PBRDebugModeToggle final : public Component {
 public:
  void OnUpdate() override;
  using Authored = Fields<Component>;

 private:
  static void NextView();

  bool wasDown = false;
  double downSince = 0;  // seconds
};

}  // namespace pbr

}  // namespace lumaro
