#pragma once
#include <string_view>

#include "engine/EngineClasses.h"

namespace engine {

// An ICameraEffect may implement this too. Its camera then draws with one shader, and only objects whose own shader has
// a certain tag.
class IShaderReplacement {
 public:
  virtual ~IShaderReplacement() = default;
  virtual const Ref<Shader>& Replacement() const = 0;  // null: the camera draws as usual
  virtual std::string_view ReplacedTag() const = 0;    // the tag that an object's shader must have
};

}  // namespace engine
