#pragma once
#include "engine/render/ShaderSource.h"

namespace engine {

// The shaders that the engine itself needs: for sprites, UI, copies of pictures and blur.
const std::vector<ShaderSource>& BuiltInShaders();

}  // namespace engine
