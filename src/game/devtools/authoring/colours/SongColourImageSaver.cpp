/*
 * Draws the songs one after another with a camera and writes each drawing to a PNG file.
 * SaveAllSongs is a coroutine that lets ShowSong fill the canvas and wait for the cover before
 * SaveSong reads the pixels. The loader's callback and the waiting loop communicate through
 * isCoverLoaded, so only one song can be in progress at a time.
 */
#include "game/devtools/authoring/colours/SongColourImageSaver.h"

#include <filesystem>

#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/render/Graphics.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Texture2D.h"
#include "game/config/values/SongExtensions.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/shapes/GradientCore.h"

namespace lumaro {

static constexpr int kPictureSize = 1024;  // pixels
// frames; after that the picture shows a placeholder instead of the cover.
static constexpr int kLongestWaitForCover = 600;

std::string SongColourImageSaver::Folder() { return Application::PersistentDataPath() + "/SongColours"; }

// Separators in a label would lead to another folder, so "../../kites" becomes ".._.._kites.png".
// Labels that differ only in these characters share a file name.
std::string SongColourImageSaver::FileNameOf(const config::SongTemplate& song) {
  std::string name = song.idLabel;
  std::ranges::replace_if(name, [](char letter) { return letter == '/' || letter == '\\' || letter == '\0'; }, '_');
  return name + ".png";
}

Task<> SongColourImageSaver::SaveAllSongs() {
  std::filesystem::create_directories(Folder());
  cam->targetTexture = RenderTexture::Create(kPictureSize, kPictureSize, 24);
  for (std::size_t i = 0; i < songConfig->Songs.size(); ++i) {
    const Ptr<config::SongTemplate> song(&songConfig->Songs[i]);
    if (!song->CoverArtAsset()) continue;
    co_await ShowSong(song);
    SaveSong(*song, Folder());
  }
  Logger::LogCh("Songs", "Saved the colours of the songs in ", Folder());
  // This must stay the last step, because it removes the object that owns the camera and this
  // component.
  Destroy(Owner());
}

Task<> SongColourImageSaver::ShowSong(Ptr<config::SongTemplate> song) {
  gradientCore->SetGradient(SongExtensions::GetColorGradient(song.get()));
  songInfoElement->Setup(*song, /*variant=*/nullptr);
  // Reset before the request: the loader may report while the request is being made, and a later
  // reset would lose that report.
  isCoverLoaded = false;
  songAssetLoader->RequestSongArtwork(song, this, /*notifyImmediately=*/true);
  for (int frame = 0; frame < kLongestWaitForCover && !isCoverLoaded; ++frame) co_await NextFrame();
  // SongArtworkLoadUpdate does not check which song a report is for, so a late cover of this song
  // could otherwise end the wait for the next one.
  songAssetLoader->StopCaringAboutSongArtwork(song.get(), this);
  co_await NextFrame();  // this frame applies the layout
  co_await EndOfFrame();
}

void SongColourImageSaver::SongArtworkLoadUpdate(SongArtworkLoadState loadState, const SongArtworkLoadData&) {
  isCoverLoaded = loadState == SongArtworkLoadState::ArtworkLoaded;
}

void SongColourImageSaver::SaveSong(const config::SongTemplate& song, const std::string& folder) {
  // The active target is shared, so it is put back once the pixels have been read from the
  // camera's texture.
  const Ref<RenderTexture> before = Graphics::ActiveTarget();
  cam->Render();
  Graphics::SetActiveTarget(cam->targetTexture);
  const Ref<Texture2D> picture = Texture2D::Create(cam->PixelWidth(), cam->PixelHeight());
  Graphics::ReadPixels(*picture, {0, 0, static_cast<float>(cam->PixelWidth()), static_cast<float>(cam->PixelHeight())});
  Graphics::SetActiveTarget(before);
  WriteFile(folder + "/" + FileNameOf(song), picture->EncodePng());
}

}  // namespace lumaro
