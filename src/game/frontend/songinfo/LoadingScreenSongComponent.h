#pragma once
#include "game/frontend/songinfo/SongInfoElement.h"

namespace lumaro {

// Shows the song on the loading screen before a song.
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
