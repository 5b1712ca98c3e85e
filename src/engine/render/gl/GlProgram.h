#pragma once
#include <array>
#include <span>

#include "engine/render/Fingerprint.h"
#include "engine/render/GpuCopy.h"
#include "engine/render/ValueSet.h"

namespace engine {

// A compiled shader, for one set of keywords and one pass. If the device cannot compile it, objects are drawn in a
// striking colour, and one warning is logged.
class GlProgram final {
 public:
  // Compiles at the first use. Returns null without a display.
  static GlProgram* Of(Shader& shader, std::span<const std::string> keywords, int pass);
  GlProgram(const Shader& shader, const std::string& text);
  GlProgram(const GlProgram&) = delete;
  ~GlProgram();

  void Use(const std::array<float, 16>& view, Vec3 eye, float time);
  void Place(const Matrix& placement);
  // For each property, uses the value of the block, or of the material, or the global value, or the shader's default.
  void SetValues(const PropertyBlock* block, const Material* material, Texture* mainTexture);
  // Adds all values that the program would use now.
  void AddValues(Fingerprint& to, const PropertyBlock* block, const Material* material, Texture* mainTexture) const;

 private:
  struct Uniform {
    PropertyId id;
    int location, count;
    unsigned type;
    int unit = -1;  // the number of a texture's unit
    std::array<float, 4> initially;
    std::array<float, 16> sent;  // the last value, which is not sent again
    bool wasSent = false;
  };
  static std::shared_ptr<GlProgram> WithText(const Shader& shader, const std::string& text);
  static const ValueSet::Value* Find(PropertyId property, const PropertyBlock* block, const Material* material);
  void SendSurroundings(Vec3 eye);
  void Send(Uniform& uniform, const ValueSet::Value* value, Texture* mainTexture);
  void SendNumbers(Uniform& uniform, const float* values, int count);

  int context;
  unsigned program = 0;
  int placement = -1, view = -1, time = -1;
  struct Surroundings {  // most shaders use none of these
    int eye, ambient, fog, fogColor, lamps, budget;
    bool AreUsed() const { return std::max({eye, ambient, fog, fogColor, lamps, budget}) >= 0; }
  } surroundings{};
  std::vector<Uniform> uniforms;
};

}  // namespace engine
