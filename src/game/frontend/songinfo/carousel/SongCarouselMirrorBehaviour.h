#pragma once
#include "engine/scene/SceneObject.h"
#include "game/frontend/songinfo/carousel/SongCarouselModel.h"

namespace lumaro {

class ProgressBar;
class SmoothSwitchSongElement;
class SongBackgroundElement;

// Shows the song that another carousel is playing, and how much of its time has passed.
class SongCarouselMirrorBehaviour final : public Component {
 public:
  void OnInjected() override;
  void OnEnabled() override { isStale = true; }
  void OnUpdate() override;

 private:
  void Show(config::BeatmapTemplate& beatmap, bool instant);

  Inject<SongCarouselModel> model;
  Inject<Signal<SongCarouselInitialiseMusicEvent>> initialiseMusic;
  Ref<SmoothSwitchSongElement> tile;
  Ref<ProgressBar> timeProgressElement;
  Ref<SongBackgroundElement> songBackgroundElement;  // can be null
  float animateBackgroundGradientDuration = 0.5f;    // seconds
  bool setupViewOnInitialiseBeatmap = false;         // true: shows the song even before its music plays
  Ptr<config::BeatmapTemplate> followed;
  bool isStale = true;

 public:
  using Self = SongCarouselMirrorBehaviour;
  using Authored = Fields<Component, &Self::tile, &Self::timeProgressElement, &Self::songBackgroundElement,
                          &Self::animateBackgroundGradientDuration, &Self::setupViewOnInitialiseBeatmap>;
};

}  // namespace lumaro
