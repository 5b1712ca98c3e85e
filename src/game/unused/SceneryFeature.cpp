#include "game/unused/SceneryFeature.h"

#include "game/unused/lighting/FogSettings.h"
#include "game/unused/lighting/LightProbesToVertColour.h"
#include "game/unused/lighting/LightShafts.h"
#include "game/unused/lighting/LightingPresetController.h"
#include "game/unused/lighting/RenderQueues.h"
#include "game/unused/lighting/RenderToTexture.h"
#include "game/unused/lighting/ShaderColorCorrection.h"
#include "game/unused/lighting/ShadowProjector.h"
#include "game/unused/props/LookAt.h"
#include "game/unused/props/LowPolyWavesUIElement.h"
#include "game/unused/props/SceneDressing.h"
#include "game/unused/props/SceneMotion.h"
#include "game/unused/props/SmallComponents.h"
#include "game/unused/props/StaticObject.h"

namespace lumaro {

void SceneryFeature::RegisterTypes() {
  RegisterComponents<
      shaders::FogSettings, ubershader::FogSettings, SkyGradientSetter, LightProbesToVertColour,
      LightProbeToVertColourManager, GodExtrusionCameraEffect, GodLightSource, GodOrigin, GodRaysImageEffect,
      LightingPresetController, DialogLighting, shaders::RenderQueues, ubershader::RenderQueues, pbr::SupportMapPresets,
      RenderToTexture, AttachToCamera, shaders::ShaderColorCorrection, ubershader::ShaderColorCorrection,
      ShaderColorCorrection3D, shaders::ShadowProjector, ubershader::ShadowProjector>();
  RegisterComponents<
      LookAt, LowPolyWavesUIElement, TintPalette, AutoTint, PlatformSpecificEnv, NameText, StaticParticles,
      StaticParticleCombiner, ObjectsOnEdges, ThingReplacer, BillboardRotationGrp, BobMotion, ConstantRotator,
      InputRotator, ScaleAnimator, DestroyAfterSeconds, MarkAsPermanent, CommentComponent, TintParticle,
      TriggerChildAnimators, UISlicedSpriteAnchor, UvAnimator, OnDestroyNotify, StaticObject>();
}

}  // namespace lumaro
