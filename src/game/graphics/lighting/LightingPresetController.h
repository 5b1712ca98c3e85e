#pragma once
#include "engine/scene/SceneObject.h"
#include "game/graphics/lighting/FogSettings.h"

namespace engine {
class Light;
}

namespace lumaro {

// The light of a scene at four times of the day: what comes from the sky, from the sides and from the ground, and the
// uber shader's fog.
class LightingPresetController final : public Component {
 public:
  enum class LightingPreset { MidDay, Afternoon, Dusk, Night };
  LightingPreset lightingPreset = LightingPreset::Afternoon;

  void SetPreset();  // the one above
  void LightingPresetMidDay();
  void LightingPresetAfternoon();
  void LightingPresetDusk();
  void LightingPresetNight();
  void SetAmbient() const;
  void SetFog();  // on the scenes' fog; without one it makes one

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

// The light of a conversation between two characters, with a rim of light around them.
class DialogLighting final : public Component {
 public:
  Color ambientSkyColor{1, 1, 1, 1}, ambientHorizonColor{0.5f, 0.5f, 0.5f, 1}, ambientGroundColor{0.5f, 0.5f, 0.5f, 1};
  Color rimColor{1, 0.92156863f, 0.015686275f, 1};
  float rimIntensity = 1;

  void UpdateLights();  // after a change of the fields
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
