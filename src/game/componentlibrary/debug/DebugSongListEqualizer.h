#pragma once
#include "engine/scene/RectTransform.h"
#include "game/rhythmgame/music/IMusicEQController.h"

namespace lumaro {

// Shows the current values of the music equaliser as bars.
class DebugSongListEqualizer final : public Component, public IMusicEQChangeListener {
 public:
  int numBars = 32;  // a change takes effect in the next frame; a negative number gives no bars

  void MusicEQChanged(std::span<const float> values) override;
  void OnInjected() override { RecreateEQ(); }
  void OnUpdate() override;
  void OnDestroyed() override { Cleanup(); }
  const std::vector<Ref<RectTransform>>& Bars() const { return bars; }

 private:
  void RecreateEQ();
  void Cleanup();

  Inject<IMusicEQController> musicEQController;

  Ref<RectTransform> barTemplate, barContainer;  // a full bar is as high as barContainer

  int numBarsCreated = -1;
  float maxBarHeight = 0;
  std::vector<Ref<RectTransform>> bars;

 public:
  using Self = DebugSongListEqualizer;
  using Authored = Fields<Component, &Self::barTemplate, &Self::barContainer, &Self::numBars>;
};

}  // namespace lumaro
