#include "game/graphics/GraphicsFeature.h"

#include "engine/app/Application.h"
#include "game/config/Config.h"
#include "game/graphics/Scaling.h"
#include "game/graphics/StaticObject.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/graphics/lighting/GlobalShaderDefines.h"
#include "game/graphics/lighting/LightProbesToVertColour.h"
#include "game/graphics/lighting/LightShafts.h"
#include "game/graphics/lighting/LightingPresetController.h"
#include "game/graphics/lighting/RenderQueues.h"
#include "game/graphics/lighting/RenderToTexture.h"
#include "game/graphics/lighting/ShaderColorCorrection.h"
#include "game/graphics/lighting/ShadowProjector.h"
#include "game/graphics/props/LookAt.h"
#include "game/graphics/props/LowPolyWavesUIElement.h"
#include "game/graphics/props/SceneDressing.h"
#include "game/graphics/props/SceneMotion.h"
#include "game/graphics/props/SmallComponents.h"

namespace lumaro {

void GraphicsFeature::BindApp(DiContainer& app) {
  app.Bind<VantorFeatureScaling>();
  app.Bind<ScalingConfigHandle>().FromInstance(Config::Handles().ScalingConfigHandle);
  app.Bind<Scaling>();
}

void GraphicsFeature::RegisterTypes() {
  RegisterComponents<shaders::FogSettings, ubershader::FogSettings, SkyGradientSetter, LightingPresetController,
                     DialogLighting>();
  RegisterComponents<shaders::ShaderColorCorrection, ubershader::ShaderColorCorrection, ShaderColorCorrection3D>();
  RegisterComponents<shaders::GlobalShaderDefines, ubershader::GlobalShaderDefines, pbr::GlobalShaderDefines,
                     pbr::PBRDebugModeToggle, shaders::LightProbeInstancingParams>();
  RegisterComponents<shaders::RenderQueues, ubershader::RenderQueues, pbr::SupportMapPresets>();
  RegisterComponents<LightProbesToVertColour, LightProbeToVertColourManager, StaticObject>();
  RegisterComponents<shaders::ShadowProjector, ubershader::ShadowProjector>();
  RegisterComponents<GodExtrusionCameraEffect, GodLightSource, GodOrigin, GodRaysImageEffect, RenderToTexture,
                     AttachToCamera>();
  RegisterComponents<LookAt, TintPalette, AutoTint, PlatformSpecificEnv, NameText, LowPolyWavesUIElement>();
  RegisterComponents<StaticParticles, StaticParticleCombiner, ObjectsOnEdges, ThingReplacer, BillboardRotationGrp>();
  RegisterComponents<BobMotion, ConstantRotator, InputRotator, ScaleAnimator, DestroyAfterSeconds, MarkAsPermanent,
                     CommentComponent>();
  RegisterComponents<TintParticle, TriggerChildAnimators, UISlicedSpriteAnchor, UvAnimator, OnDestroyNotify>();
}

void GraphicsFeature::SetupShaders() {
  Application::FirstSceneLoaded().Add([] {
    shaders::GlobalShaderDefines::SetupDefault();
    ubershader::GlobalShaderDefines::SetupDefault();
    pbr::GlobalShaderDefines::SetupDefault();
  });
}

}  // namespace lumaro
