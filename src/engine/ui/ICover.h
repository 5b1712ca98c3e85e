#pragma once

namespace engine {

// A graphic that can hide everything behind it. When it fills its canvas, the parts of the canvas behind it are not
// drawn.
class ICover {
 public:
  virtual ~ICover() = default;
  virtual bool IsOpaque() const = 0;
};

}  // namespace engine
