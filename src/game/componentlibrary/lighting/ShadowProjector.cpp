#include "game/componentlibrary/lighting/ShadowProjector.h"

#include "engine/app/EngineLog.h"
#include "engine/assets/SceneManager.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Renderer.h"
#include "engine/render/Shader.h"
#include "game/componentlibrary/lighting/ShaderConstantStore.h"

namespace lumaro {

using ShadowConsts = shaders::ShadowProjector::ShaderProperties;

static PropertyId ShadowConst(ShadowConsts property) {
  static const ShaderConstantStore<ShadowConsts> constants;
  return constants.Get(property);
}

static void SwitchKeyword(Material& material, std::string_view keyword, bool on) {
  auto present = std::ranges::find(material.keywords, keyword);
  if (on && present == material.keywords.end()) material.keywords.emplace_back(keyword);
  if (!on && present != material.keywords.end()) material.keywords.erase(present);
}

bool ShadowCamera::TakeCamera(int layers, Color background) {
  projectionCam = GetComponent<Camera>();
  if (!projectionCam) return false;
  projectionCam->cullingMask = layers;
  projectionCam->clear = CameraClear::ColorAndDepth;
  projectionCam->background = background;
  projectionCam->SetAspect(1);
  projectionCam->SetEnabled(true);
  return true;
}

Ref<RenderTexture> ShadowCamera::MakeMap(
    const char* name, int width, int height, int depthBits, TextureFormat format, int samples) const {
  Ref<RenderTexture> map = RenderTexture::Create(std::max(width, 1), std::max(height, 1), depthBits, format, samples);
  map->SetName(name);
  return map;
}

void ShadowCamera::MakeBlurMaterial(const std::string& path) {
  blurMat = nullptr;
  const Ref<Shader> shader = Shader::Find(path);
  if (shader) blurMat = Material::Create(shader);
  else EngineLog::Write(EngineLogKind::Warning, "Could not find shader: " + path);
}

void ShadowCamera::PublishMatrices() {
  if (projectionCam) {
    matProj = projectionCam->ProjectionMatrix();
    matView = projectionCam->WorldToCamera();
  } else {
    EngineLog::Write(EngineLogKind::Warning, "Could not find projection camera");
  }
  const Vec3 place = Placement()->Position();
  Shader::Globals().Set(ShadowConst(ShadowConsts::_ProjectorPosition), Vec4{place.x, place.y, place.z, 0});
  std::vector<Vec4>& columns = Shader::Globals().List(ShadowConst(ShadowConsts::_LightViewProj));
  columns.resize(4);
  for (int column = 0; column < 4; ++column) {
    float sums[4];
    for (int row = 0; row < 4; ++row) {
      sums[row] = column == 3 ? matProj[12 + row] : 0;
      for (int k = 0; k < 3; ++k) sums[row] += matProj[k * 4 + row] * matView.m[k][column];
    }
    columns[column] = {sums[0], sums[1], sums[2], sums[3]};
  }
}

namespace shaders {

TextureFormat ShadowProjector::GetShadowmapFormat() {
  for (TextureFormat format :
       {TextureFormat::R8, TextureFormat::RGB565, TextureFormat::RGBA5551, TextureFormat::RGBA4444})
    if (Graphics::CanRenderTo(format)) return format;
  return TextureFormat::Default;
}

void ShadowProjector::OnEnabled() {
  shadowReplacementShader = Shader::Find(ShadowReplacementShaderPath);
  if (shadowReplacementShader) {
    CreateShadowMapResources();
    CreateBlurResources();
  } else {
    // Not in the engine's log, because the game answers an error there with a restart.
    Logger::ErrorCh("Lighting", 0, Concat("Please include ", ShadowReplacementShaderPath, " in your project"));
    GetComponent<Camera>()->SetEnabled(false);  // otherwise the camera would draw over the picture
  }
}

void ShadowProjector::CreateShadowMapResources() {
  if (!TakeCamera(projectionLayerMask, {0, 0, 0, 0})) return;
  projectionCam->orthographic = lightType == LightType::Directional;
  shadowMapFormat = GetShadowmapFormat();
  shadowTex = MakeMap("Shadow Map", width, height, depthBuffer ? 16 : 0, shadowMapFormat, antiAliasing ? 4 : 1);
  projectionCam->targetTexture = shadowTex;
}

void ShadowProjector::CreateBlurResources() {
  if (shadowQuality == ShadowQuality::Hard) return;
  blurTex = MakeMap("Blurred Shadow Map", width, height, 0, shadowMapFormat, 1);
  MakeBlurMaterial(BlurShaderPath);
}

void ShadowProjector::OnBeforeRender() {
  if (!shadowTex) return;
  shadowTex->DiscardContents();
  projectionCam->targetTexture = shadowTex;
  Shader::SetKeyword(DistanceFadeDefine, distanceFade);
  Shader::Globals().Set(ShadowConst(ShadowConsts::_ShadowIntensity), intensity);
}

void ShadowProjector::SetupBlurMaterial() {
  if (!blurMat) return;
  blurMat->values.Set(ShadowConst(ShadowConsts::_Radius), blurRadius);
  SwitchKeyword(*blurMat, BlurDefine, shadowQuality == ShadowQuality::Soft);
  SwitchKeyword(*blurMat, BlurHighDefine, shadowQuality == ShadowQuality::SuperSoft);
  SwitchKeyword(*blurMat, BorderFilterDefine, filterShadowBorders);
}

void ShadowProjector::OnAfterRender() {
  if (!shadowTex) return;
  if (shadowQuality != ShadowQuality::Hard) {
    if (!blurTex) CreateBlurResources();  // the quality was Hard when the component was enabled
    SetupBlurMaterial();
    blurTex->DiscardContents();
    if (blurMat)
      blurMat->values.Set(
          ShadowConst(ShadowConsts::_InvTexSize),
          Vec4{1 / static_cast<float>(shadowTex->Width()), 1 / static_cast<float>(shadowTex->Height()), 0, 0});
    Graphics::Copy(shadowTex, blurTex, blurMat);
  }
  SetGlobalShaderConstants();
}

void ShadowProjector::SetGlobalShaderConstants() {
  PublishMatrices();
  Shader::Globals().Set(
      ShadowConst(ShadowConsts::_ShadowMap), Ref<Texture>(shadowQuality == ShadowQuality::Hard ? shadowTex : blurTex));
}

void ShadowProjector::OnDisabled() {
  if (projectionCam) projectionCam->SetEnabled(false);
  // No object shows the last shadows any more.
  Shader::Globals().Set(ShadowConst(ShadowConsts::_ShadowIntensity), 0.0f);
  Shader::Globals().Set(ShadowConst(ShadowConsts::_ShadowMap), Ref<Texture>());
  shadowTex = blurTex = nullptr;
  blurMat = nullptr;
}

}  // namespace shaders

namespace ubershader {

int ShadowProjector::ToLayer(int bitmask) {
  constexpr int kLast = 31;
  return bitmask <= 0 ? kLast : std::bit_width(static_cast<unsigned>(bitmask)) - 1;
}

static bool ReceivesShadows(const Renderer& renderer) {
  static const PropertyId projected = Property(shaders::ShadowProjector::ShadowProjectedKeyword);
  return std::ranges::any_of(renderer.SharedMaterials(), [](const Ref<Material>& material) {
    return material && material->program && material->program->Source().name == "Kestrun/Uber Shader" &&
           (material->values.Get<float>(projected) > 0 ||
            std::ranges::find(material->keywords, shaders::ShadowProjector::ShadowProjectedDefine) !=
                material->keywords.end());
  });
}

bool ShadowProjector::HasProjectorsAndReceivers() const {
  const int layer = ToLayer(projectionLayerMask);
  bool casts = false, receives = false;
  for (const Renderer* renderer : FindComponents<Renderer>()) {
    casts = casts || renderer->Owner()->layer == layer;
    receives = receives || ReceivesShadows(*renderer);
    if (casts && receives) return true;
  }
  return false;
}

void ShadowProjector::Initialize() {
  if (!TakeCamera(projectionLayerMask, {1, 1, 1, 1})) return;
  if (!HasProjectorsAndReceivers()) {
    projectionCam->SetEnabled(false);
    return SetEnabled(false);
  }
  shadowReplacementShader = Shader::Find(shadowReplacementShaderPath);
  if (shadowReplacementShader) {
    shadowTex = MakeMap("Shadow Map", width, height, 16, TextureFormat::Default, 4);
    projectionCam->targetTexture = shadowTex;
  } else {
    projectionCam->SetEnabled(false);  // otherwise the camera would draw over the picture
  }
  MakeBlurMaterial(blurShaderPath);
}

void ShadowProjector::OnDisabled() {
  if (projectionCam) projectionCam->SetEnabled(false);
  if (shadowTex) Shader::Globals().Set(ShadowConst(ShadowConsts::_ShadowMap), Ref<Texture>());
  shadowTex = nullptr;
  blurMat = nullptr;
}

void ShadowProjector::OnAfterRender() {
  if (!shadowTex || !Graphics::CanRenderTo(TextureFormat::Default)) return;
  static const PropertyId color = Property("_ShadowColor");
  if (blurMat) {
    blurMat->values.Set(color, shadowColor);
    blurMat->values.Set(ShadowConst(ShadowConsts::_Radius), blurRadius);
    SwitchKeyword(*blurMat, "_BLUR_OFF", shadowQuality == ShadowQuality::Off);
    SwitchKeyword(*blurMat, "_BLUR_LOW", shadowQuality == ShadowQuality::Low);
  }
  PublishMatrices();
  Shader::Globals().Set(ShadowConst(ShadowConsts::_ShadowMap), Ref<Texture>(shadowTex));
}

void ShadowProjector::OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) {
  Graphics::Copy(&source, destination, blurMat);
}

}  // namespace ubershader

}  // namespace lumaro
