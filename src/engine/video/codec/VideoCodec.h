#pragma once
#include "engine/video/VideoFile.h"

// The functions of the library libvideocodec.so, which contains FFmpeg. It is loaded with the first video, because
// FFmpeg needs about 70 other libraries. At the start of the game, they would take a tenth of the time, and 13 MB. The
// library is built without src/core, so it throws std::runtime_error instead of Error.
namespace engine {

// The pictures of one video, from the first to the last.
class VideoPictures {
 public:
  virtual ~VideoPictures() = default;
  virtual std::optional<VideoFrame> Read(double time, int width, int height) = 0;
  virtual double Length() const = 0;
};

}  // namespace engine

extern "C" {
engine::VideoPictures* OpenVideoPictures(
    const core::Bytes& file);  // the caller must delete the result; `file` must outlive it
void WriteVideo(const engine::VideoRecipe& recipe, core::Bytes& into);
}
