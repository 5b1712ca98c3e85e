#pragma once
#include "engine/video/VideoFile.h"

// The library libvideocodec.so, which is loaded with the first video: FFmpeg brings some 70 other libraries with it,
// and they would take a tenth of the start-up and 13 MB. It is built without the core's code, so it throws plain
// std::runtime_error.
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
engine::VideoPictures* OpenVideoPictures(const core::Bytes& file);  // the caller owns them, and keeps the file
void WriteVideo(const engine::VideoRecipe& recipe, core::Bytes& into);
}
