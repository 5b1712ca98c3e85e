#pragma once
#include "engine/ui/RawImage.h"
#include "game/assets/streaming/SongAssetLoader.h"

namespace lumaro {

// The cover of a song. Until it has come, a picture stands for it.
class SongArtworkElement final : public Component, public iSongArtworkLoadListener {
 public:
  void Setup(const Ptr<config::SongTemplate>& song, Callback<> onLoaded = {});
  void ActivateImage();
  void CleanupArtwork();
  const Ref<Image>& ArtworkImage() const { return artworkImage; }

  void SongArtworkLoadUpdate(SongArtworkLoadState loadState, const SongArtworkLoadData& loadData) override;
  void OnStarted() override;
  void OnDestroyed() override { CleanupArtwork(); }

 private:
  Inject<SongAssetLoader> songAssetLoader{optional};
  Ref<Image> artworkImage;
  Ref<RawImage> cover;  // instead, with the corners of the theme
  Ptr<config::SongTemplate> songTemplate;
  Callback<> onLoaded;
  bool isStarted = false;

 public:
  using Authored = Fields<Component, &SongArtworkElement::artworkImage, &SongArtworkElement::cover>;
};

}  // namespace lumaro
