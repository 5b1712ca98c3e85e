#pragma once
#include "game/frontend/songinfo/SongInfoElement.h"

namespace lumaro {

// On a song's loading screen: the song's start tells it which chart is coming.
class LoadingScreenSongComponent final : public Component {
 public:
  void SetupForSong(const config::BeatmapTemplate& beatmapTemplate) {
    if (songInfoElement) songInfoElement->Setup(beatmapTemplate);
  }

 private:
  Ref<SongInfoElement> songInfoElement;

 public:
  using Authored = Fields<Component, &LoadingScreenSongComponent::songInfoElement>;
};

}  // namespace lumaro
