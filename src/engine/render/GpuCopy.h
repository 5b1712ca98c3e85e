#pragma once

namespace engine {

// The graphics chip's copy of a mesh, a texture or a shader. It is created at the first use, and destroyed with the
// original.
class GpuCopy {
 public:
  GpuCopy() = default;
  GpuCopy(const GpuCopy&) = delete;
  virtual ~GpuCopy() = default;
};

}  // namespace engine
