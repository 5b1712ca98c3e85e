#pragma once
#include "engine/render/AnimationCurve.h"
#include "game/ui/UIElement.h"

namespace lumaro {

// Places cards in a fan. A full fan is as wide as the element. Fewer cards stay together in the middle.
class CardSpreadSetup final : public UIElement {
 public:
  struct Place {
    Vec3 position;
    float degrees = 0;
  };
  Place PlaceOf(int cardIndex, int cardCount) const;
  bool ReverseCardOrder() const { return reverseCardOrder; }  // true: later cards are drawn behind the earlier ones

 private:
  float MaxCardsInSpread = 7;
  float CardRotationOffsetMin = 24, CardRotationOffsetMax = -24;  // degrees, for the first and the last card
  AnimationCurve CardYOffsetCurve{{{0, -70, 280, 280}, {0.5f, 0, 0, 0}, {1, -70, -280, -280}}};  // 0 to 1 is a full fan
  bool reverseCardOrder = false;

 public:
  using Self = CardSpreadSetup;
  using Authored = Fields<UIElement, &Self::MaxCardsInSpread, &Self::CardRotationOffsetMin,
                          &Self::CardRotationOffsetMax, &Self::CardYOffsetCurve, &Self::reverseCardOrder>;
};

}  // namespace lumaro
