#pragma once
#include "game/rhythmgame/surroundings/visualizer/LumaroVisualizer.h"

namespace lumaro {

class GameCamera;

// The root of the scene behind a song, in the template song_behind. It places the visualiser at the circle of the score
// and passes the visual intensity on to it.
class RhythmGameScene final : public LateInjectableEngineBehaviour, public IVisualIntensityChangeListener {
 public:
  void VisualIntensityChanged(int intensityLevel, bool instant) override;

 private:
  void LateInjectStart() override;

  Inject<GameCamera> gameCamera;
  Inject<VisualIntensityChangeNotifier> visualIntensityChangeNotifier;
  Inject<config::GameConfig> gameConfig;

  Ref<lumaro::LumaroVisualizer> LumaroVisualizer;

 public:
  using Authored = Fields<LateInjectableEngineBehaviour, &RhythmGameScene::LumaroVisualizer>;
};

}  // namespace lumaro
