#pragma once

namespace engine {

// What the graphics chip holds of a mesh, a texture or a shader: made at its first use, gone with it.
class GpuCopy {
 public:
  GpuCopy() = default;
  GpuCopy(const GpuCopy&) = delete;
  virtual ~GpuCopy() = default;
};

}  // namespace engine
