#include "game/componentlibrary/SceneryFeature.h"

#include "game/componentlibrary/lighting/FogSettings.h"
#include "game/componentlibrary/lighting/LightProbeInstancingParams.h"
#include "game/componentlibrary/lighting/LightProbesToVertColour.h"
#include "game/componentlibrary/lighting/LightShafts.h"
#include "game/componentlibrary/lighting/LightingPresetController.h"
#include "game/componentlibrary/lighting/RenderQueues.h"
#include "game/componentlibrary/lighting/RenderToTexture.h"
#include "game/componentlibrary/lighting/ShaderColorCorrection.h"
#include "game/componentlibrary/lighting/ShadowProjector.h"
#include "game/componentlibrary/lighting/StaticObject.h"
#include "game/componentlibrary/props/LookAt.h"
#include "game/componentlibrary/props/LowPolyWavesUIElement.h"
#include "game/componentlibrary/props/SceneDressing.h"
#include "game/componentlibrary/props/SceneMotion.h"
#include "game/componentlibrary/props/SmallComponents.h"

namespace lumaro {

void SceneryFeature::RegisterTypes() {
  RegisterComponents<shaders::FogSettings, ubershader::FogSettings, SkyGradientSetter,
                     shaders::LightProbeInstancingParams, LightProbesToVertColour, LightProbeToVertColourManager,
                     GodExtrusionCameraEffect, GodLightSource, GodOrigin, GodRaysImageEffect, LightingPresetController,
                     DialogLighting, shaders::RenderQueues, ubershader::RenderQueues, pbr::SupportMapPresets,
                     RenderToTexture, AttachToCamera, shaders::ShaderColorCorrection, ubershader::ShaderColorCorrection,
                     ShaderColorCorrection3D, shaders::ShadowProjector, ubershader::ShadowProjector>();
  RegisterComponents<
      LookAt, LowPolyWavesUIElement, TintPalette, AutoTint, PlatformSpecificEnv, NameText, StaticParticles,
      StaticParticleCombiner, ObjectsOnEdges, ThingReplacer, BillboardRotationGrp, BobMotion, ConstantRotator,
      InputRotator, ScaleAnimator, DestroyAfterSeconds, MarkAsPermanent, CommentComponent, TintParticle,
      TriggerChildAnimators, UISlicedSpriteAnchor, UvAnimator, OnDestroyNotify, StaticObject>();
}

}  // namespace lumaro
