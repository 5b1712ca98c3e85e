#pragma once
#include "engine/scene/SceneObject.h"
#include "game/componentlibrary/lighting/FogSettings.h"

namespace engine {
class Light;
}

namespace lumaro {

// Sets the light of a scene for one of four times of the day: the ambient light of sky, horizon and ground, and the fog
// of the uber shader.
class LightingPresetController final : public Component {
 public:
  enum class LightingPreset { MidDay, Afternoon, Dusk, Night };
  LightingPreset lightingPreset = LightingPreset::Afternoon;

  void SetPreset();  // applies `lightingPreset`
  void LightingPresetMidDay();
  void LightingPresetAfternoon();
  void LightingPresetDusk();
  void LightingPresetNight();
  void SetAmbient() const;
  void SetFog();  // creates a FogSettings if the scene has none

 private:
  Ref<SceneObject> skyPrefabMidDay, skyPrefabAfternoon, skyPrefabDusk, skyPrefabNight, activeSky;
  Color ambientSkyColor, ambientHorizonColor, ambientGroundColor;
  float fogDensity = 0, fogHeight = 0, fogHeightDensity = 0;
  Color fogSunColor, fogSkyColor;
  float scatterPower = 0;
  ubershader::FogSettings::FogType fogType{};
  ubershader::FogSettings::FogColor fogColorMode{};
  Ref<ubershader::FogSettings> fogSet;

 public:
  using Self = LightingPresetController;
  using Authored = Fields<
      Component, &Self::lightingPreset, &Self::skyPrefabMidDay, &Self::skyPrefabAfternoon, &Self::skyPrefabDusk,
      &Self::skyPrefabNight, &Self::activeSky, &Self::ambientSkyColor, &Self::ambientHorizonColor,
      &Self::ambientGroundColor, &Self::fogDensity, &Self::fogHeight, &Self::fogHeightDensity, &Self::fogSunColor,
      &Self::fogSkyColor, &Self::scatterPower, &Self::fogType, &Self::fogColorMode, &Self::fogSet>;
};

// The light for a conversation between two characters, with a bright rim around them.
class DialogLighting final : public Component {
 public:
  Color ambientSkyColor{1, 1, 1, 1}, ambientHorizonColor{0.5f, 0.5f, 0.5f, 1}, ambientGroundColor{0.5f, 0.5f, 0.5f, 1};
  Color rimColor{1, 0.92156863f, 0.015686275f, 1};
  float rimIntensity = 1;

  void UpdateLights();  // call this after changing the fields
  void OnCreated() override { UpdateLights(); }

 private:
  void CreateLight();
  Ref<engine::Light> rimLight;

 public:
  using Self = DialogLighting;
  using Authored = Fields<Component, &Self::ambientSkyColor, &Self::ambientHorizonColor, &Self::ambientGroundColor,
                          &Self::rimColor, &Self::rimIntensity, &Self::rimLight>;
};

}  // namespace lumaro
