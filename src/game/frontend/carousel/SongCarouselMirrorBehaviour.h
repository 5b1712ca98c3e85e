#pragma once
#include "engine/scene/SceneObject.h"
#include "game/frontend/carousel/SongCarouselModel.h"

namespace lumaro {

class ProgressBar;
class SmoothSwitchSongElement;
class SongBackgroundElement;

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
  Ref<SongBackgroundElement> songBackgroundElement;  // may be missing
  float animateBackgroundGradientDuration = 0.5f;    // seconds
  bool setupViewOnInitialiseBeatmap = false;         // also a song that is not heard yet
  Ptr<config::BeatmapTemplate> followed;
  bool isStale = true;

 public:
  using Self = SongCarouselMirrorBehaviour;
  using Authored = Fields<Component, &Self::tile, &Self::timeProgressElement, &Self::songBackgroundElement,
                          &Self::animateBackgroundGradientDuration, &Self::setupViewOnInitialiseBeatmap>;
};

}  // namespace lumaro
