#pragma once
#include "engine/ui/RawImage.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/ui/blur/InternalFlowBgBlur.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

// The song's cover behind the score, blurred and tinted. It is created once while the song loads. If the cover cannot
// be loaded, nothing is shown.
class RhythmGameHUDArtwork final : public Component {
 public:
  enum class eTintSource { None, SongBaseColor, SongDarkColor };

  Task<> Setup(Ptr<config::SongTemplate> song);  // null: no picture
  void Cleanup();
  void OnCreated() override { Cleanup(); }
  void OnDestroyed() override { Cleanup(); }

 private:
  using LoadResult = ObjectLoadResult<DrovikAssetObjectWrapper<Sprite>>;
  void LoadArtworkCallback(const config::SongTemplate& song, const LoadResult& result);
  void BuildArtworkImage(const Ref<Texture>& cover);
  std::vector<Ref<Material>> Passes() const;
  Ref<Texture2D> RenderTextureToTexture(const Ref<RenderTexture>& renderTexture) const;
  std::optional<Color> GetColorForTintSource(eTintSource tintSource) const;

  Ref<RawImage> rawImage;
  int imageDimension = 256;  // pixels
  std::vector<Ref<Material>> artworkPreBlurMaterials, artworkPostBlurMaterials;
  eTintSource artworkImageTintSource = eTintSource::None, artworkOverlayImageTintSource = eTintSource::None;
  Ref<Graphic> artworkOverlayImage;  // can be null
  FlowBgBlurSettings blurSettings;   // by default the same as behind dialogs

  Inject<DrovikAssetLoader> drovikAssetLoader{optional};
  Ptr<config::SongTemplate> songTemplate;
  Ref<Texture2D> blurImage;

 public:
  using Authored =
      Fields<Component, &RhythmGameHUDArtwork::rawImage, &RhythmGameHUDArtwork::imageDimension,
             &RhythmGameHUDArtwork::artworkPreBlurMaterials, &RhythmGameHUDArtwork::artworkPostBlurMaterials,
             &RhythmGameHUDArtwork::artworkImageTintSource, &RhythmGameHUDArtwork::artworkOverlayImageTintSource,
             &RhythmGameHUDArtwork::artworkOverlayImage, &RhythmGameHUDArtwork::blurSettings>;
};

}  // namespace lumaro
