#include "game/componentlibrary/song/PostEffects.h"

#include "engine/render/Graphics.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

void PostEffects::OnStarted() { UseShader(CorrectShader2D); }

void PostEffects::UseShader(const Ref<Shader>& shader) {
  CorrectShader2D = shader;
  CorrectMaterial = shader ? Material::Create(shader) : nullptr;
  SetCurves(Red, Green, Blue);
}

void PostEffects::SetCurves(AnimationCurve red, AnimationCurve green, AnimationCurve blue) {
  const AnimationCurve unchanged{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
  auto orUnchanged = [&](AnimationCurve& curve) { return curve.keys.empty() ? unchanged : std::move(curve); };
  Red = orUnchanged(red);
  Green = orUnchanged(green);
  Blue = orUnchanged(blue);
  isTextureOutdated = true;
}

// Runs once for all changes of a frame. The texture stores red and blue along its rows, and green from row to row.
void PostEffects::BuildCorrectionTexture() {
  const Ref<Texture2D> table = Texture2D::Create(CurveTexturesize, CurveTexturesize);
  auto channel = [](const AnimationCurve& curve, int at) {
    return static_cast<std::uint32_t>(
        std::lround(std::clamp(curve.Evaluate(static_cast<float>(at) / (CurveTexturesize - 1)), 0.0f, 1.0f) * 255));
  };
  std::vector<std::uint32_t> redAndBlue, green;
  for (int i = 0; i < CurveTexturesize; ++i) {
    redAndBlue.push_back(channel(Red, i) | channel(Blue, i) << 16 | 0xff000000);
    green.push_back(channel(Green, i) << 8);
  }
  std::span<std::uint32_t> pixels = table->Pixels();
  for (int y = 0; y < CurveTexturesize; ++y)
    for (int x = 0; x < CurveTexturesize; ++x) pixels[x + y * CurveTexturesize] = redAndBlue[x] | green[y];
  table->Apply();
  SetTexture(table);
}

void PostEffects::SetTexture(const Ref<Texture>& tex) {
  isTextureOutdated = false;
  curveTexture = tex;
  curveTexture->filter = TextureFilter::Point;
  curveTexture->wrap = TextureWrap::Clamp;
  if (!CorrectMaterial) return;
  CorrectMaterial->values.Set(Property("_CurveTex"), curveTexture);
  if (VignetteImage) CorrectMaterial->values.Set(Property("_VignetteTex"), VignetteImage);
}

void PostEffects::OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) {
  Graphics::Copy(Ref<Texture>(&source), destination, CorrectMaterial);
}
void OverlayEffect::OnRenderImage(RenderTexture& source, const Ref<RenderTexture>& destination) {
  Graphics::Copy(Ref<Texture>(&source), destination, material);
}

}  // namespace lumaro
