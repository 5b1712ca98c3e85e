#include "game/rhythmgame/hud/RhythmGameHUDArtwork.h"

#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Shader.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "game/config/values/SongExtensions.h"
#include "model/config/songs.h"

namespace lumaro {

Task<> RhythmGameHUDArtwork::Setup(Ptr<config::SongTemplate> song) {
  Cleanup();
  songTemplate = song;
  if (!song || !song->CoverArtAsset() || !drovikAssetLoader) co_return;
  auto show = [this, song](LoadResult result) { LoadArtworkCallback(*song, result); };
  co_await drovikAssetLoader->LoadObjectAsyncCoroutine<Sprite>(song->CoverArtAsset(), {this, show});
}

void RhythmGameHUDArtwork::Cleanup() {
  if (rawImage) rawImage->SetEnabled(false);
  if (blurImage) Destroy(std::exchange(blurImage, nullptr));
  songTemplate = nullptr;
}

// Uses the cover only to draw the blurred picture and then releases it, because its asset bundle can be closed.
void RhythmGameHUDArtwork::LoadArtworkCallback(const config::SongTemplate& song, const LoadResult& result) {
  if (result.IsError()) return;
  const bool isStillWanted = songTemplate && songTemplate->id == song.id;
  if (isStillWanted) BuildArtworkImage(result.Object->Object()->picture);
  result.Object->Dispose();
}

void RhythmGameHUDArtwork::BuildArtworkImage(const Ref<Texture>& cover) {
  Ref<RenderTexture> drawn = RenderTexture::Temporary(imageDimension, imageDimension);
  Ref<RenderTexture> next = RenderTexture::Temporary(imageDimension, imageDimension);
  Graphics::Copy(cover, drawn);
  const std::vector<Ref<Material>> passes = Passes();
  for (const Ref<Material>& pass : passes) {
    Graphics::Copy(drawn, next, pass);
    std::swap(drawn, next);
  }
  blurImage = RenderTextureToTexture(drawn);
  RenderTexture::ReleaseTemporary(drawn);
  RenderTexture::ReleaseTemporary(next);
  // The song does not need these shaders again.
  for (const Ref<Material>& pass : passes) pass->program->ReleasePrograms();

  if (rawImage) {
    rawImage->SetPicture(blurImage);
    rawImage->SetTint(GetColorForTintSource(artworkImageTintSource).value_or(Color{1, 1, 1, 1}));
    rawImage->SetEnabled(true);
  }
  if (std::optional<Color> tint = GetColorForTintSource(artworkOverlayImageTintSource); tint && artworkOverlayImage)
    artworkOverlayImage->SetTint({tint->r, tint->g, tint->b, artworkOverlayImage->Tint().a});
}

std::vector<Ref<Material>> RhythmGameHUDArtwork::Passes() const {
  std::vector<Ref<Material>> passes = artworkPreBlurMaterials;
  if (Ref<Shader> blurShader = Shader::Find(blurSettings.BlurShaderName)) {
    Ref<Material> blur = Material::Create(blurShader);
    blur->values.Set(Property(blurSettings.RadiusParameter), blurSettings.BlurRadius);
    passes.insert(passes.end(), static_cast<std::size_t>(blurSettings.BlurPasses), blur);
  }
  passes.insert(passes.end(), artworkPostBlurMaterials.begin(), artworkPostBlurMaterials.end());
  std::erase_if(passes, [](const Ref<Material>& pass) { return !pass; });
  return passes;
}

// Copies the picture into memory. An Android phone can delete textures on its graphics chip while the app is in the
// background.
Ref<Texture2D> RhythmGameHUDArtwork::RenderTextureToTexture(const Ref<RenderTexture>& renderTexture) const {
  Ref<Texture2D> picture = Texture2D::Create(imageDimension, imageDimension);
  const Ref<RenderTexture> before = Graphics::ActiveTarget();
  const auto side = static_cast<float>(imageDimension);
  Graphics::SetActiveTarget(renderTexture);
  Graphics::ReadPixels(*picture, {0, 0, side, side});
  Graphics::SetActiveTarget(before);
  picture->Apply();
  return picture;
}

std::optional<Color> RhythmGameHUDArtwork::GetColorForTintSource(eTintSource tintSource) const {
  if (tintSource == eTintSource::SongBaseColor) return SongExtensions::GetBaseColor(songTemplate.get());
  if (tintSource == eTintSource::SongDarkColor) return SongExtensions::GetDarkColor(songTemplate.get());
  return {};
}

}  // namespace lumaro
