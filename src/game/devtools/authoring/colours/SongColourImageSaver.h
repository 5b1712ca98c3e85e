#pragma once
#include "core/tasks/TaskRunner.h"
#include "engine/render/Camera.h"
#include "game/assets/streaming/SongAssetLoader.h"
#include "model/songconfig.h"

namespace lumaro {

class GradientCore;
class SongInfoElement;

// Saves a picture in the song's colours for each song that has a cover. The files are SongColours/LABEL.png in the data
// folder. Saving begins when the component starts, and removes its object at the end. It needs a display. Template:
// devtools/SongColours.
class SongColourImageSaver final : public Component, public iSongArtworkLoadListener {
 public:
  static std::string Folder();
  static std::string FileNameOf(const config::SongTemplate& song);

  void SongArtworkLoadUpdate(SongArtworkLoadState loadState, const SongArtworkLoadData& loadData) override;
  void OnStarted() override { coroutineRunner->StartCoroutine(SaveAllSongs()); }

 private:
  Task<> SaveAllSongs();
  Task<> ShowSong(Ptr<config::SongTemplate> song);
  void SaveSong(const config::SongTemplate& song, const std::string& folder);

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<SongAssetLoader> songAssetLoader;
  Inject<songconfig::SongConfig> songConfig;
  Ref<Camera> cam;  // draws this object's canvas into its target texture
  Ref<GradientCore> gradientCore;
  Ref<SongInfoElement> songInfoElement;
  bool isCoverLoaded = false;

 public:
  using Self = SongColourImageSaver;
  using Authored = Fields<Component, &Self::cam, &Self::gradientCore, &Self::songInfoElement>;
};

}  // namespace lumaro
