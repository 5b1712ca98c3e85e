#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace lumaro {

class InteractionLocker;

// Controls the speed of the box opening. A touch makes all its animations faster, until the next WaitForPlayer().
//   co_await tempo->Run(ScaleTo(box, large, 0.3f)).Wait();
class OpeningTempo final : public Component {
 public:
  Tween Run(Tween tween);
  Task<> Pause(float seconds);
  Task<> WaitForPlayer(Completion<> answer);  // lifts the interaction lock, so that the player can answer
  void SetSkipEnabled(bool enabled);          // false: touches do not change the speed

  void OnUpdate() override;
  void OnDisabled() override;

 private:
  void SetSpeed(float factor);

  Inject<InteractionLocker> interactionLocker;
  std::vector<Tween> running;
  float speed = 1;
  bool waitsForPlayer = false;
  bool skipEnabled = true;
};

}  // namespace lumaro
