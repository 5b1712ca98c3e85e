#include "engine/render/Texture3D.h"

#include "engine/render/gl/GlTexture.h"
#include "engine/render/gl/Painter.h"

namespace engine {

Ref<Texture3D> Texture3D::Create(int side) {
  if (side <= 0) throw OutOfRangeError(Concat("No cube of colours has a side of ", side));
  Ref<Texture3D> made = New<Texture3D>();
  made->width = made->height = side;
  made->pixels.resize(static_cast<std::size_t>(side) * side * side);
  return made;
}

bool Texture3D::IsSupported() { return !Painter::Current() || GlTexture::LargestCube() > 0; }

}  // namespace engine
