#pragma once
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"
#include "game/rhythmgame/notes/ClosingFlick.h"

namespace lumaro {

// A held note that changes lanes and ends with a flick.
class SwitchHoldFlickInteraction final : public BaseSwitchHoldInteraction {
 public:
  void Setup(const InteractionSetup& setup) override;
  void Reset() override;
  void TickLogic(double songTime) override;
  void TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override;
  void OnDragUpdate(TouchInput* touch, double songTime) override;
  void OnDragEnd(TouchInput* touch, double songTime) override;
  void OnTouchEnd(TouchInput* touch, double songTime) override;

  float FlickAngleInDegrees() const override { return closingFlick.Flick().AngleInDegrees; }

 private:
  float ShareThatFollowsPath(const TouchInput& touch, double fromSongTime, double songTime) const;
  void HandleFlickComplete(double songTime);
  void HandleFlickFail(double songTime);

  ClosingFlick closingFlick{"SwitchHoldFlick"};
};

}  // namespace lumaro
