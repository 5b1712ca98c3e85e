#pragma once
#include "engine/scene/SceneObject.h"
#include "game/app/IDiUpdater.h"

namespace lumaro {

class AnimSequencer;

// One clock for all idle animations, so that what pulses on a screen pulses together.
class UITimers final : public Object, public IUpdatableBehaviour {
 public:
  float GlobalTimer = 0;  // seconds of the game
  void Update() override;
  void OnInjected() override { updater->AddUpdatable(this); }

 private:
  Inject<IDiUpdater> updater;
};

// Keeps a looping animation at that clock's time while it runs, whenever it was started.
class FlowMotionUITimerSetter final : public Component {
 public:
  void OnInjected() override;
  void OnLateUpdate() override;

 private:
  Inject<UITimers> timers;
  Ref<AnimSequencer> target;
  bool sequenceRunning = false;

 public:
  using Authored = Fields<Component, &FlowMotionUITimerSetter::target>;
};

}  // namespace lumaro
