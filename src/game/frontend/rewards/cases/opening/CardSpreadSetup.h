#pragma once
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

 private:
  float MaxCardsInSpread = 7;
  float CardRotationOffsetMin = 24, CardRotationOffsetMax = -24;  // degrees, for the first and the last card
  float drop = 70;                                                // how much lower the first and the last card are

 public:
  using Self = CardSpreadSetup;
  using Authored = Fields<UIElement, &Self::MaxCardsInSpread, &Self::CardRotationOffsetMin,
                          &Self::CardRotationOffsetMax, &Self::drop>;
};

}  // namespace lumaro
