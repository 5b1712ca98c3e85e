#pragma once
#include <string_view>

#include "engine/EngineClasses.h"

namespace engine {

// For an ICameraEffect too: its camera draws everything with one shader, but only what is made for it.
class IShaderReplacement {
 public:
  virtual ~IShaderReplacement() = default;
  virtual const Ref<Shader>& Replacement() const = 0;  // none: the camera draws as usual
  virtual std::string_view ReplacedTag() const = 0;    // of the shaders whose things are drawn
};

}  // namespace engine
