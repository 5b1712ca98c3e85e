#pragma once
#include "engine/render/Texture.h"

namespace engine {

// A three-dimensional table of colours. Shaders use it as a sampler3D, to replace each colour by another one.
class Texture3D final : public Texture {
 public:
  static Ref<Texture3D> Create(int side);
  static bool IsSupported();  // true until a display reports otherwise
  int Side() const { return width; }
  // Red is in the lowest byte. x changes fastest, then y, then z. Call Apply after changes.
  std::vector<std::uint32_t>& Pixels() { return pixels; }
  void Apply() { changed = true; }

 private:
  friend class GlTexture;
  std::vector<std::uint32_t> pixels;
  bool changed = true;
};

}  // namespace engine
