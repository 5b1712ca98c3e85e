#pragma once
#include "core/math/Vec.h"

namespace core {

struct Rect {
  float x = 0, y = 0, width = 0, height = 0;  // x and y: the bottom left corner
  Vec2 Min() const { return {x, y}; }
  Vec2 Max() const { return {x + width, y + height}; }
  Vec2 Size() const { return {width, height}; }
  Vec2 Center() const { return {x + width / 2, y + height / 2}; }
  bool Contains(Vec2 point) const {
    return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
  }
  bool operator==(const Rect&) const = default;
};

}  // namespace core
