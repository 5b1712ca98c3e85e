#pragma once
#include "engine/render/ShaderSource.h"

namespace engine {

// The first lines of shaders that process a whole picture. They declare the picture _MainTex and the position uv.
extern const char* const kOverPicture;

// The shaders that the engine itself needs: for sprites, UI, copies of pictures and blur.
const std::vector<ShaderSource>& BuiltInShaders();

}  // namespace engine
