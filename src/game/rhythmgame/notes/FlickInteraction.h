#pragma once
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/InteractionUtils.h"

namespace lumaro {

// A note that the player touches and then swipes in its direction. The judgement depends on the time of the swipe, not
// of the touch.
class FlickInteraction final : public Interaction {
 public:
  void Setup(const InteractionSetup& setup) override;
  void TickLogic(double songTime) override;

  // A finger that started in another lane can still swipe the note.
  bool IsInterestedInTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override {
    return !logicComplete;
  }
  bool OnTouchStart(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override;
  void TakeTouch(TouchInput* touch, double songTime, double songTimeOfTouchPoint) override;
  void OnDragUpdate(TouchInput* touch, double songTime) override;
  void OnDragEnd(TouchInput* touch, double songTime) override;
  bool ShouldClaimTouchOnDragStart(TouchInput* touch, double songTime) override { return ShouldClaim(*touch); }
  bool ShouldClaimTouchOnDragUpdate(TouchInput* touch, double songTime) override { return ShouldClaim(*touch); }
  bool ShouldClaimTouchOnDragEnd(TouchInput* touch, double songTime) override { return ShouldClaim(*touch); }

  lumaro::FlickDirection FlickDirection() const { return flickData.FlickDirection; }
  float FlickAngleInDegrees() const override { return flickData.AngleInDegrees; }

 private:
  bool ShouldClaim(const TouchInput& touch) const { return !logicComplete && IsSwipe(touch); }
  bool IsSwipe(const TouchInput& touch) const;
  void HandleComplete(bool success, double songTime);

  FlickData flickData;
};

}  // namespace lumaro
