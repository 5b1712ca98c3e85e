#pragma once
#include "core/math/Color.h"

namespace lumaro {

bool IsSameColor(Color a, Color b);

// The colours of the track, notes, HUD and visualiser. They depend on the streak.
struct GameStreakColors {
  Color baseColor{0, 0, 0, 0}, glowColor{0, 0, 0, 0}, perfectBarColor{0, 0, 0, 0}, perfectBarTextColor{0, 0, 0, 0},
      vfxColor{0, 0, 0, 0}, whizzbangColor{0, 0, 0, 0}, speakerConeColor{0, 0, 0, 0}, scoreColor{0, 0, 0, 0},
      uiStageColor{0, 0, 0, 0};
  bool inverted = false;  // draws the perfect bar with inverted colours

  bool IsEqualTo(const GameStreakColors& other) const;
  static GameStreakColors BlendGameStreakColors(
      const GameStreakColors& start, const GameStreakColors& end, float fraction);

  static constexpr Color GameStreakColors::* kAll[] = {
      &GameStreakColors::baseColor,           &GameStreakColors::glowColor,  &GameStreakColors::perfectBarColor,
      &GameStreakColors::perfectBarTextColor, &GameStreakColors::vfxColor,   &GameStreakColors::whizzbangColor,
      &GameStreakColors::speakerConeColor,    &GameStreakColors::scoreColor, &GameStreakColors::uiStageColor};
};

}  // namespace lumaro
