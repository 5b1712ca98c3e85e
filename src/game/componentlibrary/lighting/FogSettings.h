#pragma once
#include "engine/scene/SceneObject.h"
#include "game/componentlibrary/lighting/ShaderConstantStore.h"

namespace lumaro {

// Fog for the shaders of a scene. There are two families of scene shaders, and they read different values.
// A second FogSettings, for example of a scene that is loaded beside another one, replaces the fog of the first one. It
// then destroys its own object.
namespace shaders {

class FogSettings final : public Component {
 public:
  enum class FogConsts { _FogColor1, _FogColor2, _FogDensity, _ScatterDist, _FogHeight, _HeightDensity };

  bool useFog = true;
  Color skyColor{0.4f, 0.6f, 1, 1}, sunColor{1, 0.92156863f, 0.015686275f, 1};
  float fogDensity = 1;  // percent
  float scatterDist = 8, fogHeight = 2, heightDensity = 1;

  static inline Static<bool> AllowMultipleInstances;
  static inline Static<Ref<FogSettings>> instance;  // the first one

  void SetupKeywords();  // call this after changing the fields
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  bool IsExtra() const { return !*AllowMultipleInstances && *instance != this; }

 public:
  using Self = FogSettings;
  using Authored = Fields<Component, &Self::useFog, &Self::skyColor, &Self::sunColor, &Self::fogDensity,
                          &Self::scatterDist, &Self::fogHeight, &Self::heightDensity>;
};

}  // namespace shaders

namespace ubershader {

class FogSettings final : public Component {
 public:
  enum class FogType { None, Linear, Exp, ExpHeight };
  enum class FogColor { Flat, SunDirection };

  FogType fogType = FogType::None;
  FogColor fogCol = FogColor::Flat;
  Color skyColor{0.5f, 0.5f, 0.5f, 1}, sunColor{0.5f, 0.5f, 0.5f, 1};
  float fogStart = 0, fogEnd = 50;
  float fogDensity = 1;  // percent
  float scatterDist = 8, fogHeight = 2, heightDensity = 5;

  static inline Static<Ref<FogSettings>> instance;  // the first one

  void SetupKeywords();  // call this after changing the fields; the fog stays when the component is disabled
  static void EnableKeyword(std::string_view keyword, bool enabled);
  void OnCreated() override;

  using Self = FogSettings;
  using Authored = Fields<Component, &Self::fogType, &Self::fogCol, &Self::skyColor, &Self::sunColor, &Self::fogStart,
                          &Self::fogEnd, &Self::fogDensity, &Self::scatterDist, &Self::fogHeight, &Self::heightDensity>;
};

}  // namespace ubershader

// Passes the colours of the sky to all shaders. They are its own fields or come from the sky material on the same
// object.
class SkyGradientSetter final : public Component {
 public:
  static constexpr const char* SkyColorParam = "_SkyColor";
  static constexpr const char* HorizonColorParam = "_HorizonColor";
  static constexpr const char* GroundColorParam = "_GroundColor";

  void Set();
  void OnEnabled() override { Set(); }
  void OnUpdate() override {
    if (updatePerFrame) Set();
  }

  bool getGradientFromThis = false, updatePerFrame = false;
  Color skyCol{0, 0, 0, 0}, horizonCol{0, 0, 0, 0}, groundCol{0, 0, 0, 0};
  float horizonPow = 0;
  bool enableSun = false;

  using Self = SkyGradientSetter;
  using Authored = Fields<Component, &Self::getGradientFromThis, &Self::updatePerFrame, &Self::skyCol,
                          &Self::horizonCol, &Self::groundCol, &Self::horizonPow, &Self::enableSun>;
};

}  // namespace lumaro
