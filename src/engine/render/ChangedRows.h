#pragma once

namespace engine {

class Texture2D;

// In place of Texture2D::Apply when only some rows have changed: the graphics chip then gets only these. The lowest row
// is 0.
void ApplyRows(Texture2D& picture, int first, int count);

}  // namespace engine
