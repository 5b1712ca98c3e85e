/*
 * Declares the held note that closes with a flick, joining the beat handling of its base class
 * with a ClosingFlick member for the gesture.
 */
#pragma once
#include "game/rhythmgame/notes/ClosingFlick.h"
#include "game/rhythmgame/notes/HeldInteraction.h"

namespace lumaro {

// A held note that ends with a flick.
class HoldFlickInteraction final : public HeldInteraction {
 public:
  void Setup(const InteractionSetup& setup) override;
  void Reset() override;
  void TickLogic(double songTime) override;
  // HeldInteraction::OnTouchStart calls this after it has turned away finished notes and second
  // fingers.
  void TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override;
  void OnDragUpdate(TouchInput* touch, double songTime) override;
  void OnDragEnd(TouchInput* touch, double songTime) override;
  void OnTouchEnd(TouchInput* touch, double songTime) override;

  float FlickAngleInDegrees() const override { return closingFlick.Flick().AngleInDegrees; }

 private:
  void HandleFlickComplete(double songTime);
  void HandleFlickFail(double songTime);

  ClosingFlick closingFlick{"HoldFlick"};
};

}  // namespace lumaro
