#pragma once
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/ShaderReplacement.h"
#include "engine/render/Texture.h"

namespace lumaro {

// The common part of the two ShadowProjector classes. They draw shadows: a camera at the light source draws only the
// objects that cast shadows. Shaders then read that picture to find out what is in the shadow.
class ShadowCamera : public Component, public ICameraEffect, public IShaderReplacement {
 public:
  using Needs = Camera;
  static constexpr const char* ShadowReplacementShaderPath = "Hidden/ShadowProjector/ShadowReplacement";
  static constexpr const char* BlurShaderPath = "Hidden/ShadowProjector/ShadowBlur";
  static constexpr const char* ProjectorReplacementTag = "ShadowProjector";

  const Ref<Shader>& Replacement() const override { return shadowReplacementShader; }
  std::string_view ReplacedTag() const override { return ProjectorReplacementTag; }

 protected:
  bool TakeCamera(int layers, Color background);  // sets up the camera of its own object; false when there is none
  Ref<RenderTexture> MakeMap(const char* name, int width, int height, int depthBits, TextureFormat format,
                             int samples) const;
  void MakeBlurMaterial(const std::string& shader);
  void PublishMatrices();

  Ref<Camera> projectionCam;
  Ref<RenderTexture> shadowTex;
  Ref<Material> blurMat;
  Ref<Shader> shadowReplacementShader;
  std::array<float, 16> matProj{};  // column by column
  Matrix matView;

 public:
  using Authored = Fields<Component>;
};

namespace shaders {

class ShadowProjector final : public ShadowCamera {
 public:
  enum class ShadowQuality { Hard, Soft, SuperSoft };
  enum class ShaderProperties {
    _ShadowIntensity,
    _Radius,
    _ProjectorPosition,
    _ShadowMap,
    _LightViewProj,
    _InvTexSize
  };
  static constexpr const char
      *ShadowProjectedKeyword = "_ShadowsProjected",
      *ShadowProjectedDefine = "SHADOWS_PROJECTED", *BlurDefine = "_BLUR", *BlurHighDefine = "_BLUR_HIGH",
      *BorderFilterDefine = "_BORDER_FILTER", *DistanceFadeDefine = "_DISTANCE_FADE";

  int projectionLayerMask = 0;  // one bit for each layer that casts shadows
  int width = 64, height = 64;
  float intensity = 1;
  bool distanceFade = true, filterShadowBorders = true;
  bool antiAliasing = false, depthBuffer = false;
  float blurRadius = 1.5f;
  LightType lightType = LightType::Directional;

  ShadowQuality Quality() const { return shadowQuality; }
  void SetQuality(ShadowQuality quality) { shadowQuality = quality; }
  static TextureFormat GetShadowmapFormat();  // the smallest format that the device can draw into

  void OnEnabled() override;
  void OnDisabled() override;
  void OnBeforeRender() override;
  void OnAfterRender() override;

 private:
  void CreateShadowMapResources();
  void CreateBlurResources();
  void SetupBlurMaterial();
  void SetGlobalShaderConstants();

  ShadowQuality shadowQuality = ShadowQuality::Soft;
  Ref<RenderTexture> blurTex;
  TextureFormat shadowMapFormat = TextureFormat::Default;

 public:
  using Self = ShadowProjector;
  using Authored =
      Fields<ShadowCamera, &Self::projectionLayerMask, &Self::width, &Self::height, &Self::intensity,
             &Self::distanceFade, &Self::filterShadowBorders, &Self::shadowQuality, &Self::antiAliasing,
             &Self::blurRadius, &Self::depthBuffer, &Self::lightType>;
};

}  // namespace shaders

namespace ubershader {

// Its shadow can have a colour. It does nothing in a scene without objects that cast or receive shadows.
class ShadowProjector final : public ShadowCamera {
 public:
  enum class ShadowQuality { Off, Low };

  int projectionLayerMask = 0;
  int width = 128, height = 128;
  ShadowQuality shadowQuality = ShadowQuality::Low;
  float blurRadius = 0.01f;
  Color shadowColor{0, 0, 0, 1};
  std::vector<Ref<SceneObject>> ProjectionReceivers;
  std::string blurShaderPath = BlurShaderPath, shadowReplacementShaderPath = ShadowReplacementShaderPath;

  void Initialize();
  bool HasProjectorsAndReceivers() const;
  static int ToLayer(int bitmask);  // the highest layer of the mask

  void OnEnabled() override { Initialize(); }
  void OnDisabled() override;
  void OnAfterRender() override;
  bool ChangesImage() const override { return bool(blurMat); }
  void OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) override;

  using Self = ShadowProjector;
  using Authored =
      Fields<ShadowCamera, &Self::projectionLayerMask, &Self::width, &Self::height, &Self::shadowQuality,
             &Self::blurRadius, &Self::shadowColor, &Self::ProjectionReceivers, &Self::blurShaderPath,
             &Self::shadowReplacementShaderPath>;
};

}  // namespace ubershader

}  // namespace lumaro
