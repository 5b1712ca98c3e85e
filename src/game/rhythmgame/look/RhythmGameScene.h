#pragma once
#include "game/rhythmgame/look/background/RhythmGameSceneBG.h"
#include "game/rhythmgame/look/visualizer/LumaroVisualizer.h"

namespace lumaro {

// The root of the scene behind a song: gives all that stands in it the song's services, and passes on how much is going
// on.
class RhythmGameScene final : public LateInjectableEngineBehaviour, public IVisualIntensityChangeListener {
 public:
  void OnCreated() override;
  void OnDestroyed() override;
  void VisualIntensityChanged(int intensityLevel, bool instant) override;

 private:
  void LateInjectStart() override;

  Inject<GameCamera> gameCamera;
  Inject<VisualIntensityChangeNotifier> visualIntensityChangeNotifier;
  Inject<config::GameConfig> gameConfig;

  Ref<lumaro::LumaroVisualizer> LumaroVisualizer;
  Ref<lumaro::RhythmGameSceneBG> RhythmGameSceneBG;

 public:
  using Authored =
      Fields<LateInjectableEngineBehaviour, &RhythmGameScene::LumaroVisualizer, &RhythmGameScene::RhythmGameSceneBG>;
};

}  // namespace lumaro
