#pragma once
#include "engine/render/Texture.h"

namespace engine {

// A cube of colours. A shader declares it as sampler3D; with it one look-up changes a whole colour into another.
class Texture3D final : public Texture {
 public:
  static Ref<Texture3D> Create(int side);
  static bool IsSupported();  // true as long as no display says otherwise
  int Side() const { return width; }
  // Red in the lowest byte; x runs fastest, then y, then z. Call Apply after a change.
  std::vector<std::uint32_t>& Pixels() { return pixels; }
  void Apply() { changed = true; }

 private:
  friend class GlTexture;
  std::vector<std::uint32_t> pixels;
  bool changed = true;
};

}  // namespace engine
