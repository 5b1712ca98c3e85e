#pragma once
#include "engine/render/GpuCopy.h"
#include "engine/render/Texture.h"

namespace engine {

class Texture3D;

// A texture as the graphics chip knows it. What has no picture, or lost it, is drawn as a chequered one.
class GlTexture final : public GpuCopy {
 public:
  // None: white. Cubes of colours and flat pictures are told apart, as the shader declares them.
  static void Bind(int unit, Texture* texture, bool asCube = false);
  static int LargestCube();  // pixels along a side
  static bool CanDrawInto(TextureFormat format);
  static bool HasCopyOf(const Texture& texture);                 // in the context of now
  static unsigned FramebufferOf(RenderTexture& target);          // to draw into
  static unsigned FinishedFramebufferOf(RenderTexture& target);  // to read from
  static void Finish(RenderTexture& target);                     // has been drawn into: smooths its edges
  static void ForgetBindings();                                  // somebody else has bound textures

  GlTexture();
  ~GlTexture() override;

 private:
  static GlTexture& CopyOf(Texture& texture);
  void Upload(const std::uint32_t* pixels, int width, int height, TextureFormat format, bool withMipmaps);
  void UploadCube(const Texture3D& cube);
  void Allocate(const RenderTexture& target);
  void FollowSettings(const Texture& texture);
  void Free();
  void TellMemory(std::int64_t bytesNow);

  int context;
  unsigned name = 0;
  unsigned framebuffer = 0, depthBuffer = 0;
  unsigned smoothFramebuffer = 0, smoothColor = 0;  // with several samples for each pixel
  int width = 0, height = 0;
  std::int64_t bytes = 0;  // as the profiler has been told
  bool isCube = false;
  bool mipmaps = false;
  bool compressed = false;
  struct Settings {
    TextureWrap wrap;
    TextureFilter filter;
    int leftOut;  // of its largest sizes
    bool anisotropic;
    bool operator==(const Settings&) const = default;
  };
  std::optional<Settings> settings;  // as last told to the graphics chip
};

}  // namespace engine
