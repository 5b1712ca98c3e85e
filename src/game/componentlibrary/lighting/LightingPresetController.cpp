/*
 * Applies light settings to the scene. A preset first fills the controller's own fields, then
 * SetAmbient() copies three of them into the current RenderSettings and SetFog() copies the rest
 * into a FogSettings component. DialogLighting writes the same ambient colours and also drives a
 * rim light, so whichever of the two classes runs last decides the ambient light.
 */
#include "game/componentlibrary/lighting/LightingPresetController.h"

#include "engine/render/Light.h"
#include "engine/render/RenderSettings.h"
#include "game/app/GameObjectUtils.h"

namespace lumaro {

static void SetAmbientLight(Color sky, Color horizon, Color ground) {
  RenderSettings& scene = RenderSettings::Current();
  scene.ambientSky = sky;
  scene.ambientEquator = horizon;
  scene.ambientGround = ground;
}

// A value outside the enum matches no case and changes nothing.
void LightingPresetController::SetPreset() {
  switch (lightingPreset) {
    case LightingPreset::MidDay: return LightingPresetMidDay();
    case LightingPreset::Afternoon: return LightingPresetAfternoon();
    case LightingPreset::Dusk: return LightingPresetDusk();
    case LightingPreset::Night: return LightingPresetNight();
  }
}

// Like the other presets, this overwrites the ambient and fog fields, so values set by hand are
// lost. To apply such values, call SetAmbient() and SetFog() directly.
void LightingPresetController::LightingPresetMidDay() {
  ambientSkyColor = {0.18f, 0.32f, 0.59f, 1};
  ambientHorizonColor = {0.096f, 0.07f, 0.07f, 1};
  ambientGroundColor = {0.13f, 0, 0.015f, 1};
  fogDensity = 0.5f;
  fogHeight = fogHeightDensity = 0;
  fogSunColor = {1, 0.6f, 0, 1};
  fogSkyColor = {0.28f, 0.65f, 0.97f, 1};
  scatterPower = 3;
  fogType = ubershader::FogSettings::FogType::Exp;
  fogColorMode = ubershader::FogSettings::FogColor::SunDirection;
  SetAmbient();
  SetFog();
}

void LightingPresetController::LightingPresetAfternoon() {
  ambientSkyColor = {0.21f, 0.34f, 0.67f, 1};
  ambientHorizonColor = {0.85f, 0.39f, 0.4f, 1};
  ambientGroundColor = {0.15f, 0.26f, 0.53f, 1};
  fogDensity = 1;
  fogHeight = fogHeightDensity = 0;
  fogSunColor = {1, 0.6f, 0, 1};
  fogSkyColor = {0.23f, 0.62f, 0.91f, 1};
  scatterPower = 2;
  fogType = ubershader::FogSettings::FogType::Exp;
  fogColorMode = ubershader::FogSettings::FogColor::SunDirection;
  SetAmbient();
  SetFog();
}

void LightingPresetController::LightingPresetDusk() {
  ambientSkyColor = {0, 0.15f, 0.35f, 1};
  ambientHorizonColor = {0.59f, 0.35f, 0.35f, 1};
  ambientGroundColor = {0, 0.01f, 0.02f, 1};
  fogDensity = 0.5f;
  fogHeight = 6;
  fogHeightDensity = 8;
  fogSunColor = {0.9f, 0.28f, 0, 1};
  fogSkyColor = {0.98f, 0.28f, 0.52f, 1};
  scatterPower = 3;
  // The only preset with this fog type, which is why the height and its density are not left at 0
  // here.
  fogType = ubershader::FogSettings::FogType::ExpHeight;
  fogColorMode = ubershader::FogSettings::FogColor::SunDirection;
  SetAmbient();
  SetFog();
}

void LightingPresetController::LightingPresetNight() {
  ambientSkyColor = {0.004f, 0.2f, 0.49f, 1};
  ambientHorizonColor = {0.05f, 0.32f, 0.76f, 1};
  ambientGroundColor = {0, 0.01f, 0.02f, 1};
  fogDensity = 2;
  fogHeight = 6;
  fogHeightDensity = 8;
  fogSunColor = {0, 0, 0, 1};
  fogSkyColor = {0, 0.18f, 0.29f, 1};
  scatterPower = 3;
  fogType = ubershader::FogSettings::FogType::Exp;
  // The other presets colour the fog by the direction of the sun; here it is flat and the sun
  // colour is black.
  fogColorMode = ubershader::FogSettings::FogColor::Flat;
  SetAmbient();
  SetFog();
}

void LightingPresetController::SetAmbient() const {
  SetAmbientLight(ambientSkyColor, ambientHorizonColor, ambientGroundColor);
}

// The component that is found or created stays in `fogSet`, so later calls reuse it and skip both
// searches.
void LightingPresetController::SetFog() {
  if (!fogSet) fogSet = *ubershader::FogSettings::instance;  // also one whose object is inactive
  if (!fogSet) fogSet = SceneObject::Create("Fog Settings")->AddComponent<ubershader::FogSettings>();
  fogSet->fogType = fogType;
  fogSet->fogCol = fogColorMode;
  fogSet->sunColor = fogSunColor;
  fogSet->skyColor = fogSkyColor;
  fogSet->fogDensity = fogDensity;
  fogSet->scatterDist = scatterPower;
  fogSet->fogHeight = fogHeight;
  fogSet->heightDensity = fogHeightDensity;
  // Must come after the assignments, so that it works with the new values.
  fogSet->SetupKeywords();
}

void DialogLighting::CreateLight() {
  rimLight = AddMissingComponent<engine::Light>(*Owner());
  rimLight->type = LightType::Directional;
}

// Can be called repeatedly: the light is created only while `rimLight` is empty. A light that is
// already set gets the new colour and intensity but keeps its type, because only CreateLight()
// makes it directional.
void DialogLighting::UpdateLights() {
  SetAmbientLight(ambientSkyColor, ambientHorizonColor, ambientGroundColor);
  if (!rimLight) CreateLight();
  rimLight->color = rimColor;
  rimLight->intensity = rimIntensity;
}

}  // namespace lumaro
