#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace lumaro {

class InteractionLocker;

// The pace of a show that the player only watches. A touch hurries all that moves, until the show next waits for him.
//   co_await tempo->Run(ScaleTo(box, large, 0.3f)).Wait();
class OpeningTempo final : public Component {
 public:
  Tween Run(Tween tween);
  Task<> Pause(float seconds);
  Task<> WaitForPlayer(Completion<> answer);  // he may touch meanwhile, although the show holds the lock
  void SetSkipEnabled(bool enabled);          // false: touches do not hurry the show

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
