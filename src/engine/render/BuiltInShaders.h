#pragma once
#include "engine/render/ShaderSource.h"

namespace engine {

// What every program on this engine needs: sprites, UI, copies of pictures, blur.
const std::vector<ShaderSource>& BuiltInShaders();

}  // namespace engine
