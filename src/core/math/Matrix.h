#pragma once
#include "core/math/Quat.h"

namespace core {

// An object's position, rotation and size: the first three columns rotate and scale, the fourth moves.
struct Matrix {
  float m[3][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}};  // row by row
  static Matrix Place(Vec3 position, Quat rotation, Vec3 scale);
  Matrix Inverse() const;  // all zero if this matrix flattens to a plane
  Vec3 Position() const { return {m[0][3], m[1][3], m[2][3]}; }
  Vec3 Point(Vec3 point) const { return Direction(point) + Position(); }
  Vec3 Direction(Vec3 v) const;
  friend Matrix operator*(const Matrix& a, const Matrix& b);  // applies b first, then a
};

}  // namespace core
