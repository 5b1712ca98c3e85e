#pragma once
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"

namespace lumaro {

// A held note that changes lanes. It ends when the finger is lifted, or at its end.
class SwitchHoldInteraction final : public BaseSwitchHoldInteraction {
 public:
  void TickLogic(double songTime) override;
  void OnTouchEnd(TouchInput* touch, double songTime) override;

  double AutoEndTime() const { return info.EndExecuteTime; }

 private:
  void HandleTouchEnd(double songTime, bool forcedEnd);
};

}  // namespace lumaro
