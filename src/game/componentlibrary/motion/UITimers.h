#pragma once
#include "engine/scene/SceneObject.h"
#include "game/app/IDiUpdater.h"

namespace lumaro {

class AnimSequencer;

// A common clock for idle animations. It keeps the animations on a screen in sync.
class UITimers final : public Object, public IUpdatableBehaviour {
 public:
  float GlobalTimer = 0;  // seconds of game time
  void Update() override;
  void OnInjected() override { updater->AddUpdatable(this); }

 private:
  Inject<IDiUpdater> updater;
};

// Keeps a looping animation in sync with UITimers, no matter when it started.
class FlowMotionUITimerSetter final : public Component {
 public:
  void HandleSequenceStart();
  void HandleSequenceEnd();

  void OnInjected() override;
  void OnLateUpdate() override;

 private:
  void ApplyTime();

  Inject<UITimers> timers;
  Ref<AnimSequencer> target;
  bool sequenceRunning = false;

 public:
  using Authored = Fields<Component, &FlowMotionUITimerSetter::target>;
};

}  // namespace lumaro
