#include "core/math/Matrix.h"

namespace core {

Matrix Matrix::Place(Vec3 position, Quat rotation, Vec3 scale) {
  Vec3 x = rotation * Vec3{scale.x, 0, 0}, y = rotation * Vec3{0, scale.y, 0}, z = rotation * Vec3{0, 0, scale.z};
  return {{{x.x, y.x, z.x, position.x}, {x.y, y.y, z.y, position.y}, {x.z, y.z, z.z, position.z}}};
}

Vec3 Matrix::Direction(Vec3 v) const {
  return {m[0][0] * v.x + m[0][1] * v.y + m[0][2] * v.z, m[1][0] * v.x + m[1][1] * v.y + m[1][2] * v.z,
          m[2][0] * v.x + m[2][1] * v.y + m[2][2] * v.z};
}

Matrix operator*(const Matrix& a, const Matrix& b) {
  Matrix product;
  for (int column = 0; column < 4; ++column) {
    Vec3 v{b.m[0][column], b.m[1][column], b.m[2][column]};
    Vec3 placed = column < 3 ? a.Direction(v) : a.Point(v);
    product.m[0][column] = placed.x;
    product.m[1][column] = placed.y;
    product.m[2][column] = placed.z;
  }
  return product;
}

Matrix Matrix::Inverse() const {
  Vec3 x{m[0][0], m[1][0], m[2][0]}, y{m[0][1], m[1][1], m[2][1]}, z{m[0][2], m[1][2], m[2][2]};
  float volume = Dot(x, Cross(y, z));
  if (volume == 0) return {{{0, 0, 0, 0}, {0, 0, 0, 0}, {0, 0, 0, 0}}};
  Vec3 rows[3] = {Cross(y, z) * (1 / volume), Cross(z, x) * (1 / volume), Cross(x, y) * (1 / volume)};
  Matrix inverse;
  for (int row = 0; row < 3; ++row) {
    inverse.m[row][0] = rows[row].x;
    inverse.m[row][1] = rows[row].y;
    inverse.m[row][2] = rows[row].z;
    inverse.m[row][3] = -Dot(rows[row], Position());
  }
  return inverse;
}

}  // namespace core
