#include "game/rhythmgame/scoring/GameStreakColors.h"

#include "core/math/Mix.h"

namespace lumaro {

bool IsSameColor(Color a, Color b) {
  float r = a.r - b.r, g = a.g - b.g, bl = a.b - b.b, al = a.a - b.a;
  return r * r + g * g + bl * bl + al * al < 9.9999994e-11f;
}

bool GameStreakColors::IsEqualTo(const GameStreakColors& other) const {
  return inverted == other.inverted &&
         std::ranges::all_of(kAll, [&](auto color) { return IsSameColor(this->*color, other.*color); });
}

GameStreakColors GameStreakColors::BlendGameStreakColors(
    const GameStreakColors& start, const GameStreakColors& end, float fraction) {
  GameStreakColors blend;
  for (auto color : kAll) blend.*color = Mix(start.*color, end.*color, fraction);
  blend.inverted = fraction > 0 ? end.inverted : start.inverted;
  return blend;
}

}  // namespace lumaro
