#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace lumaro {

class InteractionLocker;

// Lets the player skip parts of the box opening. A touch skips the animations and pauses of the current stage. The next
// stage is shown, unless the player touches the screen again.
//   co_await tempo->Run(ScaleTo(box, large, 0.3f)).Wait();
class OpeningTempo final : public Component {
 public:
  Tween Run(Tween tween);
  Task<> Pause(float seconds);
  void BeginStage() { isSkipping = false; }
  Task<> WaitForPlayer(Completion<> answer);  // lifts the interaction lock, so that the player can answer
  void SetSkipEnabled(bool enabled);          // also begins a stage; false: touches skip nothing

  void OnUpdate() override;
  void OnDisabled() override;

 private:
  Inject<InteractionLocker> interactionLocker;
  std::vector<Tween> running;
  bool waitsForPlayer = false;
  bool skipEnabled = true, isSkipping = false;
};

}  // namespace lumaro
