#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Settings with which all shaders of a family are compiled. The content has one template with the settings of all
// families. Its name is kDefaultShaderDefines.
inline constexpr const char* kDefaultShaderDefines = "DefaultGlobalShaderDefines";

enum class ShaderLOD { Low, Medium, High, Ultra };
enum class ColorSpace { Gamma, Linear };

namespace shaders {

class GlobalShaderDefines final : public Component {
 public:
  ShaderLOD shaderLOD = ShaderLOD::Low;
  void SetupKeywords() const;
  static void SetupDefault();  // reads the content's settings; changes nothing when there are none

  using Authored = Fields<Component, &GlobalShaderDefines::shaderLOD>;
};

// Marks objects that are drawn in one batch although their light probes differ.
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

enum class DebugMode { Normals, Diffuse, Specular, Smoothness, Metallic, Tint, EmissiveMask, Oclussion };
inline constexpr int kDebugModes = 8;

// Switches between debug views on a phone. A tap shows the next view. A long press turns the views on or off.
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
