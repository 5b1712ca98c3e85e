#include "game/frontend/rewards/cases/opening/CardSpreadSetup.h"

#include "engine/scene/RectTransform.h"

namespace lumaro {

CardSpreadSetup::Place CardSpreadSetup::PlaceOf(int cardIndex, int cardCount) const {
  const float gaps = std::max({MaxCardsInSpread - 1, static_cast<float>(cardCount - 1), 1.0f});
  // From -0.5 to 0.5.
  const float side = (static_cast<float>(cardIndex) - static_cast<float>(cardCount - 1) / 2) / gaps;
  return {{side * As<RectTransform>(Placement())->Rect().width, CardYOffsetCurve.Evaluate(side + 0.5f), 0},
          std::lerp(CardRotationOffsetMin, CardRotationOffsetMax, side + 0.5f)};
}

}  // namespace lumaro
