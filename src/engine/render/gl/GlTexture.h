#pragma once
#include "engine/render/Fingerprint.h"
#include "engine/render/GpuCopy.h"
#include "engine/render/Texture.h"

namespace engine {

class Texture3D;

// The graphics chip's copy of a texture. A texture without a picture is drawn as a chequered pattern.
class GlTexture final : public GpuCopy {
 public:
  // null binds a white texture. asCube is true if the shader declares a sampler3D.
  static void Bind(int unit, Texture* texture, bool asCube = false);
  static int LargestCube();  // the largest side in pixels
  static bool CanDrawInto(TextureFormat format);
  static bool HasCopyOf(const Texture& texture);                 // in the current context
  static unsigned FramebufferOf(RenderTexture& target);          // to draw into
  static unsigned FinishedFramebufferOf(RenderTexture& target);  // to read from
  // Call this after drawing into the target; it smooths the edges.
  static void Finish(RenderTexture& target);
  // Adds a number that changes with the picture.
  static void AddContent(Fingerprint& to, const Texture* texture);
  static void ForgetBindings();  // call this after other code has bound textures
  static void TellChangedRows(const Texture2D& picture, int first, int count);

  GlTexture();
  ~GlTexture() override;

 private:
  static GlTexture& CopyOf(Texture& texture);
  void Upload(const std::uint32_t* pixels, int width, int height, TextureFormat format, bool withMipmaps);
  void UploadChangedRows(const Texture2D& picture);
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
  std::int64_t bytes = 0;  // the size that the profiler knows
  bool isCube = false;
  int uploads = 0;                     // how often a new picture was sent or drawn
  int changedFrom = 0, changedTo = 0;  // rows that have changed since the last upload
  bool mipmaps = false;
  bool compressed = false;
  struct Settings {
    TextureWrap wrap;
    TextureFilter filter;
    int leftOut;  // the number of its largest mipmaps that are not used
    bool anisotropic;
    bool operator==(const Settings&) const = default;
  };
  std::optional<Settings> settings;  // the settings that the graphics chip has now
};

}  // namespace engine
