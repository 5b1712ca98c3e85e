#pragma once
#include "engine/render/AnimationCurve.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"

namespace lumaro {

// Changes the picture of a camera: it corrects the colours with one curve per channel and darkens the corners.
class PostEffects final : public Component, public ICameraEffect {
 public:
  static constexpr int CurveTexturesize = 256;
  static inline bool EnabledByDeviceScaling = true;

  void UseShader(const Ref<Shader>& shader);
  // A curve without keys changes nothing.
  void SetCurves(AnimationCurve red, AnimationCurve green, AnimationCurve blue);
  // Uses a colour table that was made elsewhere, until the curves change again. BuildCorrectionTexture describes it.
  void SetTexture(const Ref<Texture>& tex);
  void OnStarted() override;
  void OnEnabled() override {
    if (!EnabledByDeviceScaling) SetEnabled(false);
  }
  void OnLateUpdate() override {
    if (std::exchange(isTextureOutdated, false)) BuildCorrectionTexture();
  }
  bool ChangesImage() const override { return CorrectMaterial && curveTexture; }
  void OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) override;

 private:
  void BuildCorrectionTexture();

  Ref<Shader> CorrectShader2D;
  AnimationCurve Red, Green, Blue;  // from 0 to 1
  Ref<Texture> VignetteImage;
  Ref<Material> CorrectMaterial;
  Ref<Texture> curveTexture;
  bool isTextureOutdated = false;

 public:
  using Authored = Fields<Component, &PostEffects::CorrectShader2D, &PostEffects::Red, &PostEffects::Green,
                          &PostEffects::Blue, &PostEffects::VignetteImage>;
};

// Draws the picture of a camera with another shader.
class OverlayEffect final : public Component, public ICameraEffect {
 public:
  static inline bool EnabledByDeviceScaling = true;
  void OnStarted() override {
    if (Shader) material = engine::Material::Create(Shader);
  }
  void OnEnabled() override {
    if (!EnabledByDeviceScaling) SetEnabled(false);
  }
  const Ref<engine::Material>& Material() const { return material; }  // for the values of its shader; null without one
  bool ChangesImage() const override { return static_cast<bool>(material); }
  void OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) override;

 private:
  Ref<engine::Shader> Shader;
  Ref<engine::Material> material;

 public:
  using Authored = Fields<Component, &OverlayEffect::Shader>;
};

}  // namespace lumaro
