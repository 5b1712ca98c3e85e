#pragma once
#include "game/assets/streaming/SongAssetLoader.h"
#include "game/ui/widgets/Cover.h"

namespace lumaro {

// Shows the cover of a song, and a placeholder until the cover is loaded.
class SongArtworkElement final : public Component, public iSongArtworkLoadListener {
 public:
  void Setup(const Ptr<config::SongTemplate>& song, Callback<> onLoaded = {});
  void ActivateImage();
  void CleanupArtwork();
  const Ref<Image>& ArtworkImage() const { return artworkImage; }
  bool IsLoaded() const { return isLoaded; }  // false while the placeholder is shown

  void SongArtworkLoadUpdate(SongArtworkLoadState loadState, const SongArtworkLoadData& loadData) override;
  void OnStarted() override;
  void OnDestroyed() override { CleanupArtwork(); }

 private:
  Inject<SongAssetLoader> songAssetLoader{optional};
  Ref<Image> artworkImage;
  Ref<Cover> cover;  // used instead of the sprite's image; it has the theme's round corners
  Ptr<config::SongTemplate> songTemplate;
  Callback<> onLoaded;
  bool isStarted = false, isListening = false, isLoaded = false;
  bool hadToWait = false;  // the cover was not in memory, so that the player saw the placeholder first

 public:
  using Authored = Fields<Component, &SongArtworkElement::artworkImage, &SongArtworkElement::cover>;
};

}  // namespace lumaro
