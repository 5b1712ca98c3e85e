#pragma once

namespace engine {

class Texture2D;

// Use this instead of Texture2D::Apply if only some rows have changed. Only these rows are sent to the graphics chip.
// Row 0 is the lowest one.
void ApplyRows(Texture2D& picture, int first, int count);

}  // namespace engine
