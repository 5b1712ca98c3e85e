// Reads and writes video files in memory. Only this file's .cpp knows FFmpeg.
#pragma once
#include <functional>

#include "core/Files.h"

namespace engine {

struct VideoFrame {
  int width = 0;
  int height = 0;
  double time = 0;                    // seconds after the first frame
  std::vector<std::uint32_t> pixels;  // red in the lowest byte, rows from the bottom, as textures have them
};

// Decodes the pictures of an MP4 or WebM file; its sound is passed over. The bytes may come from anywhere: the decoder
// opens no other file or address, and refuses other formats and pictures above kMostPixels.
// Any thread may use a decoder, but only one at a time.
class VideoDecoder {
 public:
  static constexpr int kMostPixels = 4096 * 2304;

  explicit VideoDecoder(std::shared_ptr<const Bytes> file);  // throws an Error when it is no such video
  ~VideoDecoder();

  // The first unread frame at or after `time` (seconds), or the last one before the end; none when all have been read.
  // A file that is cut off or damaged ends there. A size of 0 keeps the video's own.
  std::optional<VideoFrame> Read(double time = 0, int width = 0, int height = 0);
  void Rewind();
  double Length() const;  // seconds; 0 when the file does not say

 private:
  struct Stream;
  std::shared_ptr<const Bytes> file;
  std::unique_ptr<Stream> stream;
};

enum class VideoFormat { Mp4, WebM };

struct VideoRecipe {
  VideoFormat format = VideoFormat::Mp4;
  int width = 0;   // even
  int height = 0;  // even
  int framesPerSecond = 25;
  int frameCount = 0;
  std::function<std::vector<std::uint32_t>(int frame)> paint;  // pixels as in VideoFrame
};

// For the content build and for tests. Throws an Error when it cannot be written.
Bytes EncodeVideo(const VideoRecipe& recipe);

}  // namespace engine
