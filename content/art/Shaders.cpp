/*
 * Moves each shader source from the four topic lists into Shader, list by list.
 */
#include "art/Shaders.h"

#include "engine/render/Shader.h"

namespace lumaro {

void ProvideShaders() {
  for (auto all : {TrackShaders, RibbonShaders, EffectShaders, PictureShaders})
    for (ShaderSource& source : all()) Shader::Provide(std::move(source));
}

}  // namespace lumaro
