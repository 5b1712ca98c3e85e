#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

// A fan of cards, as wide as its rectangle when it is full. Fewer cards stay together in its middle.
class CardSpreadSetup final : public UIElement {
 public:
  struct Place {
    Vec3 position;
    float degrees = 0;
  };
  Place PlaceOf(int cardIndex, int cardCount) const;

 private:
  float MaxCardsInSpread = 7;
  float CardRotationOffsetMin = 24, CardRotationOffsetMax = -24;  // degrees, of the first and the last place
  float drop = 70;                                                // of both, below the middle

 public:
  using Self = CardSpreadSetup;
  using Authored = Fields<UIElement, &Self::MaxCardsInSpread, &Self::CardRotationOffsetMin,
                          &Self::CardRotationOffsetMax, &Self::drop>;
};

}  // namespace lumaro
