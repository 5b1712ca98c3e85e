#include "engine/render/gl/GlTexture.h"

#include <GLES3/gl3.h>

#include <array>

#include "engine/Single.h"
#include "engine/app/Profiler.h"
#include "engine/render/ChangedRows.h"
#include "engine/render/Display.h"
#include "engine/render/DrawStatistics.h"
#include "engine/render/QualitySettings.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Texture2D.h"
#include "engine/render/Texture3D.h"

namespace engine {

namespace {
// Bind remembers the 2D texture of this many units and ignores 2D textures for higher ones.
constexpr int kUnits = 8;
// OpenGL ES 3.0 promises fragment shaders at least 16 units, so number 15 exists.
constexpr int kUnitForChanges = 15;  // a separate unit, so that changing a texture does not unbind others

// Replacements for missing textures.
struct StandIns {
  int context = 0;
  // `white` is bound where no texture is set, `missing` where there is one that cannot be shown as
  // a 2D texture.
  std::unique_ptr<GlTexture> white, missing;
  // The name of the 2D texture on each unit; 0 makes the next Bind bind again.
  std::array<unsigned, kUnits> bound{};
  std::unordered_map<TextureFormat, bool> drawable;  // the results for the formats that were tested so far
};

// Without a display the number is 0.
int ContextNow() { return Display::Current() ? Display::Current()->ContextNumber() : 0; }
}  // namespace

static StandIns& Shared() {
  StandIns& shared = Single<StandIns>();
  if (shared.context != ContextNow()) {
    shared.context = ContextNow();
    shared.white = nullptr;
    shared.missing = nullptr;
    shared.bound = {};
    shared.drawable.clear();
  }
  return shared;
}

GlTexture::GlTexture() : context(ContextNow()) { glGenTextures(1, &name); }

void GlTexture::TellMemory(std::int64_t bytesNow) {
  // The profiler gets only the difference: a texture that goes from 400 bytes to 100 reports -300.
  Profiler::AddGraphicsMemory(bytesNow - std::exchange(bytes, bytesNow));
}

GlTexture::~GlTexture() {
  // Comes before the check of the context, so the bytes are taken off the sum even if the context
  // is gone.
  TellMemory(0);
  if (context != ContextNow()) return;
  Free();
  glDeleteTextures(1, &name);
  // OpenGL may give the same name to a new texture. If it were still listed, Bind would take the
  // new one for bound already.
  std::ranges::replace(Shared().bound, name, 0u);
}

// Sets each name to 0, so calling it twice does no harm. Only render textures have these buffers.
void GlTexture::Free() {
  for (unsigned* buffer : {&framebuffer, &smoothFramebuffer}) {
    if (*buffer == 0) continue;
    glDeleteFramebuffers(1, buffer);
    *buffer = 0;
  }
  for (unsigned* buffer : {&depthBuffer, &smoothColor}) {
    if (*buffer == 0) continue;
    glDeleteRenderbuffers(1, buffer);
    *buffer = 0;
  }
}

void GlTexture::AddContent(Fingerprint& to, const Texture* texture) {
  to.Add(texture ? texture->InstanceId() : 0);
  if (!texture) return;
  const auto* copy = HasCopyOf(*texture) ? static_cast<const GlTexture*>(texture->gpuCopy.get()) : nullptr;
  const auto* picture = As<const Texture2D>(texture);
  const auto* cube = As<const Texture3D>(texture);
  const bool hasChanged =
      (picture && (!copy || picture->changed || copy->changedFrom < copy->changedTo)) ||
      (cube && (!copy || cube->changed));
  // Counts a waiting change as if it had been sent. With 3 uploads and a change this adds 4, and
  // after CopyOf has sent it the count is 4 as well, so sending alone does not alter the
  // fingerprint.
  to.Add((copy ? copy->uploads : 0) + (hasChanged ? 1 : 0));
  to.Add(texture->wrap);
  to.Add(texture->filter);
}

// Needed after textures were bound by other means than Bind, whose list would then be wrong.
void GlTexture::ForgetBindings() { Shared().bound = {}; }

// A copy from an earlier context counts as none, so CopyOf replaces it.
bool GlTexture::HasCopyOf(const Texture& texture) {
  auto* copy = static_cast<const GlTexture*>(texture.gpuCopy.get());
  return copy && copy->context == ContextNow();
}

GlTexture& GlTexture::CopyOf(Texture& texture) {
  auto* copy = static_cast<GlTexture*>(texture.gpuCopy.get());
  bool isNew = !HasCopyOf(texture);
  if (isNew) {
    texture.gpuCopy = std::make_unique<GlTexture>();
    copy = static_cast<GlTexture*>(texture.gpuCopy.get());
  }
  if (auto* picture = As<Texture2D>(&texture)) {
    if (isNew || std::exchange(picture->changed, false)) {
      picture->DecodeAgain();
      copy->Upload(picture->pixels.data(), picture->width, picture->height, picture->format, picture->mipmaps);
      // For a new copy the exchange above is skipped, so the flag is cleared here.
      picture->changed = false;
      // The whole picture was sent, and the waiting rows with it.
      copy->changedFrom = copy->changedTo = 0;
      picture->KeepOnlyFile();
    } else if (copy->changedFrom < copy->changedTo) {
      copy->UploadChangedRows(*picture);
    }
  } else if (auto* target = As<RenderTexture>(&texture)) {
    // A render texture has no pixels to send. Its storage is reserved once and keeps that size as
    // long as the copy exists.
    if (isNew) copy->Allocate(*target);
  } else if (auto* cube = As<Texture3D>(&texture); cube && (std::exchange(cube->changed, false) || isNew)) {
    // Unlike for pictures, the condition does the exchange first, so the flag is cleared for a new
    // copy too.
    copy->UploadCube(*cube);
  }
  // Comes after the upload, since it needs the size and whether there are mipmaps.
  copy->FollowSettings(texture);
  return *copy;
}

static GLenum FormatOf(TextureFormat format) {
  switch (format) {
    case TextureFormat::RGB565: return GL_RGB565;
    case TextureFormat::RGBA5551: return GL_RGB5_A1;
    case TextureFormat::RGBA4444: return GL_RGBA4;
    case TextureFormat::R8: return GL_R8;
    case TextureFormat::RGBA8:
    case TextureFormat::Default: break;
  }
  return GL_RGBA8;
}

// The format in which the graphics chip keeps a picture. Only compressed pictures use fewer than 32 bits for a pixel.
static GLint StoredFormatOf(TextureFormat format) {
  // The pixels are handed over with 32 bits in any case, and the driver converts them to 16.
  // RGB565 and R8 pictures are kept as RGBA8; only render textures really get those formats.
  const bool isCompressed = format == TextureFormat::RGBA5551 || format == TextureFormat::RGBA4444;
  return static_cast<GLint>(isCompressed ? FormatOf(format) : GL_RGBA8);
}

// Returns a picture of half the size, whose pixels are means of four.
static std::vector<std::uint32_t> Halved(const std::uint32_t* pixels, int width, int height) {
  // Each channel has 16 bits of room, and four times 255 plus 2 is 1022, so no sum runs into its
  // neighbour. The added 2 does the rounding: 1, 2, 2 and 2 give 9, and 9 >> 2 is 2.
  constexpr std::uint32_t kEven = 0x00ff00ff, kHalf = 0x00020002;  // two channels at a time; rounds to the nearest
  const int newWidth = std::max(width / 2, 1), newHeight = std::max(height / 2, 1);
  std::vector<std::uint32_t> half(static_cast<std::size_t>(newWidth) * newHeight);
  for (int y = 0; y < newHeight; ++y) {
    const std::uint32_t* low = pixels + static_cast<std::size_t>(2 * y) * width;
    // A picture of height 1 uses its only row twice, and below a width of 1 does the same with its
    // column. With an odd size above 1 the last row or column is left out: 5 becomes 2.
    const std::uint32_t* high = 2 * y + 1 < height ? low + width : low;
    for (int x = 0; x < newWidth; ++x) {
      const int left = 2 * x, right = std::min(left + 1, width - 1);
      std::uint32_t even = kHalf, odd = kHalf;
      for (const std::uint32_t pixel : {low[left], low[right], high[left], high[right]}) {
        even += pixel & kEven;
        odd += pixel >> 8 & kEven;
      }
      // The masks remove the low bits of the upper channel, which the shift moves into the lower
      // one.
      half[static_cast<std::size_t>(y) * newWidth + x] = (even >> 2 & kEven) | (odd >> 2 & kEven) << 8;
    }
  }
  return half;
}

// Does the work of glGenerateMipmap, for which some drivers first compile programs. That can take 100 ms.
static void UploadMipmaps(const std::uint32_t* pixels, int width, int height, GLint storedAs) {
  std::vector<std::uint32_t> last;
  // Goes on until both sides are 1: 8x2 is followed by 4x1, 2x1 and 1x1. Without the last levels
  // the texture would be incomplete.
  for (int level = 1; width > 1 || height > 1; ++level) {
    // `pixels` may point into `last`. That works because Halved has finished reading before the
    // assignment replaces the old content.
    last = Halved(pixels, width, height);
    pixels = last.data();
    width = std::max(width / 2, 1);
    height = std::max(height / 2, 1);
    glTexImage2D(GL_TEXTURE_2D, level, storedAs, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
  }
}

void GlTexture::Upload(const std::uint32_t* pixels, int newWidth, int newHeight, TextureFormat format,
                       bool withMipmaps) {
  DrawStatistics::Current().sentBytes += static_cast<std::size_t>(newWidth) * newHeight * sizeof(std::uint32_t);
  glActiveTexture(GL_TEXTURE0 + kUnitForChanges);
  glBindTexture(GL_TEXTURE_2D, name);
  ++uploads;
  const GLint storedAs = StoredFormatOf(format);
  const bool isCompressed = storedAs != GL_RGBA8;
  // With the same size and format the existing storage is overwritten, and no new one is reserved.
  if (newWidth == width && newHeight == height && mipmaps == withMipmaps && compressed == isCompressed) {
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
  } else {
    width = newWidth;
    height = newHeight;
    mipmaps = withMipmaps;
    compressed = isCompressed;
    // Lets the driver reserve room for all mipmaps at once.
    if (mipmaps) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexImage2D(GL_TEXTURE_2D, 0, storedAs, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    // For 512x512 at 4 bytes with mipmaps the sum is 1,048,576 * 4 / 3 = 1,398,101 bytes.
    const std::int64_t bytesPerPixel = compressed ? 2 : 4;
    // All smaller mipmaps together need a third of the first one.
    TellMemory(bytesPerPixel * width * height * (mipmaps ? 4 : 3) / 3);
  }
  // Also needed after overwriting, or the smaller levels would still show the old picture.
  if (mipmaps) UploadMipmaps(pixels, width, height, storedAs);
}

void GlTexture::TellChangedRows(const Texture2D& picture, int first, int count) {
  if (picture.changed || !HasCopyOf(picture)) return;  // the whole picture will be sent anyway
  auto& copy = static_cast<GlTexture&>(*picture.gpuCopy);
  // Equal ends mean that nothing is waiting. The old start must not count then, or a first change
  // at row 10 would begin at row 0.
  const bool isFirstChange = copy.changedFrom == copy.changedTo;
  copy.changedFrom = isFirstChange ? first : std::min(copy.changedFrom, first);
  // There is one range only, so rows between two changes are sent as well: rows 10 to 11 and then
  // 40 to 44 become 10 to 44.
  copy.changedTo = std::max(copy.changedTo, first + count);
}

void ApplyRows(Texture2D& picture, int first, int count) { GlTexture::TellChangedRows(picture, first, count); }

void GlTexture::UploadChangedRows(const Texture2D& picture) {
  // Takes the range and empties it in one step. The end is exclusive, so 10 and 45 give 35 rows.
  const int from = std::exchange(changedFrom, 0), count = std::exchange(changedTo, 0) - from;
  // Whole rows lie in one piece, so a pointer to the first pixel is enough.
  const std::size_t firstPixel = static_cast<std::size_t>(from) * width;
  ++uploads;
  DrawStatistics::Current().sentBytes += static_cast<std::size_t>(count) * width * sizeof(std::uint32_t);
  glActiveTexture(GL_TEXTURE0 + kUnitForChanges);
  glBindTexture(GL_TEXTURE_2D, name);
  glTexSubImage2D(
      GL_TEXTURE_2D, 0, 0, from, width, count, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data() + firstPixel);
  // The smaller levels are made again from the whole picture, even if one row changed.
  if (mipmaps) UploadMipmaps(picture.pixels.data(), width, height, StoredFormatOf(picture.format));
}

bool GlTexture::CanDrawInto(TextureFormat format) {
  std::unordered_map<TextureFormat, bool>& known = Shared().drawable;
  if (auto answer = known.find(format); answer != known.end()) return answer->second;
  const Ref<RenderTexture> trial = RenderTexture::Create(1, 1, 0, format);
  // Creates the trial's storage and leaves the framebuffer binding changed, so the caller has to
  // bind its own target again.
  glBindFramebuffer(GL_FRAMEBUFFER, FramebufferOf(*trial));
  return known[format] = glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
}

int GlTexture::LargestCube() {
  int side = 0;
  glGetIntegerv(GL_MAX_3D_TEXTURE_SIZE, &side);
  return side;
}

void GlTexture::UploadCube(const Texture3D& cube) {
  DrawStatistics::Current().sentBytes += cube.pixels.size() * sizeof(std::uint32_t);
  // Tells FollowSettings and Bind which target to use. OpenGL fixes a texture's target when it is
  // first bound.
  isCube = true;
  ++uploads;
  width = height = cube.Side();
  glActiveTexture(GL_TEXTURE0 + kUnitForChanges);
  glBindTexture(GL_TEXTURE_3D, name);
  // Expects side * side * side pixels: a side of 16 needs 4096 of them, or 16,384 bytes.
  glTexImage3D(GL_TEXTURE_3D, 0, GL_RGBA8, width, width, width, 0, GL_RGBA, GL_UNSIGNED_BYTE, cube.pixels.data());
  TellMemory(static_cast<std::int64_t>(cube.pixels.size() * sizeof(std::uint32_t)));
}

void GlTexture::Allocate(const RenderTexture& target) {
  width = target.Width();
  height = target.Height();
  GLenum format = FormatOf(target.Format());
  glActiveTexture(GL_TEXTURE0 + kUnitForChanges);
  glBindTexture(GL_TEXTURE_2D, name);
  // This kind of storage cannot be resized; another size needs a new texture name.
  glTexStorage2D(GL_TEXTURE_2D, 1, format, width, height);
  // Counts 4 bytes a pixel for colour and 4 more with depth: 100x50 with depth makes 40,000.
  TellMemory(std::int64_t{4} * width * height * (target.DepthBits() > 0 ? 2 : 1));
  int most = 1;
  glGetIntegerv(GL_MAX_SAMPLES, &most);
  int samples = std::min(target.Samples(), most);
  // Attaches to the framebuffer bound at the time of the call. All attachments need the same
  // number of samples, so with smoothing the depth belongs to smoothFramebuffer.
  auto attachDepth = [&] {
    if (target.DepthBits() == 0) return;
    glGenRenderbuffers(1, &depthBuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, depthBuffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, GL_DEPTH24_STENCIL8, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depthBuffer);
  };
  // OpenGL ES 3.0 cannot draw several samples straight into a texture. They go into a
  // renderbuffer, from which Finish fills the texture.
  if (samples > 1) {
    glGenFramebuffers(1, &smoothFramebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, smoothFramebuffer);
    glGenRenderbuffers(1, &smoothColor);
    glBindRenderbuffer(GL_RENDERBUFFER, smoothColor);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, smoothColor);
    attachDepth();
  }
  glGenFramebuffers(1, &framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
  if (samples <= 1) attachDepth();
}

void GlTexture::FollowSettings(const Texture& texture) {
  const QualitySettings& quality = QualitySettings::Current();
  // Only textures with mipmaps follow the quality settings.
  Settings wanted{texture.wrap, texture.filter, mipmaps ? quality.masterTextureLimit : 0,
                  mipmaps && quality.anisotropicFiltering == AnisotropicFiltering::ForceEnable};
  // OpenGL keeps these parameters with each texture, so they are sent only after a change.
  if (settings == wanted) return;
  settings = wanted;
  glActiveTexture(GL_TEXTURE0 + kUnitForChanges);
  if (isCube) {
    const GLint between = texture.filter == TextureFilter::Bilinear ? GL_LINEAR : GL_NEAREST;
    glBindTexture(GL_TEXTURE_3D, name);
    // Cubes are clamped whatever their wrap setting says, and have no mipmaps, so neither filter
    // may ask for any.
    for (GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T, GL_TEXTURE_WRAP_R})
      glTexParameteri(GL_TEXTURE_3D, axis, GL_CLAMP_TO_EDGE);
    for (GLenum size : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_3D, size, between);
    return;
  }
  glBindTexture(GL_TEXTURE_2D, name);
  GLint outside =
      texture.wrap == TextureWrap::Repeat ? GL_REPEAT
      : texture.wrap == TextureWrap::Clamp
          ? GL_CLAMP_TO_EDGE
          : GL_MIRRORED_REPEAT;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, outside);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, outside);
  bool smooth = texture.filter == TextureFilter::Bilinear;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
  // OpenGL's default expects mipmaps; without them the texture would be incomplete and read as
  // black.
  glTexParameteri(
      GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
      mipmaps  ? GL_LINEAR_MIPMAP_NEAREST
      : smooth ? GL_LINEAR
               : GL_NEAREST);
  // Leaves out the largest levels: with 1, a 512x512 picture starts at 256x256. The limit is where
  // the shorter side reaches 1, which is level 4 for 256x16.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_BASE_LEVEL,
                  std::min(wanted.leftOut, static_cast<int>(std::log2(std::min(width, height)))));
  // Belongs to an extension that nearly every device has; others ignore it.
  static constexpr GLenum kMostAnisotropic = 0x84FE;
  glTexParameterf(GL_TEXTURE_2D, kMostAnisotropic, wanted.anisotropic ? 8 : 1);
}

