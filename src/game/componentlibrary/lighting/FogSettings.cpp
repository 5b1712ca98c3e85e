/*
 * Passes the fog and sky settings of a scene to global shader values and to the render settings.
 * Both FogSettings classes keep the first component in instance; a later one writes its values
 * over the global ones and then destroys its own object. SkyGradientSetter reads two fog values
 * from the ubershader instance, so it has to run again after these change.
 */
#include "game/componentlibrary/lighting/FogSettings.h"

#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/Shader.h"

namespace lumaro {

static constexpr float kPercent = 0.01f;

// The first component only registers itself here and leaves the setup to OnEnabled. An extra one
// applies its values now and then destroys its object, which must come last because the component
// goes with it.
void shaders::FogSettings::OnCreated() {
  if (!*instance) *instance = this;
  if (!IsExtra()) return;
  SetupKeywords();
  DestroyImmediate(Owner());
}

void shaders::FogSettings::OnEnabled() {
  if (!IsExtra()) SetupKeywords();
}

// An extra component must not switch the fog off while it is destroyed, as it has just set the
// values that should remain.
void shaders::FogSettings::OnDisabled() {
  if (!IsExtra()) RenderSettings::Current().fog = false;
}

void shaders::FogSettings::SetupKeywords() {
  static const ShaderConstantStore<FogConsts> store;
  ValueSet& globals = Shader::Globals();
  globals.Set(store.Get(FogConsts::_FogColor1), skyColor);
  globals.Set(store.Get(FogConsts::_FogColor2), sunColor);
  // Turns percent into a fraction: the default of 1 becomes 0.01.
  globals.Set(store.Get(FogConsts::_FogDensity), fogDensity * kPercent);
  globals.Set(store.Get(FogConsts::_ScatterDist), scatterDist);
  globals.Set(store.Get(FogConsts::_FogHeight), fogHeight);
  globals.Set(store.Get(FogConsts::_HeightDensity), heightDensity);
  // Without fog the mode keeps its previous value, as it has no effect then.
  RenderSettings::Current().fog = useFog;
  if (useFog) RenderSettings::Current().fogMode = FogMode::ExponentialSquared;
}

// The values are applied in both cases. The early return keeps the first component in instance.
void ubershader::FogSettings::OnCreated() {
  SetupKeywords();
  if (*instance) return DestroyImmediate(Owner());
  *instance = this;
}

void ubershader::FogSettings::EnableKeyword(std::string_view keyword, bool enabled) {
  Shader::SetKeyword(keyword, enabled);
}

void ubershader::FogSettings::SetupKeywords() {
  enum class Consts {
    _FogStart,
    _FogEnd,
    _FogColor1,
    _FogColor2,
    _FogDensity,
    _ScatterDist,
    _FogHeight,
    _HeightDensity
  };
  static const ShaderConstantStore<Consts> store;
  ValueSet& globals = Shader::Globals();
  globals.Set(store.Get(Consts::_FogStart), fogStart);
  globals.Set(store.Get(Consts::_FogEnd), fogEnd);
  globals.Set(store.Get(Consts::_FogColor1), skyColor);
  globals.Set(store.Get(Consts::_FogColor2), sunColor);
  globals.Set(store.Get(Consts::_FogDensity), fogDensity * kPercent);
  globals.Set(store.Get(Consts::_ScatterDist), scatterDist);
  globals.Set(store.Get(Consts::_FogHeight), fogHeight);
  globals.Set(store.Get(Consts::_HeightDensity), heightDensity);

  RenderSettings& scene = RenderSettings::Current();
  // FogType::None only switches the fog off and leaves the mode as it was.
  scene.fog = fogType != FogType::None;
  switch (fogType) {
    case FogType::None: break;
    case FogType::Linear: scene.fogMode = FogMode::Linear; break;
    case FogType::Exp: scene.fogMode = FogMode::Exponential; break;
    case FogType::ExpHeight: scene.fogMode = FogMode::ExponentialSquared; break;
  }
  // Both keywords are set each time, so a change from Flat to SunDirection also turns the old one
  // off. Without fog both are off.
  EnableKeyword("_FCOL_FLAT", scene.fog && fogCol == FogColor::Flat);
  EnableKeyword("_FCOL_SUN", scene.fog && fogCol == FogColor::SunDirection);
}

// The property ids are static and looked up once, since this can run in each frame.
void SkyGradientSetter::Set() {
  static const PropertyId sky = Property(SkyColorParam), horizon = Property(HorizonColorParam),
                          ground = Property(GroundColorParam), power = Property("_HorizonPow"),
                          fogColor = Property("_FogCol2"), scatter = Property("_Scatter");
  const auto* renderer = GetComponent<MeshRenderer>();
  // A value that the material lacks keeps the one in the field. The results are stored in the
  // fields and remain there when getGradientFromThis is switched off. The sun has no such
  // fallback: without the keyword it is off.
  if (const Ref<Material> own = getGradientFromThis && renderer ? renderer->SharedMaterial() : nullptr) {
    skyCol = own->values.Get<Color>(sky, skyCol);
    horizonCol = own->values.Get<Color>(horizon, horizonCol);
    groundCol = own->values.Get<Color>(ground, groundCol);
    horizonPow = own->values.Get<float>(power, horizonPow);
    enableSun = std::ranges::find(own->keywords, "ENABLE_SUN") != own->keywords.end();
  }
  ValueSet& globals = Shader::Globals();
  globals.Set(sky, skyCol);
  globals.Set(horizon, horizonCol);
  globals.Set(ground, groundCol);
  globals.Set(power, horizonPow);
  Shader::SetKeyword("USE_SUNPREDICT", enableSun);
  const Ref<ubershader::FogSettings>& fog = *ubershader::FogSettings::instance;
  // Without a FogSettings the shaders get opaque black and a scatter value of 1.
  globals.Set(fogColor, fog ? fog->sunColor : Color{0, 0, 0, 1});
  globals.Set(scatter, fog ? fog->scatterDist : 1.0f);
}

}  // namespace lumaro
