#pragma once
#include <array>
#include <span>

#include "engine/render/GpuCopy.h"
#include "engine/render/ValueSet.h"

namespace engine {

// A shader as the graphics chip knows it, for one set of keywords and one pass. What the device refuses to compile is
// drawn in a colour that nobody can overlook, after one warning.
class GlProgram final {
 public:
  // compiled at first use; none without a display
  static GlProgram* Of(Shader& shader, std::span<const std::string> keywords, int pass);
  GlProgram(const Shader& shader, const std::string& text);
  GlProgram(const GlProgram&) = delete;
  ~GlProgram();

  void Use(const std::array<float, 16>& view, Vec3 eye, float time);
  void Place(const Matrix& placement);
  // Of each property: the block's value, else the material's, else the global one, else the shader's own.
  void SetValues(const PropertyBlock* block, const Material* material, Texture* mainTexture);

 private:
  struct Uniform {
    PropertyId id;
    int location, count;
    unsigned type;
    int unit = -1;  // of a texture
    std::array<float, 4> initially;
    std::array<float, 16> sent;  // not sent again
    bool wasSent = false;
  };
  void SendSurroundings(Vec3 eye);
  void Send(Uniform& uniform, const ValueSet::Value* value, Texture* mainTexture);
  void SendNumbers(Uniform& uniform, const float* values, int count);

  int context;
  unsigned program = 0;
  int placement = -1, view = -1, time = -1;
  struct Surroundings {  // most shaders use none of them
    int eye, ambient, fog, fogColor, lamps, budget;
    bool AreUsed() const { return std::max({eye, ambient, fog, fogColor, lamps, budget}) >= 0; }
  } surroundings{};
  std::vector<Uniform> uniforms;
};

}  // namespace engine
