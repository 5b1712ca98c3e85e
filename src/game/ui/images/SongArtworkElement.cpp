#include "game/ui/images/SongArtworkElement.h"

#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "game/assets/AssetKind.h"
#include "model/config/songs.h"

namespace lumaro {

void SongArtworkElement::OnStarted() {
  isStarted = true;
  ActivateImage();
}

void SongArtworkElement::Setup(const Ptr<config::SongTemplate>& song, Callback<> callback) {
  if (isListening && song == songTemplate && !callback) return;  // loading it again would show the placeholder
  onLoaded = std::move(callback);
  CleanupArtwork();
  songTemplate = song;
  if (isStarted) ActivateImage();
}

void SongArtworkElement::ActivateImage() {
  if (!songTemplate || !songAssetLoader) return;
  CleanupArtwork();  // removes the listener, so that it is not added twice
  isListening = true;
  songAssetLoader->RequestSongArtwork(songTemplate, this, /*notifyImmediately=*/true);
  hadToWait = !isLoaded;
}

void SongArtworkElement::CleanupArtwork() {
  isListening = isLoaded = hadToWait = false;
  if (songTemplate && songAssetLoader) songAssetLoader->StopCaringAboutSongArtwork(songTemplate.get(), this);
}

void SongArtworkElement::SongArtworkLoadUpdate(SongArtworkLoadState loadState, const SongArtworkLoadData& loadData) {
  if (!songTemplate || loadData.SongTemplate->id != songTemplate->id) return;
  isLoaded = loadState == SongArtworkLoadState::ArtworkLoaded;
  if (cover) cover->Show(TextureOf(loadData.Artwork), /*lightsUp=*/isLoaded && hadToWait);
  if (artworkImage && artworkImage->Picture() != loadData.Artwork) artworkImage->SetPicture(loadData.Artwork);
  if (Callback<> told = std::exchange(onLoaded, {})) told();
}

}  // namespace lumaro
