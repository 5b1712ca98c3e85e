#pragma once
#include "engine/scene/SceneObject.h"
#include "game/frontend/carousel/SongCarouselModel.h"

namespace lumaro {

class ProgressBar;
class SmoothSwitchSongElement;

// Shows the song that a carousel elsewhere plays, and how much of its turn has passed.
class SongCarouselMirrorBehaviour final : public Component {
 public:
  void OnInjected() override;
  void OnEnabled() override { isStale = true; }
  void OnUpdate() override;

 private:
  Inject<SongCarouselModel> model;
  Inject<Signal<SongCarouselInitialiseMusicEvent>> initialiseMusic;
  Ref<SmoothSwitchSongElement> tile;
  Ref<ProgressBar> timeProgressElement;
  bool setupViewOnInitialiseBeatmap = false;  // also a song that is not heard yet
  Ptr<config::BeatmapTemplate> followed;
  bool isStale = true;

 public:
  using Self = SongCarouselMirrorBehaviour;
  using Authored = Fields<Component, &Self::tile, &Self::timeProgressElement, &Self::setupViewOnInitialiseBeatmap>;
};

}  // namespace lumaro
