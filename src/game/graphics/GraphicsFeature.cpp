#include "game/graphics/GraphicsFeature.h"

#include "engine/app/Application.h"
#include "game/config/Config.h"
#include "game/graphics/GlobalShaderDefines.h"
#include "game/graphics/Scaling.h"
#include "game/graphics/VantorFeatureScaling.h"

namespace lumaro {

void GraphicsFeature::BindApp(DiContainer& app) {
  app.Bind<VantorFeatureScaling>();
  app.Bind<ScalingConfigHandle>().FromInstance(Config::Handles().ScalingConfigHandle);
  app.Bind<Scaling>();
}

void GraphicsFeature::RegisterTypes() {
  RegisterComponents<shaders::GlobalShaderDefines, ubershader::GlobalShaderDefines, pbr::GlobalShaderDefines>();
}

void GraphicsFeature::SetupShaders() {
  Application::FirstSceneLoaded().Add([] {
    shaders::GlobalShaderDefines::SetupDefault();
    ubershader::GlobalShaderDefines::SetupDefault();
    pbr::GlobalShaderDefines::SetupDefault();
  });
}

}  // namespace lumaro
