#pragma once
#include "art/CutPaper.h"

namespace lumaro {

// Small things that the player collects, and the lights of the five grades. Each one has its own outline and a dark
// edge, so it can be recognised at 40 pixels and on every background.
enum class Drawing {
  Coin,
  Gem,
  Star,
  PaperLantern,
  Boost,
  Ticket,
  Pennant,
  Heart,
  Pass,
  Trophy,
  Watch,
  Pointer,
  Spark,
  Candle,
  Lantern,
  Beacon,
  Sun,
  Light
};

// Returns the pixels: red in the lowest byte, rows from the bottom.
std::vector<std::uint32_t> Painted(Drawing drawing, int side);

// Draws on a part of a larger picture. `size` is its share of the picture's width.
void Draw(Sheets& sheets, Drawing drawing, Vec2 middle, float size, float turn = 0);

}  // namespace lumaro