void GlTexture::Bind(int unit, Texture* texture, bool asCube) {
  if (asCube) {
    const GlTexture* cube = texture ? &CopyOf(*texture) : nullptr;
    glActiveTexture(GL_TEXTURE0 + unit);
    // Anything but a cube unbinds the unit. `bound` stays as it is, because a unit has separate
    // bindings for 2D and 3D textures.
    glBindTexture(GL_TEXTURE_3D, cube && cube->isCube ? cube->name : 0);
    return;
  }
  StandIns& shared = Shared();
  unsigned wanted = 0;
  if (texture && texture->Width() > 0 && texture->Height() > 0 && !As<Texture3D>(texture)) {
    // Runs even if the texture is bound already, since this call is what sends its changed pixels.
    wanted = CopyOf(*texture).name;
  } else {
    std::unique_ptr<GlTexture>& standIn = texture ? shared.missing : shared.white;
    if (!standIn) {
      Ref<Texture2D> look = Texture2D::Create(texture ? 2 : 1, texture ? 2 : 1);
      look->filter = TextureFilter::Point;
      // Equal colours lie diagonally, which makes a chequered pattern; point filtering keeps its
      // edges sharp.
      if (texture) look->Pixels()[0] = look->Pixels()[3] = 0xff4d6aff;
      if (texture) look->Pixels()[1] = look->Pixels()[2] = 0xff200822;
      standIn = std::make_unique<GlTexture>();
      standIn->Upload(
          look->Pixels().data(), look->Width(), look->Height(), TextureFormat::RGBA8, /*withMipmaps=*/false);
      standIn->FollowSettings(*look);
    }
    wanted = standIn->name;
  }
  // The first test also keeps the index within the list.
  if (unit >= kUnits || shared.bound[unit] == wanted) return;
  shared.bound[unit] = wanted;
  glActiveTexture(GL_TEXTURE0 + unit);
  glBindTexture(GL_TEXTURE_2D, wanted);
}

// Ask for this before binding a framebuffer, because making a new copy changes the binding.
unsigned GlTexture::FramebufferOf(RenderTexture& target) {
  GlTexture& copy = CopyOf(target);
  return copy.smoothFramebuffer ? copy.smoothFramebuffer : copy.framebuffer;
}

// With smoothing, this one holds the drawn picture only after Finish.
unsigned GlTexture::FinishedFramebufferOf(RenderTexture& target) { return CopyOf(target).framebuffer; }

void GlTexture::Finish(RenderTexture& target) {
  GlTexture& copy = CopyOf(target);
  // Counts as an upload even without smoothing, so that AddContent notices the new picture.
  ++copy.uploads;
  if (!copy.smoothFramebuffer) return;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, copy.smoothFramebuffer);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, copy.framebuffer);
  // Merges the samples of each pixel into one. For this OpenGL ES demands that both rectangles are
  // the same. Only colour is copied, and both framebuffer bindings stay changed.
  glBlitFramebuffer(0, 0, copy.width, copy.height, 0, 0, copy.width, copy.height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

}  // namespace engine
